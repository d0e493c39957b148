import { table } from '../tables.ts'
import type { Moment } from '../time.ts'
import { desk } from './desks.ts'
import { device } from './devices.ts'
import { merchant } from './merchants.ts'
import type { AdminType, Db, Desk, Device, DeviceKind, Merchant, Place, Store, User } from './types.ts'
import { user } from './users.ts'
import { dealTrades } from './year.ts'

const digits = (n: number, length: number) => String(n).padStart(length, '0')

/** Adds rows to the shared tables. Their ids hold the area's number, so that no other area can move or meet them. */
function adder(db: Db, area: number) {
  const counts = { merchant: 0, store: 0, device: 0, desk: 0 }
  const next = (kind: keyof typeof counts) => `${area}${digits(++counts[kind], 4)}`
  const put = <Row>(rows: Row[], row: Row) => (rows.push(row), row)
  return {
    /** The account 138000, the area, `n` in three digits. Staff are those of 13800000001, unless `bossId` says. */
    user(n: number, userName: string, adminType: AdminType, fields?: Partial<User>) {
      const row = user(area * 1000 + n, userName, adminType, fields)
      if (db.users.some(({ userId }) => userId === row.userId)) throw new Error(`Two accounts are ${row.loginName}`)
      return put(db.users, row)
    },
    /** Without stores, devices, desks or trades. */
    merchant: (owner: User, refName: string, fields?: Partial<Merchant>) =>
      put(db.merchants, merchant(`826440358${next('merchant')}`, owner, { refName, ...fields })),
    store: ({ custId }: Merchant, storeName: string, fields?: Partial<Store>) =>
      put<Store>(db.stores, { storeId: `MD3${next('store')}`, storeName, custId, storeStatus: '0', ...fields }),
    device: (at: Place, kind: DeviceKind, fields?: Partial<Device>) =>
      put(db.devices, device(at, kind, Number(`30${next('device')}`), fields)),
    desk: (at: Place, cashName: string, fields?: Partial<Desk>) =>
      put(db.desks, desk(at, Number(next('desk')), { cashName, ...fields })),
    /** The last days' business of an added merchant, at the plates, terminals and desks that it has by now. */
    trades: (of: Merchant, days = 30) => dealTrades(db, of, days),
  }
}

interface Seeding {
  db: Db
  now: Moment
  add: ReturnType<typeof adder>
  /** the account with this login name, and the merchant with this short name */
  account: (loginName: string) => User
  shop: (refName: string) => Merchant
}

const areas = new Map<number, (seeding: Seeding) => void>()

/** What an area adds to the shared tables, or changes in them, at every reset: after the year's trades are dealt. */
export function seeds(area: number, sow: (seeding: Seeding) => void) {
  if (areas.has(area)) throw new Error(`Two areas have the number ${area}`)
  areas.set(area, sow)
}

function found<Row>(row: Row | undefined, name: string) {
  if (!row) throw new Error(`The seeds have no ${name}`)
  return row
}

const firstNames = table<Record<string, string>>('firstNames', () => ({}))

/** The short name that a merchant began with. Seeds go by it: it may have another by the time a table is seeded. */
export const firstNameOf = (db: Db, { custId, refName }: Merchant) => firstNames(db)[custId] ?? refName

function shopOf(db: Db, name: string) {
  const shop = db.merchants.find((one) => firstNameOf(db, one) === name)
  return found(shop, name)
}

/** The number of the merchant that began with this short name. */
export const idOf = (db: Db, name: string) => shopOf(db, name).custId

/** In the order of their numbers. */
export function sowAreas(db: Db) {
  const account = (name: string) =>
    found(
      db.users.find((u) => u.loginName === name),
      name,
    )
  const shop = (name: string) => shopOf(db, name)
  for (const [area, sow] of [...areas].sort(([a], [b]) => a - b))
    sow({ db, now: db.seededAt, add: adder(db, area), account, shop })
  firstNames.set(db, Object.fromEntries(db.merchants.map(({ custId, refName }) => [custId, refName])))
}
