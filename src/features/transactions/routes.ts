import { page } from '@/platform/pages/route'

export default [
  page('v2/pages/workbenches/tran/TransactionList', () => import('./TransactionListPage.vue')),
  page('v2/pages/workbenches/tran/TransactionDetail', () => import('./TransactionDetailPage.vue')),
  page(
    'pages/workbenches/refund/refundDetailConsumerInfoPage/refundDetailConsumerInfoPage',
    () => import('./RefundDetailConsumerInfoPage.vue'),
  ),
]
