import { EncryptionUtils, signParams, sm2EncryptForServer } from '@/core/crypto'
import { clock } from '@/core/clock'
import { formatDate } from '@/core/dates'
import { parseAnswer } from '@/core/json'
import { noWords } from '@/core/refusal'
import { deviceId, StoreUtils, useKeyValueStore, useSensitiveManager } from '@/core/stores'
import { pageRouteTrail } from '@/platform/pages'
import { isAndroid, isIos, system } from '@/platform/system'
import { settings } from '@/settings'
import { platFormCode } from '@/theme'
import type { Params, V2Answer } from './types'

/** Under the session key, which the header `key` brings to the server. */
export const netEnc = (text: string) => EncryptionUtils.sm4.ecbEncrypt(text, StoreUtils.baseStore.readSK())
export const netDec = (data: string) => EncryptionUtils.sm4.ecbDecrypt(data, StoreUtils.baseStore.readSK())

export const encryptRequestBody = (envelope: object) => netEnc(JSON.stringify(envelope))
export const decryptResponseBody = (body: string) => parseAnswer(netDec(body))

export const clientType = () => (isAndroid() ? '1' : isIos() ? '2' : '3')

export function buildEnvelope(params: Params = {}) {
  const now = clock.now()
  const pushIds = useKeyValueStore()
  const envelope = {
    mobModel: system.model,
    platFormCode,
    mobSysVersion: system.osVersion,
    channelType: clientType(),
    txnDate: formatDate(now, 'YYYY-MM-DD'),
    txnTime: formatDate(now, 'HH:mm:ss'),
    currentVersion: system.appVersionCode,
    currentVersionNum: system.appVersionCode,
    mobUuid: deviceId(),
    jgClientId: pushIds.getStore('JGCLIENTID'),
    aliClientId: pushIds.getStore('ALIPUSHID'),
    reqObject: { ...params, ...useSensitiveManager().findUnchangeFields(params) },
  }
  return { data: encryptRequestBody(signParams(envelope)) }
}

export const buildHeaders = () => ({
  key: sm2EncryptForServer(StoreUtils.baseStore.readSK()),
  'content-type': 'application/json',
  Authorization: StoreUtils.userStore.token,
  /** the page opened last: the backend checks rights and counts visits by it */
  opermenu: pageRouteTrail.at(-1) ?? '',
})

/** The API has a second address: after a failure the next calls go to the other one. */
export const DomainSwitch = {
  /** empty while the main address is in use */
  currentDomainUrl: '',
  changeDomainUrl(failed: string, backup: string) {
    this.currentDomainUrl = failed.includes(backup) ? '' : backup
  },
}
/** Some paths come from messages: without its slash, one could turn the host's name into another's. */
export const resolveApiUrl = (path: string) =>
  (DomainSwitch.currentDomainUrl || settings.api) + (path.startsWith('/') ? path : `/${path}`)

/** What the user reads: the head of the trace id behind the message helps customer service. */
function messageWithTrace({ msg, traceId }: V2Answer) {
  const text = msg || noWords
  const head = (traceId ?? '').split('_')[0]!
  return text.includes(head) ? text : `${text}-${head}`
}

export function decryptAnswer(body: string): V2Answer {
  let answer: V2Answer | undefined
  try {
    answer = decryptResponseBody(body)
  } catch {
    // damaged, or enciphered under another key
  }
  if (!answer) throw { error: '数据解析失败' }
  return { ...answer, showMsg: messageWithTrace(answer) }
}
