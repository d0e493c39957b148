import type { Moment } from '../time.ts'
import { adverts } from './adverts.ts'
import { customers } from './customers.ts'
import { devices } from './devices.ts'
import { merchants } from './merchants.ts'
import { stores } from './stores.ts'
import type { Db } from './types.ts'
import { roles, users } from './users.ts'
import { yearOfTrades } from './year.ts'

/** The data as a day begins: the same ids every time, dates counted from `now`. */
export function seed(now: Moment): Db {
  const places = { merchants: merchants(), stores: stores() }
  const shops = { ...places, devices: devices(places), customers: customers(places) }
  const db: Db = {
    users: users(),
    roles: roles(),
    ...shops,
    trades: yearOfTrades(now, shops),
    refundQuota: { day: 500_000, month: 5_000_000 },
    smsCodes: [],
    faceChecks: [],
    files: [],
    sessions: [],
    tokens: [],
    updateNotice: null,
    refusedMenus: { TMR_JYGJ_ZJGL_CBJ: '该功能暂未对您开放，请联系客户经理' },
    adverts: adverts(),
    splash: [],
    popups: [],
    unreadMessages: 3,
    pcLogins: {},
  }
  // what phones with the earlier version of the app still hold
  for (const user of db.users) {
    const session = { user, device: '' }
    db.tokens.push({ text: `old-${user.userId}`, kind: 'old', session, until: now.add(30, 'day').valueOf() })
  }
  return db
}
