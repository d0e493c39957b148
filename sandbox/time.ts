import dayjs, { type Dayjs } from 'dayjs'
import utc from 'dayjs/plugin/utc.js'

dayjs.extend(utc)

/** A moment as the clocks of China show it, whatever this machine's own time zone. */
export const china = (moment: number | string | Date): Dayjs => dayjs(moment).utcOffset(8)
export type Moment = Dayjs
