/*
 * Ties the paths of the user's own page and the help pages to components that load on demand.
 */
import { page } from '@/platform/pages/route'

export default [
  page('v2/pages/mine/index', () => import('./MinePage.vue')),
  page('pages/mine/helper/index', () => import('./HelpPage.vue')),
  page('pages/mine/helper/ProblemInfo', () => import('./QuestionPage.vue')),
]
