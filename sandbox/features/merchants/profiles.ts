import { merchantsOf } from '../../data/scope.ts'
import type { Db, Merchant } from '../../data/types.ts'
import { refuse, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'

/** "00" the business licence, "01" the legal person's identity card, "02" the settlement person's */
export type CertKind = '00' | '01' | '02'

export const longTerm = '22000101'

/** What is on record about a merchant, beyond its row in the lists. */
export interface Profile {
  custId: string
  /** "1" a sole trader, "2" a company, "4" a small merchant, which has no licence */
  busType: string
  busAddr: string
  notThrowReason: string
  /** "1": funds may be frozen */
  custStatus: '0' | '1'
  /** the legal person */
  custName: string
  credNo: string
  phone: string
  /** of the settlement person; "" unless the money goes to another person */
  accCredNo: string
  /** when each certificate ends, YYYYMMDD */
  ends: Record<CertKind, string>
  /** the payment channels, in the backend's words; `bbStatus` "0": not opened, "1": open, "3": being opened */
  channels: Record<
    `${'wx' | 'zfb'}${'AuthStatus' | 'ApplyStatus' | 'ThirdMercid'}` | 'ylThirdMercid' | 'bbStatus',
    string
  >
  /** the bank's own registration: "01" done, "04" under review, else refused */
  bankSelfReportInfo?: { status: string; thirdMercid?: string; result?: string }
  /** those that differ from the usual ones; with a `dyRate` it takes Douyin */
  rates: Record<string, string>
}

function usualProfile(db: Db, { custId, bossId, busNo, chainCustId, usrStatus }: Merchant): Profile {
  const owner = db.users.find(({ userId }) => userId === bossId)!
  const isOpen = usrStatus === '2'
  const ifOpen = (head: string) => (isOpen ? head + custId.slice(-6) : '')
  const [auth, apply] = isOpen ? ['1', '04'] : ['0', '00']
  return {
    custId,
    busType: !busNo ? '4' : chainCustId ? '2' : '1',
    busAddr: '广东省深圳市南山区科苑路15号',
    notThrowReason: usrStatus === '3' ? '门头照片不清晰，请重新拍摄' : '',
    custStatus: '0',
    custName: owner.userName,
    credNo: `44030119850612${bossId.slice(-4)}`,
    phone: owner.userTel,
    accCredNo: '',
    ends: { '00': longTerm, '01': longTerm, '02': longTerm },
    channels: {
      wxAuthStatus: auth,
      wxApplyStatus: apply,
      wxThirdMercid: ifOpen('562'),
      zfbAuthStatus: auth,
      zfbApplyStatus: apply,
      zfbThirdMercid: ifOpen('2088640912'),
      ylThirdMercid: ifOpen('898440358'),
      bbStatus: '1',
    },
    rates: {},
  }
}

const profiles = table<Profile[]>('profiles', (db) => db.merchants.map((merchant) => usualProfile(db, merchant)))

/** To read and to change; a merchant that was added later gets the usual one. */
export function profileOf(db: Db, merchant: Merchant): Profile {
  const known = profiles(db).find(({ custId }) => custId === merchant.custId)
  return known ?? profiles(db)[profiles(db).push(usualProfile(db, merchant)) - 1]!
}

/** The merchant that a request names, if its user works for it. */
export function merchantOf({ db, user, p }: SignedIn, custId: string = p.custId ?? p.CUST_ID) {
  const merchant = merchantsOf(db, user).find((one) => one.custId === custId)
  if (!merchant) throw refuse('150001', '商户不存在')
  return merchant
}

export function mustBeOwner({ user }: SignedIn) {
  if (user.adminType !== '00') throw refuse('150003', '仅商户老板可进行此操作')
}
