/*
 * Builds a WeChat link to one fixed page of the mini program and opens it, with a toast when the
 * answer is not "success". The two exported functions differ in the query and the version they
 * pass.
 */
import { EncryptionUtils } from '@/core/crypto'
import { toast } from '@/platform/feedback'
import { openLink } from '@/platform/links'
import { settings } from '@/settings'

/** The merchants' WeChat mini program. */
async function openMiniProgram(query: string, version: string) {
  // The query is encoded as a whole, so that its own "&" and "=" stay inside one parameter. An
  // empty version leaves `env_version` out.
  const place = `path=pages/myIndex/myIndex&query=${encodeURIComponent(query)}${version && `&env_version=${version}`}`
  const { code } = await openLink(`weixin://dl/business/?appid=${settings.wechat.miniProgram}&${place}`)
  if (code !== 'success') toast('跳转小程序失败')
}

/** For one user and merchant. */
export function openWxMiniProgram(loginName = '', custId = '') {
  // Encoded here and once more in openMiniProgram, so one decoding still leaves the inner "?" and
  // "&" escaped within `q`.
  const page = encodeURIComponent(`app?custLogin=${EncryptionUtils.md5.encrypt(loginName)}&cancelCustId=${custId}`)
  return openMiniProgram(`q=${page}`, 'release')
}

/** For people who want to become merchants. */
export const openMerchantApplication = () =>
  openMiniProgram('clueSource=1&isScheduleToActivate=1', settings.environment.startsWith('prod') ? '' : 'trial')
