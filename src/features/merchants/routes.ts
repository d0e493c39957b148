import { page } from '@/platform/pages/route'

const here = 'v2/pages/mine/mineMerchant'
const older = 'pages/mine/myMerchant/myMerchantDetailInfo/myMerchantCertificateUpdatePage/myMerchantCertificateUpdate'

const baseInfo = () => import('./BaseInfoPage.vue')
const channelCode = () => import('./ChannelCodePage.vue')
const renewal = () => import('./certificates/RenewalPage.vue')
const mismatch = () => import('./certificates/MismatchPage.vue')

export default [
  page('v2/pages/selectMrchStroe/V3_MultiSelectMrchStore', () => import('./SelectMrchStorePage.vue')),
  page(`${here}/index`, () => import('./MerchantListPage.vue')),
  page(`${here}/merDetail`, () => import('./MerchantDetailPage.vue')),
  page(`${here}/bindMer`, () => import('./BindMerchantsPage.vue')),
  page(`${here}/unBindMer`, () => import('./UnbindMerchantPage.vue')),
  page(`${here}/changeMerName`, () => import('./RenameMerchantPage.vue')),
  page(`${here}/merRefNameTip`, () => import('./NameTipPage.vue')),
  page(`${here}/merBaseInfo`, baseInfo),
  page(`${here}/merStoreInfos/belongMerBaseInfo`, baseInfo, { preset: { ofStore: true } }),
  page(`${here}/merStatusInfo`, () => import('./RefusalPage.vue')),
  page(`${here}/merRate`, () => import('./RatesPage.vue')),
  page(`${here}/wxAuth`, channelCode, { preset: { channel: 'wx' } }),
  page(`${here}/zfbAuth`, channelCode, { preset: { channel: 'zfb' } }),
  page(`${here}/certificationUpdate/index`, renewal),
  page(`${here}/certificationUpdate/updateResult`, mismatch),
  page(`${older}Page`, renewal, { preset: { isOlder: true } }),
  page(`${older}ResultPage`, mismatch),
  page(`${older}ListPage`, () => import('./certificates/DueListPage.vue')),
]
