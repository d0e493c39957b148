/*
 * Ties three home page paths to components that are loaded on demand.
 */
import { page } from '@/platform/pages/route'

export default [
  page('v2/pages/home/index', () => import('./HomePage.vue')),
  page('v2/pages/home/PCLogin', () => import('./PCLogin.vue')),
  page('v2/pages/home/MerchantSelector', () => import('./MerchantSelector.vue')),
]
