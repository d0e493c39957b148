import { randomUUID } from 'node:crypto'
import type { Db, Session, Token, User } from './data/types.ts'
import type { Moment } from './time.ts'

const minute = 60_000
const lifetimes: Record<Token['kind'], number> = {
  access: 30 * minute,
  refresh: 30 * 24 * 60 * minute,
  biometric: 90 * 24 * 60 * minute,
  // its session's end is its own
  old: Infinity,
  file: 120 * minute,
}

function issue(db: Db, kind: Token['kind'], session: Session, now: Moment) {
  const token = { text: randomUUID().replaceAll('-', ''), kind, session, until: now.valueOf() + lifetimes[kind] }
  db.tokens.push(token)
  return token
}

export function findToken(db: Db, kind: Token['kind'], text: unknown, now: Moment) {
  return db.tokens.find((token) => token.kind === kind && token.text === text && token.until > now.valueOf())
}

export function startSession(db: Db, user: User, device: string) {
  const session: Session = { user, device }
  db.sessions.push(session)
  return session
}

/** The tokens of a sign-in or a refresh, as the app stores them. */
export function newTokens(db: Db, session: Session, now: Moment) {
  const access = issue(db, 'access', session, now)
  const refresh = issue(db, 'refresh', session, now)
  return {
    token: access.text,
    tokenExpireTime: access.until,
    refreshToken: refresh.text,
    refreshTokenExpireTime: refresh.until,
    fingerFaceToken: issue(db, 'biometric', session, now).text,
  }
}

/** The token that the session's calls of the older API carry. */
export function oldToken(db: Db, session: Session, now: Moment) {
  const valid = db.tokens.find((t) => t.kind === 'old' && t.session === session && t.until > now.valueOf())
  return (valid ?? issue(db, 'old', session, now)).text
}

/** Opens the file service. */
export const fileToken = (db: Db, session: Session, now: Moment) => issue(db, 'file', session, now)

/** A phone may refresh twice when the first answer was lost: the spent token works a little longer. */
export function spend(token: Token, now: Moment) {
  token.until = Math.min(token.until, now.valueOf() + 30_000)
}

/** Ends what the user has open, on every phone or on the others. */
export function endSessions(db: Db, user: User, but?: Session) {
  for (const session of db.sessions) if (session.user === user && session !== but) session.ended = true
}
