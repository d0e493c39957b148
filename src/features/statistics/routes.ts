/*
 * Registers the single statistics page, whose component is loaded on demand.
 */
import { page } from '@/platform/pages/route'

export default [page('v2/pages/workbenches/tran/SelectBilList', () => import('./StatisticsPage.vue'))]
