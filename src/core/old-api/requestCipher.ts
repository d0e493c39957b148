import { bytesToHex } from '@noble/hashes/utils.js'
import { descramble, EncryptionUtils, KeyConstants, randomBytes16 } from '@/core/crypto'
import { toBytes } from '@/core/crypto/ciphers'
import { deviceUtils } from '@/platform/device'
import { isIos } from '@/platform/system'

/** The way that this API takes texts: their bytes in hex, that in Base64, and its padding percent-encoded. */
export const hexBase64UrlEncode = (text: string) => btoa(bytesToHex(toBytes(text))).replaceAll('=', '%3D')

const wholeBytes = (hex: string) => (hex.length % 2 ? `0${hex}` : hex)

function derElement(tag: string, content: string) {
  const size = content.length / 2
  const length = wholeBytes(size.toString(16))
  return tag + (size < 128 ? length : (0x80 + length.length / 2).toString(16) + length) + content
}

/** An unsigned number in as few bytes as it needs; a high top bit would read as a minus. */
function derInteger(hex: string) {
  const number = wholeBytes(hex.replace(/^0+/, '') || '0')
  return derElement('02', /^[89a-f]/i.test(number) ? `00${number}` : number)
}

/** An SM2 message in DER: the point, the digest, the enciphered text. */
export const packSm2Der = (x: string, y: string, c2: string, c3: string) =>
  derElement('30', derInteger(x) + derInteger(y) + derElement('04', c3) + derElement('04', c2))

async function sm2Encrypt(text: string, key: string) {
  const native = isIos() && (await deviceUtils.qv_sm2encryptWithParamDic({ text, key }))
  if (native) return native
  const [, x, y, c3, c2] = /^04(.{64})(.{64})(.{64})(.*)$/.exec(EncryptionUtils.sm2.encrypt(text, key))!
  return packSm2Der(x!, y!, c2!, c3!)
}

/** Each request has a random key of its own, which goes with it under the server's key. */
export async function encryptOldRequest(signedText: string) {
  const random = bytesToHex(randomBytes16())
  const key = random.slice(0, 30) + KeyConstants.TYPE_APP_0
  const data = EncryptionUtils.sm4.cbcEncrypt(signedText, key, KeyConstants.HBVO_4_IV)
  const randomKey = await sm2Encrypt(random, `04${descramble(KeyConstants.HBVO_5)}`)
  return {
    randomKey: hexBase64UrlEncode(randomKey.toUpperCase()),
    dataEnc: hexBase64UrlEncode(data.toUpperCase()),
  }
}
