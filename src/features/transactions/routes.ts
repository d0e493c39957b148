import { page } from '@/platform/pages/route'

const consumption = () => import('./RefundTransDetailListPage.vue')

export default [
  page('v2/pages/workbenches/tran/TransactionList', () => import('./TransactionListPage.vue')),
  page('v2/pages/workbenches/tran/TransactionDetail', () => import('./TransactionDetailPage.vue')),
  page('v2/pages/workbenches/tran/ReceiptInfo', () => import('./ReceiptInfoPage.vue')),
  page('v2/pages/workbenches/tran/ProductInfo', () => import('./ProductInfoPage.vue')),
  page('v2/pages/workbenches/tran/refundTransDetailListPage/refundTransDetailListPage', consumption),
  page('pages/workbenches/refund/refundTransDetailListPage/refundTransDetailListPage', consumption, {
    preset: { isOlder: true },
  }),
  page('pages/workbenches/refund/refundDetailPage/refundDetailPage', () => import('./older/RefundDetailPage.vue')),
  page(
    'pages/workbenches/refund/refundDetailConsumerInfoPage/refundDetailConsumerInfoPage',
    () => import('./RefundDetailConsumerInfoPage.vue'),
  ),
]
