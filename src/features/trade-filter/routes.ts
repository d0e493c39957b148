import { page } from '@/platform/pages/route'

const picker = () => import('./FilterPickerPage.vue')

export default [
  page('v2/pages/workbenches/tran/TransactionFilter', () => import('./TransactionFilterPage.vue')),
  page('v2/pages/workbenches/tran/filter/secondary/FilterCashierPage', picker, { preset: { of: 'desks' } }),
  page('v2/pages/workbenches/tran/filter/secondary/FilterDevicePage', picker, { preset: { of: 'devices' } }),
  page('v2/pages/workbenches/tran/filter/secondary/FilterClerkPage', picker, { preset: { of: 'clerks' } }),
  page('v2/pages/workbenches/tran/filter/secondary/FilterMerchantPage', picker, { preset: { of: 'merchants' } }),
  page('pages/workbenches/tran/filter/secondary/FilterCashierPage', picker, { preset: { of: 'oldDesks' } }),
  page('pages/workbenches/tran/filter/secondary/FilterDevicePage', picker, { preset: { of: 'oldDevices' } }),
  page('pages/workbenches/tran/filter/secondary/FilterClerkPage', picker, { preset: { of: 'oldClerks' } }),
  page('pages/workbenches/tran/filter/secondary/FilterMerchantPage', picker, { preset: { of: 'oldMerchants' } }),
]
