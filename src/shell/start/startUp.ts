import { analytics } from '@/core/analytics'
import { Api, Services } from '@/core/api'
import { refusalOf } from '@/core/refusal'
import { leaveWindow, lostSession, StoreUtils, useUserStore } from '@/core/stores'
import { deviceUtils } from '@/platform/device'
import { initialFaceSDK, initialFaceSDKJY } from '@/platform/face'
import { toast, toastCount } from '@/platform/feedback'
import { initLocation } from '@/platform/location'
import { app, attempt, type RoutePath } from '@/platform/pages'
import { initJPush } from '@/platform/push'

/** Starts the phone's services and loads the dictionary; when none comes, the last one stays. */
export async function startUpServices() {
  const { baseStore, multiSubListsStore } = StoreUtils
  const services = [initialFaceSDK, initialFaceSDKJY, initJPush, initLocation, analytics.init, baseStore.initEmptyImage]
  // one that fails must not keep the user out
  for (const start of services) attempt(start)

  try {
    const { runAsync } = Api.request.useReqMulSystemCode<typeof multiSubListsStore.responseData.value | undefined>()
    const { data } = await runAsync({ keys: multiSubListsStore.requestKeys })
    if (data) multiSubListsStore.responseData = { value: data }
  } catch (failure) {
    console.error('读取系统配置时发生错误:', failure)
  }
}

/** Fingerprint or face can sign this user in. */
export async function isBiometricUsable() {
  const { multiSubListsStore, fingerFaceStore, userStore } = StoreUtils
  return (
    multiSubListsStore.fingerFaceSwitch &&
    fingerFaceStore.isOpen &&
    (await deviceUtils.isUsableTypeSuccess()) &&
    !!userStore.fingerFaceToken &&
    !fingerFaceStore.isErrorLimit()
  )
}

export type SignedIn = 'home' | 'log-in' | 'biometric'

const notSignedIn = '未能自动登录，请重新登录'

/** Signs the user in with what the last session, or an older version of the app, has left; tells where to go next. */
export async function autoSignIn(migrated: boolean): Promise<SignedIn> {
  const { userStore } = StoreUtils
  const token = migrated ? useUserStore().FREE_LOGIN_TOKEN : userStore.longToken
  if (!token) {
    const why = lostSession()
    if (why) toast(why)
    leaveWindow()
    return 'log-in'
  }
  const toasts = toastCount()
  const flow = migrated ? Api.request.useReqAutoLoginOld : Api.request.useReqAutoLogin
  try {
    const { data } = await flow<{ avaCustNum?: string }>().runAsync()
    userStore.setAvaCustNum(data.avaCustNum ?? '')
    if (Number(data.avaCustNum) > 0) return 'home'
    toast(data.avaCustNum === undefined ? notSignedIn : '登录账户下暂无可管理的商户')
    return 'log-in'
  } catch (failure) {
    if (isSessionExpired(failure) && (await isBiometricUsable())) return 'biometric'
    // he was signed in, and wonders at the log-in page
    if (toastCount() === toasts) toast(refusalOf(failure)?.reason || notSignedIn)
    return 'log-in'
  }
}

const expired = Services.SP_CODE.find((special) => special.type === 'TokenExpire')!.code
export const isSessionExpired = (failure: unknown) =>
  (failure as { resToken?: { code?: string } }).resToken?.code === expired

export const homeRoute = 'v2/pages/home/index'
export const logInRoute = 'v2/pages/login/index'
export const relaunchCloseSplash = (route: RoutePath = logInRoute) => app.relaunch(route)
