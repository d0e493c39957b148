/*
 * Answers calls whose body holds an envelope encrypted with SM4 under a key that arrives wrapped
 * in a header. The door unwraps the key, decrypts, checks trace id and signature, looks up the
 * session of the access token and lets `carryOut` produce the answer, which goes back under the
 * same key. What cannot be opened gets a plain 400; later refusals are encrypted like other
 * answers.
 */
import { refuse, type Fields } from '../answers.ts'
import { carryOut } from '../backend.ts'
import type { Door } from '../door.ts'
import { findToken } from '../sessions.ts'
import { now, world } from '../world.ts'
import { md5, openSessionKey, sm4Ecb } from './ciphers.ts'

/** The envelope's fields, sorted and joined; `sign` is the digest of that text. */
export function signature({ sign: _, ...envelope }: Fields) {
  // Null fields alone drop out, so an empty text or 0 is still signed: { b: 0, a: 'x', c: null }
  // becomes "a=x&b=0".
  const pairs = Object.entries(envelope).filter(([, value]) => value !== null)
  const text = pairs
    .map(([name, value]): [string, string] => [name, typeof value === 'object' ? JSON.stringify(value) : `${value}`])
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map((pair) => pair.join('='))
    .join('&')
  return md5(text).toUpperCase()
}

function open(headerKey: unknown, body: string) {
  const key = openSessionKey(String(headerKey))
  return { key, envelope: JSON.parse(sm4Ecb.decrypt(JSON.parse(body).data, key)) as Fields }
}

function sessionOf(token: unknown) {
  const session = findToken(world.db, 'access', token, now())?.session
  // An ended session is withheld, while a token that is unknown or expired leaves `session`
  // undefined.
  if (session?.ended) return { denied: refuse('649997', '您的账号已在其他设备登录，请重新登录') }
  return { session, denied: refuse('641001', '登录已过期，请重新登录') }
}

/** The current API: an envelope signed and encrypted under the phone's own key, which comes in the header `key`. */
export const currentApi: Door = async (asked) => {
  let opened: ReturnType<typeof open>
  try {
    opened = open(asked.headers.key, asked.body.toString())
  } catch {
    return { status: 400, body: 'unreadable' }
  }
  const { key, envelope } = opened
  const traceId = asked.query.get('traceId') ?? ''
  const genuine = /^\d{23}$/.test(traceId) && envelope.sign === signature(envelope)
  const answer = genuine
    ? await carryOut(asked, {
        params: envelope.reqObject,
        device: envelope.mobUuid,
        ...sessionOf(asked.headers.authorization),
      })
    : refuse('640010', '请求验签失败')
  return {
    headers: { date: now().toDate().toUTCString() },
    body: sm4Ecb.encrypt(JSON.stringify({ ...answer, traceId: `${md5(traceId).slice(0, 16)}_1` }), key),
  }
}
