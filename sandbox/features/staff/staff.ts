import { merchantsOf, storesOf } from '../../data/scope.ts'
import { api } from '../../handlers.ts'

/** Whom the user may look at: the staff of his merchants, and of his stores. */
api('/merchantStaff/availableStaffNum', ({ db, user }) => {
  const has = (ids: string[], mine: string[]) => ids.some((id) => mine.includes(id))
  const merchants = merchantsOf(db, user).map((merchant) => merchant.custId)
  const stores = storesOf(db, user).map((store) => store.storeId)
  return {
    avaCustUserNum: db.users.filter((u) => has(u.custIds, merchants)).length,
    avaStoreUserNum: db.users.filter((u) => has(u.storeIds, stores)).length,
  }
})
