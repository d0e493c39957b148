import {
  addDays,
  addMonths,
  formatDate,
  formatDateText,
  startOf,
  toValidDate,
  weekEndOf,
  weekOfMonth,
  weekStartOf,
} from '@/core/dates'
import type { Scope } from '@/kit/choice'
import type { Period } from '@/kit/dates'

/** In the order of the tabs. */
export const periodTypes = [
  { kind: 'day', tab: '日报', reportType: 'D', summaryTips: '近30天交易汇总列表', trendTips: '(近7天)' },
  { kind: 'week', tab: '周报', reportType: 'W', summaryTips: undefined, trendTips: '(近5周)' },
  { kind: 'month', tab: '月报', reportType: 'M', summaryTips: '近12个月交易汇总列表', trendTips: '(近6个月)' },
] as const
/** 0 a day, 1 a week, 2 a month */
export type ReportPeriodType = 0 | 1 | 2

export interface ReportPeriod {
  type: ReportPeriodType
  /** as they are sent */
  dateStart: string
  dateEnd: string
  /** its number in the month of its Monday */
  week?: number
}

const digits = (date: Date) => formatDate(date, 'YYYYMMDD')
const dayPeriod = (day: Date): ReportPeriod => ({ type: 0, dateStart: digits(day), dateEnd: digits(day) })

function monthPeriod(day: Date): ReportPeriod {
  const first = startOf(day, 'month')
  return { type: 2, dateStart: digits(first), dateEnd: digits(addDays(addMonths(first, 1), -1)) }
}

/** The day, its week and its month. */
export function periodsOf(day: Date): ReportPeriod[] {
  const monday = weekStartOf(day)
  const week = Number(weekOfMonth(digits(day)).week)
  return [
    dayPeriod(day),
    { type: 1, dateStart: digits(monday), dateEnd: digits(weekEndOf(day)), week },
    monthPeriod(day),
  ]
}

/** A week of the calendar goes to the backend with dashes, and under the calendar's number. */
export function pickedPeriod(type: ReportPeriodType, { title, start, end }: Period): ReportPeriod {
  if (type !== 1) return type ? monthPeriod(start) : dayPeriod(start)
  const [dateStart, dateEnd] = [formatDate(start, 'YYYY-MM-DD'), formatDate(end, 'YYYY-MM-DD')]
  return { type, dateStart, dateEnd, week: Number(title.replace(/\D/g, '')) }
}

export function periodTitle({ type, dateStart }: ReportPeriod) {
  if (type !== 1) return formatDateText(dateStart, type ? 'YYYY年M月' : 'YYYY年M月D日')
  const { year, month, week } = weekOfMonth(dateStart)
  return `${year}年${month}月第${week}周`
}

/** Under a bar. A week's time is its month and its number: "2026033". */
export function axisLabel(type: ReportPeriodType, reportTime = '') {
  if (type !== 1) return formatDateText(reportTime, type ? 'M月' : 'M月D日')
  return `${Number(reportTime.slice(4, 6) || 1)}月第${Number(reportTime.slice(6) || 1)}周`
}

type Whose = Pick<Scope, 'kind' | 'ids'>

export function reportQuery({ kind, ids }: Whose, { type, dateStart, dateEnd, week = 1 }: ReportPeriod) {
  const month = formatDateText(dateStart, 'YYYYMM')
  return {
    ...(kind === 'store' ? { storeIdList: ids, searchType: '2' } : { custIdList: ids, searchType: '1' }),
    orderTimeBegin: dateStart,
    orderTimeEnd: dateEnd,
    reportType: periodTypes[type].reportType,
    reportDs: [dateEnd, `${month}${week}`, month][type],
  }
}

/** The 30 days or the 12 months that end with this one, and how their dates read: with the year if there are two. */
export function tableOf(whose: Whose, byDay: boolean, date: Date) {
  const query = reportQuery(whose, byDay ? dayPeriod(date) : monthPeriod(date))
  const first = byDay ? addDays(date, -29) : addMonths(startOf(date, 'month'), -11)
  const year = first.getFullYear() === date.getFullYear() ? '' : 'YY年'
  return { query: { ...query, orderTimeBegin: digits(first) }, pattern: `${year}MM月${byDay ? 'DD日' : ''}` }
}

export const startDate = (period?: ReportPeriod) => toValidDate(period?.dateStart)
