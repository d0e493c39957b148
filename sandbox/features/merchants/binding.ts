/*
 * Binds merchants to an owner and releases them again. Release also runs vacate, which takes the
 * place out of its users' lists, their current choice and its desks, so that no reference to it is
 * left in these.
 */
import { unboundMerchantsOf } from '../../data/scope.ts'
import type { Db, Place } from '../../data/types.ts'
import { api, refuse } from '../../handlers.ts'
import { merchantOf, mustBeOwner } from './profiles.ts'

/** A merchant with its stores, or one store, loses its staff for good, and nobody works in it any more. */
export function vacate(db: Db, { custId, storeId }: Place) {
  // Without a storeId the whole merchant matches, stores included.
  const isThere = (at: Place) => at.custId === custId && (!storeId || at.storeId === storeId)
  const storeIds = db.stores.filter(isThere).map((store) => store.storeId)
  const equipSns = db.devices.filter(isThere).map((device) => device.equipSn)
  for (const user of db.users) {
    user.equipSns = user.equipSns.filter((sn) => !equipSns.includes(sn))
    if (!storeId) user.custIds = user.custIds.filter((id) => id !== custId)
    user.storeIds = user.storeIds.filter((id) => !storeIds.includes(id))
    if (isThere({ custId: user.currentCustId, storeId: user.currentStoreId }))
      Object.assign(user, { currentCustId: '', currentStoreId: '' })
  }
  for (const desk of db.desks.filter(isThere)) desk.clerkIds = []
}

api('/mhtmanger/bindMerchant', (context) => {
  const { db, user, p } = context
  mustBeOwner(context)
  const custIds: string[] = p.custIds
  if (p.type === '1') {
    const chosen = unboundMerchantsOf(db, user).filter(({ custId }) => custIds.includes(custId))
    // A number given twice is refused too: two asked for, one found.
    if (chosen.length !== custIds.length) throw refuse('150006', '所选商户已绑定或不存在')
    for (const merchant of chosen) merchant.isBind = '1'
    return
  }
  // The map looks up all merchants before the loop changes the first, so a lookup that throws
  // leaves everything as it was.
  for (const merchant of custIds.map((custId) => merchantOf(context, custId))) {
    merchant.isBind = '0'
    vacate(db, { custId: merchant.custId })
  }
})
