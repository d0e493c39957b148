import type { TradeSums } from '@/features/transactions/transactions'

/** What one merchant, or one store, took. */
export interface ShopSums extends TradeSums {
  custId: string
  busName?: string
  storeId?: string
  storeName?: string
  chainCustId?: string
  /** "1": no longer bound */
  isUnBind?: string
  /** "0": its day begins at an hour of its own */
  isScCust?: string
}

export const shopKey = ({ custId, storeId = '' }: ShopSums) => `${custId}:${storeId}`
export const chainOf = (shop: ShopSums) => shop.chainCustId

export const shopOf = (shop: ShopSums, isStore?: boolean) =>
  isStore ? { id: shop.storeId, title: shop.storeName } : { id: shop.custId, title: shop.busName }
