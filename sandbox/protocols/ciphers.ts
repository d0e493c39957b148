/** The backend's side of the ciphers: Node's own, so that they check the app's. Only SM2 comes from a library. */
import { createCipheriv, createDecipheriv, createHash } from 'node:crypto'
import { sm2 } from 'sm-crypto-v2'
import keys from '../keys.json' with { type: 'json' }

const digest = (algorithm: string) => (text: string) => createHash(algorithm).update(text).digest('hex')

export const md5 = digest('md5')
export const sm3 = digest('sm3')

const bytes = (hex: string) => Buffer.from(hex, 'hex')

function encrypt(algorithm: string, text: string, key: Buffer, iv: Buffer | null) {
  const cipher = createCipheriv(algorithm, key, iv)
  return cipher.update(text, 'utf8', 'hex') + cipher.final('hex')
}

function decrypt(algorithm: string, data: string, key: Buffer, iv: Buffer | null) {
  const cipher = createDecipheriv(algorithm, key, iv)
  return cipher.update(data, 'hex', 'utf8') + cipher.final('utf8')
}

export const sm4Ecb = {
  encrypt: (text: string, key: string) => encrypt('sm4-ecb', text, bytes(key), null),
  decrypt: (data: string, key: string) => decrypt('sm4-ecb', data, bytes(key), null),
}

export const sm4Cbc = {
  encrypt: (text: string, key: string, iv: string) => encrypt('sm4-cbc', text, bytes(key), bytes(iv)),
  decrypt: (data: string, key: string, iv: string) => decrypt('sm4-cbc', data, bytes(key), bytes(iv)),
}

/** Node has only triple DES: with the same key three times it is the single one. */
function tripled(key: string) {
  const once = Buffer.alloc(8)
  once.write(key)
  return Buffer.concat([once, once, once])
}

export const des = {
  encrypt: (text: string, key = keys.desKey) => encrypt('des-ede3-ecb', text, tripled(key), null),
  decrypt: (data: string, key = keys.desKey) => decrypt('des-ede3-ecb', data, tripled(key), null),
}

/** The text in an SM2 message: its parts in DER, or one after the other behind "04". */
export function openSm2(data: string, privateKey: string) {
  const packed = data.startsWith('30')
  const text = sm2.doDecrypt(packed ? data : data.slice(2), privateKey, 1, { asn1: packed })
  if (!text) throw new Error('Not made for this key')
  return text
}

/** The session key in the header `key` of the current API. */
export const openSessionKey = (headerKey: string) => openSm2(headerKey, keys.api.privateKey)
