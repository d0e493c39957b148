/*
 * Builds the default roles and the first ten accounts that the sandbox starts with. Both lists
 * come from functions, so a call makes new objects and changes to one list do not reach the next.
 * Roles and accounts take their rights from `presetOf` by admin type, and a shared id, "R" plus
 * that type, links them.
 */
import { presetOf } from './authorities.ts'
import { custIdOf } from './merchants.ts'
import { storeIdOf } from './stores.ts'
import type { AdminType, Role, User } from './types.ts'

/**
 * `as const` keeps the types as literals such as '02'; as plain strings they would not fit
 * `AdminType`.
 */
export const roles = (): Role[] =>
  (
    [
      ['02', '店长', '管理所属商户的日常经营'],
      ['01', '店员', '使用所属商户的设备收款'],
      ['04', '门店管理员', '管理所属门店及其员工和设备'],
      ['07', '门店店长', '管理所属门店的日常经营'],
      ['08', '门店店员', '使用所属门店的设备收款'],
    ] as const
  ).map(([roleType, roleGroupName, remark]) => {
    return { roleGroupId: `R${roleType}`, roleGroupName, roleType, remark, bossId: '', ...presetOf(roleType) }
  })

/** What may stand between the right password and the session, or its next refresh. */
export const signInCodes: Record<string, string> = {
  '120807': '您的账号下暂无可用商户，请联系客户经理',
  '120808': '您正在新设备上登录，请完成身份验证',
  '120809': '您已长时间未登录，请完成身份验证',
  '120810': '您的登录密码已超过90天未修改，为保障资金安全，请修改后重新登录',
}

/**
 * Copied into each account by `user`, so that switching a flag for one leaves the others alone.
 * `String.raw` keeps \r\n as typed characters, not line breaks.
 */
const accountFlags = {
  BILL_CLOSE_FLAG: '1',
  VBOX_BROAD: '1',
  SPEECH_CLOSE_FLAG: '1',
  FEE_FLAG: '0',
  POS_PARA_VALUE_FEE_FLAG: String.raw`1、经营报表：交易数据的手续费\r\n2、交易汇总列表：总手续费\r\n3、顾客消费记录：手续费`,
  BATCH_STATUS: '0',
  SHOW_PVR: '0',
  CUST_ALL_FLAG: '0',
}

/**
 * 1 gives 13800000001. Numbers below 1000 keep the prefix that `isEveryday` looks for; 1000 gives
 * 13800001000, which lacks it.
 */
const phoneOf = (n: number) => `138000${String(n).padStart(5, '0')}`

/** The first ten; the others each show something of one area. */
export const isEveryday = ({ loginName }: User) => loginName.startsWith('13800000')

/**
 * `fields` comes last and so overrides any default, the preset rights included; an `accountFlags`
 * given there replaces the whole set.
 */
export const user = (n: number, userName: string, adminType: AdminType, fields: Partial<User> = {}): User => ({
  userId: `U${1000 + n}`,
  loginName: phoneOf(n),
  userName,
  userTel: phoneOf(n),
  userSex: n % 2 ? '1' : '0',
  avatar: '',
  adminType,
  bossId: adminType === '00' ? '' : 'U1001',
  roleGroupId: adminType === '00' ? '' : `R${adminType}`,
  password: 'Abc12345',
  adminPassword: '123456',
  custIds: [],
  storeIds: [],
  equipSns: [],
  managerId: '',
  userStatus: '0',
  addedAt: 0,
  switchFlag: '0',
  currentCustId: '',
  currentStoreId: '',
  ...presetOf(adminType),
  accountFlags: { ...accountFlags },
  signInCode: '',
  ...fields,
})

export const users = (): User[] => [
  user(1, '周明远', '00'),
  user(2, '林晓燕', '00'),
  user(3, '陈建国', '02', { custIds: [1, 2, 3, 13, 14].map((n) => custIdOf('U1001', n)) }),
  user(4, '王小丽', '01', { custIds: [custIdOf('U1001', 1)] }),
  user(5, '赵志强', '07', {
    switchFlag: '1',
    storeIds: [storeIdOf(3, 1), storeIdOf(3, 2), storeIdOf(4, 1)],
    adminPassword: '',
  }),
  user(6, '孙丽华', '00', { signInCode: '120808' }),
  user(7, '吴桐', '00', { signInCode: '120807' }),
  user(8, '郑文博', '00', { signInCode: '120809' }),
  user(9, '何雨欣', '00', { signInCode: '120810' }),
  user(10, '刘思敏', '04', { switchFlag: '1', storeIds: [storeIdOf(1, 1)] }),
]
