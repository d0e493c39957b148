import { sm3 } from 'sm-crypto-v2'
import { clock } from '@/core/clock'
import { KeyConstants } from '@/core/crypto'
import { toBytes } from '@/core/crypto/ciphers'
import { formatDate } from '@/core/dates'
import { deviceId, useKeyValueStore, useUserStore } from '@/core/stores'
import { deviceUtils } from '@/platform/device'
import { isIos, system } from '@/platform/system'
import { encryptPasswordFields } from './passwords'
import { encryptOldRequest } from './requestCipher'
import type { GmParams } from './types'

/** What every call tells; a field that the caller has too keeps its place. */
function withCommonParams(params: GmParams): GmParams {
  const user = useUserStore()
  const pushIds = useKeyValueStore()
  const now = clock.now()
  return {
    ...params,
    CUST_LOGIN: params.CUST_LOGIN || user.CUST_LOGIN,
    FREE_LOGIN_TOKEN: params.FREE_LOGIN_TOKEN ?? user.FREE_LOGIN_TOKEN,
    JGCLIENTID: pushIds.getStore('JGCLIENTID'),
    ALICLIENTID: pushIds.getStore('ALIPUSHID'),
    MOBMODEL: system.model,
    MOBILETYPE: system.platform,
    MOBSYSVERSION: `${system.osName} ${system.osVersion}`,
    CURRENT_VERSION: system.appVersionCode,
    IMEI: params.IMEI || deviceId(),
    TERMCODE: '',
    CHANNELTYPE: isIos() ? 'IOSAPP' : 'ARDAPP',
    SYSCOD: '3001',
    TXNDAT: formatDate(now, 'YYYY-MM-DD'),
    TXNTIM: formatDate(now, 'HH:mm:ss'),
  }
}

/** The code 631023 wants some of it once more, in another form. */
const withPlatform = (params: GmParams): GmParams => ({
  ...params,
  PLAT_FORM: JSON.stringify({
    ...(params.PLAT_FORM as object | undefined),
    mobModel: params.MOBMODEL,
    mobSysVersion: params.MOBSYSVERSION,
    txnDate: params.TXNDAT,
    txnTime: params.TXNTIM,
    currentVersion: system.appVersion,
    currentVersionNum: params.CURRENT_VERSION,
    jgClientId: params.JGCLIENTID,
    aliClientId: params.ALICLIENTID,
    channelType: isIos() ? '2' : '1',
  }),
  ROLE_TYPE: useUserStore().ROLE_TYPE || '00',
  REQ_TIME: formatDate(clock.now(), 'YYYYMMDDHHmmss'),
})

function pieces(name: string, value: unknown): [string, unknown][] {
  if (Array.isArray(value)) return value.map((element) => [`${name}[]`, element])
  if (value && typeof value === 'object') {
    return Object.entries(value).map(([member, content]) => [`${name}[${member}]`, content])
  }
  return value === undefined ? [] : [[name, value]]
}

const beginsField = /&(?=[^&=]+=)/g

/**
 * The parameters as the text that is signed and sent. It knows no escapes: a typed or scanned "&" that would begin a
 * field, one of these or one that the request does not have, is written as "＆".
 */
export function signingText(params: GmParams) {
  return Object.entries(params)
    .flatMap(([name, value]) => pieces(name, value))
    .map(([name, value]) => `${name}=${String(value).replace(beginsField, '＆')}`)
    .join('&')
}

/** What belongs to the user is read before the phone is asked for anything: he may sign out meanwhile. */
export async function generalSecretText(path: string, params: GmParams) {
  const common = withCommonParams(encryptPasswordFields(params))
  const all = path === '/631023.gm' ? withPlatform(common) : common
  const text = signingText({ ...all, TERMCODE: await deviceUtils.getIPaddress() })
  const sign = sm3(toBytes(text + KeyConstants.OLD_SIGN_TEXT)).toUpperCase()
  const { dataEnc, randomKey } = await encryptOldRequest(`${text}&sign=${sign}`)
  return { sText: dataEnc, encryKey: randomKey }
}

export const gmBuildBody = async (params: GmParams, path: string) => ({
  ...(await generalSecretText(path, params)),
  KEY_FLAG: '1',
  CURRENT_VERSIONNUMBER: system.appVersionCode,
})
