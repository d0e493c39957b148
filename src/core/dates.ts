import dayjs from 'dayjs'
import customParseFormat from 'dayjs/plugin/customParseFormat'
import { clock, inChina } from './clock'

dayjs.extend(customParseFormat)

/**
 * The one reader of dates: a `Date`, its milliseconds, or a text of year to milliseconds, as digits only or with the
 * usual signs between them. No date for anything else, 0 included, nor for a day that the calendar lacks.
 */
export function toValidDate(value: unknown): Date | undefined {
  if (!value) return undefined
  if (value instanceof Date || typeof value === 'number') return valid(dayjs(value))
  const text = typeof value === 'string' ? value.trim() : ''
  // a time stamp, or a time that names its zone
  const moment = /^\d{13}$|T.*(Z|[+-]\d\d:\d\d)$/.test(text) && (+text || Date.parse(text))
  if (moment) return inChina(moment)
  const digits = text.replace(/\b\d\b/g, '0$&').replace(/[-/.:年月日T\s]/g, '')
  const whole = [6, 8, 10, 12, 14, 17].includes(digits.length)
  return whole ? valid(dayjs(digits, 'YYYYMMDDHHmmssSSS'.slice(0, digits.length), true)) : undefined
}

const valid = (date: dayjs.Dayjs) => (date.isValid() ? date.toDate() : undefined)

/** The one writer of dates, with patterns such as "YYYY-MM-DD HH:mm:ss". */
export const formatDate = (date: Date, pattern: string) => dayjs(date).format(pattern)

/** For showing: what is no date stays as it is. */
export function formatDateText(value: unknown, pattern: string) {
  const date = toValidDate(value)
  return date ? formatDate(date, pattern) : String(value || '')
}

/** For sending and storing: what is no date becomes an empty text. */
export function formatValidDate(value: unknown, pattern: string) {
  const date = toValidDate(value)
  return date ? formatDate(date, pattern) : ''
}

/** their other names */
export { formatDateText as formatDateOr, formatValidDate as formatDateOrEmpty, toValidDate as toDateOrNull }

export const startOf = (date: Date, part: 'year' | 'month' | 'day' | 'hour' | 'minute' | 'second') =>
  dayjs(date).startOf(part).toDate()
export const dayStart = (date: Date) => startOf(date, 'day')
/** its last second */
export const dayEnd = (date: Date) => dayjs(date).endOf('day').startOf('second').toDate()
/** The same time of day, so many days later. */
export const addDays = (date: Date, days: number) => dayjs(date).add(days, 'day').toDate()
/** The same calendar day, or the last of a month that lacks it. */
export const addMonths = (date: Date, months: number) => dayjs(date).add(months, 'month').toDate()
/** The hour of this day as a clock shows it, also where the phone's clocks change; from 24 on it is the next day's. */
export const hourOf = (day: Date, hour: number) => new Date(day.getFullYear(), day.getMonth(), day.getDate(), hour)
/** The same calendar day, so many years later; 1 March for a 29 February that the year lacks. */
export function addYears(date: Date, years: number) {
  const moved = new Date(date)
  moved.setFullYear(date.getFullYear() + years)
  return moved
}

/** Days count from 0, Sunday, to 6. */
export function weekStartOf(date: Date, firstWeekday = 1) {
  const day = dayjs(date).startOf('day')
  return day.subtract((day.day() - firstWeekday + 7) % 7, 'day').toDate()
}

export const weekEndOf = (date: Date, firstWeekday = 1) =>
  dayjs(weekStartOf(date, firstWeekday)).add(6, 'day').endOf('day').toDate()

/** The Monday of the day's week names it: a Monday on the 7th begins week 2. */
export function weekOfMonth(day?: string) {
  const monday = weekStartOf(toValidDate(day) ?? clock.now())
  return {
    year: monday.getFullYear(),
    month: monday.getMonth() + 1,
    week: String(Math.floor(monday.getDate() / 7) + 1),
  }
}
