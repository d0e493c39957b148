import type { FaceCheck } from '../faceChecks.ts'
import type { Session, Token } from '../sessions.ts'

/** Everything the backend knows. Sums and counts are computed from it, never stored. */
export interface Db {
  users: User[]
  roles: Role[]
  merchants: Merchant[]
  stores: Store[]
  devices: Device[]
  customers: Customer[]
  trades: Trade[]
  /** how much a merchant may refund in a day and in a month, in fen */
  refundQuota: { day: number; month: number }
  smsCodes: SmsCode[]
  faceChecks: FaceCheck[]
  files: StoredFile[]
  sessions: Session[]
  tokens: Token[]
  /** what the check for a newer version answers; null is the newest */
  updateNotice: Record<string, string> | null
  /** menus that the user may see but not open, by key, with the reason */
  refusedMenus: Record<string, string>
  /** the home page's adverts by position: "2" popups, "3" floating, "4" banners, "7" value-added services */
  adverts: Record<string, Advert[]>
  /** the splash advert's configuration, when there is one */
  splash: { intervalMin: string; showCoutDaily: string; timePeriodList: object[] }[]
  /** what pops up on the home page: { popType, data, textContent } */
  popups: object[]
  unreadMessages: number
  /** log-in codes of the PC platform that a phone has scanned */
  pcLogins: Record<string, 'scanned' | 'confirmed' | 'cancelled'>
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
  /** the product that they have signed for: "C" is for small traders */
  custPlatType: 'B' | 'C'
  /** invoices fuel */
  isFuelStation?: true
}

export interface Store {
  storeId: string
  storeName: string
  custId: string
  /** "0" bound, "1" unbound */
  storeStatus: '0' | '1'
}

/** What was uploaded to the file service. */
export interface StoredFile {
  path: string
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

export interface Device {
  /** serial number; a code plate bears it in print */
  equipSn: string
  equipName: string
  /** terminal number; "" is a code plate */
  terCode: string
  custId: string
  storeId: string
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
  /** the payer's id in the wallet, or the card's number */
  payer: string
  customerId: string
  remark: string
  goods: { title: string; price: number; count: number }[]
  /** who refunded */
  operator: string
}

export interface Advert {
  id: string
  title?: string
  advertImg?: string
  url?: string
  /** the only account that sees it */
  account?: string
  appAdvertIncConfigList?: object[]
  [more: string]: unknown
}
