import { firstNameOf } from '../../data/seeds.ts'
import type { Db } from '../../data/types.ts'
import type { SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { merchantOf } from '../merchants/profiles.ts'

/** How a merchant's money arrives, and how far it has come in opening withdrawal. */
export interface Terms {
  custId: string
  /** "0" the same day, "1" the next working day, "2" the next day */
  stlType: string
  /** "0": withdrawal is open */
  t0d0: string
  /** automatic withdrawal: "0" for each payment above `txAmountD0`, "1" none, "2" by the hour, which `hTxSwitch` allows */
  txAmountSwitchD0: string
  txAmountD0: string
  hTxSwitch: string
  /** "1": an amount may be retained; "" is none */
  lczjFlag: string
  retainMoney: string
  /** in place of the merchant's own, which knows no "0" (not onboarded) or "4" (closed) */
  usrStatus?: string
  /** "0" under review, "1" in business, "3" its channel is being opened */
  bbStatus: string
  /** "01" takes part in split settlement */
  custType: string
  /** its last appeal: "0" under review, "2" failed */
  authStatus: string
  failReason?: string
  appealPhoto?: string
  /** "1" in either: no face is asked for */
  isInWhite: string
  isPolAuth: string
  mustLocate?: boolean
  /** collects with a code plate only, and must apply first */
  plateOnly?: boolean
  /** "01" and "04" under review, "02" rejected, "03" granted */
  application?: { status: string; taskId: string; backReason?: string }
  /** its wallets' trades are settled apart */
  isLzbkCust: string
}

const usual: Omit<Terms, 'custId'> = {
  stlType: '1',
  t0d0: '0',
  txAmountSwitchD0: '1',
  txAmountD0: '100.00',
  hTxSwitch: '1',
  lczjFlag: '1',
  retainMoney: '',
  bbStatus: '1',
  custType: '00',
  authStatus: '',
  isInWhite: '0',
  isPolAuth: '0',
  isLzbkCust: '0',
}

const closed = { t0d0: '1' }
const trusted = { ...closed, isInWhite: '1' }
const plateOnly = { ...trusted, plateOnly: true }
const applied = (status: string, backReason?: string) => ({
  ...plateOnly,
  application: { status, taskId: `T1300${status}`, backReason },
})

const unusual: Record<string, Partial<Terms>> = {
  拾光咖啡福田店: { txAmountSwitchD0: '0', retainMoney: '500.00' },
  拾光咖啡科技园店: { txAmountSwitchD0: '2', stlType: '2' },
  拾光咖啡后海店: closed,
  拾光咖啡华强北店: { ...trusted, stlType: '2' },
  拾光咖啡罗湖店: { ...closed, isPolAuth: '1', mustLocate: true },
  拾光咖啡宝安店: { ...closed, mustLocate: true },
  拾光咖啡龙华店: { ...closed, authStatus: '0' },
  拾光咖啡坂田店: { ...closed, authStatus: '2', failReason: '照片模糊，无法确认为结算人本人' },
  拾光咖啡盐田店: { txAmountD0: '', hTxSwitch: '0', lczjFlag: '0' },
  拾光咖啡光明店: { isLzbkCust: '1' },
  拾光咖啡大鹏店: { ...closed, stlType: '0' },
  阿芳花艺: plateOnly,
  百味干货: { ...closed, plateOnly: true },
  青禾眼镜: { custType: '01' },
  老街牛肉面东门店: applied('01'),
  老街牛肉面水贝店: applied('02', '近30天交易笔数不足'),
  老街牛肉面布吉店: applied('04'),
  老街牛肉面横岗店: applied('03'),
  老街牛肉面平湖店: { bbStatus: '0' },
  老街牛肉面沙井店: { bbStatus: '3' },
  老街牛肉面松岗店: { ...closed, usrStatus: '4' },
  顺达汽修: { ...closed, usrStatus: '0' },
  橙子烘焙: { txAmountSwitchD0: '0', txAmountD0: '1' },
  南国茶行: { txAmountSwitchD0: '2' },
  星星幼教: closed,
}

const allTerms = table<Terms[]>('settleTerms', (db) =>
  db.merchants
    .filter((one) => !one.isNew)
    .map((one) => ({ custId: one.custId, ...usual, ...unusual[firstNameOf(db, one)] })),
)

/** A merchant that has joined since begins without withdrawal. */
export function termsOf(db: Db, custId: string) {
  const all = allTerms(db)
  if (!all.some((terms) => terms.custId === custId)) all.push({ custId, ...usual, ...closed })
  return all.find((terms) => terms.custId === custId)!
}

export const canWithdraw = ({ stlType, t0d0 }: Terms) => stlType === '0' || t0d0 === '0'

/** The user's merchant that a request names, with its terms. */
export function accountOf(context: SignedIn) {
  const merchant = merchantOf(context)
  return { merchant, terms: termsOf(context.db, merchant.custId) }
}

/** In fen; 0 for what is no amount. */
export const fenOf = (text: string) => (/^\d{1,9}(\.\d{1,2})?$/.test(text) ? Math.round(Number(text) * 100) : 0)

/** Product B pays a percentage of a withdrawal, product C so many fen for each. */
export const rates = { B: '0.10', C: '300' }

export const maskedAccount = (accountNo: string) => `${accountNo.slice(0, 4)} **** **** ${accountNo.slice(-4)}`
