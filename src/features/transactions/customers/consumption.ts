import { formatDateOr } from '@/core/dates'
import { decimal } from '@/core/money'
import type { PageOf } from '@/kit/lists'
import type { Figure } from '@/kit/rows'
import { payChannelText, payWayTypeText, type OrderCodes } from '../orderTexts'
import { isOneOf } from '../tradeDetail'

/** One trade of a customer, with the sums of its day. */
export interface Purchase extends OrderCodes {
  ORDER_NO?: string
  TXAMT?: string
  MERCNAME?: string
  CUSTOMER_NAME?: string
  CODE_NO?: string
  CODE_NAME?: string
  TER_NAME?: string
  REMARK?: string
  tradeIconType?: string
  AMTSUM?: string
  LSTSUM?: string | number
  TERM_FEE?: string
  FEE?: string
}

/** Of a day or of the whole period. A fee that is not told is undefined, and never reads as 0. */
export interface Sums {
  amount?: string
  count?: string | number
  termFee?: string
  fee?: string
}

/** As the opener has written it. */
export interface Period {
  starTime?: string
  endTime?: string
}

/** A page beyond the last brings nothing, whatever rows come with it. */
export function purchasePage(rows: Purchase[], totals: Sums, page: number, size: number, pages: number) {
  const last = pages <= page || rows.length < size
  return { rows: pages < page ? [] : rows, totals, last } satisfies PageOf<Purchase, Sums>
}

/** The rows of all pages so far, day by day; a day takes its sums from its first row. */
export function purchaseDays(rows: Purchase[]) {
  return [...new Set(rows.map((row) => row.LSTDATE))].map((day) => {
    const ofDay = rows.filter((row) => row.LSTDATE === day)
    const { AMTSUM: amount, LSTSUM: count, TERM_FEE: termFee, FEE } = ofDay[0]!
    return { day: day ?? '', sums: { amount, count, termFee, fee: FEE || '0.00' } satisfies Sums, rows: ofDay }
  })
}

export function spentFigures({ amount, count, termFee, fee }: Sums, of: 'day' | 'period', showsFee: boolean): Figure[] {
  const money = (text?: string) => (decimal(text).eq(0) ? '0.00' : text!)
  return [
    { label: of === 'day' ? '交易金额(元)' : '交易总金额(元)', value: money(amount) },
    { label: of === 'day' ? '交易笔数' : '交易总笔数', value: count || '0' },
    ...(decimal(termFee).eq(0) ? [] : [{ label: '网络服务费(元)', value: termFee! }]),
    ...(showsFee && fee ? [{ label: '手续费(元)', value: money(fee) }] : []),
  ]
}

export const periodTitle = ({ starTime, endTime }: Period) =>
  starTime && endTime ? [starTime, endTime].map((time) => formatDateOr(time, 'YYYY-MM-DD HH:mm')).join('至') : ''

/** A business day with a cut comes as two stamps; it is told as far as it lies in the period. */
export function dayTitle(day: string, { starTime, endTime }: Period) {
  if (!starTime || !endTime) return ''
  if (!day.includes('-')) return formatDateOr(day, 'YYYY-MM-DD')
  const [start = '', end = ''] = day.split('-').map((stamp) => (stamp.length < 14 ? stamp : stamp.slice(0, 12)))
  return `${start < starTime ? starTime : start} ~ ${end > endTime ? endTime : end}`
}

/** A card's kind of trade is said twice, unless it only holds money. */
export function typeText(row: Purchase) {
  const text = payWayTypeText(row)
  if (!text || /担保|预授权/.test(text) || !payChannelText(row).endsWith('卡')) return text
  return `${text.includes('：') ? '' : '交易类型：'}${text}(${text.slice('交易类型：'.length)})`
}

/** What only holds money, or lets it go, has no sign. */
export function amountText({ PAY_WAY, TXAMT = '' }: Purchase) {
  if (isOneOf(PAY_WAY, '07', '09', '11', '13')) return TXAMT.replace(/[-+]/g, '')
  return TXAMT.includes('-') ? TXAMT : `+${TXAMT}`
}

export const deviceName = ({ PAY_WAY, CODE_NAME, TER_NAME }: Purchase) =>
  isOneOf(PAY_WAY, ...'3456789', '10', '61') ? CODE_NAME : TER_NAME
