import type { Session, Token } from '../sessions.ts'

/** Everything the backend knows. Sums and counts are computed from it, never stored. */
export interface Db {
  users: User[]
  roles: Role[]
  merchants: Merchant[]
  stores: Store[]
  smsCodes: SmsCode[]
  sessions: Session[]
  tokens: Token[]
  /** what the check for a newer version answers; null is the newest */
  updateNotice: Record<string, string> | null
  /** menus that the user may see but not open, by key, with the reason */
  refusedMenus: Record<string, string>
}

export type AdminType = '00' | '01' | '02' | '04' | '07' | '08'

/** Who can sign in: owners and their staff. */
export interface User {
  userId: string
  loginName: string
  userName: string
  userTel: string
  userSex: string
  avatar: string
  adminType: AdminType
  /** the owner whose merchants they work for; "" is an owner */
  bossId: string
  roleGroupId: string
  password: string
  /** the manager password, asked for refunds and the like; "" is none yet */
  adminPassword: string
  /** staff: the merchants, or the stores, that they work for */
  custIds: string[]
  storeIds: string[]
  /** "0" works by merchants, "1" by stores; an empty current id is all of them */
  switchFlag: '0' | '1'
  currentCustId: string
  currentStoreId: string
  /** the twelve powers, "0" or "1" */
  userPower: Record<string, string>
  /** the switches of the older API */
  accountFlags: Record<string, string>
  /** the answer code that stands between the right password and the session; "" is none */
  signInCode: string
}

export interface Role {
  roleGroupId: string
  roleGroupName: string
  roleType: AdminType
  bossId: string
}

export interface Merchant {
  custId: string
  /** short name, and the name as registered */
  refName: string
  busName: string
  bossId: string
  /** merchants with the same number are one chain; "" is none */
  chainCustId: string
  /** "1" under review, "2" approved, "3" not approved */
  usrStatus: '1' | '2' | '3'
  /** the hour at which the business day begins; "00" is the calendar day */
  scTime: string
}

export interface Store {
  storeId: string
  storeName: string
  custId: string
  /** "0" bound, "1" unbound */
  storeStatus: '0' | '1'
}

export interface SmsCode {
  phone: string
  code: string
  /** what it was sent for */
  type: string
  sentAt: number
}
