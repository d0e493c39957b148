/*
 * Registers the workbench page under its path and imports its component on demand.
 */
import { page } from '@/platform/pages/route'

export default [page('v2/pages/workbenches/workbenchIndex', () => import('./WorkbenchPage.vue'))]
