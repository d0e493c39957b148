/*
 * Turns the phone's permissions into rows with a label, a verdict and a tap that opens system
 * settings. permissionRows picks the builder by platform and gives an empty list on any other;
 * nothing is kept between calls.
 */
import type { Info } from '@/kit/rows'
import {
  areNotificationsEnabled,
  hasAndroidPermission,
  iosPermissionStatus,
  openAppSettings,
  openNotificationSettings,
} from '@/platform/permissions'
import { isAndroid, isIos } from '@/platform/system'

const row = (label: string, isGranted: boolean, tap = openAppSettings): Info => ({
  label,
  value: isGranted ? '已允许' : '不允许',
  tone: isGranted ? 'good' : 'bad',
  tap,
})

const androidRows = async () => [
  row('访问相机权限', await hasAndroidPermission('android.permission.CAMERA')),
  row('访问存储权限', await hasAndroidPermission('android.permission.WRITE_EXTERNAL_STORAGE')),
  row('访问位置信息权限', await hasAndroidPermission('android.permission.ACCESS_FINE_LOCATION')),
  row('访问通知权限', await areNotificationsEnabled(), openNotificationSettings),
]

const iosLabels = {
  camera: '访问相机权限',
  photoLibrary: '访问相册权限',
  location: '访问位置信息权限',
  push: '访问通知权限',
}
/** What was never asked for is not in an iPhone's settings either. */
async function iosRows() {
  // A kind yields a list of one row or none, which flat() then joins. Promise.all keeps the order
  // of iosLabels, whichever status comes first.
  const rows = Object.entries(iosLabels).map(async ([kind, label]) => {
    const status = await iosPermissionStatus(kind)
    // Status 1 alone reads as granted; -1 leaves the row out.
    return status === -1 ? [] : [row(label, status === 1)]
  })
  return (await Promise.all(rows)).flat()
}

/** As they are at this moment. */
export const permissionRows = async () => (isAndroid() ? androidRows() : isIos() ? iosRows() : [])
