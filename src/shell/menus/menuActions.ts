import { Api } from '@/core/api'
import { useGMOrderingServiceUrl, useGMWebPageUrl } from '@/core/old-api'
import { StoreUtils, useUserStore, type MenuNode } from '@/core/stores'
import { currentScope, isAllId } from '@/kit/choice/scope'
import { navigateWithBigParams, navigateWithQuery } from '@/kit/navigation'
import { toast } from '@/platform/feedback'
import { openLink } from '@/platform/links'
import { unchecked } from '@/platform/pages'
import { appendQuery, appendUserData, encodePairs, webHandoffEncrypt } from '@/shell/links/handOff'
import { openInAppBrowser, openInternalWebPage } from '@/shell/links/webPages'
import { openWebView } from '@/shell/links/webView'
import { scanWriteOff } from '@/shell/links/writeOff'

/** What the backend has said about the tap. */
export interface Check {
  data?: { avaCustNum?: string | number }
}
type Node = Partial<MenuNode>
type Action = (url: string, check?: Check) => unknown

const VALUE_ADDED_ZONE_KEY = 'TMR_JYGJ_ZZFW'

const whole = (value: unknown) => Number.parseInt(String(value))

/** the merchant that the user works in; undefined: all of them */
function currentMerchant() {
  const { currentCustId: id, currentCustName: name } = StoreUtils.userStore
  return isAllId(id) ? undefined : { id, name }
}

/** A marketing page, which learns the merchant and the login name. */
export function openEncryptedWeb(url: string, { menuName }: Node) {
  const user = `custId=${StoreUtils.userStore.currentCustId}&mobile=${useUserStore().CUST_LOGIN}`
  const address = appendUserData(url, `product=tmr&data=${webHandoffEncrypt(user)}`)
  openInAppBrowser(address, menuName, { showHeader: false })
}

function openWebMenu(url: string, { menuName, menuId }: Node, parent?: Node) {
  if (!url) return toast('功能建设中，敬请期待')
  if (parent?.menuAccess !== VALUE_ADDED_ZONE_KEY) return openWebView({ url, webTitle: menuName })
  const user = { product: 'tm', custId: StoreUtils.userStore.currentCustId, mobile: useUserStore().CUST_LOGIN }
  const query = encodePairs(Object.entries({ ...user, id: menuId }))
  return openInternalWebPage({ url: appendUserData(url, query), pageArgs: { title: '增值服务专区' } })
}

/** The trades of the store or the merchant that the user works in. */
function openRealtimeTrades(url: string) {
  const { storeNum, avaCustNum } = StoreUtils.userStore
  const { kind, ids, title } = currentScope()
  const isStore = kind === 'store'
  const args = {
    ...(isStore && { isStoreStr: 'true' }),
    ...(ids[0] && { id: ids[0], name: title, title }),
    ...(whole(isStore ? storeNum : avaCustNum) === 1 && { isSingle: 'true' }),
  }
  return navigateWithQuery({ url: unchecked(url), args })
}

/** By its app where the merchant has opened it there, else as a web page. */
async function openPartner(url: string, { menuName }: Node) {
  const merchant = currentMerchant()
  if (merchant) {
    const { runAsync } = Api.request.useReqOpenCount<{ count?: string; scheme?: string }>()
    const { data } = await runAsync({ custId: merchant.id, scene: '2' })
    if (whole(data?.count) > 0) {
      const { code, msg } = await openLink(data.scheme ?? '')
      return code === 'success' || toast(msg)
    }
  }
  return openWebView({ url, webTitle: menuName })
}

/** What a tap does, by the menu's key; "default" is for every other one. */
export const menuActionTable: Record<string, (node: Node, parent?: Node) => Action> = {
  default: (node, parent) => (url) =>
    node.frameworkType === '2' ? openWebMenu(url, node, parent) : navigateWithBigParams({ url: unchecked(url) }),

  TMR_JYGJ_YXGJ_SM: () => scanWriteOff,

  TMR_JYGJ_ZJGL_DZCX: () => (url, check) =>
    whole(check?.data?.avaCustNum) === 1
      ? navigateWithQuery({
          url: 'v2/pages/workbenches/withdrawal/recordList',
          args: { isSingle: 'true', id: StoreUtils.userStore.currentCustId },
        })
      : navigateWithQuery({ url: unchecked(url) }),

  TMR_JYGJ_ZJGL_SMSK: () => (url, check) =>
    whole(check?.data ? check.data.avaCustNum : 0) < 1
      ? toast('无可用商户')
      : navigateWithQuery({ url: unchecked(url) }),

  TMR_JYGJ_ZJGL_SSLS: () => openRealtimeTrades,

  TMR_JYGJ_ZJGL_JYBB: () => () => {
    const { switchFlag, currentStoreId, currentStoreName, currentCustId, currentCustName, currentScTime } =
      StoreUtils.userStore
    const store = { storeId: currentStoreId, storeName: currentStoreName }
    const merchant = { custId: currentCustId, custName: currentCustName }
    return navigateWithQuery({
      url: 'h5_project/operating-report/index',
      args: { switchFlag, ...store, ...merchant, defScTime: currentScTime },
    })
  },

  TMR_JYGJ_ZJGL_PYP: () => async () => {
    const { runAsync } = useGMWebPageUrl<{ H5URL?: string }>()
    const { H5URL } = await runAsync({ LOGING_SOURCE: 'tmr', H5_TYPE: '1' })
    if (!H5URL) return toast('请配置跳转链接')
    const url = appendUserData(appendQuery(H5URL, 'pageSource=3'), `CUST_LOGIN=${StoreUtils.userStore.account}`)
    openInAppBrowser(url, '', { showHeader: false, type: 'CustomStatusBar' })
  },

  TMR_JYGJ_ZJGL_SVNA: () => (url) => {
    const merchant = currentMerchant()
    return navigateWithQuery({
      url: unchecked(url),
      args: merchant && { CUST_ID: merchant.id, CUST_NAME: merchant.name },
    })
  },

  TMR_JYGJ_ZJGL_PVR: () => async () => {
    const { runAsync } = useGMOrderingServiceUrl<{ URL?: string }>({ manual: true })
    const { URL = '' } = await runAsync({ CUST_ID: StoreUtils.userStore.currentCustId, FLAG: 'cater', TYPE: '00' })
    openInAppBrowser(URL, '栎点餐')
  },

  TMR_JYGJ_YXGJ_YHQGL: (node) => (url) => openEncryptedWeb(url, node),
  TMR_JYGJ_YXGJ_QLYJL: (node) => (url) => openEncryptedWeb(url, node),

  TMR_JYGJ_YXGJ_JYZS:
    ({ menuPath = '', menuName }) =>
    () => {
      const data = webHandoffEncrypt(`uid=${StoreUtils.userStore.account}`)
      openInAppBrowser(appendUserData(menuPath, `product=tmr&data=${data}`), menuName)
    },

  TMR_YSK: (node) => (url) => openPartner(url, node),

  TMR_JYGJ_ZJGL_ZB_YGJY:
    ({ component = '' }) =>
    async () => {
      const { data = {} } = await Api.request.getAvailableStaffNum<Record<string, string> | undefined>().runAsync()
      const { avaCustUserNum, avaStoreUserNum } = data
      return navigateWithQuery({ url: unchecked(component), args: { avaCustUserNum, avaStoreUserNum } })
    },
}
