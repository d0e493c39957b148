/*
 * Serves calls whose parameters come sealed in the query as `TOKENS`, and seals the answer with
 * the same fixed key. `open` turns a failed decryption or parse into undefined, which the door
 * answers with a plain 400 before `carryOut` is reached.
 */
import { refuse, type Fields } from '../answers.ts'
import { carryOut } from '../backend.ts'
import type { Door } from '../door.ts'
import keys from '../keys.json' with { type: 'json' }
import { sm4Ecb } from './ciphers.ts'

const key = Buffer.from(keys.gatewayKey).toString('hex')

/**
 * The hex of the cipher becomes Base64 twice over, so `unseal` has to undo both before it
 * decrypts.
 */
export const seal = (record: object) =>
  btoa(Buffer.from(sm4Ecb.encrypt(JSON.stringify(record), key), 'hex').toString('base64'))

export const unseal = (text: string): Fields =>
  JSON.parse(sm4Ecb.decrypt(Buffer.from(atob(text), 'base64').toString('hex'), key))

function open(tokens: string) {
  try {
    const params = unseal(tokens)
    return typeof params.ACCESS_DEATTIME === 'number' ? params : undefined
  } catch {
    return undefined
  }
}

/** The web modules' gateway: one shared key, and no sign-in. Its codes are answered with `guestApi`. */
export const gateway: Door = async (asked) => {
  const params = open(asked.query.get('TOKENS') ?? '')
  if (!params) return { status: 400, body: 'unreadable' }
  const { code, msg, data } = await carryOut(asked, { params, device: '', denied: refuse('640011', '无权访问') })
  return { body: seal({ RSPCOD: code, RSPMSG: msg, ...(data as object) }) }
}
