/*
 * Ties each refund path to its page through an import function, so loading this list loads no
 * page. Two paths end in the same name but open different components.
 */
import { page } from '@/platform/pages/route'

export default [
  page('pages/workbenches/refund/refundSearch/refundSearch', () => import('./RefundSearchPage.vue')),
  page('pages/workbenches/refund/refundActionPage/refundActionPage', () => import('./older/RefundActionPage.vue')),
  page('v2/pages/workbenches/tran/refundActionPage/refundActionPage', () => import('./RefundActionPage.vue')),
  page('pages/workbenches/refund/refundRecord/refundRecord', () => import('./RefundRecordPage.vue')),
  page('pages/workbenches/refund/refundDescriptPage/refundDescriptPage', () => import('./RefundDescriptPage.vue')),
]
