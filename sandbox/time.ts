import dayjs, { type Dayjs } from 'dayjs'
import utc from 'dayjs/plugin/utc.js'

dayjs.extend(utc)

/** A moment as the clocks of China show it, whatever this machine's own time zone. */
export const china = (moment: number | string | Date): Dayjs => dayjs(moment).utcOffset(8)
export type Moment = Dayjs

const hour = 3_600_000

/** "2026-03-01 18:41:26" in China */
export const timeText = (moment: number) => new Date(moment + 8 * hour).toISOString().slice(0, 19).replace('T', ' ')

/** The business day that a moment belongs to, "2026-03-01": each day begins at the cut hour. */
export const dayOf = (moment: number, cutHour = 0) => timeText(moment - cutHour * hour).slice(0, 10)

/** When a business day begins. */
export const startOf = (day: string, cutHour = 0) => Date.parse(`${day}T00:00:00+08:00`) + cutHour * hour
