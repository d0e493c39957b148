import { settings } from '@/settings'
import type { PushIds } from './native/contract'
import { nativePlugin } from './native/plugins'
import { emit } from './pages'
import { isAndroid } from './system'

/** `connectStatusChange` carries `connectEnable`, the state of the connection to the push service. */
export const EmitEvent = { CONNECT_STATUS_CHANGE: 'connectStatusChange' } as const

/** Pushed messages hold what customers paid, so only a development build logs them. */
const log = (message: unknown) => settings.development && console.info('push:', message)

export function initJPush() {
  const push = nativePlugin('JG-JPush')
  if (!push) return
  push.initJPushService()
  if (isAndroid()) push.setCollectionAuth(true)
  push.setLoggerEnable(settings.development)
  push.addConnectEventListener(({ connectEnable }) => emit(EmitEvent.CONNECT_STATUS_CHANGE, { connectEnable }))
  push.addNotificationListener(log)
  push.addCustomMessageListener(log)
  push.addInMessageListener(log)
  push.addLocalNotificationListener(log)
}

export function getRegistrationID(o: { success?: (ids: PushIds) => void; fail?: (answer: unknown) => void }) {
  nativePlugin('JG-JPush')?.getRegistrationID((answer) => (answer.code === 0 ? o.success?.(answer) : o.fail?.(answer)))
}

/** `tap` is what the notification carried, with the name of the event in `event`. */
export const onNotificationTap = (tapped: (tap: Record<string, unknown>) => void) =>
  nativePlugin('JG-JPush')?.clickJPushMsg(tapped)

/** Other events of the phone. */
export const onNativeEvent = (heard: (name: string, data: unknown) => void) => nativePlugin('system')?.onEvent(heard)
