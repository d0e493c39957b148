import { addDays, dayEnd, formatDate } from '@/core/dates'

export type PeriodKind = 'day' | 'week' | 'month'
export interface Period {
  title: string
  start: Date
  end: Date
  /** cannot be chosen */
  off: boolean
}
export interface DateLimits {
  min?: Date
  max?: Date
}

/**
 * What a calendar shows at once: the days of a month, its weeks, or the months of a year. A week belongs to the month
 * of its Monday. What lies within the limits, if only in part, can be chosen.
 */
export function periodCells(kind: PeriodKind, shown: Date, { min, max }: DateLimits = {}): Period[] {
  const year = shown.getFullYear()
  const month = shown.getMonth()
  const days = new Date(year, month + 1, 0).getDate()
  const monday = 1 + ((8 - new Date(year, month, 1).getDay()) % 7)

  type Row = [count: number, startOf: (i: number) => Date, title: (n: number) => string]
  const [count, startOf, title] = (
    {
      day: [days, (i) => new Date(year, month, 1 + i), String],
      week: [Math.floor((days - monday) / 7) + 1, (i) => new Date(year, month, monday + 7 * i), (n) => `第${n}周`],
      month: [12, (i) => new Date(year, i, 1), (n) => `${n}月`],
    } satisfies Record<PeriodKind, Row>
  )[kind]

  return Array.from({ length: count }, (_, i) => {
    const start = startOf(i)
    const end = dayEnd(addDays(startOf(i + 1), -1))
    return { title: title(i + 1), start, end, off: (!!min && end < min) || (!!max && start > max) }
  })
}

/** "01.29-02.04" */
export const shortRange = ({ start, end }: { start: Date; end: Date }) =>
  `${formatDate(start, 'MM.DD')}-${formatDate(end, 'MM.DD')}`

export type CalendarType = 'date' | 'dates' | 'daterange' | 'month' | 'monthrange' | 'week'
/** The calendars' properties; days are texts such as "20240105", months "202401". */
export interface CalendarProps {
  type: CalendarType
  /** what is chosen at first: the day or month, or several */
  curDate?: string
  curDateList?: string[]
  /** three years ago when left out */
  minDate?: string
  /** now when left out */
  maxDate?: string
  /** the most days or months of a range */
  maxRange?: number
  /** a range may be a single day or month */
  allowSameDay?: boolean
  firstDayOfWeek?: number
  /** pixels; else as high as there is room */
  panelHeight?: number
}
export const kindOf = (type: CalendarType): PeriodKind =>
  type === 'week' ? 'week' : type.startsWith('month') ? 'month' : 'day'

/** From the first date to the last, month by month, or year by year: what a calendar shows one under the other. */
export function periodBlocks(type: CalendarType, min: Date, max: Date) {
  const kind = kindOf(type)
  const years = kind === 'month'
  const shown = new Date(min.getFullYear(), years ? 0 : min.getMonth())
  const blocks = []
  for (; shown <= max; shown.setMonth(shown.getMonth() + (years ? 12 : 1))) {
    const cells = periodCells(kind, shown, { min, max })
    const title = formatDate(shown, years ? 'YYYY年' : 'YYYY年MM月')
    blocks.push({ title, cells: kind === 'week' ? begunWeeks(cells, max) : cells })
  }
  return blocks.filter(({ cells }) => cells.length)
}
/** weeks to come are left out, and this one ends today */
const begunWeeks = (weeks: Period[], today: Date) =>
  weeks.filter(({ off }) => !off).map((week) => ({ ...week, end: week.end < today ? week.end : today }))

/** What is chosen after a tap, each period by its start. A range begins anew when it is whole or the tap lies before it. */
export function choose(type: CalendarType, chosen: number[], tapped: number, sameDay = false): number[] {
  if (type === 'dates')
    return chosen.includes(tapped) ? chosen.filter((one) => one !== tapped) : [...chosen, tapped].sort((a, b) => a - b)
  const [start] = chosen
  if (!type.endsWith('range') || start === undefined || chosen.length > 1 || tapped < start) return [tapped]
  return tapped > start || sameDay ? [start, tapped] : chosen
}

/** how many days or months from one to the other, counting both */
export function lengthOf(type: CalendarType, [start, end]: number[]) {
  const [from, to] = [new Date(start!), new Date(end!)]
  if (kindOf(type) === 'day') return Math.round((+to - +from) / 864e5) + 1
  return (to.getFullYear() - from.getFullYear()) * 12 + to.getMonth() - from.getMonth() + 1
}
