import { addDays, formatDateOr, toValidDate } from '@/core/dates'
import { decimal, formatAmount } from '@/core/money'

/** What some trades add up to. */
export interface TradeSums {
  totalTxAmt?: string
  totalCount?: string | number
  totalFee?: string
}

/** The labels of amount, count and fee. */
export type SumLabels = readonly [string, string, string]

export const sumFigures = (
  { totalTxAmt, totalCount, totalFee }: TradeSums,
  [amount, count, fee]: SumLabels = ['营业额(元)', '交易笔数(笔)', '手续费(元)'],
) => [
  { label: amount, value: formatAmount(totalTxAmt) },
  { label: count, value: totalCount || 0 },
  { label: fee, value: formatAmount(totalFee) },
]

/** One business day of a list, with its sums. */
export interface TradeDay extends TradeSums {
  orderDate: string
  /** the hour at which it begins */
  scTime?: string
  LSTDATE?: string
}

export const dayKey = (day: TradeDay) => day.orderDate

/** No date counts as today's. */
export const isToday = (day: string | undefined, now: Date) =>
  !day || formatDateOr(day, 'YYYYMMDD') === formatDateOr(now, 'YYYYMMDD')

/** A trade as lists show it; empty texts for what it lacks. */
export interface Transaction {
  orderNo: string
  /** pay channel */
  tag: string
  orderTime: string
  payWay: string
  payWayName: string
  /** negative when it went back */
  txAmt: string
  customerName?: string
  customerRemark?: string
  /** "1": it paid the network service fee */
  isTermFee?: string
  storeName?: string
  mercRefName?: string
  codeNo?: string
  terNo?: string
  terName?: string
  tradeIconType?: string
}

/** Each pay channel numbers its own orders. */
export const tradeKey = ({ tag, orderNo }: Pick<Transaction, 'tag' | 'orderNo'>) => orderNo && `${tag}:${orderNo}`

/** How many days back the first window of a list reaches, the first two together, and all of them. */
export interface Reach {
  first: number
  second: number
  limit: number
}
export const ownerReach: Reach = { first: 30, second: 40, limit: 365 }
export const clerkReach: Reach = { first: 3, second: 30, limit: 60 }

/** The days of the nth window, from 1; each begins where the one before has ended, `days` back with all of them. */
export function dayWindow({ first, second, limit }: Reach, n: number, today: Date) {
  const reached = (windows: number) => (windows < 2 ? first * windows : Math.min(limit, second + 10 * (windows - 2)))
  const days = reached(n)
  return { start: addDays(today, 1 - days), end: addDays(today, -reached(n - 1)), days, last: days === limit }
}

/** What stands under the windows so far; the first speaks for itself. */
export function reachText({ first }: Reach, days = 0) {
  const span = days === 365 ? '一年' : `${days}天`
  return days > first ? `以上为近${span}内的全部交易\n更早交易可通过筛选功能进行查询` : ''
}

/** A pre-authorisation or a guarantee only holds money, and its cancellation lets it go: neither has a sign. */
export function signedAmount({ payWay = '', txAmt }: Partial<Pick<Transaction, 'payWay' | 'txAmt'>>) {
  const amount = decimal(txAmt)
  if (['07', '09', '11', '13'].includes(payWay)) return formatAmount(amount.abs())
  return (amount.gt(0) ? '+' : '') + formatAmount(txAmt)
}

/** The year only when it is another than this one. */
export const shortTime = (time: string, now: Date) =>
  formatDateOr(time, `${toValidDate(time)?.getFullYear() === now.getFullYear() ? '' : 'YYYY-'}MM-DD HH:mm:ss`)

/** The app event after a write that has changed trades or their sums, or may have. */
export const tradesChanged = 'tradesChanged'
