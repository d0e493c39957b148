import { page } from '@/platform/pages/route'

export default [page('v2/pages/selectMrchStroe/V3_MultiSelectMrchStore', () => import('./SelectMrchStorePage.vue'))]
