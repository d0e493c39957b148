import { formatDate, toValidDate } from '@/core/dates'
import type { TradeFilter, TradeQuery } from '@/features/transactions/tradeQuery'
import { businessDay, quickOf, quickWindow, type DateRange } from '@/kit/dates'

/** A window as a filter holds it. */
export const windowFields = ({ start, end }: DateRange, fastDate: number) => ({
  fastDate,
  ORDER_TIME_S: formatDate(start, 'YYYYMMDDHHmmss'),
  ORDER_TIME_E: formatDate(end, 'YYYYMMDDHHmmss'),
})

/** The quick choice whose window a filter holds, or -1. */
export function fastDateOf({ ORDER_TIME_S, ORDER_TIME_E, scTime }: TradeFilter, now: Date) {
  const [start, end] = [toValidDate(ORDER_TIME_S), toValidDate(ORDER_TIME_E)]
  return start && end ? quickOf({ start, end }, { cut: scTime }, now) : -1
}

/** Today's successful trades: those of the calendar day, or with a `cut` of the business day that is running. */
export const defaultFilter = (now: Date, cut = ''): Omit<TradeFilter, 'scTime'> => ({
  ...windowFields(quickWindow(0, { cut }, now), 0),
  TXTYPES: '',
  ORDER_STATUS: '1',
  TRAN_TYPES: '',
  CASH_ID: '',
  WAITER_LOGIN: '',
  TER_SNS: '',
  IS_TERM_FEE: '',
  CUSTOMER_NAME: '',
  includeStore: '1',
})

/** What of a business day lies within the window of a query. */
export function dayWithin(day: string, cut: string, query: Pick<TradeQuery, 'orderTimeBegin' | 'orderTimeEnd'>) {
  const date = toValidDate(day)!
  const { start, end } = businessDay(cut, date).window(date)
  const first = toValidDate(query.orderTimeBegin) ?? start
  const last = toValidDate(query.orderTimeEnd) ?? end
  return { start: first > start ? first : start, end: last < end ? last : end }
}
