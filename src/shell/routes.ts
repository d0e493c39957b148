import { page } from '@/platform/pages/route'
import EntryPage from './start/EntryPage.vue'

export default [
  // every start begins with it, so it comes with the app
  page('v2/pages/index/index', async () => ({ default: EntryPage })),
  page('pages/web/index', () => import('./links/WebPage.vue'), { preset: { opensApps: true } }),
  page('pages/web/kindex', () => import('./links/WebPage.vue'), { preset: { resizes: true } }),
]
