import { Api, type Params } from '@/core/api'
import { useUserStore } from '@/core/stores'
import type { MrchRow } from '@/kit/choice'
import { navigateBackTo } from '@/kit/navigation'
import { toast } from '@/platform/feedback'
import type { app } from '@/platform/pages'
import { appendQuery, appendUserData, encodePairs } from '@/shell/links/handOff'
import { openInAppBrowser } from '@/shell/links/webPages'

export const BindDeviceHelper = {
  queryAppMerchantList: (fields: Params) => Api.request.queryAppMerchantListChain<MrchRow[]>(fields),

  queryAuthH5Url: (equipSn: string, custId: string) =>
    Api.request.queryAuthH5Url<{ linkUrl?: string } | undefined>({
      urlType: '1',
      logingSource: 'tmr',
      custLoging: custId,
      equipSn,
    }),

  /** Opens the page on which the merchant signs for a device. */
  async jumpToSign(equipSn: string, custId: string) {
    const answer = await BindDeviceHelper.queryAuthH5Url(equipSn, custId).catch(() => undefined)
    if (!answer) return
    if (!answer.data?.linkUrl) return toast('请配置跳转链接')
    const device = { pageSource: 1, DEVICE_NO: equipSn, CUST_ID: custId, STORE_ID: '0000', TER_NAME: 2 }
    const address = appendQuery(answer.data.linkUrl, encodePairs(Object.entries(device)))
    const user = encodePairs([['CUST_LOGIN', useUserStore().CUST_LOGIN]])
    openInAppBrowser(appendUserData(address, user), '', { showHeader: false, type: 'CustomStatusBar' })
  },
}

/** One page back where the list is not open. */
export const backToDeviceList = (from: typeof app) =>
  navigateBackTo('v2/pages/workbenches/deviceManagement/index', from)
