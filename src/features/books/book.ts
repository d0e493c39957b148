import type { Component } from 'vue'
import { dayEnd, dayStart, formatDateText, toValidDate } from '@/core/dates'
import { formatAmount } from '@/core/money'
import type { TradeSums } from '@/features/transactions/transactions'
import type { Scope } from '@/kit/choice'
import type { DateFilter, DateRange, DateTypes, WindowRules } from '@/kit/dates'
import type { PagedList } from '@/kit/lists/usePagedList'
import type { Figure } from '@/kit/rows'
import type { RoutePath } from '@/platform/pages'

/** The header of a book and of its results. */
export interface Head {
  title: string
  /** Takes `scope` and the `options`, has `open()` and emits "choose". Without one there is nobody to choose. */
  Popup?: Component
  options?: object
  /** where merchants or stores are chosen: a user of a single one has nothing to switch to */
  kinds?: Scope['kind'][]
}

/** Whose sums, of which days. */
export interface Question {
  scope: Scope
  days: DateFilter
}

/** The sums of one merchant, store, desk or member of staff. */
export interface Card {
  id: string
  name: string
  line: string
  figures: Figure[]
  dayCut?: boolean
  unbound?: boolean
  role?: { name: string; adminType?: string }
}

/** All that tells one book from another: what it asks, and how a row reads. */
export interface Book<Row extends object = object, Totals extends object = object> {
  head: Head
  start: Scope
  /** of the date dialog */
  dialog: { hint?: string; types?: DateTypes; earliest?: WindowRules['earliest'] }
  /** it says that it goes by the calendar, unlike its results */
  tellsOfCut?: boolean
  useList(question: () => Question): PagedList<Row, Totals, Question>
  totalsOf(totals: Partial<Totals>): Figure[]
  cardOf(row: Row, scope: Scope): Card
  chainOf?(row: Row): string | undefined
  /** the page that a card opens, and what that is told beside the card's id and name */
  results: RoutePath
  argumentsOf(row: Row, question: Question): object
}

export interface BookSums extends TradeSums {
  totalRefundAmt?: string
}

export const tradeFigures = (sums: BookSums): Figure[] => [
  { label: '交易金额(元)', value: formatAmount(sums.totalTxAmt) },
  { label: '手续费(元)', value: formatAmount(sums.totalFee) },
  { label: '退款金额(元)', value: formatAmount(sums.totalRefundAmt) },
  { label: '交易笔数(笔)', value: sums.totalCount || 0 },
]

export const pageFields = (page: number, size: number) => ({ currentPage: String(page), pageSize: String(size) })

/** The days as they stand; a window of hours from the first second to the last. */
export const timeFields = ({ SC_TYPE, ORDER_TIME_S, ORDER_TIME_E }: DateFilter) => ({
  orderTimeBegin: SC_TYPE === '2' ? `${ORDER_TIME_S}0000` : ORDER_TIME_S,
  orderTimeEnd: SC_TYPE === '2' ? `${ORDER_TIME_E}5959` : ORDER_TIME_E,
})

/** Without the hours that the window may have. */
export const wholeDays = ({ ORDER_TIME_S, ORDER_TIME_E }: DateFilter): DateRange => ({
  start: dayStart(toValidDate(ORDER_TIME_S)!),
  end: dayEnd(toValidDate(ORDER_TIME_E)!),
})

/** A window as the result pages take it. */
export const stampsOf = ({ start, end }: DateRange) => ({
  ORDER_TIME_S: formatDateText(start, 'YYYYMMDDHHmmss'),
  ORDER_TIME_E: formatDateText(end, 'YYYYMMDDHHmmss'),
})

/** "2026-03-10 至 2026-03-16", or one day alone; with their hours where they have some. */
export function daysText(days: DateFilter) {
  const pattern = days.SC_TYPE === '2' ? 'YYYY-MM-DD HH:mm:ss' : 'YYYY-MM-DD'
  return [...new Set(Object.values(timeFields(days)))].map((time) => formatDateText(time, pattern)).join(' 至 ')
}
