/*
 * Plays a phone's permission questions and keeps the answers in phone.permissions. checkPermission
 * leads through the app's explanation, the system's question and the settings; requestPermissions
 * goes name by name. Both ask through request, which leaves an existing answer alone. When a
 * dialog or the settings close, the last tap is forgotten before the caller goes on.
 */
import { appTheme } from '@/theme'
import type { AndroidAnswer, NativeCallResult, PermissionInfo, PermissionStatus } from '../native/contract'
import { present } from '../native/host'
import { failure, success } from '../native/plugins'
import { hide, show, topPage } from '../pages/stack'
import { isAndroid } from '../system'
import { forgetTap } from './forgetTap'
import { permissionNames, phone, type Permission } from './phone'

interface Question {
  title?: string
  text?: string
  refuse?: string
  accept?: string
}
export async function ask(question: Question) {
  const isAccepted = await present<boolean>(() => import('../native/PhoneDialog.vue'), question)
  forgetTap()
  return !!isAccepted
}

/** The app is in the background meanwhile, so the page shows anew and sees what has changed. */
export async function openSettings() {
  hide(topPage())
  await present(() => import('./PhoneSettings.vue'))
  forgetTap()
  show(topPage())
}

const systemNames: Record<string, Permission> = {
  'android.permission.CAMERA': 'camera',
  'android.permission.WRITE_EXTERNAL_STORAGE': 'storage',
  'android.permission.ACCESS_FINE_LOCATION': 'location',
  camera: 'camera',
  photoLibrary: 'storage',
  location: 'location',
  push: 'notifications',
}
const needed: Record<string, Permission[]> = {
  CAMERA: ['camera'],
  LOCATION: ['location'],
  TAKE_PHOTO: ['camera', 'storage'],
  WRITE_READ: ['storage'],
  PHONE: ['phone'],
  CAMERA_MICROPHONE: ['camera', 'microphone'],
}

/** The system asks once; from then on only its settings change the answer. */
async function request(name: Permission) {
  if (phone.permissions[name] !== undefined) return
  const title = `是否允许“${appTheme.appName}”使用${permissionNames[name]}？`
  phone.permissions[name] = (await ask({ title, refuse: '拒绝', accept: '允许' })) ? 1 : 0
}

export async function checkPermission(info: PermissionInfo): Promise<NativeCallResult> {
  // An unknown or absent type needs nothing: `every` is true for an empty list, so the check
  // succeeds without a question.
  const permissions = needed[info.type ?? ''] ?? []
  const isGranted = () => permissions.every((name) => phone.permissions[name] === 1)
  const refused = failure('权限被拒绝')
  if (isGranted()) return success

  const isNew = permissions.some((name) => phone.permissions[name] === undefined)
  if (isNew) {
    const { tipsTitle: title, tipsMessage: text, tipsPassive: refuse, tipsPositive: accept } = info
    // Declining the explanation returns before request, so the permissions stay undefined and the
    // next check explains anew.
    if (isAndroid() && title && !(await ask({ title, text, refuse, accept }))) return refused
    for (const name of permissions) await request(name)
  }
  // Refused on an earlier check, nothing is new, and this dialog is the only one to appear.
  if (!isGranted() && info.warmTitle) {
    const { warmTitle: title, warmMessage: text, warmPassive: refuse, warmPositive: accept } = info
    if (await ask({ title, text, refuse, accept })) await openSettings()
  }
  // Read afresh, since the settings may have changed the answers.
  return isGranted() ? success : refused
}

/**
 * -1 is for a name not asked yet, and for an unknown one.
 */
export const permission = (name: string): PermissionStatus => phone.permissions[systemNames[name]!] ?? -1

/** Android's way to ask, for several at a time. */
export async function requestPermissions(names: string[]) {
  const answer: AndroidAnswer = { granted: [], deniedPresent: [], deniedAlways: [] }
  for (const name of names) {
    // Taken before the request, which turns undefined into 0 or 1: a camera refused just now goes
    // to deniedPresent, one that was 0 already to deniedAlways.
    const wasRefused = permission(name) === 0
    await request(systemNames[name]!)
    answer[permission(name) === 1 ? 'granted' : wasRefused ? 'deniedAlways' : 'deniedPresent'].push(name)
  }
  return answer
}
