import { powersOf } from './rights.ts'
import { isStoreLevel, merchantsOf, storesOf, within } from './scope.ts'
import type { Db, User } from './types.ts'

/** The user as the app knows them, with the merchant or store that they work in now. */
export function userDetail(db: Db, user: User) {
  const merchants = merchantsOf(db, user)
  const stores = storesOf(db, user)
  const isOnlyStore = stores.length === 1 && isStoreLevel(user) && user.switchFlag === '1'
  const store = isOnlyStore ? stores[0] : stores.find((s) => s.storeId === user.currentStoreId)
  // staff of stores never work for a whole merchant, even where all their stores are of one
  const isOnly = merchants.length === 1 && (store || !isStoreLevel(user))
  const merchant = isOnly ? merchants[0] : merchants.find((m) => m.custId === user.currentCustId)
  const { userId, loginName, userName, userSex, userTel, avatar, switchFlag } = user
  return {
    userId,
    loginName,
    userName,
    userSex,
    userTel,
    avatar,
    switchFlag,
    userPower: powersOf(user),
    currentAdminType: user.adminType,
    currentCustId: merchant?.custId ?? '',
    currentCustName: merchant?.refName ?? '全部商户',
    currentStoreId: store?.storeId ?? '',
    currentStoreName: store?.storeName ?? '全部门店',
    avaCustNum: merchants.length,
    storeNum: stores.length,
    feeFlag: user.accountFlags.FEE_FLAG,
    havingPwd: user.password ? '1' : '0',
    havingAdminPwd: user.adminPassword ? '1' : '0',
  }
}

/** The switches of the older API, with its count of merchants whose business day begins at an hour of their own. */
export function accountFlags(db: Db, user: User) {
  const cut = String(merchantsOf(db, user).filter((merchant) => merchant.scTime !== '00').length)
  const hasSpeaker = within(db, user, db.devices).some(({ kind }) => kind === 'soundBox')
  return { ...user.accountFlags, HAS_VBOX_FLAG: hasSpeaker ? '1' : '0', SC_OPEN_NUM: cut, SC_NUM: cut }
}
