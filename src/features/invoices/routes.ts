/*
 * Pairs the addresses of the invoice pages and of the fuel pages with their components, each given
 * as a function so that its module is imported when that function is called.
 */
import { page } from '@/platform/pages/route'

/**
 * One loader shared by two addresses: goodsMgr and gunMgr show the same component and differ by
 * the preset kind, goods or guns.
 */
const fuelList = () => import('./fuel/FuelListPage.vue')

export default [
  page('pages/invoice/index', () => import('./PendingPage.vue')),
  page('pages/invoice/combinMrchList', () => import('./CombinedMerchantsPage.vue')),
  page('pages/invoice/rule', () => import('./RulePage.vue')),
  page('pages/invoice/apply', () => import('./ApplyPage.vue')),
  page('pages/invoice/apply-success', () => import('./ApplySuccessPage.vue')),
  page('pages/invoice/history', () => import('./HistoryPage.vue')),
  page('pages/invoice/detail', () => import('./DetailPage.vue')),
  page('pages/invoice/months', () => import('./PeriodsPage.vue')),
  page('h5_project/oilgun/index', () => import('./fuel/FuelPage.vue')),
  page('h5_project/oilgun/goods/goodsMgr', fuelList, { preset: { kind: 'goods' } }),
  page('h5_project/oilgun/goods/addGoods', () => import('./fuel/GoodsFormPage.vue')),
  page('h5_project/oilgun/gun/gunMgr', fuelList, { preset: { kind: 'guns' } }),
  page('h5_project/oilgun/gun/addGun', () => import('./fuel/GunFormPage.vue')),
]
