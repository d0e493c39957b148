/*
 * Turns a date range and the chosen chips into the filter fields of an order query, and supplies
 * the chips and date limits to choose from.
 */
import { addDays, addYears, formatDate, startOf } from '@/core/dates'
import type { DateLimits, DateRange } from '@/kit/dates'
import { types } from './orders'

/** Which orders of a merchant are listed, in the backend's own words and spelling. */
export interface Sift {
  biginTime: string
  endTime: string
  operType: string
  orderStatus: string
}

export const all = '00'

export const typeChips = [
  { text: '全部', value: all },
  ...Object.entries(types).map(([value, text]) => ({ text, value })),
]
export const stateChips = [
  { text: '全部', value: all },
  { text: '付款成功', value: '0' },
  { text: '付款失败', value: '1' },
  { text: '收款成功', value: '2' },
]

export const siftOf = ({ start, end }: DateRange, operType = all, orderStatus = all): Sift => ({
  biginTime: formatDate(start, 'YYYYMMDD'),
  endTime: formatDate(end, 'YYYYMMDD'),
  operType,
  orderStatus,
})

/**
 * Adding 31 days to a first always lands in the next month: 1 February 2028 gives 3 March, its
 * month starts on 1 March, and one day less is 29 February.
 */
export function wholeMonth(day: Date): DateRange {
  const start = startOf(day, 'month')
  return { start, end: addDays(startOf(addDays(start, 31), 'month'), -1) }
}

export const monthLimits = (now: Date): DateLimits => ({ min: addYears(startOf(now, 'month'), -1), max: now })
