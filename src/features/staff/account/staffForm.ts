import { firstProblem } from '@/kit/forms'
import { noChanges } from '../associations/associations'
import type { AuthIds } from '../authorities/selection'
import { codePair, levels, type Level } from '../levels'
import { countOf, held, type Held } from './held'

/** An account while it is being added, edited or looked at. */
export interface StaffForm extends AuthIds {
  level: Level
  /** "" is a new one */
  userId: string
  loginName: string
  userName: string
  roleType: string
  roleGroupId: string
  roleGroupName: string
  userStatus: string
  /** the refund password; undefined is the stored one, which is shown as a mask */
  adminPwd?: string
  places: Held
  devices: Held
  /** the places have changed, and the backend has not said which devices are left */
  isCountDue: boolean
  /** a save has had no answer: the changes to places and devices may be stored already */
  isInDoubt: boolean
  /** the places under which devices were added */
  custIds: string[]
}

/** The places and devices as they are stored. */
export const unchanged = (places: Held, devices: Held) => ({
  places,
  devices,
  isCountDue: false,
  isInDoubt: false,
  custIds: [],
})

export const emptyForm = (level: Level): StaffForm => ({
  level,
  userId: '',
  loginName: '',
  userName: '',
  userStatus: '',
  roleType: '',
  roleGroupId: '',
  roleGroupName: '',
  roleIds: [],
  menuIds: [],
  ...unchanged(held(), held()),
})

export const hasDevices = ({ level, roleType }: StaffForm) => roleType === levels[level].clerkType

export function loginNameProblem(name: string) {
  const isBadLength = name.length < 6 || name.length > 20
  const isBadMix = !/^(?=.*[A-Za-z])(?=.*\d)[A-Za-z\d@]+$/.test(name)
  return firstProblem([
    [isBadLength && isBadMix, '登录账户为 6～20 位数字、字母组合，请修改！'],
    [isBadLength, '登录账户长度为 6～20 位，请修改后提交！'],
    [isBadMix, '登录账户必须含有英文+数字，不允许输入特殊字符！'],
  ])
}

/** Why the form cannot be saved. Adding and editing ask the same, in an order and in words of their own. */
export function formProblem(form: StaffForm) {
  const { level, userId, loginName, userName, adminPwd, places, devices, isCountDue } = form
  const noPlace: [boolean, string] = [countOf(places) < 1, `请选择所属${levels[level].word}`]
  const badPassword: [boolean, string] = [
    adminPwd !== undefined && !/^\d{6}$/.test(adminPwd),
    '退款密码必须由6位数字，请更改后提交',
  ]
  const noDevice = hasDevices(form) && !isCountDue && countOf(devices) < 1
  const noName = !userName.trim()
  if (userId) return firstProblem([[noDevice, '请选择关联设备'], badPassword, noPlace, [noName, '请输入店长姓名']])
  return (
    loginNameProblem(loginName) ??
    firstProblem([noPlace, [noDevice, '请选择设备'], [noName, '请输入店员名称'], badPassword])
  )
}

/** All three pairs, of which that of the other level is empty. */
const pairsOf = ({ level, places, devices }: StaffForm) => ({
  ...levels.merchant.pair(noChanges()),
  ...levels.store.pair(noChanges()),
  ...levels[level].pair(places.changes),
  ...codePair(devices.changes),
})

export function countRecord(form: StaffForm) {
  const { userId, roleGroupId, roleType } = form
  return { userId, roleGroupId, roleType, ...pairsOf(form) }
}

export const checkRecord = ({ level, userId, roleType, places, devices, custIds }: StaffForm) => ({
  userId,
  roleType,
  [`${levels[level].idField}s`]: custIds,
  ...levels[level].pair(places.changes),
  ...codePair(devices.changes),
})

/** An empty `adminPwd` keeps the stored one. */
export function saveRecord(form: StaffForm) {
  const { userId, userStatus, loginName, roleGroupId, roleType, roleIds, menuIds, adminPwd = '' } = form
  return {
    ...(userId && { userId, userStatus }),
    userName: form.userName.trim(),
    loginName,
    roleGroupId,
    roleType,
    roleIds,
    menuIds,
    adminPwd,
    ...pairsOf(form),
  }
}
