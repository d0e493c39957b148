import { randomInt } from 'node:crypto'
import { authTree } from '../../data/authorities.ts'
import { powersOf } from '../../data/rights.ts'
import { isStoreLevel } from '../../data/scope.ts'
import type { Db, User } from '../../data/types.ts'
import { api, done, page, refuse, type SignedIn } from '../../handlers.ts'
import { endSessions } from '../../sessions.ts'
import { table } from '../../tables.ts'
import { deviceCount } from './associations.ts'
import { askedRole, askedStaff, changed, devicesOf, draftOf, isClerk, managedStaff } from './records.ts'
import { newPlacesWithoutDevice, placeIdsOf, rolesOf, staffRow, typesBelow } from './records.ts'

/** how many login names were proposed and accounts added, so that none comes twice */
const issued = table('staffIssued', () => ({ names: 0, accounts: 0 }))

const newPassword = () => `Tm${randomInt(100_000, 1_000_000)}`

const rolesToGive = ({ db, user }: SignedIn) =>
  rolesOf(db, user).filter(({ roleType }) => typesBelow[user.adminType].includes(roleType))

/** Nobody gives a right that he lacks himself; what the account has already, it keeps. */
function mayGive({ user, p }: SignedIn, before: User, after: User) {
  const [own, known] = [powersOf(user), p.userId ? powersOf(before) : {}]
  const granted = Object.entries(powersOf(after)).filter(([, state]) => state === '1')
  return granted.every(([power]) => [own[power], known[power]].includes('1'))
}

/** What adding and editing both store. A new merchant or store where a clerk has no device is left out. */
function filledIn(context: SignedIn, draft: User): User {
  const { db, p } = context
  const { userName, adminPwd, roleIds = [], menuIds = [] } = p
  const leftOut = newPlacesWithoutDevice(context, draft)
  const staff: User = {
    ...{ ...draft, userName, roleIds, menuIds },
    custIds: changed(draft.custIds, [], leftOut),
    storeIds: changed(draft.storeIds, [], leftOut),
    equipSns: devicesOf(db, draft).map(({ equipSn }) => equipSn),
    adminPassword: adminPwd || draft.adminPassword,
  }
  if (!mayGive(context, draft, staff)) throw refuse('151618', '您不能授予自己没有的权限')
  if (!userName) throw refuse('151605', '请输入员工姓名')
  if ((adminPwd || !p.userId) && !/^\d{6}$/.test(adminPwd)) throw refuse('151606', '管理员密码须为6位数字')
  if (isClerk(staff) && !staff.equipSns.length) throw refuse('151607', '店员须关联至少一台设备')
  if (!placeIdsOf(db, staff).length) throw refuse('151608', '请选择所属商户或门店')
  return staff
}

/** Neither an open session nor a fingerprint lets them in any more. */
function lockOut(db: Db, staff: User) {
  endSessions(db, staff)
  db.tokens = db.tokens.filter(({ kind, session }) => session.user !== staff || !['biometric', 'old'].includes(kind))
}

api('/merchantStaff/roleListForSelect', (context) =>
  page(
    rolesToGive(context).map(({ roleGroupId, roleGroupName, roleType }) => {
      return { code: roleGroupId, text: roleGroupName, roleType }
    }),
    context.p,
  ),
)

api('/merchantStaff/genStaffCust', ({ db }) => `yg${260_000 + ++issued(db).names}`)

api('/merchantStaff/roleAuthTreeIds', (context) => {
  const { roleIds, menuIds } = askedRole(context)
  return { roleIds, menuIds }
})

api('/merchantStaff/userAuthTree', (context) => {
  if (!context.p.userId) return authTree(askedRole(context).roleType)
  const staff = askedStaff(context)
  return authTree(staff.adminType, staff)
})

api('/merchantStaff/staffAppDetail', (context) => {
  const staff = askedStaff(context)
  const { userStatus, roleIds, menuIds } = staff
  return { ...staffRow(context.db, staff), ...deviceCount(context, staff), userStatus, roleIds, menuIds }
})

/** A clerk whom a manager adds is attached to him. */
api('/merchantStaff/appSaveStaff', (context) => {
  const { db, user, now, p } = context
  const { loginName, roleGroupId } = p
  const role = rolesToGive(context).find((one) => one.roleGroupId === roleGroupId)
  if (!role) throw refuse('151612', '您无权添加该角色的员工')
  if (!/^[A-Za-z\d@]{6,20}$/.test(loginName ?? '')) throw refuse('151609', '登录账号格式不正确')
  if (db.users.some((other) => other.loginName === loginName)) throw refuse('151610', '登录账号已存在，请修改后提交')

  const staff = filledIn(context, draftOf({ ...context, p: { ...p, userId: '' } }, role.roleType))
  db.users.push({
    ...{ ...staff, loginName, roleGroupId },
    userId: `Y${1000 + ++issued(db).accounts}`,
    userTel: '',
    password: newPassword(),
    switchFlag: isStoreLevel(staff) ? '1' : '0',
    managerId: isClerk(staff) && user.adminType !== '00' ? user.userId : '',
    addedAt: now.valueOf(),
  })
  return { loginName, userPassword: db.users.at(-1)!.password }
})

api('/merchantStaff/appUpdateStaff', (context) => {
  Object.assign(managedStaff(context), filledIn(context, draftOf(context)))
  return done('保存成功')
})

api('/merchantStaff/resetStaffPassword', (context) => {
  const staff = managedStaff(context)
  staff.password = newPassword()
  lockOut(context.db, staff)
  return { userPassword: staff.password }
})

api('/merchantStaff/deleteStaff', (context) => {
  const { db } = context
  const staff = managedStaff(context)
  lockOut(db, staff)
  db.users = db.users.filter((user) => user !== staff)
  for (const clerk of db.users) if (clerk.managerId === staff.userId) clerk.managerId = ''
  for (const desk of db.desks) desk.clerkIds = changed(desk.clerkIds, [], [staff.userId])
  return done('删除成功')
})
