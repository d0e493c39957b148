/*
 * Ties the paths for listing, searching, adding, binding and renaming stores, and those for
 * Meituan links, to components loaded on demand. Two loaders serve two paths each, told apart by a
 * preset on one of them.
 */
import { page } from '@/platform/pages/route'

/**
 * The plain search path has no preset; `isMine` is set only for the search that belongs to the
 * user's own stores.
 */
const search = () => import('./StoreSearchPage.vue')
/**
 * Under `storeMgr` the preset `choosesMerchant` is set; the path under `mineMerchant` goes without
 * it.
 */
const add = () => import('./AddStorePage.vue')

export default [
  page('v2/pages/mine/mineMerchant/merStoreInfos/storeInfoList', () => import('./StoreListPage.vue')),
  page('v2/pages/mine/mineMerchant/merStoreInfos/storeListSearch', search),
  page('v2/pages/mine/mineMerchant/merStoreInfos/myStoreList', () => import('./MyStoresPage.vue')),
  page('v2/pages/mine/mineMerchant/merStoreInfos/myStoreSearch', search, { preset: { isMine: true } }),
  page('v2/pages/mine/mineMerchant/merStoreInfos/storeDetail', () => import('./StoreDetailPage.vue')),
  page('v2/pages/mine/mineMerchant/merStoreInfos/addStoreEditInfo', add),
  page('v2/pages/mine/mineMerchant/merStoreInfos/addStoreResult', () => import('./StoreAddedPage.vue')),
  page('v2/pages/mine/mineMerchant/merStoreInfos/bindstoreList', () => import('./BindStoresPage.vue')),
  page('v2/pages/mine/mineMerchant/merStoreInfos/unBindStore', () => import('./UnbindStorePage.vue')),
  page('v2/pages/mine/mineMerchant/merStoreInfos/modifyStoreName', () => import('./RenameStorePage.vue')),
  page('v2/pages/storeMgr/index', () => import('./StoreManagementPage.vue')),
  page('v2/pages/storeMgr/bindList', () => import('./ManagedBindingPage.vue')),
  page('v2/pages/storeMgr/add', add, { preset: { choosesMerchant: true } }),
  page('v2/pages/workbenches/meituan/index', () => import('./meituan/LinkListPage.vue')),
  page('v2/pages/workbenches/meituan/details', () => import('./meituan/LinkPage.vue')),
]
