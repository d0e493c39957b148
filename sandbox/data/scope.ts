import type { Db, Merchant, Store, User } from './types.ts'

/** Staff of stores; the others work for whole merchants. */
export const isStoreLevel = (user: User) => ['04', '07', '08'].includes(user.adminType)

/** The bound stores that this user works for. */
export function storesOf(db: Db, user: User): Store[] {
  const bound = db.stores.filter((store) => store.storeStatus === '0')
  if (isStoreLevel(user)) return bound.filter((store) => user.storeIds.includes(store.storeId))
  const ids = merchantsOf(db, user).map((merchant) => merchant.custId)
  return bound.filter((store) => ids.includes(store.custId))
}

/** The merchants that this user works for. */
export function merchantsOf(db: Db, user: User): Merchant[] {
  if (user.adminType === '00') return db.merchants.filter((merchant) => merchant.bossId === user.userId)
  const ids = isStoreLevel(user) ? storesOf(db, user).map((store) => store.custId) : user.custIds
  return db.merchants.filter((merchant) => ids.includes(merchant.custId))
}
