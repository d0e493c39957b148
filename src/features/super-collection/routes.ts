/*
 * Registers the order list and order detail pages, loaded on demand.
 */
import { page } from '@/platform/pages/route'

export default [
  page('pages/workbenches/superPosManager/index', () => import('./SupPosListPage.vue')),
  page('pages/workbenches/superPosManager/detail', () => import('./SupPosDetailPage.vue')),
]
