import type { V2Answer } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { maskMiddle, StringUtils } from '@/core/texts'
import { deviceUtils, toastShort } from '@/platform/device'
import { toast } from '@/platform/feedback'
import { relaunchCloseSplash } from '@/shell/start/startUp'
import { applySpecialAnswer, openDuePassword, specialType, tellDuePassword } from './logIn'

export function welcomeLine(adminType: string, account: string) {
  if (adminType !== '00') return `欢迎您${account}`
  return StringUtils.reg.isPhone(account) ? `欢迎您${maskMiddle(account, 3, 4)}` : ''
}

/** Whether the phone knows its user. If not, he has been told, and where another try cannot help, led to the password. */
export async function isVerified() {
  const { passed, msg, action } = await new Promise<{ passed?: boolean; msg?: string; action?: unknown }>((answer) =>
    deviceUtils.verifyBiometric({
      success: ({ action }) => answer({ passed: action === 'login' }),
      fail: (result) => answer(typeof result === 'string' ? {} : { msg: result.msg, action: result.action }),
    }),
  )
  if (passed) return true

  const { fingerFaceStore, userStore } = StoreUtils
  if (msg) toastShort(msg)
  if (action === 'login') fingerFaceStore.addErrorTimes()
  // a finger that was enrolled since may be anybody's
  if (action === 'change') {
    userStore.cleanToken()
    fingerFaceStore.setOpen(false)
  }
  if (action === 'change' || action === 'error') await relaunchCloseSplash()
  return false
}

/** As after a password, but without trace ids; a password that is due opens at once, above its dialog. */
export function applyBiometricAnswer(answer: V2Answer, account: string) {
  const type = specialType(answer.code)
  // the phone has known its user: in silence he would try for ever
  if (type === 'TokenExpire') return toast('登录已过期，请使用账号密码登录')
  if (type === 'UpdatgePwd') return Promise.all([tellDuePassword(answer.msg, account), openDuePassword(account)])
  return applySpecialAnswer({ ...answer, showMsg: answer.msg }, account, '')
}
