import { page } from '@/platform/pages/route'

export default [page('v2/pages/mine/index', () => import('./MinePage.vue'))]
