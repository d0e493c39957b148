/*
 * Opens form posts in two steps: SM2 yields a random text from `encryKey`, and that text yields
 * the SM4 key for `sText`. The decrypted text is checked against its digest, split into fields and
 * freed of password encryption before `carryOut` gets it. Encrypted answers, refusals included,
 * use a fixed key, not the request's own.
 */
import { refuse, type Answer, type Fields } from '../answers.ts'
import { carryOut } from '../backend.ts'
import type { Door } from '../door.ts'
import keys from '../keys.json' with { type: 'json' }
import { findToken } from '../sessions.ts'
import { now, world } from '../world.ts'
import { des, openSm2, sm3, sm4Cbc } from './ciphers.ts'

const { answer: answers, password: passwords, privateKey, request: requests, signText } = keys.oldApi

/** Texts arrive as hex, that in Base64, and its padding percent-encoded. */
const unwrapped = (text: string | null) =>
  Buffer.from(Buffer.from(decodeURIComponent(text ?? ''), 'base64').toString(), 'hex').toString()

/** "A=1&B[]=2&B[]=3&C[D]=4"; a "&" that no field follows belongs to the value. */
function parse(text: string) {
  const params: Fields = {}
  // "A=x&y&B=2" splits into "A=x&y" and "B=2", because only the second "&" is followed by a name
  // and "=".
  for (const piece of text.split(/&(?=\w+(?:\[\w*\])?=)/)) {
    const [, name, bracket, member, value] = /^(\w+)(\[(\w*)\])?=(.*)$/s.exec(piece)!
    if (!bracket) params[name!] = value
    else if (member) params[name!] = { ...params[name!], [member]: value }
    else params[name!] = [...(params[name!] ?? []), value]
  }
  return params
}

/** Passwords in the clear, as the handlers compare them. */
function withPasswords({ G_RANDOM, G_RANDOM1 = G_RANDOM, G_RANDOM2 = G_RANDOM, ...params }: Fields) {
  const { key, iv, outerIv } = passwords
  const randoms = { USRPWD: G_RANDOM1, NUSRPWD: G_RANDOM2, PAYPWD: G_RANDOM2 }
  for (const [name, random] of Object.entries(randoms)) {
    const value = params[name]
    // Layers come off from the outside in: SM4 under the request's random, SM4 under the fixed
    // key, then DES. An empty or missing password is left as it is.
    if (value) params[name] = des.decrypt(sm4Cbc.decrypt(sm4Cbc.decrypt(value, random, outerIv), key, iv))
  }
  return params
}

function open(body: string) {
  const form = new URLSearchParams(body)
  const random = openSm2(unwrapped(form.get('encryKey')), privateKey)
  const text = sm4Cbc.decrypt(unwrapped(form.get('sText')), random.slice(0, 30) + requests.keyEnd, requests.iv)
  // Without a trailing sign of 64 uppercase hex digits `signed` stays empty, `parse` throws on it
  // and the door answers 400. A sign of that form that differs only makes `isSigned` false.
  const [, signed = '', sign] = /^(.*)&sign=([0-9A-F]{64})$/s.exec(text) ?? []
  return { isSigned: sign === sm3(signed + signText).toUpperCase(), params: withPasswords(parse(signed)) }
}

function sessionOf(token: unknown) {
  const session = findToken(world.db, 'old', token, now())?.session
  if (session?.ended) return { denied: refuse('02166', '您的账号已在其他设备登录，请重新登录') }
  return { session, denied: refuse('099990', '登录已过期，请重新登录') }
}

const closed = ({ code, msg, data }: Answer) =>
  sm4Cbc.encrypt(JSON.stringify({ RSPCOD: code, RSPMSG: msg, ...(data as object) }), answers.key, answers.iv)

/** The older API of transaction codes, and its gateway for the log-in on a PC: each request brings its own key. */
export const oldApi: Door = async (asked) => {
  let opened: ReturnType<typeof open>
  try {
    opened = open(asked.body.toString())
  } catch {
    return { status: 400, body: 'unreadable' }
  }
  const { isSigned, params } = opened
  if (!isSigned || !/^\d{23}$/.test(asked.query.get('traceId') ?? ''))
    return { body: closed(refuse('640010', '请求验签失败')) }
  const session = sessionOf(params.FREE_LOGIN_TOKEN)
  return { body: closed(await carryOut(asked, { params, device: params.IMEI, ...session })) }
}
