import { authTree } from '../../data/authorities.ts'
import type { Role } from '../../data/types.ts'
import { api, done, page, refuse, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { askedRole, rolesOf, staffOf, typesBelow } from './records.ts'

const issued = table('rolesIssued', () => ({ roles: 0 }))

/** Roles are the owner's alone. */
const ownerApi = (path: string, answer: (context: SignedIn) => unknown) =>
  api(path, (context) => (context.user.adminType === '00' ? answer(context) : refuse('151613', '仅老板账号可管理角色')))

const isDefault = (role: Role) => !role.bossId
const holdersOf = ({ db, user }: SignedIn, role: Role) =>
  staffOf(db, user).filter(({ roleGroupId }) => roleGroupId === role.roleGroupId)

function ownRole(context: SignedIn) {
  const role = askedRole(context)
  if (isDefault(role)) throw refuse('151614', '默认角色不可修改或删除')
  return role
}

function filledIn({ db, user, p }: SignedIn, self?: Role) {
  const { roleGroupName, remark, roleType, roleIds = [], menuIds = [] } = p
  if (!roleGroupName || !typesBelow['00'].includes(roleType)) throw refuse('151615', '请填写角色名称和角色类型')
  const isTaken = rolesOf(db, user).some((role) => role !== self && role.roleGroupName === roleGroupName)
  if (isTaken) throw refuse('151616', '角色名称已存在')
  return { roleGroupName, remark, roleType, roleIds, menuIds }
}

/** The newest first; `defaultFlag` "0" is a default role. */
ownerApi('/merchantRole/roleList', (context) => {
  const all = rolesOf(context.db, context.user)
  const rows = [...all.filter((role) => !isDefault(role)).reverse(), ...all.filter(isDefault)].map((role) => {
    const { roleGroupId, roleGroupName, roleType, remark } = role
    const flag = isDefault(role) ? '0' : '1'
    const userNum = holdersOf(context, role).length
    return { roleGroupId, roleGroupName, roleType, remark, userNum, editFlag: flag, defaultFlag: flag }
  })
  return page(rows, { currentPage: context.p.PageNum, pageSize: context.p.G_NumPerPag })
})

ownerApi('/merchantRole/roleTypeForSelect', ({ db }) =>
  db.roles.filter(isDefault).map((role) => {
    return { code: role.roleType, text: role.roleGroupName, roleGroupId: role.roleGroupId }
  }),
)

ownerApi('/merchantRole/authTree', ({ p }) => authTree(p.roleType))

ownerApi('/merchantRole/roleAppDetail', (context) => {
  const { bossId: _, ...role } = askedRole(context)
  return role
})

ownerApi('/merchantRole/saveRole', (context) => {
  const { db, user } = context
  db.roles.push({ ...filledIn(context), roleGroupId: `R${2000 + ++issued(db).roles}`, bossId: user.userId })
  return done('添加成功')
})

ownerApi('/merchantRole/updateRole', (context) => {
  const role = ownRole(context)
  const changes = filledIn(context, role)
  if (changes.roleType !== role.roleType && holdersOf(context, role).length) {
    throw refuse('151617', '该角色下已有账号，不能修改角色类型')
  }
  Object.assign(role, changes)
  return done('修改成功')
})

/** Its accounts go to the default role of their type, and keep their own authorities. */
ownerApi('/merchantRole/deleteRole', (context) => {
  const { db } = context
  const role = ownRole(context)
  const { roleGroupId } = db.roles.find((other) => isDefault(other) && other.roleType === role.roleType)!
  for (const staff of holdersOf(context, role)) staff.roleGroupId = roleGroupId
  db.roles = db.roles.filter((other) => other !== role)
})
