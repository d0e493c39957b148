import { settings } from '@/settings'
import { des, md5, sm2, sm4 } from './ciphers'
import { descramble, descrambleLocal } from './descramble'

export { randomBytes16 } from './ciphers'
export { descramble, descrambleLocal }

export const KeyConstants = settings.keys

/** Storage on the phone. The same text always gives the same data, so that entries are found by their names. */
const localEnc = (text: string) =>
  text && sm4.cbcEncrypt(text, descrambleLocal(KeyConstants.LOCAL_KEY), KeyConstants.LOCAL_IV)

const localDec = (data?: string | null) =>
  data ? sm4.cbcDecrypt(data, descrambleLocal(KeyConstants.LOCAL_KEY), KeyConstants.LOCAL_IV) : ''

export const EncryptionUtils = { des, md5, sm2, sm4: { ...sm4, localEnc, localDec } }

/** SM4-CBC under a key that is stored scrambled. */
export const sm4CbcEncrypt = (text: string, key = KeyConstants.HBVO_6, iv = KeyConstants.HBVO_6_IV) =>
  sm4.cbcEncrypt(text, descramble(key), iv)

export const sm4CbcDecrypt = (data: string, key = KeyConstants.HBVO_6, iv = KeyConstants.HBVO_6_IV) =>
  sm4.cbcDecrypt(data, descramble(key), iv)

/** The request with its signature as the last field; null and absent fields are not signed, empty texts are. */
export function signParams<T extends object>(params: T): T & { sign: string } {
  const text = Object.entries(params)
    .filter(([, value]) => value !== null && value !== undefined)
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([name, value]) => `${name}=${typeof value === 'object' ? JSON.stringify(value) : value}`)
    .join('&')
  return { ...params, sign: md5.encrypt(text).toUpperCase() }
}

/** How the session key travels to the server of the current API. */
export const sm2EncryptForServer = (text: string) => sm2.encrypt(text, KeyConstants.SERVER_PUBLIC_KEY)

/** How the current API takes passwords. */
export const encryptLoginPassword = (password: string) => des.encrypt(password)
