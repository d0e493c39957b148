import { useDateWindow } from '@/kit/dates'
import { dayOf, type Days } from './source'

/** A window of dates that takes and gives `Days`. */
export function useDays(span: number) {
  const dates = useDateWindow({ span })
  return {
    dates,
    setDays: ({ begin, end, quick }: Days) => dates.set(begin, end, quick),
    days: (): Days => ({ begin: dayOf(dates.start), end: dayOf(dates.end), quick: dates.quick }),
  }
}
