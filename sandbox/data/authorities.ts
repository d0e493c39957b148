import type { AdminType, Rights } from './types.ts'

interface Authority {
  authId: string
  authName: string
  /** the account types that can have it; without any, all */
  types?: AdminType[]
  /** "0" cannot be given or taken in the app, and is not shown there */
  editFlag?: '0'
  /** of the app's authorities with the same one, an account has one */
  groupFlag?: string
  /** the web menus that come with it */
  association?: string[]
  powers?: string[]
  children?: Authority[]
}

const managers: AdminType[] = ['02', '04', '07']

const appRoles: Authority[] = [
  { authId: 'A01', authName: '扫码收款', powers: ['SK_POWER'] },
  { authId: 'A02', authName: '顾客信息', powers: ['CUSTOMER_POWER'] },
  { authId: 'A03', authName: '账单查询', powers: ['TXN_POWER'], association: ['M11'] },
  { authId: 'A04', authName: '不可退款', groupFlag: 'refund' },
  { authId: 'A05', authName: '当日退款', groupFlag: 'refund', powers: ['DAY_REF_POWER'] },
  {
    authId: 'A06',
    authName: '任意退款',
    groupFlag: 'refund',
    powers: ['DAY_REF_POWER', 'REF_POWER'],
    association: ['M12', 'M13'],
  },
  { authId: 'A07', authName: '经营报告', powers: ['REPORT_POWER'], association: ['M30'] },
  { authId: 'A08', authName: '添加员工', types: managers, powers: ['ADD_POWER'], association: ['M21'] },
  { authId: 'A09', authName: '添加设备', types: managers, powers: ['ADD_EQUIP_POWER'], association: ['M22'] },
  { authId: 'A10', authName: '收银台管理', types: managers, powers: ['CASH_POWER', 'POST_POWER'] },
  { authId: 'A11', authName: '台牌管理', types: managers, powers: ['TP_POWER'] },
  { authId: 'A12', authName: '提现', types: ['02'], powers: ['TX_POWER'] },
  { authId: 'A13', authName: '消息通知', editFlag: '0' },
]

const webMenus: Authority[] = [
  {
    authId: 'M10',
    authName: '交易管理',
    children: [
      { authId: 'M11', authName: '交易查询' },
      { authId: 'M12', authName: '退款记录' },
      { authId: 'M13', authName: '退款凭证', editFlag: '0' },
    ],
  },
  {
    authId: 'M20',
    authName: '店铺管理',
    types: managers,
    children: [
      { authId: 'M21', authName: '员工账号' },
      { authId: 'M22', authName: '设备列表' },
    ],
  },
  { authId: 'M30', authName: '数据概览' },
  {
    authId: 'M40',
    authName: '账号中心',
    editFlag: '0',
    children: [
      { authId: 'M41', authName: '修改资料' },
      { authId: 'M42', authName: '登录日志', editFlag: '0' },
    ],
  },
]

const openTo = (type: AdminType, all: Authority[]) => all.filter(({ types }) => !types || types.includes(type))

/** All that an account of this type can be given; `held` is selected. */
export function authTree(type: AdminType, held?: Rights) {
  const ids = [...(held?.roleIds ?? []), ...(held?.menuIds ?? [])]
  const node = ({ types: _, powers: __, children = [], ...own }: Authority): object => ({
    editFlag: '1',
    ...own,
    selected: ids.includes(own.authId) ? '1' : '0',
    children: openTo(type, children).map(node),
  })
  return {
    roleAuthList: [node({ authId: 'A00', authName: 'APP权限', children: appRoles })],
    menuAuthList: [node({ authId: 'M00', authName: '商户后台权限', children: webMenus })],
  }
}

/** The twelve powers, as they follow from the app's authorities; an owner has them all. */
export function powersOf(type: AdminType, roleIds: string[]) {
  const held = type === '00' ? appRoles : openTo(type, appRoles).filter(({ authId }) => roleIds.includes(authId))
  const granted = held.flatMap(({ powers = [] }) => powers)
  const all = appRoles.flatMap(({ powers = [] }) => powers)
  return Object.fromEntries(all.map((power) => [power, granted.includes(power) ? '1' : '0']))
}

const ofManager = 'A01 A02 A03 A06 A07 A08 A09 A10 A11 A13 M11 M12 M13 M21 M22 M30 M41 M42'
const presets: Record<AdminType, string> = {
  '00': '',
  '02': ofManager,
  '01': 'A01 A02 A04 A13 M41 M42',
  '04': ofManager,
  '07': 'A01 A02 A03 A06 A07 A13 M11 M12 M13 M30 M41 M42',
  '08': 'A01 A04 A13 M41 M42',
}

/** What the default role of a type gives. */
export function presetOf(type: AdminType): Rights {
  const ids = (letter: string) => presets[type].split(' ').filter((id) => id.startsWith(letter))
  return { roleIds: ids('A'), menuIds: ids('M') }
}
