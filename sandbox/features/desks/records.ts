/*
 * Holds the lookups that the other desk modules build on: which desks and places a user can reach,
 * what is linked to a desk, and which devices and clerks it can be given. A request is first
 * turned into a desk or a place, with a refusal if there is none, and the rest works from that.
 * Nothing here changes the data.
 */
import { listOf } from '../../answers.ts'
import { cashiersOf } from '../../data/desks.ts'
import { storesOf, within } from '../../data/scope.ts'
import type { Db, Desk, Device, Place, User } from '../../data/types.ts'
import { refuse, type SignedIn } from '../../handlers.ts'
import { devicesOf } from '../devices/records.ts'
import { merchantOf } from '../merchants/profiles.ts'

export const desksOf = ({ db, user }: SignedIn) => within(db, user, db.desks)

/**
 * Searches the user's own desks only, so one out of reach is refused like one that does not exist.
 * The number comes from cashNo unless the caller gives another.
 */
export function deskOf(context: SignedIn, cashId: string = context.p.cashNo) {
  const desk = desksOf(context).find((one) => one.cashId === cashId)
  if (!desk) throw refuse('152401', '收银台不存在')
  return desk
}

/** The user's merchant, or store of it, that a request names. */
export function placeOf(context: SignedIn, { custId, storeId = '' }: Place = context.p as Place): Required<Place> {
  const isOwn = (store: Place) => store.custId === custId && store.storeId === storeId
  // The store has to match together with its merchant: a store number paired with another
  // merchant's number is refused.
  if (storeId && !storesOf(context.db, context.user).some(isOwn)) throw refuse('152402', '门店不存在')
  return { custId: merchantOf(context, custId).custId, storeId }
}

/** A merchant includes its stores. */
export const isAt = (place: Place) => (row: Place) =>
  row.custId === place.custId && (!place.storeId || row.storeId === place.storeId)

/**
 * One matching text is enough. Just the first entry of the search is used, and no search matches
 * everything.
 */
export const holds = (search: unknown, ...texts: string[]) =>
  texts.some((text) => text.includes(listOf(search)[0] ?? ''))

export const storeNameOf = (db: Db, { storeId }: Place) =>
  db.stores.find((store) => store.storeId === storeId)?.storeName ?? ''

/**
 * The first match is the only one as long as saving takes a device away from its former desk.
 */
export const deskWith = (db: Db, { equipSn }: Device) => db.desks.find((desk) => desk.equipSns.includes(equipSn))
export const devicesAt = (db: Db, desk: Desk) => db.devices.filter(({ equipSn }) => desk.equipSns.includes(equipSn))
/**
 * A device counts once and each plate under it once more: a printer with three plates makes 4.
 */
export const terNumOf = (db: Db, desk: Desk) => devicesAt(db, desk).flatMap((one) => [one, ...one.plateSns]).length

/** What a desk there can be given. A plate under another device comes with that one. */
export function offeredDevices(context: SignedIn, place: Place) {
  const there = devicesOf(context).filter(isAt(place))
  const under = new Set(there.flatMap((device) => device.plateSns))
  // A plate under a device stays in the list if it is linked to a desk itself; otherwise that link
  // could not be seen here.
  return there.filter((device) => !under.has(device.equipSn) || deskWith(context.db, device))
}

/** Who belongs to every desk there. */
export const fixedCashiers = (db: Db, place: Required<Place>) => cashiersOf(db, { ...place, clerkIds: [] })

/** The clerks of its merchant, and those of its stores. */
export function offeredClerks(db: Db, place: Place) {
  // One store if the place names one, else all stores of the merchant.
  const stores = db.stores.filter(isAt(place))
  // Type '01' is tied to the merchant, whichever store is asked for; type '08' needs one of the
  // stores found above. Nobody else is offered.
  const worksThere = ({ adminType, custIds, storeIds }: User) =>
    adminType === '01'
      ? custIds.includes(place.custId)
      : adminType === '08' && stores.some(({ storeId }) => storeIds.includes(storeId))
  return db.users.filter(worksThere)
}
