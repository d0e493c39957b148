import type { Fields } from './answers.ts'
import { seed } from './data/seed.ts'
import type { Db } from './data/types.ts'
import type { Fault, Outcome } from './door.ts'
import { china } from './time.ts'

export interface Logged {
  path: string
  /** the address it came to: "api", "backup", "mobzPay" … */
  base: string
  params: Fields
  /** login name, when signed in */
  user?: string
  opermenu?: string
  /** it has no handler, or its handler threw */
  unanswered?: true
}

interface World {
  readonly db: Db
  log: Logged[]
  /** what the app told its analytics */
  events: unknown[]
  faults: Fault[]
  /** of each request, by its trace id */
  outcomes: Map<string, Promise<Outcome>>
  /** paths whose calls wait: `answered` ones are carried out before, so that their answer is old when it arrives */
  held: Map<string, { wait: Promise<void>; release: () => void; answered: boolean }>
}

let ahead = 0
export const now = () => china(Date.now() + ahead)

/** From now on the clock runs on from this moment; without one, with the machine's again. */
export function setClock(moment?: string | number) {
  const to = moment === undefined ? Date.now() : new Date(moment).getTime()
  if (Number.isNaN(to)) throw new Error(`No moment: ${moment}`)
  ahead = to - Date.now()
}

const begin = () => ({ log: [], events: [], faults: [], outcomes: new Map(), held: new Map() })
let db: Db | undefined

/** The one state of the running sandbox. */
export const world: World = {
  // not before it is needed: by then every area has declared its seeds
  get db() {
    return (db ??= seed(now()))
  },
  ...begin(),
}

export function reset() {
  for (const { release } of world.held.values()) release()
  Object.assign(world, begin())
  // in whole seconds: the data of the same moment are dealt once only
  db = seed(now().startOf('second'))
}

/** The fault that a test wants for this call, once less from now on. */
export function takeFault(path: string) {
  const fault = world.faults.find((f) => f.times > 0 && f.path === path)
  if (fault) fault.times--
  return fault
}

/** A browser may repeat a request by itself: it is carried out once, and answered as it was the first time. */
export function onlyOnce(traceId: string | null, carryOut: () => Promise<Outcome>) {
  if (!traceId) return carryOut()
  const outcome = world.outcomes.get(traceId) ?? carryOut()
  world.outcomes.set(traceId, outcome)
  return outcome
}

export function hold(path: string, answered = false) {
  if (world.held.has(path)) return
  let release = () => {}
  const wait = new Promise<void>((go) => (release = go))
  world.held.set(path, { wait, release, answered })
}

/** Until the path may go on, if it is held at this point. */
export async function whileHeld(path: string, answered: boolean) {
  const held = world.held.get(path)
  if (held?.answered === answered) await held.wait
}

export function release(path: string) {
  world.held.get(path)?.release()
  world.held.delete(path)
}
