import { page } from '@/platform/pages/route'

const card = 'v2/pages/mine/mineMerchant/changeAccount'
const limits = 'v2/pages/mine/mineMerchant/changeLimit'
const dailyCut = 'v2/pages/mine/mineMerchant/dailyCut'

const records = () => import('./limits/RecordListPage.vue')
const applied = () => import('./limits/AppliedPage.vue')

export default [
  page(`${card}/index`, () => import('./card/AccountPage.vue')),
  page(`${card}/accountModify`, () => import('./card/AccountModifyPage.vue')),
  page(`${card}/selectBank`, () => import('./card/SelectBankPage.vue')),
  page(`${card}/SQSTemplate`, () => import('./card/LetterTemplatePage.vue')),

  page(`${limits}/bChangeLimit`, () => import('./limits/ChangeLimitPage.vue')),
  page(`${limits}/bChangeLimitResult`, applied, { preset: { line: 'b' } }),
  page(`${limits}/bLimitRecord`, records, { preset: { line: 'b' } }),
  page(`${limits}/bLimitRecordDetail`, () => import('./limits/ChangeDetailPage.vue')),

  page(`${limits}/cChangeLimit`, () => import('./limits/raise/LimitViewPage.vue')),
  page(`${limits}/cLimitImprove`, () => import('./limits/raise/MethodsPage.vue')),
  page(`${limits}/cLimitFaceAuth`, () => import('./limits/raise/FacePage.vue')),
  page(`${limits}/cLimitFaceAuthInfo`, () => import('./limits/raise/FaceAgreementPage.vue')),
  page(`${limits}/cLimitXYKAuth`, () => import('./limits/raise/CreditCardPage.vue')),
  page(`${limits}/cLimitXYKAuthResult`, applied, { preset: { line: 'c', title: '同名信用卡认证' } }),
  page(`${limits}/cLimitReplace`, () => import('./limits/raise/DocumentsPage.vue')),
  page(`${limits}/cLimitReplaceResult`, applied, { preset: { line: 'c' } }),
  page(`${limits}/cLimitRecord`, records, { preset: { line: 'c' } }),
  page(`${limits}/cLimitRecordDetail`, () => import('./limits/raise/RaiseDetailPage.vue')),

  page(`${dailyCut}/dailyCutApply`, () => import('./dailyCut/ApplyPage.vue')),
  page(`${dailyCut}/dailyCutChange`, () => import('./dailyCut/ChangePage.vue')),
  page(`${dailyCut}/dailyCutConfirmChange`, () => import('./dailyCut/PendingPage.vue')),
  page(`${dailyCut}/dailyCutResult`, () => import('./dailyCut/ResultPage.vue')),
  page(`${dailyCut}/dailyCutExplain`, () => import('./dailyCut/ExamplePage.vue')),
]
