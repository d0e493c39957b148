import { clock } from '@/core/clock'
import { EncryptionUtils } from '@/core/crypto'
import { NotSent, signInAgain } from '@/core/refusal'
import { endSessionOf, inSession, sessionOver } from '@/core/session'
import { StoreUtils, useSensitiveManager } from '@/core/stores'
import { makeTraceId } from '@/core/traceId'
import { hideLoading, isQuiet, showLoading, toast } from '@/platform/feedback'
import { http, HttpFailure, type HttpResponse } from '@/platform/http'
import { emit, pages } from '@/platform/pages'
import { settings } from '@/settings'
import { ApiEndpoints } from './endpoints'
import { buildEnvelope, buildHeaders, decryptAnswer, DomainSwitch, resolveApiUrl } from './envelope'
import type { RequestConfig, TokenData, V2Answer } from './types'

/** Answers that the sign-in flows handle themselves. */
export const SP_CODE = [
  { code: '120807', type: 'NoMerchants' },
  { code: '120808', type: 'NewDevice' },
  { code: '120809', type: 'longDaysLogin' },
  { code: '120810', type: 'UpdatgePwd' },
  { code: '641001', type: 'TokenExpire' },
  { code: '640001', type: 'TokenExpire' },
] as const

const { login, loadFingerAuth, refreshToken, oldRefreshToken } = ApiEndpoints
const signInPaths: string[] = [login, loadFingerAuth, refreshToken, oldRefreshToken]

const isForSignIn = (url: string, code: string) =>
  signInPaths.includes(url) && SP_CODE.some((special) => special.code === code)

/** Resolves with a successful answer only, or with one that the sign-in flows handle. */
export async function request<Data = unknown>(asked: RequestConfig, retryOnExpiry = true): Promise<V2Answer<Data>> {
  const config = { ...asked, hideLoading: asked.hideLoading || isQuiet() }
  if (!config.hideLoading) showLoading()
  try {
    const { token } = StoreUtils.userStore
    const sentAt = clock.stamp()
    const { text, headers } = await post(config, buildHeaders())
    const answer = decryptAnswer(text)
    // "today" and the life of a token must not depend on how the phone's clock is set
    clock.follow(Date.parse(headers.get('date') ?? ''), sentAt)
    return (await settle(answer, config, token, retryOnExpiry)) as V2Answer<Data>
  } finally {
    if (!config.hideLoading) hideLoading()
  }
}

async function post({ url, params, hideLoading, hideToast }: RequestConfig, headers: Record<string, string>) {
  const traceId = makeTraceId()
  const address = `${resolveApiUrl(url)}?traceId=${traceId}`
  const useOtherAddress = () => DomainSwitch.changeDomainUrl(address, settings.apiBackup)

  const body = JSON.stringify(buildEnvelope(params))
  const response = await inSession(http.post(address, { headers, body })).catch((failure) => {
    if (failure instanceof HttpFailure) {
      // of a side request nobody knows: its words would be taken for those of a refund that is under way
      if (!hideLoading || !hideToast) toast(`您尚未连接网络哦-${traceId}`)
      useOtherAddress()
    }
    throw failure
  })
  if (response.status === 200) return response

  const answered = isFromBackend(response)
  if (!answered) useOtherAddress()
  if (!hideToast && response.message) toast(answered ? response.message : `${response.message}-${traceId}`)
  throw response
}

/** Whether the backend itself answered, and not something on the way to it. */
function isFromBackend({ text }: HttpResponse) {
  try {
    return !!decryptAnswer(text).traceId
  } catch {
    return false
  }
}

/** `token` is the one that the request carried. */
async function settle(answer: V2Answer, config: RequestConfig, token: string, retryOnExpiry: boolean) {
  if (isForSignIn(config.url, answer.code)) return answer
  if (answer.code === '641001' && retryOnExpiry) {
    await ensureFreshToken(token)
    return request(config, false)
  }
  switch (answer.code) {
    case '000000':
      useSensitiveManager().saveSensitiveData(answer)
      return answer
    case '150102':
      showNotices(answer as V2Answer<Notices>)
      break
    case '649997':
      toast(answer.msg ? answer.showMsg : signInAgain)
      endSessionOf(token, 300)
      break
    default:
      if (!config.hideToast) toast(answer.showMsg)
  }
  // these say that its token is over
  throw ['641001', '649997'].includes(answer.code) ? new NotSent(answer) : answer
}

type Notices = { errorList?: { noticeText?: string }[] } | undefined

/** The page on top lists them in its notice popup, if it has one. */
function showNotices({ data, showMsg }: V2Answer<Notices>) {
  const notices = data?.errorList?.filter((notice) => notice.noticeText) ?? []
  const event = `service-error-list_${EncryptionUtils.md5.encrypt(pages().at(-1)?.route ?? '')}`
  if (!notices.length || !emit(event, notices)) toast(notices[0]?.noticeText ?? showMsg)
}

let refresh: Promise<void> | undefined

/** One refresh at a time, for which every call waits. */
const RefreshGate = {
  isRefreshing: () => !!refresh,
  getRefreshPromise: () => refresh,
  startRefresh: (start: () => Promise<void>) => (refresh = start().finally(() => (refresh = undefined))),
}

/**
 * Before a call: makes sure that the access token lives for some minutes more.
 * `refused` is a token that the backend no longer takes, however long it should have lived.
 */
export async function ensureFreshToken(refused?: string) {
  const { longToken, token, tokenExpireTime } = StoreUtils.userStore
  if (!longToken) return { error: '无登录信息' }
  if (RefreshGate.isRefreshing()) return RefreshGate.getRefreshPromise()
  if (clock.stamp() > tokenExpireTime - 5 * 60_000 || token === refused)
    return RefreshGate.startRefresh(() => refreshTokens().catch(sayNotSent))
}

/** Whatever has become of the refresh, the call that waits for it has not left. */
function sayNotSent(failure: unknown) {
  throw failure === sessionOver ? failure : new NotSent(failure)
}

/**
 * Asks for new tokens with the refresh token, which is returned as `sent`. Another window of the app may have done so, or
 * do it meanwhile, and that ends the one here.
 */
export async function renewSession<Data>(firstFlag?: '1') {
  const { userStore } = StoreUtils
  for (;;) {
    userStore.takeNewerTokens()
    const { longToken: sent } = userStore
    const params = { refreshToken: sent, firstFlag }
    const answer = await request<Data>({ url: refreshToken, params, hideLoading: true })
    if (answer.code === '000000' || !userStore.takeNewerTokens()) return { answer, sent }
  }
}

async function refreshTokens() {
  const { userStore } = StoreUtils
  const { answer, sent } = await renewSession<TokenData>()
  if (answer.code !== '000000') {
    // What only the log-in can settle, such as a password that is due: until then nothing would work. Any other failure,
    // as of a busy backend, has been thrown by `request`, and ends nothing.
    toast(answer.msg || signInAgain)
    endSessionOf(sent, 300)
    throw answer
  }
  if (!answer.data) throw { error: '未收到新的登录信息' }
  // whoever registers has left his old session meanwhile
  if (userStore.longToken) userStore.saveToken(answer.data)
}
