import type { Fields } from './answers.ts'
import type { Door } from './doors.ts'
import { endFaceCheck } from './faceChecks.ts'
import { endSessions } from './sessions.ts'
import { hold, release, reset, setClock, world } from './world.ts'

function userNamed(account: string) {
  const user = world.db.users.find((u) => u.loginName === account)
  if (!user) throw new Error(`No account ${account}`)
  return user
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
  /** all data as at the start; `now` sets the clock first, so that the data's dates follow it */
  reset({ now }) {
    setClock(now)
    reset()
  },
  clock: ({ now }) => setClock(now),
  fail({ path, kind, times = 1, msg }) {
    if (!/^(network|lost|timeout|status|broken|notices|\d+)$/.test(kind)) throw new Error(`No fault ${kind}`)
    world.faults.push({ path, kind, times, msg })
  },
  hold: ({ path }) => hold(path),
  release: ({ path }) => release(path),
  /** the session of this account was ended elsewhere */
  end: ({ account }) => endSessions(world.db, userNamed(account)),
  /** the access tokens of this account run out now */
  expire({ account }) {
    const user = userNamed(account)
    for (const token of world.db.tokens) if (token.kind === 'access' && token.session.user === user) token.until = 0
  },
  /** what the user of `pages/faceCheck.html` has decided */
  faceCheck: ({ termId, passed }) => endFaceCheck(world.db, termId, passed === true),
  /** any part of the data, by its name in `Db`: { updateNotice: { isForce: '0', … } } */
  set(changes) {
    const unknown = Object.keys(changes).find((name) => !(name in world.db))
    if (unknown) throw new Error(`No data ${unknown}`)
    Object.assign(world.db, changes)
  },
}

export const control: Door = ({ base, body }) => {
  const answer = controls[base]
  if (!answer) return { status: 404, body: `No control ${base}` }
  try {
    const result = answer(body.length ? JSON.parse(body.toString()) : {})
    return { type: 'application/json', body: JSON.stringify(result ?? null) }
  } catch (e) {
    return { status: 400, body: String(e) }
  }
}
