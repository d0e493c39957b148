import type { Fields } from './answers.ts'
import { changeTrades } from './data/trades.ts'
import type { Door } from './door.ts'
import { endFaceCheck } from './faceChecks.ts'
import { handlers, steerings } from './handlers.ts'
import { speakerPath } from './pages/speakerBox.ts'
import { endSessions } from './sessions.ts'
import { named } from './tables.ts'
import { hold, now, release, reset, setClock, world } from './world.ts'

function userNamed(account: string) {
  const user = world.db.users.find((u) => u.loginName === account)
  if (!user) throw new Error(`No account ${account}`)
  return user
}

/** A fault that no call can meet would leave a test green for nothing. */
function reached(path: string) {
  if (!handlers.has(path) && path !== speakerPath) throw new Error(`Nothing answers ${path}`)
  return path
}

const accounts = () =>
  world.db.users.map(({ loginName, userName, adminType, password, adminPassword, userTel }) => ({
    account: loginName,
    name: userName,
    adminType,
    password,
    adminPassword,
    smsCodes: world.db.smsCodes.filter((sms) => sms.phone === userTel).map((sms) => sms.code),
  }))

/** What the tests steer, at /__sandbox/. */
const controls: Record<string, (p: Fields) => unknown> = {
  log: () => world.log,
  events: () => world.events,
  accounts,
  /** those not yet used, also of phones that have no account */
  smsCodes: () => world.db.smsCodes,
  /** all data as at the start; `now` sets the clock first, so that the data's dates follow it */
  reset({ now }) {
    setClock(now)
    reset()
  },
  clock: ({ now }) => setClock(now),
  fail({ path, kind, times = 1, msg }) {
    if (!/^(network|lost|timeout|status|broken|empty|notices|\d+)$/.test(kind)) throw new Error(`No fault ${kind}`)
    world.faults.push({ path: reached(path), kind, times, msg })
  },
  /** what still was to fail of this path goes well */
  mend({ path }) {
    world.faults = world.faults.filter((fault) => fault.path !== path)
  },
  hold: ({ path, answered }) => hold(reached(path), answered),
  release: ({ path }) => release(path),
  /** the session of this account was ended elsewhere */
  end: ({ account }) => endSessions(world.db, userNamed(account)),
  /** the access tokens of this account run out now */
  expire({ account }) {
    const user = userNamed(account)
    for (const token of world.db.tokens) if (token.kind === 'access' && token.session.user === user) token.until = 0
  },
  /** what the user of the page `faceCheck` has decided */
  faceCheck: ({ termId, passed }) => endFaceCheck(world.db, termId, passed === true),
  /** any part of the data as a whole, by its name in `Db` or of its table: { updateNotice: { isForce: '0', … } } */
  set(changes) {
    for (const [name, value] of Object.entries(changes)) named(world.db, name).set(value)
  },
  /** some rows of a list: { table: 'merchants', where: { refName: '阿芳花艺' }, to: { isBind: '0' } } */
  change({ table, where, to }) {
    const fits = (row: Fields) => Object.entries(where).every(([field, value]) => row[field] === value)
    const rows = (named(world.db, table).get() as Fields[]).filter(fits)
    if (!rows.length) throw new Error(`No row of ${table} has ${JSON.stringify(where)}`)
    if (table === 'trades') changeTrades(world.db, fits, to)
    else for (const row of rows) Object.assign(row, to)
  },
}

export const control: Door = ({ base, body }) => {
  const steer = steerings.get(base)
  const answer = steer ? (p: Fields) => steer({ p, db: world.db, now: now() }) : controls[base]
  if (!answer) return { status: 404, body: `No control ${base}` }
  try {
    const result = answer(body.length ? JSON.parse(body.toString()) : {})
    return { type: 'application/json', body: JSON.stringify(result ?? null) }
  } catch (e) {
    return { status: 400, body: String(e) }
  }
}
