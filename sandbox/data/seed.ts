import type { Moment } from '../time.ts'
import { customers } from './customers.ts'
import { desks } from './desks.ts'
import { devices } from './devices.ts'
import { merchants } from './merchants.ts'
import { sowAreas } from './seeds.ts'
import { stores } from './stores.ts'
import type { Db } from './types.ts'
import { roles, users } from './users.ts'
import { dealYear } from './year.ts'

/** The data as a day begins: the same ids every time, dates counted from `now`. */
export function seed(now: Moment): Db {
  const people = users()
  const places = { merchants: merchants(people), stores: stores() }
  const counters = devices(places)
  const db: Db = {
    seededAt: now,
    users: people,
    roles: roles(),
    ...places,
    devices: counters,
    desks: desks({ ...places, devices: counters }),
    customers: customers(places),
    trades: [],
    smsCodes: [],
    files: [],
    sessions: [],
    tokens: [],
    tables: new Map(),
  }
  dealYear(db)
  sowAreas(db)
  // what phones with the earlier version of the app still hold
  for (const user of db.users) {
    const session = { user, device: '' }
    db.tokens.push({ text: `old-${user.userId}`, kind: 'old', session, until: Infinity })
  }
  return db
}
