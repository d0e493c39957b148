import { dayStart, hourOf } from '@/core/dates'

export interface DateRange {
  start: Date
  end: Date
}

/**
 * A merchant's day may begin at another hour than midnight: `cut` is that hour, as the backend writes it ("05"; empty
 * or "00" for midnight).
 */
export function businessDay(cut: string | undefined, now: Date) {
  const read = parseInt(cut ?? '', 10)
  const hour = read >= 1 && read <= 23 ? read : 0
  const begun = now.getHours() >= hour
  const days = ({ start, end }: DateRange, from: number) => ({
    start: hourOf(start, from),
    end: new Date(+hourOf(end, from + 24) - 1000),
  })
  const two = (n: number) => String(n).padStart(2, '0')

  return {
    /** what belongs to the business day of this date */
    window: (day: Date) => days({ start: day, end: day }, hour),
    /** calendar days as business days; `early`: up to a today that has not begun before the cut, all lie a day earlier */
    shift: (range: DateRange, early = true) =>
      days(range, early && !begun && range.end >= dayStart(now) ? hour - 24 : hour),
    /** the last moment that counts as this day's; as long as today's has not begun, days end at midnight */
    endOf: (day: Date) => days({ start: day, end: day }, begun ? hour : 0).end,
    hint: hour ? `(自${two(hour)}:00:00 至 次日${two(hour - 1)}:59:59)` : '',
  }
}
