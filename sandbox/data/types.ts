import type { Moment } from '../time.ts'

export interface Session {
  user: User
  device: string
  /** ended from elsewhere: by a log-out on all phones, say */
  ended?: boolean
  /** the manager password has just been checked: good for one refund, in milliseconds */
  managerUntil?: number
}

export interface Token {
  text: string
  kind: 'access' | 'refresh' | 'biometric' | 'old' | 'file'
  session: Session
  /** milliseconds */
  until: number
}

/** What several areas share; each has its own tables besides. Sums and counts are computed, never stored. */
export interface Db {
  /** the moment of the last reset, from which the seeds' dates count */
  seededAt: Moment
  users: User[]
  roles: Role[]
  merchants: Merchant[]
  stores: Store[]
  devices: Device[]
  desks: Desk[]
  customers: Customer[]
  trades: Trade[]
  smsCodes: SmsCode[]
  files: StoredFile[]
  sessions: Session[]
  tokens: Token[]
  /** the areas' own that have been asked for: see tables.ts */
  tables: Map<string, unknown>
}

export type AdminType = '00' | '01' | '02' | '04' | '07' | '08'

/** Ids of rights.ts, and of authorities.ts: the menus of the merchants' web site. */
export interface Rights {
  roleIds: string[]
  menuIds: string[]
}

/** Who can sign in: owners and their staff. */
export interface User extends Rights {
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
  /** clerks: their devices, and the manager whom they are attached to; "" is none */
  equipSns: string[]
  managerId: string
  /** "0" in use */
  userStatus: string
  /** milliseconds; 0 for those who were there from the start */
  addedAt: number
  /** "0" works by merchants, "1" by stores; an empty current id is all of them */
  switchFlag: '0' | '1'
  currentCustId: string
  currentStoreId: string
  /** the keys of menus that the user's type has, and this user has not */
  lacksMenus?: string[]
  /** the switches of the older API */
  accountFlags: Record<string, string>
  /** the answer code that stands between the right password and the session; "" is none */
  signInCode: string
}

/** Its rights only fill in those of a new account. */
export interface Role extends Rights {
  roleGroupId: string
  roleGroupName: string
  roleType: AdminType
  remark: string
  /** "" is the default role of its type, which every owner has and none can change */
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
  /** "0" not onboarded, "1" under review, "2" approved, "3" not approved */
  usrStatus: '0' | '1' | '2' | '3'
  /** the hour at which the business day begins; "00" is the calendar day */
  scTime: string
  /** the product that they have signed for: "C" is for small traders */
  custPlatType: 'B' | 'C'
  /** has applied in the app, so it has no past */
  isNew?: true
  /** invoices fuel */
  isFuelStation?: true
  /** number of the business licence, which branches may share; "" is none */
  busNo: string
  /** "1" bound to its owner's account; "0" is in no list and no sum */
  isBind: '0' | '1'
  /** although it is unbound, its owner still finds its trades: the one way to see the mark "已解绑" */
  keepsTrades?: true
  account: SettleAccount
}

/** Where a merchant's money goes. */
export interface SettleAccount {
  /** "01" the company's, "02" the legal person's, "03" another person's */
  accountType: '01' | '02' | '03'
  accountName: string
  accountNo: string
  bankName: string
  branchname: string
}

/** A store, or a merchant itself. */
export interface Place {
  custId: string
  storeId?: string
}

export interface Store {
  storeId: string
  storeName: string
  custId: string
  /** "0" bound, "1" unbound */
  storeStatus: '0' | '1'
  /** unbound, but its trades still count in the sums */
  keepsTrades?: true
}

/** What was uploaded to the file service. */
export interface StoredFile {
  path: string
  /** as it was on the phone */
  name: string
  type: string
  bytes: Buffer
}

export interface SmsCode {
  phone: string
  code: string
  /** what it was sent for */
  type: string
  sentAt: number
}

/** What each kind is and can do stands in devices.ts. */
export type DeviceKind =
  | 'plate'
  | 'terminal'
  | 'counterPos'
  | 'mobilePos'
  | 'scanBox'
  | 'register'
  | 'facePad'
  | 'phonePos'
  | 'printer'
  | 'soundBox'

export interface Device {
  /** serial number; a code plate bears it in print */
  equipSn: string
  equipName: string
  kind: DeviceKind
  /** terminal number; plates, phones, printers and sound boxes have "" */
  terCode: string
  custId: string
  /** "" is in no store */
  storeId: string
  /** the code plates whose payments it prints or announces */
  plateSns: string[]
  /** a plate's second part: "1" a sound box, "2" a POS */
  allinone?: { type: '1' | '2'; sn: string }
  /** of those that report it: the battery in percent, the signal from 1 to 5 */
  state?: { isOnline: boolean; electricity: number; signalLevel: number }
}

/** A device or a clerk is at one desk at most. */
export interface Desk {
  cashId: string
  cashName: string
  custId: string
  /** "" is a desk of the merchant itself */
  storeId: string
  /** "1" enabled */
  status: '0' | '1'
  equipSns: string[]
  /** the serial of its default printer; "" is none */
  printerId: string
  /** the clerks who were put there; `cashiersOf` adds the managers */
  clerkIds: string[]
}

export interface Customer {
  customerId: string
  custId: string
  customerName: string
  phone: string
  addr: string
  remarks: string
}

/** A payment, or money that went back. Amounts are in fen. */
export interface Trade {
  orderNo: string
  /** the payment that a refund or a cancellation takes back */
  originNo: string
  custId: string
  storeId: string
  /** milliseconds */
  time: number
  /** pay channel: "1" Alipay, "2" WeChat, "3" to "5" cards, "9" UnionPay, "12" digital currency, "13" face */
  tag: string
  payWay: string
  payWayName: string
  orderStatus: string
  /** negative when it went back */
  amount: number
  fee: number
  /** the part of the fee that is for the network service */
  termFee: number
  /** what the payer had off; the merchant bears half of it */
  voucher: number
  /** "" is a payment collected in the app */
  equipSn: string
  /** the desk that took it, and the login name of its cashier; "" is none */
  cashId: string
  cashier: string
  /** the payer's id in the wallet, or the card's number */
  payer: string
  customerId: string
  remark: string
  goods: { title: string; price: number; count: number }[]
  /** who refunded */
  operator: string
}
