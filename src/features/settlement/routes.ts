/*
 * Ties the paths of the settlement pages to their components. Each component stands behind a
 * function with a dynamic import, so it is loaded when that function is called and not along with
 * this table. Other code opens these pages by the same paths, written out as plain strings, so a
 * path changed here must be changed there as well.
 */
import { page } from '@/platform/pages/route'

/**
 * A path does not tell the source folder: `settle/` leads to `list`, `opening`, `modes` and
 * `withdraw`, `withdrawal/` to `records`. Spelling counts too, as in the capital D of
 * `withDrawAuth`.
 */
export default [
  page('v2/pages/workbenches/settle/index', () => import('./list/SettleListPage.vue')),

  page('v2/pages/workbenches/settle/withDrawAuth', () => import('./opening/WithdrawAuthPage.vue')),
  page('v2/pages/workbenches/settle/infoAuthAgreement', () => import('./opening/InfoAuthAgreementPage.vue')),
  page('v2/pages/workbenches/settle/appealCommit', () => import('./opening/AppealPage.vue')),
  page('v2/pages/workbenches/settle/openWithdrawResult', () => import('./opening/OpenResultPage.vue')),
  page('v2/pages/workbenches/settle/codePlateOpenResult', () => import('./opening/CodePlateResultPage.vue')),

  page('v2/pages/workbenches/settle/withdrawSetting', () => import('./modes/SettingsPage.vue')),
  page('v2/pages/workbenches/settle/setSingleMoney', () => import('./modes/ThresholdPage.vue')),
  page('v2/pages/workbenches/settle/setRetainMoney', () => import('./modes/RetainPage.vue')),

  page('v2/pages/workbenches/settle/withdraw', () => import('./withdraw/WithdrawPage.vue')),
  page('v2/pages/workbenches/settle/accountRecords', () => import('./withdraw/AccountLedgerPage.vue')),
  page('v2/pages/workbenches/settle/withdrawExplain', () => import('./withdraw/ExplanationPage.vue')),

  page('v2/pages/workbenches/withdrawal/index', () => import('./records/SummaryPage.vue')),
  page('v2/pages/workbenches/withdrawal/recordList', () => import('./records/RecordListPage.vue')),
  page('v2/pages/workbenches/withdrawal/withdrawalDetail', () => import('./records/DetailPage.vue')),
  page('v2/pages/workbenches/withdrawal/recordFilter', () => import('./records/RecordFilterPage.vue')),
  page(
    'v2/pages/workbenches/withdrawal/filter/secondary/FilterMerchantPage',
    () => import('./records/FilterMerchantPage.vue'),
  ),
]
