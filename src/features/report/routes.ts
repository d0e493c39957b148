/*
 * Ties the two report paths to pages imported on demand.
 */
import { page } from '@/platform/pages/route'

export default [
  page('h5_project/operating-report/index', () => import('./ReportPage.vue')),
  page('h5_project/operating-report/form', () => import('./ReportTablePage.vue')),
]
