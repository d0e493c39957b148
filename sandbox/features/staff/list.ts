import { isStoreLevel, merchantsOf } from '../../data/scope.ts'
import type { User } from '../../data/types.ts'
import { api, page, type SignedIn } from '../../handlers.ts'
import { askedStaff, mayManage, merchantNames, staffOf, staffRow } from './records.ts'

function staffPage({ db, user, p }: SignedIn, listed: User[]) {
  const all = staffOf(db, user)
  const answer = page(listed, p)
  answer.data = (answer.data as User[]).map((staff) => ({
    ...staffRow(db, staff),
    busName: merchantNames(db, user, staff),
    editFlag: mayManage(db, user, staff) ? '1' : '0',
    staffNum: all.filter(({ managerId }) => managerId === staff.userId).length,
  }))
  return answer
}

/**
 * `switchFlag` "1" is the staff of stores, "2" that of whole merchants. With `typeFlag` "1" a clerk stands under her
 * manager and not in the list, unless she is searched for.
 */
api('/merchantStaff/staffList', (context) => {
  const { db, user, p } = context
  const fits = (wanted: unknown, own: () => string[]) => {
    const ids = [wanted].flat().filter(Boolean)
    return !ids.length || own().some((id) => ids.includes(id))
  }
  const found = staffOf(db, user)
    .filter((staff) => p.switchFlag !== (isStoreLevel(staff) ? '2' : '1'))
    .filter((staff) => fits(p.custIds, () => merchantsOf(db, staff).map(({ custId }) => custId)))
    .filter((staff) => fits(p.storeIds, () => staff.storeIds))
    .filter(({ userName, loginName }) => [userName, loginName].some((text) => text.includes(p.searchText ?? '')))
  const folds = p.typeFlag === '1' && p.searchText === undefined
  return staffPage(
    context,
    found.filter(({ managerId }) => !folds || !found.some(({ userId }) => userId === managerId)),
  )
})

api('/merchantStaff/staffAffiliaList', (context) => {
  const { userId } = askedStaff(context)
  const clerks = staffOf(context.db, context.user).filter(({ managerId }) => managerId === userId)
  return staffPage(context, clerks)
})

api('/merchantStaff/availableStaffNum', ({ db, user }) => {
  const all = staffOf(db, user)
  const avaStoreUserNum = all.filter(isStoreLevel).length
  return { avaCustUserNum: all.length - avaStoreUserNum, avaStoreUserNum }
})
