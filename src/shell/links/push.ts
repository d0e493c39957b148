import { Api } from '@/core/api'
import { parseRecord } from '@/core/json'
import { StoreUtils } from '@/core/stores'
import { app } from '@/platform/pages'
import { isBiometricUsable, isSessionExpired, relaunchCloseSplash } from '@/shell/start/startUp'

/** the message types of each channel's real-name authentication */
const channelTypes: Record<string, '1' | '2' | undefined> = {
  ...Object.fromEntries(['14', '15', '16', '17'].map((type) => [type, '1'])), // WeChat
  ...Object.fromEntries(['18', '19', '20', '21'].map((type) => [type, '2'])), // Alipay
}

let hasSignedIn = false

export async function openAuthenticationFromPush(custId: string, type: '1' | '2') {
  if (!StoreUtils.userStore.longToken) return relaunchCloseSplash()
  try {
    await Api.request.useReqAutoLogin().runAsync()
    hasSignedIn = true
    await app.open('h5_project/authentication/pages/index', { query: { custId, type } })
  } catch (failure) {
    const isBiometric = !hasSignedIn && isSessionExpired(failure) && isBiometricUsable()
    if (!isBiometric || !(await app.open('v2/pages/login/biometricLogin'))) await relaunchCloseSplash()
  }
}

export async function handlePushClick({ TYPE, custId }: { TYPE?: unknown; custId?: unknown }) {
  const type = channelTypes[String(TYPE)]
  if (type) await openAuthenticationFromPush(String(custId ?? ''), type)
}

let letOpen: () => void
/** The tap that starts the app waits until the start-up has shown its page, or that page would close the tap's. */
const startUpEnded = new Promise<void>((resolve) => (letOpen = resolve))
export const openTappedNotifications = () => letOpen()

/** Events of the phone; only a tapped notification is acted on. */
export async function handleNativeEvent(name: string, payload: object) {
  if (name !== 'clickJPushMsg') return
  await startUpEnded
  await handlePushClick(payload)
}

export const parseNativePayload = (data: unknown): object =>
  typeof data === 'object' && data ? data : parseRecord(data)
