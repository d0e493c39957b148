import { bytesToHex } from '@noble/hashes/utils.js'
import { EncryptionUtils, KeyConstants, randomBytes16, sm4CbcEncrypt } from '@/core/crypto'
import type { GmParams } from './types'

type PasswordCipher = (password: string) => { encValue: string; randomKey: string }
type PasswordField = 'USRPWD' | 'NUSRPWD' | 'PAYPWD'

/** Three ciphers one over the other, the last under a random key that goes with the password. */
export const encryptPassword: PasswordCipher = (password) => {
  const { des, sm4 } = EncryptionUtils
  const randomKey = bytesToHex(randomBytes16())
  const encValue = sm4.cbcEncrypt(sm4CbcEncrypt(des.encrypt(password)), randomKey, KeyConstants.HBVO_7_IV)
  return { encValue, randomKey }
}

/** The field holds a password, or `value` with a cipher of its own. */
export function encryptPasswordField(params: GmParams, name: PasswordField): GmParams {
  const field = params[name] as string | { value: string; encFn: PasswordCipher } | undefined
  if (!field) return params

  const { encValue, randomKey } = typeof field === 'string' ? encryptPassword(field) : field.encFn(field.value)
  const isOneOfTwo = params.USRPWD && (params.NUSRPWD || params.PAYPWD)
  const keyName = !isOneOfTwo ? 'G_RANDOM' : name === 'USRPWD' ? 'G_RANDOM1' : 'G_RANDOM2'
  return { ...params, [name]: encValue, [keyName]: randomKey }
}

export const encryptPasswordFields = (params: GmParams) =>
  (['USRPWD', 'NUSRPWD', 'PAYPWD'] as const).reduce(encryptPasswordField, params)
