import { formatDate, formatDateText } from '@/core/dates'
import type { DateRange } from '@/kit/dates'

/** The days, or the hours, that are summed up. */
export interface Period {
  /** 0 today, 1 the last 7 days, 2 the last 30, -1 picked by hand */
  fastDate: number
  /** whose sums: "1" everyone's, "2" of those who reconcile from hour to hour, "3" of those who go by the calendar */
  SC_TYPE: string
  /** "YYYYMMDD", for type "2" with the hour */
  ORDER_TIME_S: string
  ORDER_TIME_E: string
}

export const hasHours = (scType: string) => scType === '2'

export function periodOf({ start, end }: DateRange, fastDate: number, SC_TYPE: string): Period {
  const pattern = hasHours(SC_TYPE) ? 'YYYYMMDDHH' : 'YYYYMMDD'
  return { fastDate, SC_TYPE, ORDER_TIME_S: formatDate(start, pattern), ORDER_TIME_E: formatDate(end, pattern) }
}

export function periodQuery({ ORDER_TIME_S, ORDER_TIME_E, SC_TYPE }: Period) {
  const pattern = ORDER_TIME_S.length === 8 ? 'YYYY-MM-DD' : 'YYYY-MM-DD HH'
  return {
    orderTimeBegin: formatDateText(ORDER_TIME_S, pattern),
    orderTimeEnd: formatDateText(ORDER_TIME_E, pattern),
    scType: SC_TYPE,
  }
}

/** "03/15", or "03/15-03/16" */
export const periodTitle = ({ ORDER_TIME_S, ORDER_TIME_E }: Period) =>
  [...new Set([ORDER_TIME_S, ORDER_TIME_E].map((time) => formatDateText(time, 'MM/DD')))].join('-')
