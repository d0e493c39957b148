/*
 * Ties the paths of the merchant pages to the components that show them. Components load through
 * import functions, so listing a page here does not load it. Some components serve several paths,
 * and a `preset` tells them apart where they must differ.
 */
import { page } from '@/platform/pages/route'

/**
 * Loaders used under more than one path stand here once. Base information serves a merchant and,
 * with `ofStore`, the merchant that a store belongs to.
 */
const baseInfo = () => import('./BaseInfoPage.vue')
const nameTip = () => import('./NameTipPage.vue')
/**
 * Both authentication pages are this one component, so each route has to preset its `channel`.
 */
const channelCode = () => import('./ChannelCodePage.vue')
/**
 * The older path presets `isOlder`; the newer one presets nothing.
 */
const renewal = () => import('./certificates/RenewalPage.vue')
const mismatch = () => import('./certificates/MismatchPage.vue')

/**
 * Callers write these paths out again, as `openRename` does with `changeMerName`: a path changed
 * here must be changed there too.
 */
export default [
  page('v2/pages/selectMrchStroe/V3_MultiSelectMrchStore', () => import('./SelectMrchStorePage.vue')),
  page('v2/pages/mine/mineMerchant/index', () => import('./MerchantListPage.vue')),
  page('v2/pages/mine/mineMerchant/merDetail', () => import('./MerchantDetailPage.vue')),
  page('v2/pages/mine/mineMerchant/bindMer', () => import('./BindMerchantsPage.vue')),
  page('v2/pages/mine/mineMerchant/unBindMer', () => import('./UnbindMerchantPage.vue')),
  page('v2/pages/mine/mineMerchant/changeMerName', () => import('./RenameMerchantPage.vue')),
  page('v2/pages/mine/mineMerchant/merRefNameTip', nameTip),
  page('v2/pages/onboarding/merchantNameTips', nameTip, { preset: { title: '主体信息' } }),
  page('v2/pages/mine/mineMerchant/merBaseInfo', baseInfo),
  page('v2/pages/mine/mineMerchant/merStoreInfos/belongMerBaseInfo', baseInfo, { preset: { ofStore: true } }),
  page('v2/pages/mine/mineMerchant/merStatusInfo', () => import('./RefusalPage.vue')),
  page('v2/pages/mine/mineMerchant/merRate', () => import('./RatesPage.vue')),
  page('v2/pages/mine/mineMerchant/wxAuth', channelCode, { preset: { channel: 'wx' } }),
  page('v2/pages/mine/mineMerchant/zfbAuth', channelCode, { preset: { channel: 'zfb' } }),
  page('v2/pages/mine/mineMerchant/certificationUpdate/index', renewal),
  page('v2/pages/mine/mineMerchant/certificationUpdate/updateResult', mismatch),
  page(
    'pages/mine/myMerchant/myMerchantDetailInfo/myMerchantCertificateUpdatePage/myMerchantCertificateUpdatePage',
    renewal,
    { preset: { isOlder: true } },
  ),
  page(
    'pages/mine/myMerchant/myMerchantDetailInfo/myMerchantCertificateUpdatePage/myMerchantCertificateUpdateResultPage',
    mismatch,
  ),
  page(
    'pages/mine/myMerchant/myMerchantDetailInfo/myMerchantCertificateUpdatePage/myMerchantCertificateUpdateListPage',
    () => import('./certificates/DueListPage.vue'),
  ),
]
