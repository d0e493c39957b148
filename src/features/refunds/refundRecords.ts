import { StoreUtils } from '@/core/stores'
import { isAllId, scopeOf, type MrchRow } from '@/kit/choice'

/** One refund of a day. */
export interface RefundRecord {
  orderNo: string
  /** pay channel */
  tag: string
  orderStatus: string
  orderTime: string
  txAmt: string
}

/** Whose refunds are listed: these merchants or stores; without any, all. */
export interface Owners {
  rows: readonly MrchRow[]
  isStore: boolean
}

/** What the page before has picked: a merchant, or a store with its merchant. */
export const pickedOwners = ({ custId = '', refName, storeId, storeName }: Partial<MrchRow>): Owners =>
  isAllId(custId)
    ? { rows: [], isStore: StoreUtils.userStore.isStoreAccount }
    : { rows: [{ custId, refName, storeId, storeName }], isStore: !isAllId(storeId) }

export const ownersScope = ({ rows, isStore }: Owners) => scopeOf(rows, !rows.length, isStore, '合并')

/** Stores are sent with their merchants. */
export const ownersQuery = ({ rows, isStore }: Owners) => ({
  custId: rows.map((row) => row.custId).filter(Boolean),
  storeIdList: isStore ? rows.map((row) => row.storeId) : [],
})
