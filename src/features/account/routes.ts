/*
 * Ties the paths of the account pages to their components: changing the settlement card, limits,
 * the daily cut, and channel authentication. Each component is imported inside a function, so its
 * code is loaded when that function is called and not along with this table. Other code opens
 * these pages by path, so a path renamed here must be renamed there as well.
 */
import { page } from '@/platform/pages/route'

/**
 * One list serves both lines, told apart by the preset `line`. `showRecords` puts that letter
 * before "LimitRecord", so "b" leads to `bLimitRecord`; both paths must keep this form. The
 * details behind the lists have a component for each line.
 */
const records = () => import('./limits/RecordListPage.vue')
/**
 * Shared by three result paths: one for line "b" and two for line "c", of which the credit card
 * one also presets a title.
 */
const applied = () => import('./limits/AppliedPage.vue')

/**
 * The limit paths are written out in full but must agree with `limitPages` in the records module.
 * `beginRaise`, `showRecords` and `useLimitChange` build their targets from that constant, such as
 * `cLimitImprove` or `bChangeLimitResult`, and would miss a page moved only here.
 */
export default [
  page('v2/pages/mine/mineMerchant/changeAccount/index', () => import('./card/AccountPage.vue')),
  page('v2/pages/mine/mineMerchant/changeAccount/accountModify', () => import('./card/AccountModifyPage.vue')),
  page('v2/pages/mine/mineMerchant/changeAccount/selectBank', () => import('./card/SelectBankPage.vue')),
  page('v2/pages/mine/mineMerchant/changeAccount/SQSTemplate', () => import('./card/LetterTemplatePage.vue')),

  page('v2/pages/mine/mineMerchant/changeLimit/bChangeLimit', () => import('./limits/ChangeLimitPage.vue')),
  page('v2/pages/mine/mineMerchant/changeLimit/bChangeLimitResult', applied, { preset: { line: 'b' } }),
  page('v2/pages/mine/mineMerchant/changeLimit/bLimitRecord', records, { preset: { line: 'b' } }),
  page('v2/pages/mine/mineMerchant/changeLimit/bLimitRecordDetail', () => import('./limits/ChangeDetailPage.vue')),

  page('v2/pages/mine/mineMerchant/changeLimit/cChangeLimit', () => import('./limits/raise/LimitViewPage.vue')),
  page('v2/pages/mine/mineMerchant/changeLimit/cLimitImprove', () => import('./limits/raise/MethodsPage.vue')),
  page('v2/pages/mine/mineMerchant/changeLimit/cLimitFaceAuth', () => import('./limits/raise/FacePage.vue')),
  page(
    'v2/pages/mine/mineMerchant/changeLimit/cLimitFaceAuthInfo',
    () => import('./limits/raise/FaceAgreementPage.vue'),
  ),
  page('v2/pages/mine/mineMerchant/changeLimit/cLimitXYKAuth', () => import('./limits/raise/CreditCardPage.vue')),
  page('v2/pages/mine/mineMerchant/changeLimit/cLimitXYKAuthResult', applied, {
    preset: { line: 'c', title: '同名信用卡认证' },
  }),
  page('v2/pages/mine/mineMerchant/changeLimit/cLimitReplace', () => import('./limits/raise/DocumentsPage.vue')),
  page('v2/pages/mine/mineMerchant/changeLimit/cLimitReplaceResult', applied, { preset: { line: 'c' } }),
  page('v2/pages/mine/mineMerchant/changeLimit/cLimitRecord', records, { preset: { line: 'c' } }),
  page('v2/pages/mine/mineMerchant/changeLimit/cLimitRecordDetail', () => import('./limits/raise/RaiseDetailPage.vue')),

  page('v2/pages/mine/mineMerchant/dailyCut/dailyCutApply', () => import('./dailyCut/ApplyPage.vue')),
  page('v2/pages/mine/mineMerchant/dailyCut/dailyCutChange', () => import('./dailyCut/ChangePage.vue')),
  page('v2/pages/mine/mineMerchant/dailyCut/dailyCutConfirmChange', () => import('./dailyCut/PendingPage.vue')),
  page('v2/pages/mine/mineMerchant/dailyCut/dailyCutResult', () => import('./dailyCut/ResultPage.vue')),
  page('v2/pages/mine/mineMerchant/dailyCut/dailyCutExplain', () => import('./dailyCut/ExamplePage.vue')),

  page('h5_project/authentication/pages/index', () => import('./channels/AuthenticationPage.vue')),
  page('h5_project/authentication/pages/qrCode/qrcode', () => import('./channels/CodePage.vue')),
]
