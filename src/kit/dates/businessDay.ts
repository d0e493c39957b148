import { addHours, dayEnd, dayStart } from '@/core/dates'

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
  const later = ({ start, end }: DateRange, hours: number) => ({
    start: addHours(start, hours),
    end: addHours(end, hours),
  })
  const two = (n: number) => String(n).padStart(2, '0')

  return {
    /** what belongs to the business day of this date */
    window: (day: Date) => later({ start: dayStart(day), end: dayEnd(day) }, hour),
    /** whole calendar days as business days; `early`: today's has not begun before the cut, so all lie a day earlier */
    shift: (range: DateRange, early = true) => later(range, early && !begun ? hour - 24 : hour),
    /** the last moment that counts as this day's; as long as today's has not begun, days end at midnight */
    endOf: (day: Date) => addHours(dayEnd(day), begun ? hour : 0),
    hint: hour ? `(自${two(hour)}:00:00 至 次日${two(hour - 1)}:59:59)` : '',
  }
}
