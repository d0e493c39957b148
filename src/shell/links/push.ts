import { Api, Services } from '@/core/api'
import { parseRecord } from '@/core/json'
import { refusalOf, signInAgain } from '@/core/refusal'
import { StoreUtils } from '@/core/stores'
import { toast, toastCount } from '@/platform/feedback'
import { closeViews } from '@/platform/native/host'
import { app, pages, type RoutePath } from '@/platform/pages'
import { isBiometricUsable, isSessionExpired, logInRoute, relaunchCloseSplash } from '@/shell/start/startUp'

/** the message types of each channel's real-name authentication */
const channelTypes: Record<string, '1' | '2' | undefined> = {
  ...Object.fromEntries(['14', '15', '16', '17'].map((type) => [type, '1'])), // WeChat
  ...Object.fromEntries(['18', '19', '20', '21'].map((type) => [type, '2'])), // Alipay
}

let hasSignedIn = false

const signInRoutes: (string | undefined)[] = ['v2/pages/index/index', logInRoute] satisfies RoutePath[]

/** Whoever is on his way in already stays where he is, with what he has typed. */
async function leadToSignIn(failure?: unknown, byFinger = false) {
  if (signInRoutes.includes(pages()[0]?.route)) return
  toast(refusalOf(failure)?.reason || signInAgain)
  closeViews()
  if (!byFinger || !(await app.open('v2/pages/login/biometricLogin'))) await relaunchCloseSplash()
}

/** The backend wants the user to sign in anew. Without such an answer all pages stay. */
const isSignedOut = (failure: unknown) =>
  Services.SP_CODE.some(({ code }) => code === (failure as { resToken?: { code?: string } }).resToken?.code)

const authentication = 'h5_project/authentication/pages/index'

export async function openAuthenticationFromPush(custId: string, type: '1' | '2') {
  if (!StoreUtils.userStore.longToken) return leadToSignIn()
  const toasts = toastCount()
  try {
    await Api.request.useReqAutoLogin().runAsync()
  } catch (failure) {
    if (!isSignedOut(failure)) {
      // an answer that cannot be used says nothing by itself
      if (StoreUtils.userStore.longToken && toastCount() === toasts) toast('网络连接异常，请检查网络')
      return
    }
    return leadToSignIn(failure, !hasSignedIn && isSessionExpired(failure) && (await isBiometricUsable()))
  }
  hasSignedIn = true
  closeViews()
  const { route, query } = pages().at(-1)!
  const isOpen = route === authentication && query.custId === custId && query.type === type
  if (!isOpen) await app.open(authentication, { query: { custId, type }, isGuest: true })
}

export async function handlePushClick({ TYPE, custId }: { TYPE?: unknown; custId?: unknown }) {
  const type = channelTypes[String(TYPE)]
  if (type) await openAuthenticationFromPush(String(custId ?? ''), type)
}

let letOpen: () => void
/** The last one. That which starts the app waits until the start-up has shown its page, or that would close its own. */
let opened = new Promise<void>((resolve) => (letOpen = resolve))
export const openTappedNotifications = () => letOpen()

/** Events of the phone; only a tapped notification is acted on. One after another, for a tap may be told of twice. */
export function handleNativeEvent(name: string, payload: object) {
  if (name === 'clickJPushMsg') opened = opened.then(() => handlePushClick(payload)).catch(reportError)
}

export const parseNativePayload = (data: unknown): object =>
  typeof data === 'object' && data ? data : parseRecord(data)
