/*
 * Ties the paths for collecting money and for the digital pages to their components. Each import
 * sits in a function, so reading the table loads no page.
 */
import { page } from '@/platform/pages/route'

export default [
  page('pages/workbenches/pay/index', () => import('./CollectPage.vue')),
  page('pages/workbenches/pay/PayResult', () => import('./PayResultPage.vue')),
  page('pages/digital/index', () => import('./digital/OpeningListPage.vue')),
  page('pages/digital/FilterPage', () => import('./digital/OpeningFilterPage.vue')),
  page('pages/digital/FilterMerchant', () => import('./digital/FilterMerchantPage.vue')),
  page('pages/digital/CodeList', () => import('./digital/CodeListPage.vue')),
]
