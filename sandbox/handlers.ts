import { refuse, type Answer, type Fields } from './answers.ts'
import { missingRight } from './data/rights.ts'
import type { Db, Session, User } from './data/types.ts'
import type { Moment } from './time.ts'

export { done, masked, notices, page, refuse, type Fields } from './answers.ts'

export interface Guest {
  /** the caller's parameters */
  p: Fields
  db: Db
  now: Moment
  /** the id of the phone */
  device: string
  /** the address of this sandbox, for links: "http://localhost:5173" */
  origin: string
}
export interface SignedIn extends Guest {
  user: User
  session: Session
}

/** What answers a path or a code; `denied` is for a caller without the session that it needs. */
type Handler = (guest: Guest, session: Session | undefined, denied: Answer) => unknown

export const handlers = new Map<string, Handler>()

function declare(name: string, handler: Handler) {
  if (handlers.has(name)) throw new Error(`Two handlers answer ${name}`)
  handlers.set(name, handler)
}

/**
 * Answers a path of the current API, for a signed-in user: with data, or with one of answers.ts.
 * Who lacks the right that rights.ts asks for there is refused.
 */
export const api = (path: string, answer: (context: SignedIn) => unknown) =>
  declare(path, (guest, session, denied) => {
    if (!session) return denied
    const missing = missingRight(session.user, path)
    if (missing) return refuse('150003', `您没有“${missing}”权限，请联系老板开通`)
    return answer({ ...guest, session, user: session.user })
  })

/** The same for everybody, signed in or not. */
export const guestApi = (path: string, answer: (context: Guest) => unknown) => declare(path, (guest) => answer(guest))

/** Answers a code of the old API. */
export const gm = api

type Steer = (context: Pick<Guest, 'p' | 'db' | 'now'>) => unknown
export const steerings = new Map<string, Steer>()

/** An area's own control, at POST /__sandbox/<name>: what the acquirer's staff would do, such as a review. */
export const steering = (name: string, steer: Steer) => void steerings.set(name, steer)

type CatchUp = (context: Pick<Guest, 'db' | 'now'>) => void
export const catchUps: CatchUp[] = []

/** For what falls due by the clock, at midnight say: it runs before every answer, so keep it quick. */
export const asTimePasses = (catchUp: CatchUp) => void catchUps.push(catchUp)
