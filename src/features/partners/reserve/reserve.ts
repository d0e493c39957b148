import { formatDate } from '@/core/dates'
import { formatAmount } from '@/core/money'
import { quickWindow, type DateFilter } from '@/kit/dates'
import type { Figure } from '@/kit/rows'
import { notKnown } from '../figures'

/** Of the merchant as a whole: it does not follow the filter. */
export interface ReserveSummary {
  /** the balance */
  RESERVE_TXAMT?: string
  RESERVE_USED?: string
  RESERVE_BACK?: string
  /** still to be refilled */
  RESERVE_UNBACK?: string
  IS_REFILL?: string
}

export interface ReserveRecord {
  OPER_TYPE?: string
  TXAMT?: string
  /** of the refund */
  ORDER_NO?: string
  DATES?: string
  TIMES?: string
}

const used = '3'
const refilled = '4'
export const isRefund = (record: ReserveRecord) => record.OPER_TYPE === used

export function recordTexts(record: ReserveRecord) {
  const { TXAMT = '', ORDER_NO = '', DATES = '', TIMES = '' } = record
  const time = `${DATES} ${TIMES}`
  return isRefund(record)
    ? { title: '退款', amount: formatAmount(TXAMT), lines: [`退款单号：${ORDER_NO}`, time] }
    : { title: '补回', amount: formatAmount(TXAMT), lines: [time] }
}

export const imprestTypes = {
  title: '备用金类型',
  items: [
    { text: '全部', value: '' },
    { text: '已使用', value: used },
    { text: '补回', value: refilled },
  ],
}

export const windowRules = {
  untilNow: true,
  precision: 'minute',
  span: 365,
  earliest: (now: Date) => new Date(now.getFullYear() - 1, 0, 1),
} as const

/** The filter that the page begins with: the last seven days, of all types. */
export function lastWeek(now: Date): DateFilter {
  const { start, end } = quickWindow(1, windowRules, now)
  const minute = (date: Date) => formatDate(date, 'YYYYMMDDHHmm')
  return { fastDate: 1, SC_TYPE: '', ORDER_TIME_S: minute(start), ORDER_TIME_E: minute(end) }
}

export const isNoLastWeek = ({ fastDate, SC_TYPE }: DateFilter) => fastDate !== 1 || !!SC_TYPE

/** The columns under the balance. `type` is that of a filter, where one is on; `count` is how many records it finds. */
export function headerFigures(summary: ReserveSummary | undefined, type?: string, count?: number): Figure[] {
  const figure = (label: string, amount?: string) => ({ label, value: summary ? formatAmount(amount) : notKnown })
  const spent = figure('已使用(元)', summary?.RESERVE_USED)
  const back = figure('已补回(元)', summary?.RESERVE_BACK)
  const records = { label: '总笔数(笔)', value: count ?? notKnown }

  if (type === used) return [spent, records]
  if (type === refilled) return [back, records]
  if (type !== undefined) return [spent, back]
  if (Number(summary?.IS_REFILL) === 1) return [figure('待补回(元)', summary?.RESERVE_UNBACK), spent, back]
  return summary?.RESERVE_BACK ? [spent, back] : [spent]
}
