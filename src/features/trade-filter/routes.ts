/*
 * Maps page paths to the pages of the trade filter. Several paths share one component, and the
 * preset tells it which variant to be. The values of `of` are keys of `pickers` in pickers.ts, so
 * renaming one there means renaming it here.
 */
import { page } from '@/platform/pages/route'

/**
 * Wrapped in a function, the import runs when a route asks for it and not when this table is
 * loaded.
 */
const picker = () => import('./FilterPickerPage.vue')
const ofBook = () => import('./BookFilterPage.vue')

/**
 * Two paths lead to `devices`; the four paths under tran/filter/secondary without "v2" take the
 * older lists.
 */
export default [
  page('v2/pages/workbenches/tran/TransactionFilter', () => import('./TransactionFilterPage.vue')),
  page('pages/home/books/merchant/merchantFilter', ofBook),
  page('pages/home/books/staff/staffFilter', ofBook),
  page('pages/home/books/cash/cashFilter', ofBook, { preset: { isCashFilter: true } }),
  page('v2/pages/workbenches/tran/filter/secondary/FilterCashierPage', picker, { preset: { of: 'desks' } }),
  page('v2/pages/workbenches/tran/filter/secondary/FilterDevicePage', picker, { preset: { of: 'devices' } }),
  page('v2/pages/workbenches/tran/filter/secondary/FilterClerkPage', picker, { preset: { of: 'clerks' } }),
  page('v2/pages/workbenches/tran/filter/secondary/FilterMerchantPage', picker, { preset: { of: 'merchants' } }),
  page('pages/workbenches/shift/filter/FilterDevicePage', picker, { preset: { of: 'devices' } }),
  page('pages/workbenches/tran/filter/secondary/FilterCashierPage', picker, { preset: { of: 'oldDesks' } }),
  page('pages/workbenches/tran/filter/secondary/FilterDevicePage', picker, { preset: { of: 'oldDevices' } }),
  page('pages/workbenches/tran/filter/secondary/FilterClerkPage', picker, { preset: { of: 'oldClerks' } }),
  page('pages/workbenches/tran/filter/secondary/FilterMerchantPage', picker, { preset: { of: 'oldMerchants' } }),
]
