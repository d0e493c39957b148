import { encryptLoginPassword } from '@/core/crypto'
import { parseRecord } from '@/core/json'
import { changeUser } from '@/core/session'
import { StoreUtils, useUserStore } from '@/core/stores'
import { ApiEndpoints } from './endpoints'
import { renewSession } from './request'
import { Services } from './services'
import type { Params, SignInData, V2Answer } from './types'

/** Resolves once the session is stored; everything but a success rejects and stores nothing. */
async function signIn(asked: Promise<V2Answer<SignInData>>) {
  const answer = await asked
  if (answer.code !== '000000') throw answer

  changeUser(answer.data.loginName)
  const { userStore } = StoreUtils
  userStore.saveOldUserParams(parseRecord(answer.data.oldJsonString))
  userStore.saveToken(answer.data)
  userStore.setUserInfo(answer.data)
  userStore.workIn(answer.data)
  // the next start is this user's, whoever has signed in in another window of the app meanwhile
  const save = () => [useUserStore().save(), userStore.save()].every(Boolean)
  if (!save()) {
    // nor does a full storage keep the last user's session, whose end makes some room
    useUserStore().save([])
    userStore.save(['account', 'privAgreeFlag', 'privAgreeTime'])
    save()
  }
  return answer
}

const ask = (url: string, params: Params) => Services.request<SignInData>({ url, params, hideLoading: true })

/** Callers tell the flows apart by these records. */
const refusedLogin = (loginData: unknown) => Promise.reject({ url: ApiEndpoints.login, loginData })
const refusedToken = (resToken: unknown) => Promise.reject({ url: ApiEndpoints.refreshToken, resToken })

/** An SMS code comes with its reason: "02" for a new device, "03" after a long absence. */
export function doLogin(loginName: string, password: string, verificationCode = '', verificationType = '') {
  const userPassword = encryptLoginPassword(password)
  const params = { loginName, userPassword, verificationCode, verificationType }
  return signIn(ask(ApiEndpoints.login, params)).catch(refusedLogin)
}

export function doFingerFaceLogin(verificationCode = '') {
  const { fingerFaceToken, account } = StoreUtils.userStore
  const params = { unionCode: fingerFaceToken, loginName: account, verificationCode }
  return signIn(ask(ApiEndpoints.loadFingerAuth, params)).catch(refusedLogin)
}

/** With the refresh token kept from the last session. */
export const makeAutoLogin = () =>
  Services.useServiceRequest((): Promise<V2Answer> =>
    signIn(renewSession<SignInData>('1').then(({ answer }) => answer)).catch(refusedToken),
  )

/** With the login token that the previous version of the app has left. */
export const makeAutoLoginOld = () =>
  Services.useServiceRequest((): Promise<V2Answer> => {
    const { CUST_LOGIN, FREE_LOGIN_TOKEN } = useUserStore()
    const params = { loginName: CUST_LOGIN, token: FREE_LOGIN_TOKEN }
    return signIn(ask(ApiEndpoints.oldRefreshToken, params)).catch(refusedToken)
  })
