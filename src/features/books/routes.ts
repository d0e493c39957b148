/*
 * Ties the paths of the four kinds of book, their results and the withdrawal filters to a few
 * shared pages. What a shared page shows is told by the preset's `of`, so one component serves
 * several paths.
 */
import { page } from '@/platform/pages/route'

/**
 * These are functions, so a page's code is not fetched when the table is read. For withdrawals the
 * result and filter presets, 'old' and 'current', are the keys of `backends`, while the books
 * themselves go by 'oldWithdrawals' and 'withdrawals'.
 */
const book = () => import('./BookPage.vue')
const trades = () => import('./TradeResultPage.vue')
const withdrawals = () => import('./WithdrawalResultPage.vue')
const filter = () => import('./WithdrawalFilterPage.vue')

// the forms of the three books of trades are the trade filter's
export default [
  page('pages/home/books/index', () => import('./BooksPage.vue')),

  page('pages/home/books/merchant/merListView', book, { preset: { of: 'merchants' } }),
  page('pages/home/books/merchant/merchantFilterResult', trades, { preset: { of: 'merchants' } }),
  page('pages/home/books/cash/cashListView', book, { preset: { of: 'desks' } }),
  page('pages/home/books/cash/cashFilterResult', trades, { preset: { of: 'desks' } }),
  page('pages/home/books/staff/staffListView', book, { preset: { of: 'staff' } }),
  page('pages/home/books/staff/staffFilterResult', trades, { preset: { of: 'staff' } }),

  page('pages/home/books/withdrawal/recordListView', book, { preset: { of: 'oldWithdrawals' } }),
  page('pages/home/books/withdrawal/withdrawalFilterResult', withdrawals, { preset: { of: 'old' } }),
  page('pages/home/books/withdrawal/withdrawalFilter', filter, { preset: { of: 'old' } }),

  page('v2/pages/workbenches/books/withdrawal/recordListView', book, { preset: { of: 'withdrawals' } }),
  page('v2/pages/workbenches/books/withdrawal/withdrawalFilterResult', withdrawals, { preset: { of: 'current' } }),
  page('v2/pages/workbenches/books/withdrawal/withdrawalFilter', filter, { preset: { of: 'current' } }),
]
