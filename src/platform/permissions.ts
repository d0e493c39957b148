import { toast } from './feedback'
import type { AndroidAnswer, PermissionStatus } from './native/contract'
import { missing, nativePlugin } from './native/plugins'
import { isAndroid, isIos } from './system'

/** one granted permission is enough */
export function statusOfAnswer({ granted, deniedPresent, deniedAlways }: AndroidAnswer): PermissionStatus {
  if (granted.length) return 1
  return deniedAlways.length && !deniedPresent.length ? -1 : 0
}

export async function requestAndroidPermissions(names: string[]): Promise<PermissionStatus> {
  const system = nativePlugin('system')
  if (!system) throw new Error(missing)
  return statusOfAnswer(await system.requestPermissions(names))
}

const status = async (name: string) => (await nativePlugin('system')?.permission(name)) ?? -1

/** "location", "camera", "photoLibrary" or "push"; asks the user nothing */
export const iosPermissionStatus = (kind: string): Promise<PermissionStatus> => status(kind)
export const hasAndroidPermission = async (name: string) => (await status(name)) === 1
export const areNotificationsEnabled = async () => (await status('push')) === 1

export const openAppSettings = () => void nativePlugin('system')?.openSettings()
export const openNotificationSettings = () => void nativePlugin('system')?.openNotificationSettings()

/** For a row that leads to the system's settings, which a browser does not have. */
export const onPhoneOnly = (tap: () => unknown) => () => (isAndroid() || isIos() ? tap() : toast('暂不支持该功能'))
