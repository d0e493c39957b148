import { openRenewal } from '@/features/merchants/gates'
import type { Marker } from '@/kit/dialogs'
import { app } from '@/platform/pages'
import { openWxMiniProgram } from '@/shell/links/miniProgram'
import type { HomeDialogInfo } from './homeDialog'

const documents = ['营业执照', '法人身份证', '结算人身份证']

/** From the warnings about these three documents: "02" has expired, "01" is about to. Empty when none has. */
export function getSingleUpdateContent(...warnings: (string | undefined)[]) {
  function sentence(warning: string, state: string) {
    const names = documents.filter((_, i) => warnings[i] === warning).join('/')
    return names && `${names}${state},`
  }
  const states = sentence('02', '已过期') + sentence('01', '即将过期')
  return states && `您的${states}请及时更新,以免影响您的交易！`
}

export interface Rectification {
  custId?: string
  id?: string
  rectType?: string
  reasonTypeDesc?: string
}

/** The reminders. Those with names are for the page of all merchants. */
export const HomeDialogConstant = {
  termActivity: (merchantNameList?: string[]) => ({
    key: 'activation',
    title: '终端激活认证',
    content: merchantNameList
      ? '为避免影响正常交易，请以下商户完成终端激活认证'
      : '为避免影响正常交易，请完成终端激活认证',
    merchantNameList,
    cancelText: '稍后处理',
    confirmText: '去认证',
    confirmClickListener: () => app.open('v2/pages/workbenches/deviceManagement/terAuth/index'),
  }),

  CUPReport: (o: { account: string; custId: string; busName?: string; content?: string; told: Marker }) => ({
    key: `card report ${o.custId}`,
    title: '刷卡报备失败',
    content: o.content,
    merchantNameList: o.busName ? [o.busName] : undefined,
    cancelText: '稍后处理',
    cancelClickListener: o.told.set,
    confirmText: '去处理',
    confirmClickListener() {
      o.told.set()
      void openWxMiniProgram(o.account, o.custId)
    },
  }),

  updateCard: (custId: string, content: string) => ({
    key: `certificates ${custId}`,
    title: '证件更新提醒',
    content,
    cancelText: '稍后处理',
    confirmText: '去更新',
    confirmClickListener: () => openRenewal(custId),
  }),

  updateCardAll: (merchantNameList: string[]) => ({
    key: 'certificates',
    title: '证件更新提醒',
    content: '为避免影响正常交易，请及时更新您的相关证件',
    merchantNameList,
    cancelText: '稍后处理',
    confirmText: '去更新',
    confirmClickListener: () =>
      app.open(
        'pages/mine/myMerchant/myMerchantDetailInfo/myMerchantCertificateUpdatePage/myMerchantCertificateUpdateListPage',
      ),
  }),

  updateLocation: (custId: string) => ({
    key: `location ${custId}`,
    type: 'updateLocation',
    title: '温馨提示',
    content:
      '尊敬的商户，根据银联规定，商户经营地址与实际码牌、终端布放地址须一致，目前系统现存的本商户经营地址经纬度存在缺失或偏差，为了更好服务您的收款业务，请前往本商户实际经营地址并更新经营地址定位信息',
    confirmText: '更新定位',
    otherInfo: { custId },
  }),

  updateLocationAll: (merchantNameList: string[]) => ({
    key: 'location',
    title: '温馨提示',
    content:
      '尊敬的商户，根据银联规定，商户经营地址与实际码牌、终端布放地址须一致，目前系统现存的以下商户经营地址经纬度存在缺失或偏差，为了更好服务您的收款业务，请前往对应商户首页完成更新定位',
    merchantNameList,
    confirmText: '我知道了',
  }),

  updateMainInfo: ({ custId, rectType, id, reasonTypeDesc = '' }: Rectification) => ({
    key: `rectification ${id}`,
    title: '温馨提示',
    content: `您的${reasonTypeDesc}，为保证您的交易顺畅，请及时完善材料。`,
    cancelText: '取消',
    confirmText: '立即完善',
    confirmClickListener: () =>
      app.open('v2/pages/onboarding/merchantInfoUpdate/updateMainInfo', { query: { custId, rectType, id } }),
  }),

  bindPlateCode: (custId: string, noAgain: Marker) => ({
    key: `plate ${custId}`,
    type: 'bindPlateCode',
    title: '温馨提示',
    content: '您暂未绑定收款台牌，请绑定',
    cancelText: '取消',
    confirmText: '去绑定',
    otherInfo: { custId, noAgain },
  }),
} satisfies Record<string, (...given: never[]) => HomeDialogInfo>
