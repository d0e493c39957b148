import { isStoreLevel, merchantsOf, storesOf, within } from '../../data/scope.ts'
import type { AdminType, Db, User } from '../../data/types.ts'
import { user as blankUser } from '../../data/users.ts'
import { refuse, type SignedIn } from '../../handlers.ts'

export const bossOf = (user: User) => user.bossId || user.userId
export const isClerk = ({ adminType }: User) => ['01', '08'].includes(adminType)

/** The types of account that a type may add and manage. */
export const typesBelow: Record<AdminType, AdminType[]> = {
  '00': ['02', '01', '04', '07', '08'],
  '02': ['01'],
  '04': ['07', '08'],
  '07': ['08'],
  '01': [],
  '08': [],
}

/** The merchants of `user`, or his stores where `staff` works for stores. */
export const placeIdsOf = (db: Db, user: User, staff = user) =>
  isStoreLevel(staff) ? storesOf(db, user).map((s) => s.storeId) : merchantsOf(db, user).map((m) => m.custId)

export const givenIds = (staff: User) => (isStoreLevel(staff) ? staff.storeIds : staff.custIds)

/** A device outside the account's merchants or stores is not theirs. */
export const devicesOf = (db: Db, staff: User) =>
  within(db, staff, db.devices).filter(({ equipSn }) => staff.equipSns.includes(equipSn))

/** Whom the user may look at, the newest first: an owner all his staff, the others those who work where they do. */
export function staffOf(db: Db, user: User) {
  const mine = new Set(storesOf(db, user).map((store) => store.storeId))
  if (!isStoreLevel(user)) for (const { custId } of merchantsOf(db, user)) mine.add(custId)
  return db.users
    .filter((staff) => staff.bossId === bossOf(user))
    .filter((staff) => user.adminType === '00' || givenIds(staff).some((id) => mine.has(id)))
    .sort((a, b) => b.addedAt - a.addedAt)
}

/** A manager: those below him who work nowhere else and are not attached to another. */
export function mayManage(db: Db, user: User, staff: User) {
  if (user.adminType === '00') return true
  const mine = placeIdsOf(db, user, staff)
  return (
    typesBelow[user.adminType].includes(staff.adminType) &&
    ['', user.userId].includes(staff.managerId) &&
    placeIdsOf(db, staff).every((id) => mine.includes(id))
  )
}

export function askedStaff({ db, user, p }: SignedIn) {
  const staff = staffOf(db, user).find(({ userId }) => userId === p.userId)
  if (!staff) throw refuse('151601', '员工不存在或已被删除')
  return staff
}

export function managedStaff(context: SignedIn) {
  const staff = askedStaff(context)
  if (!mayManage(context.db, context.user, staff)) throw refuse('151602', '您无权管理该员工')
  return staff
}

/** The default roles, then the owner's own. */
export const rolesOf = (db: Db, user: User) => db.roles.filter(({ bossId }) => ['', bossOf(user)].includes(bossId))

export function askedRole({ db, user, p }: SignedIn) {
  const role = rolesOf(db, user).find(({ roleGroupId }) => roleGroupId === p.roleGroupId)
  if (!role) throw refuse('151611', '角色不存在或已被删除')
  return role
}

export const changed = (stored: string[], added: string[] = [], removed: string[] = []) =>
  [...new Set([...stored, ...added])].filter((id) => !removed.includes(id))

/** The account as it would be with the request's adds and deletes; without a `userId`, a new one. Nothing is stored. */
export function draftOf(context: SignedIn, type: AdminType = context.p.roleType || '01'): User {
  const { db, user, p } = context
  const stored = p.userId ? askedStaff(context) : blankUser(0, '', type, { bossId: bossOf(user) })
  const byStore = isStoreLevel(stored)
  const [added = [], removed] = byStore ? [p.addStoreIds, p.delStoreIds] : [p.addCustIds, p.delCustIds]
  const mine = placeIdsOf(db, user, stored)
  if (added.some((id: string) => !mine.includes(id))) throw refuse('151603', '您无权管理所选的商户或门店')
  return {
    ...stored,
    [byStore ? 'storeIds' : 'custIds']: changed(givenIds(stored), added, removed),
    equipSns: changed(stored.equipSns, p.addCodeIds, p.delCodeIds),
  }
}

/** Those of the merchants or stores which a clerk is newly given where she has no device. */
export function newPlacesWithoutDevice({ db, p }: SignedIn, draft: User): string[] {
  if (!isClerk(draft)) return []
  const served = devicesOf(db, draft).flatMap(({ custId, storeId }) => [custId, storeId])
  return ((isStoreLevel(draft) ? p.addStoreIds : p.addCustIds) ?? []).filter((id: string) => !served.includes(id))
}

/** Where the staff member works, as far as the user knows those merchants. */
export function merchantNames(db: Db, user: User, staff: User) {
  const known = merchantsOf(db, user)
  return merchantsOf(db, staff)
    .filter((merchant) => known.includes(merchant))
    .map(({ refName }) => refName)
    .join('、')
}

/** An account as lists and its own page tell it: counts, and the name where there is just one. */
export function staffRow(db: Db, staff: User) {
  const { userId, userName, loginName, adminType, roleGroupId } = staff
  const merchants = merchantsOf(db, staff)
  const stores = isStoreLevel(staff) ? storesOf(db, staff) : []
  return {
    ...{ userId, userName, loginName, adminType, roleGroupId },
    roleGroupName: db.roles.find((role) => role.roleGroupId === roleGroupId)?.roleGroupName,
    custNum: merchants.length,
    busName: merchants.length === 1 ? merchants[0]!.refName : '',
    storeNum: stores.length,
    storeName: stores.length === 1 ? stores[0]!.storeName : '',
  }
}
