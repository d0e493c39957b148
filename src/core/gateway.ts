import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js'
import { hideLoading, isQuiet, showLoading } from '@/platform/feedback'
import { http } from '@/platform/http'
import { isIos } from '@/platform/system'
import { settings } from '@/settings'
import { clock } from './clock'
import { sm4, toBytes } from './crypto/ciphers'
import { parseAnswer } from './json'

// The web modules' gateway knows no sign-in and no signature: a token in the payload says whom a call is about.

/** Without `RSPCOD`, no answer came. */
export type GatewayAnswer<Fields = object> = { RSPCOD?: string; RSPMSG?: string } & Partial<Fields>

const noAnswer: GatewayAnswer = { RSPMSG: '网络连接异常，请检查网络' }

const key = () => bytesToHex(toBytes(settings.keys.GATEWAY_KEY))

/** Both ways a record travels as JSON, enciphered, and then twice in Base64. */
function encode(payload: object) {
  const bytes = hexToBytes(sm4.ecbEncrypt(JSON.stringify(payload), key()))
  return btoa(btoa(String.fromCharCode(...bytes)))
}

/** Fails on what holds no record. */
export function webModuleDecode(body: string): GatewayAnswer {
  const bytes = Uint8Array.from(atob(atob(body)), (byte) => byte.charCodeAt(0))
  const answer = parseAnswer(sm4.ecbDecrypt(bytesToHex(bytes), key()))
  if (!answer || typeof answer !== 'object' || Array.isArray(answer)) throw new Error('No record')
  return answer
}

async function send(payload: object, code: string) {
  const base = isIos() ? settings.gatewayIos : settings.gatewayAndroid
  const tokens = encode({ ...payload, ACCESS_DEATTIME: clock.stamp() })
  const { status, text } = await http.post(`${base}/${code}.joutf?TOKENS=${tokens}`, {
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: '',
    timeout: 30_000,
  })
  return status === 200 ? webModuleDecode(text) : noAnswer
}

/** Resolves with a successful answer, and rejects with any other. Its `RSPMSG` is the caller's to show. */
export async function webModuleRequest<Fields>(payload: object, code: string) {
  const isShown = !isQuiet()
  if (isShown) showLoading()
  const answer = await send(payload, code).catch(() => noAnswer)
  if (isShown) hideLoading()
  if (answer.RSPCOD !== '000000') throw answer
  return answer as GatewayAnswer<Fields>
}
