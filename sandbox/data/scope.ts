import type { Db, Merchant, Place, Store, User } from './types.ts'

/** Staff of stores; the others work for whole merchants. */
export const isStoreLevel = (user: User) => ['04', '07', '08'].includes(user.adminType)

const isBound = ({ isBind }: Merchant) => isBind === '1'

/** The merchants that this user works for. Every list and sum begins here, so an unbound one is in none. */
export function merchantsOf(db: Db, user: User): Merchant[] {
  const bound = db.merchants.filter(isBound)
  if (user.adminType === '00') return bound.filter((merchant) => merchant.bossId === user.userId)
  const ids = isStoreLevel(user) ? givenStores(db, user).map((store) => store.custId) : user.custIds
  return bound.filter((merchant) => ids.includes(merchant.custId))
}

/** Those that an owner could bind. */
export const unboundMerchantsOf = (db: Db, user: User) =>
  db.merchants.filter((merchant) => !isBound(merchant) && merchant.bossId === user.userId)

export const formerMerchantsOf = (db: Db, user: User) => unboundMerchantsOf(db, user).filter((one) => one.keepsTrades)

/** The merchants whose trades and withdrawals the user may see. */
export const tradersOf = (db: Db, user: User) => [...merchantsOf(db, user), ...formerMerchantsOf(db, user)]

const givenStores = (db: Db, user: User) =>
  db.stores.filter((store) => store.storeStatus === '0' && user.storeIds.includes(store.storeId))

/** Of these rows, those that stand at the user's merchants, or for staff of stores, in their stores. */
function atPlacesOf<Row extends Required<Place>>(db: Db, user: User, rows: Row[]) {
  const custIds = new Set(merchantsOf(db, user).map((merchant) => merchant.custId))
  const storeIds = isStoreLevel(user) && new Set(givenStores(db, user).map((store) => store.storeId))
  return rows.filter(({ custId, storeId }) => custIds.has(custId) && (!storeIds || storeIds.has(storeId)))
}

/** Of these rows, those that the user may see: what stands in an unbound store has gone with it. */
export function within<Row extends Required<Place>>(db: Db, user: User, rows: Row[]) {
  const unbound = new Set(storesOf(db, user, '1').map((store) => store.storeId))
  return atPlacesOf(db, user, rows).filter(({ storeId }) => !unbound.has(storeId))
}

/** The stores that this user works for: the bound ones, or with "1" those that could be bound. */
export const storesOf = (db: Db, user: User, status = '0'): Store[] =>
  atPlacesOf(db, user, db.stores).filter(({ storeStatus }) => storeStatus === status)

export const formerStoresOf = (db: Db, user: User) => storesOf(db, user, '1').filter((one) => one.keepsTrades)

/** The stores whose trades the user may see. */
export const tradingStoresOf = (db: Db, user: User) => [...storesOf(db, user), ...formerStoresOf(db, user)]
