/*
 * Registers the developer page where `__WORKSHOP__` is set, and otherwise no route.
 */
import { page } from '@/platform/pages/route'

export default __WORKSHOP__ ? [page('pages/index/test', () => import('./DeveloperPage.vue'))] : []
