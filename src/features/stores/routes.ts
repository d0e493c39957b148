import { page } from '@/platform/pages/route'

const here = 'v2/pages/mine/mineMerchant/merStoreInfos'
const search = () => import('./StoreSearchPage.vue')
const add = () => import('./AddStorePage.vue')

export default [
  page(`${here}/storeInfoList`, () => import('./StoreListPage.vue')),
  page(`${here}/storeListSearch`, search),
  page(`${here}/myStoreList`, () => import('./MyStoresPage.vue')),
  page(`${here}/myStoreSearch`, search, { preset: { isMine: true } }),
  page(`${here}/storeDetail`, () => import('./StoreDetailPage.vue')),
  page(`${here}/addStoreEditInfo`, add),
  page(`${here}/addStoreResult`, () => import('./StoreAddedPage.vue')),
  page(`${here}/bindstoreList`, () => import('./BindStoresPage.vue')),
  page(`${here}/unBindStore`, () => import('./UnbindStorePage.vue')),
  page(`${here}/modifyStoreName`, () => import('./RenameStorePage.vue')),
  page('v2/pages/storeMgr/index', () => import('./StoreManagementPage.vue')),
  page('v2/pages/storeMgr/bindList', () => import('./ManagedBindingPage.vue')),
  page('v2/pages/storeMgr/add', add, { preset: { choosesMerchant: true } }),
  page('v2/pages/workbenches/meituan/index', () => import('./meituan/LinkListPage.vue')),
  page('v2/pages/workbenches/meituan/details', () => import('./meituan/LinkPage.vue')),
]
