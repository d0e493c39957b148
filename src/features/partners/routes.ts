/*
 * Lists the routes of the partner features, each a page path with a loader for its component. The
 * components are imported inside functions, so a page's code is fetched when its loader is called
 * and not with this list. Paths and folders are named differently: `incentive` leads to `bonus`,
 * `imprest` to `reserve`, `tiktok` to `douyin`, so look a page up here before searching by its
 * path.
 */
import { page } from '@/platform/pages/route'

/**
 * Two routes share this loader and so one component; their preset `kind`, grants or withdrawals,
 * is what tells them apart.
 */
const bonusRecords = () => import('./bonus/RecordsPage.vue')

/**
 * Keep the import paths literal: a bundler has to read them from the source to split the pages
 * into chunks.
 */
export default [
  page('pages/workbenches/merWriteOff/index', () => import('./write-off/OrderPage.vue')),
  page('pages/workbenches/merWriteOff/result', () => import('./write-off/ResultPage.vue')),
  page('pages/workbenches/merWriteOff/history', () => import('./write-off/HistoryPage.vue')),
  page('pages/workbenches/scanWriteOff/record/record', () => import('./write-off/ScanRecordPage.vue')),

  page('pages/workbenches/imprest/index', () => import('./reserve/ReservePage.vue')),
  page('pages/workbenches/imprest/imprestExplain', () => import('./reserve/ExplanationPage.vue')),

  page('pages/workbenches/incentive/index', () => import('./bonus/BonusPage.vue')),
  page('pages/workbenches/incentive/distribution', bonusRecords, { preset: { kind: 'grants' } }),
  page('pages/workbenches/incentive/record', bonusRecords, { preset: { kind: 'withdrawals' } }),
  page('pages/workbenches/incentive/recordInfo', () => import('./bonus/WithdrawalPage.vue')),
  page('pages/workbenches/incentive/extract', () => import('./bonus/ExtractPage.vue')),

  page('pages/workbenches/activity/index', () => import('./activities/ActivitiesPage.vue')),

  page('pages/workbenches/tiktok/index', () => import('./douyin/LinksPage.vue')),
  page('pages/workbenches/tiktok/search', () => import('./douyin/LinkSearchPage.vue')),
  page('pages/workbenches/tiktok/associate', () => import('./douyin/AssociatePage.vue')),
  page('pages/workbenches/tiktok/associateAction', () => import('./douyin/AssociateActionPage.vue')),
  page('pages/workbenches/tiktok/detail', () => import('./douyin/LinkDetailPage.vue')),

  page('pages/home/merSubsidyInfo/merSubsidyInfoListPage', () => import('./subsidies/MerSubsidyInfoListPage.vue')),
  page('pages/home/merSubsidyInfo/merSubsidyDetailPage', () => import('./subsidies/MerSubsidyDetailPage.vue')),
  page('pages/home/merSubsidyInfo/merSubsidyInfoDescpPage', () => import('./subsidies/MerSubsidyInfoDescpPage.vue')),

  page('pages/workbenches/bankcardAuth/index', () => import('./cards/CardsPage.vue')),
  page('pages/workbenches/bankcardAuth/addAuth', () => import('./cards/AddAuthPage.vue')),
]
