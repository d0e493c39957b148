import { Services, type V2Answer } from '@/core/api'
import { changeUser } from '@/core/session'
import { isOwnerLogin, StoreUtils } from '@/core/stores'
import { ask } from '@/kit/dialogs'
import { navigateWithBigParams, navigateWithQuery } from '@/kit/navigation'
import { toast, whileLoading } from '@/platform/feedback'
import { app } from '@/platform/pages'
import { homeRoute } from '@/shell/start/startUp'

/** What kind of special answer this code is, if it is one. */
export const specialType = (code?: string) => Services.SP_CODE.find((special) => special.code === code)?.type

/**
 * A log-in of any kind: signs the user in and leads on. Where the backend wants something of him first, `askMore` gets
 * its answer; of an ordinary failure he has been told.
 */
export async function logIn(request: Promise<unknown>, askMore: (answer: V2Answer) => unknown) {
  try {
    await whileLoading(request)
  } catch (failure) {
    const { loginData } = failure as { loginData: V2Answer }
    if (specialType(loginData.code)) return askMore(loginData)
    throw failure
  }
  return applyLoginOutcome()
}

/** Where a user who has just signed in goes: an owner without merchants applies for his first one. */
export function applyLoginOutcome() {
  if (Number(StoreUtils.userStore.avaCustNum) > 0) return app.relaunch(homeRoute)
  if (isOwnerLogin()) return navigateWithQuery({ url: 'v2/pages/onboarding/scanCodePage', args: { type: '1' } })
  toast('登录账户下暂无可管理的商户')
}

/** What the backend wants before it lets the user in. */
export async function applySpecialAnswer({ code, showMsg }: V2Answer, phone: string, password: string) {
  const type = specialType(code)
  if (type === 'NoMerchants' || type === 'TokenExpire') toast(showMsg)
  if (type === 'NewDevice' || type === 'longDaysLogin')
    await navigateWithBigParams({ url: 'v2/pages/login/verify-phone', args: { phone, password, RSPCOD: code } })
  if (type === 'UpdatgePwd') await tellDuePassword(showMsg, phone)
}

export async function tellDuePassword(content: string, loginName: string) {
  const answer = await ask({ title: '提示', content, confirmText: '去操作', showCancel: false })
  if (answer === 'confirm') await openDuePassword(loginName)
}

export function openDuePassword(loginName: string) {
  changeUser(loginName)
  const { userStore } = StoreUtils
  userStore.saveOldUserParams({ CUST_LOGIN: loginName })
  userStore.setAccount(loginName)
  return navigateWithQuery({ url: 'v2/pages/settings/safe/update-pwd', args: { isLogin: '1', loginName } })
}
