/*
 * Ties four risk paths to their page components, each behind a function that imports the component
 * when it is called.
 */
import { page } from '@/platform/pages/route'

export default [
  page('v2/pages/mine/mineMerchant/merRiskList', () => import('./RiskListPage.vue')),
  page('h5_project/risk/pages/detail', () => import('./RiskDetailPage.vue')),
  page('h5_project/risk/pages/replyContent', () => import('./ReplyPage.vue')),
  page('h5_project/risk/pages/turnoverInfo', () => import('./RiskTradesPage.vue')),
]
