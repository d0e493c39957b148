import type { Moment } from '../time.ts'
import { merchants } from './merchants.ts'
import { stores } from './stores.ts'
import type { Db } from './types.ts'
import { roles, users } from './users.ts'

/** The data as a day begins: the same ids every time, dates counted from `now`. */
export function seed(now: Moment): Db {
  const db: Db = {
    users: users(),
    roles: roles(),
    merchants: merchants(),
    stores: stores(),
    smsCodes: [],
    sessions: [],
    tokens: [],
    updateNotice: null,
    refusedMenus: { TMR_JYGJ_ZJGL_CBJ: '该功能暂未对您开放，请联系客户经理' },
  }
  // what phones with the earlier version of the app still hold
  for (const user of db.users) {
    const session = { user, device: '' }
    db.tokens.push({ text: `old-${user.userId}`, kind: 'old', session, until: now.add(30, 'day').valueOf() })
  }
  return db
}
