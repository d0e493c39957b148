import { Api } from '@/core/api'
import { announce, refreshDetail } from '@/features/merchants/events'
import type { Marks } from '@/kit/choice'
import type { MenuEntry } from '@/kit/chrome'
import { byRows, usePagedList } from '@/kit/lists'
import { navigateBackTo } from '@/kit/navigation'
import { app } from '@/platform/pages'
import { refreshStoreList } from './events'

export interface StoreRow {
  storeId: string
  storeName: string
  custId: string
  /** its merchant's */
  refName?: string
}

export type StoreTicks = Pick<Marks<StoreRow>, 'isMarked' | 'toggle'>

export const idOfStore = (row: StoreRow) => row.storeId
export const merchantOfStore = (row: StoreRow) => row.custId

export const askStores = (params: object) => Api.request.useReqQueryStoreList<StoreRow[]>().runAsync(params)

/** How each kind of list names its search and its page. All but a merchant's own also find by the merchant's name. */
const shapes = {
  merchant: (keyword: string, currentPage: number, pageSize: number) => ({ keyword, currentPage, pageSize }),
  mineSearch: (merchantStoreKeyword: string, currentPage: number, pageSize: number) => ({
    merchantStoreKeyword,
    currentPage,
    pageSize,
  }),
  mine: (text: string, page: number, size: number) => ({ ...shapes.mineSearch(text, page, size), ...sorted }),
  managed: (text: string, page: number, size: number) => ({
    merchantStoreKeyword: text,
    currentPage: String(page),
    pageSize: String(size),
    ...sorted,
  }),
}
const sorted = { custIdSortDirect: '0' }

interface Preset {
  shape: keyof typeof shapes
  /** none: the whole account's */
  custId?: string
  /** "0" bound, "1" unbound */
  storeStatus?: string
}

/** One page of the stores that a text finds. */
export const storeQuery =
  ({ shape, custId, storeStatus = '0' }: Preset) =>
  (text: string, page: number, size: number) =>
    askStores({ custId, storeStatus, ...shapes[shape](text, page, size) }).then(byRows<StoreRow>())

/** All stores of a preset, page by page. It is asked for at each load: its merchant may change. */
export const useStores = (preset: () => Preset) =>
  usePagedList((page, size) => storeQuery(preset())('', page, size), { keyOf: idOfStore })

export const openStore = ({ custId, storeId, storeName }: StoreRow) =>
  app.open('v2/pages/mine/mineMerchant/merStoreInfos/storeDetail', { query: { custId, storeId, storeName } })

/** The stores of the first page that a text finds: to see what has become of a write. */
export const findStores = async (preset: Preset, text: string) => (await storeQuery(preset)(text, 1, 20)).rows

export const searchHints = { merchant: '请输入门店名称或编号', account: '请输入门店名称、门店编号或商户简称' }

/** To the list from which the user has set out to change a store. */
export function backToStoreList(from: typeof app) {
  if (!from.backTo('v2/pages/storeMgr/index'))
    navigateBackTo('v2/pages/mine/mineMerchant/merStoreInfos/storeInfoList', from)
}

export const storesChanged = announce(refreshDetail, refreshStoreList)

export const storeMenu = (bind: () => unknown, add: () => unknown): MenuEntry[] => [
  { text: '绑定门店', icon: 'link', tap: bind },
  { text: '新增门店', icon: 'store', tap: add },
]
