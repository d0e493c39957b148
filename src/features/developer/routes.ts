import { page } from '@/platform/pages/route'
import { settings } from '@/settings'

export default settings.mock || settings.development
  ? [page('pages/index/test', () => import('./DeveloperPage.vue'))]
  : []
