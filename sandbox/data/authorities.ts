/*
 * Turns the catalogue of rights into the tree of what an account type can be given, with the held
 * ones ticked, and names the rights a type starts with. The ids tie the two together: those in the
 * presets have to match the authId values of the tree, and their first letter, A or M, decides
 * between app and web rights.
 */
import { appRights, managers, openTo, type Authority } from './rights.ts'
import type { AdminType, Rights } from './types.ts'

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

/** All that an account of this type can be given; `held` is selected. */
export function authTree(type: AdminType, held?: Rights) {
  const ids = [...(held?.roleIds ?? []), ...(held?.menuIds ?? [])]
  // The default editFlag stands before the spread, so M13 keeps its own "0". The three fields
  // taken out first don't reach the answer.
  const node = ({ types: _, powers: __, opens: ___, children = [], ...own }: Authority): object => ({
    editFlag: '1',
    ...own,
    selected: ids.includes(own.authId) ? '1' : '0',
    children: openTo(type, children).map(node),
  })
  return {
    roleAuthList: [node({ authId: 'A00', authName: 'APP权限', children: appRights })],
    menuAuthList: [node({ authId: 'M00', authName: '商户后台权限', children: webMenus })],
  }
}

/**
 * A09 is left out here because type 04 adds it.
 */
const ofManager = 'A01 A02 A03 A06 A07 A08 A10 A11 A13 M11 M12 M13 M21 M22 M30 M41 M42'
const presets: Record<AdminType, string> = {
  '00': '',
  '02': ofManager,
  '01': 'A01 A02 A03 A04 A13 M11 M41 M42',
  '04': `${ofManager} A09`,
  '07': 'A01 A02 A03 A06 A07 A13 M11 M12 M13 M30 M41 M42',
  '08': 'A01 A03 A04 A13 M11 M41 M42',
}

/** What the default role of a type gives. */
export function presetOf(type: AdminType): Rights {
  // For type 00 the split gives one empty text, which no letter begins, so both lists come out
  // empty.
  const ids = (letter: string) => presets[type].split(' ').filter((id) => id.startsWith(letter))
  return { roleIds: ids('A'), menuIds: ids('M') }
}
