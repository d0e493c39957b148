/*
 * Creates, renames, unbinds and rebinds stores. New and changed names pass the same check before
 * anything is written. Unbinding changes the store's status and clears out what hangs on it, but
 * leaves the store in the database, so binding can bring it back. Renaming and binding edit the
 * objects that `storesOf` returns, and so rely on these being the stored ones.
 */
import { storesOf } from '../../data/scope.ts'
import type { Db, Store } from '../../data/types.ts'
import { api, refuse } from '../../handlers.ts'
import { vacate } from '../merchants/binding.ts'
import { merchantOf } from '../merchants/profiles.ts'

/** An unbound store keeps its name: it can come back. */
function checkName(db: Db, { custId, storeId, storeName }: Store) {
  if (!storeName?.trim()) throw refuse('150009', '门店名称不能为空')
  // All stores of the merchant are searched whatever their status. The store itself is left out by
  // its id, so saving it under its present name passes.
  if (db.stores.some((other) => other.custId === custId && other.storeId !== storeId && other.storeName === storeName))
    throw refuse('150010', '该商户下已有同名门店')
}

api('/merchantStore/saveStore', (context) => {
  const { db, p } = context
  // The number follows the count of stores: with 12 of them the next is MD4000013. It stays unique
  // only as long as stores are never removed from the list.
  const storeId = `MD4${String(db.stores.length + 1).padStart(6, '0')}`
  const store: Store = { storeId, storeName: p.storeName, custId: merchantOf(context).custId, storeStatus: '0' }
  checkName(db, store)
  db.stores.push(store)
})

api('/merchantStore/updateStore', (context) => {
  const { db, user, p } = context
  const store = storesOf(db, user).find(({ storeId }) => storeId === p.storeId)
  if (!store) throw refuse('150002', '门店不存在')
  // The check gets a copy with the new name, so a refusal leaves the stored one untouched.
  checkName(db, { ...store, storeName: p.storeName })
  store.storeName = p.storeName
})

/** `status` is the one that they shall have: "0" bound. */
api('/merchantStore/bindings', (context) => {
  const { db, user, p } = context
  const { custId } = merchantOf(context)
  // Stores are looked for in the opposite state: to bind, among the unbound, and the other way
  // round.
  const stores = storesOf(db, user, p.status === '0' ? '1' : '0').filter(
    (store) => store.custId === custId && p.storeIdList.includes(store.storeId),
  )
  // All or nothing: an unknown id, another merchant's store, one already in the wanted state or an
  // id given twice makes the lengths differ, and the call stops before any store has changed.
  if (stores.length !== p.storeIdList.length) throw refuse('150002', '门店不存在或状态已变更')
  for (const store of stores) {
    store.storeStatus = p.status
    if (p.status === '1') vacate(db, store)
  }
  return { storeNum: storesOf(db, user).length }
})
