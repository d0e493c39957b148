import { md5 as md5Digest } from '@noble/hashes/legacy.js'
import { bytesToHex, hexToBytes, randomBytes } from '@noble/hashes/utils.js'
import { DES } from 'des.js'
import { sm2 as sm2Cipher, sm4 as sm4Cipher } from 'sm-crypto-v2'
import { settings } from '@/settings'

// Plain texts travel as UTF-8; keys, IVs, digests and enciphered texts as lower-case hex.

/** The libraries get bytes: left to read a text themselves, they break characters above U+40000. */
export const toBytes = (text: string) => new TextEncoder().encode(text)

const toText = (bytes: Uint8Array) => new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(bytes)

const BLOCK = 16

const modeOf = (iv?: string) => (iv === undefined ? {} : ({ mode: 'cbc', iv: hexToBytes(iv) } as const))

function sm4Encrypt(text: string, key: string, iv?: string) {
  return sm4Cipher.encrypt(toBytes(text), hexToBytes(key), modeOf(iv))
}

/** Fails on anything that this key and IV have not made; the library itself lets damaged padding pass. */
function sm4Decrypt(data: string, key: string, iv?: string) {
  const bytes = hexToBytes(data)
  if (!bytes.length || bytes.length % BLOCK) throw new Error('No whole blocks')

  const padded = sm4Cipher.decrypt(bytes, hexToBytes(key), { ...modeOf(iv), padding: 'none', output: 'array' })
  const padding = padded.at(-1)!
  if (!padding || padding > BLOCK || padded.subarray(-padding).some((byte) => byte !== padding)) {
    throw new Error('Wrong padding')
  }
  return toText(padded.subarray(0, -padding))
}

export const sm4 = {
  cbcEncrypt: (text: string, key: string, iv: string) => sm4Encrypt(text, key, iv),
  cbcDecrypt: (data: string, key: string, iv: string) => sm4Decrypt(data, key, iv),
  ecbEncrypt: (text: string, key: string) => sm4Encrypt(text, key),
  ecbDecrypt: (data: string, key: string) => sm4Decrypt(data, key),
}

type PublicKey = ReturnType<typeof sm2Cipher.precomputePublicKey>
const preparedKeys = new Map<string, PublicKey>()

/** Every request encrypts under the same few keys: a prepared one costs little more the first time, a fifth later. */
function prepared(publicKey: string) {
  const key = preparedKeys.get(publicKey) ?? sm2Cipher.precomputePublicKey(publicKey, 3)
  preparedKeys.set(publicKey, key)
  return key
}

export const sm2 = {
  /** "04", then the point, the digest and the enciphered text */
  encrypt: (text: string, publicKey: string) => `04${sm2Cipher.doEncrypt(toBytes(text), prepared(publicKey))}`,
}

export const md5 = { encrypt: (text: string) => bytesToHex(md5Digest(toBytes(text))) }

export const des = {
  /** only the first 8 bytes of the key count; a shorter one is filled up with zero bytes */
  encrypt(text: string, key = settings.keys.DES_KEY) {
    const keyBytes = new Uint8Array(8)
    keyBytes.set(toBytes(key).subarray(0, 8))
    return bytesToHex(Uint8Array.from(DES.create({ type: 'encrypt', key: keyBytes }).final(toBytes(text))))
  },
}

export const randomBytes16 = () => randomBytes(16)
