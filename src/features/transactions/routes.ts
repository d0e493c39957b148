/*
 * Ties the page paths of the transactions feature to loaders for their components. Each loader is
 * a function around a dynamic import, so a component is fetched only once its loader is called.
 */
import { page } from '@/platform/pages/route'

/**
 * Shared by two paths that open the same component; the older path adds the preset `isOlder`.
 */
const consumption = () => import('./customers/RefundTransDetailListPage.vue')

export default [
  page('v2/pages/workbenches/tran/TransactionList', () => import('./TransactionListPage.vue')),
  page('v2/pages/workbenches/tran/TransactionDetail', () => import('./detail/TransactionDetailPage.vue')),
  page('v2/pages/workbenches/tran/ReceiptInfo', () => import('./receipt/ReceiptInfoPage.vue')),
  page('v2/pages/workbenches/tran/ProductInfo', () => import('./detail/ProductInfoPage.vue')),
  page('v2/pages/workbenches/tran/refundTransDetailListPage/refundTransDetailListPage', consumption),
  page('pages/workbenches/refund/refundTransDetailListPage/refundTransDetailListPage', consumption, {
    preset: { isOlder: true },
  }),
  page('pages/workbenches/refund/refundDetailPage/refundDetailPage', () => import('./older/RefundDetailPage.vue')),
  page(
    'pages/workbenches/refund/refundDetailConsumerInfoPage/refundDetailConsumerInfoPage',
    () => import('./customers/RefundDetailConsumerInfoPage.vue'),
  ),
]
