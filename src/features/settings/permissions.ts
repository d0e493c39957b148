import type { Info } from '@/kit/rows'
import { toast } from '@/platform/feedback'
import {
  areNotificationsEnabled,
  hasAndroidPermission,
  iosPermissionStatus,
  openAppSettings,
  openNotificationSettings,
} from '@/platform/permissions'
import { isAndroid, isIos } from '@/platform/system'

/** For a row that leads to the system's settings, which a browser does not have. */
export const onPhoneOnly = (tap: () => unknown) => () => (isAndroid() || isIos() ? tap() : toast('暂不支持该功能'))

const row = (what: string, isGranted: boolean, tap = openAppSettings): Info => ({
  label: `访问${what}权限`,
  value: isGranted ? '已允许' : '不允许',
  tone: isGranted ? 'good' : 'bad',
  tap,
})

const androidRows = () => [
  row('相机', hasAndroidPermission('android.permission.CAMERA')),
  row('存储', hasAndroidPermission('android.permission.WRITE_EXTERNAL_STORAGE')),
  row('位置信息', hasAndroidPermission('android.permission.ACCESS_FINE_LOCATION')),
  row('通知', areNotificationsEnabled(), openNotificationSettings),
]

/** What was never asked for is not in an iPhone's settings either. */
const iosRows = () =>
  Object.entries({ camera: '相机', photoLibrary: '相册', location: '位置信息', push: '通知' }).flatMap(
    ([kind, what]) => {
      const status = iosPermissionStatus(kind)
      return status === -1 ? [] : [row(what, status === 1)]
    },
  )

/** As they are at this moment. */
export const permissionRows = () => (isAndroid() ? androidRows() : isIos() ? iosRows() : [])
