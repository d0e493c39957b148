import dayjs, { type Dayjs } from 'dayjs'
import utc from 'dayjs/plugin/utc.js'

dayjs.extend(utc)

/** A moment as the clocks of China show it, whatever this machine's own time zone. */
export const china = (moment: number | string | Date): Dayjs => dayjs(moment).utcOffset(8)
export type Moment = Dayjs

/** Where the clock stands when a test begins, whenever it is run: a Monday evening, after a day's business. */
export const testStart = '2026-03-16T18:30:00+08:00'

const hour = 3_600_000
const day = 24 * hour

/** "2026-03-01 18:41:26" in China */
export const timeText = (moment: number) => new Date(moment + 8 * hour).toISOString().slice(0, 19).replace('T', ' ')

/** The moment of such a text */
export const momentOf = (text: string) => Date.parse(`${text.replace(' ', 'T')}+08:00`)

/**
 * The first and the last moment of what two texts span, each a day, an hour or a second, with or without separators.
 * A bare day begins at `cutHour`; a text that is missing sets no limit.
 */
export function spanOf(begin?: string, end?: string, cutHour = 0) {
  const read = (text: string, rest: string) => {
    const digits = text.replace(/\D/g, '')
    const whole = digits + rest.slice(digits.length - 8)
    const moment = momentOf(whole.replace(/(....)(..)(..)(..)(..)(..)/, '$1-$2-$3 $4:$5:$6'))
    return moment + (digits.length === 8 ? cutHour * hour : 0)
  }
  return { first: begin ? read(begin, '000000') : -Infinity, last: end ? read(end, '235959') + 999 : Infinity }
}

/** "20260301184126" in China */
export const stampOf = (moment: number) => timeText(moment).replace(/\D/g, '')

const days = new Map<number, string>()

/** The business day that a moment belongs to, "2026-03-01": each day begins at the cut hour. */
export function dayOf(moment: number, cutHour = 0) {
  const since1970 = Math.floor((moment + (8 - cutHour) * hour) / day)
  // sums ask it of every trade
  const known = days.get(since1970)
  if (known) return known
  const text = new Date(since1970 * day).toISOString().slice(0, 10)
  days.set(since1970, text)
  return text
}

/** When a business day begins. */
export const startOf = (day: string, cutHour = 0) => momentOf(`${day} 00:00:00`) + cutHour * hour
