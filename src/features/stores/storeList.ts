import { Api } from '@/core/api'
import { byRows } from '@/kit/lists'
import { app } from '@/platform/pages'

export interface StoreRow {
  storeId: string
  storeName: string
  custId: string
  /** its merchant's */
  refName?: string
}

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

export const openStore = ({ custId, storeId, storeName }: StoreRow) =>
  app.open('v2/pages/mine/mineMerchant/merStoreInfos/storeDetail', { query: { custId, storeId, storeName } })
