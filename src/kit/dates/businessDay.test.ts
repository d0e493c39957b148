/*
 * Checks the windows, shifts and hints of `businessDay` against texts in local time. The clock is
 * always handed in as `now`, so no timers are faked; only the time zone is changed, and put back
 * after each test.
 */
import { afterEach, expect, test } from 'vitest'
import { formatDate, toValidDate } from '@/core/dates'
import { businessDay, type DateRange } from './businessDay'

const at = (text: string) => toValidDate(text)!
const write = ({ start, end }: DateRange) => [start, end].map((date) => formatDate(date, 'MM-DD HH:mm:ss')).join(' ')
const may = { start: at('20240501'), end: at('20240503235959') }

// "24" lies outside 1 to 23 and counts as midnight, just as an empty or absent cut does.
test.each([
  ['08', '03-15 08:00:00 03-16 07:59:59', '(自08:00:00 至 次日07:59:59)'],
  ['1', '03-15 01:00:00 03-16 00:59:59', '(自01:00:00 至 次日00:59:59)'],
  ['00', '03-15 00:00:00 03-15 23:59:59', ''],
  ['', '03-15 00:00:00 03-15 23:59:59', ''],
  [undefined, '03-15 00:00:00 03-15 23:59:59', ''],
  ['24', '03-15 00:00:00 03-15 23:59:59', ''],
])('a day cut at "%s" is %s', (cut, window, hint) => {
  const day = businessDay(cut, at('20250315'))
  expect([write(day.window(at('202503151730'))), day.hint]).toEqual([window, hint])
})

// The zone belongs to the whole process and would otherwise reach the tests that follow.
afterEach(() => void (process.env.TZ = 'Asia/Shanghai'))
// On 8 March New York skips an hour, so five o'clock comes four hours after midnight; on 1
// November it comes six hours after. In Santiago the skipped hour is the one at midnight itself.
test.each([
  ['America/New_York', '03-08', '03-08 05:00:00 03-09 04:59:59'],
  ['America/New_York', '03-07', '03-07 05:00:00 03-08 04:59:59'],
  ['America/New_York', '11-01', '11-01 05:00:00 11-02 04:59:59'],
  ['America/Santiago', '09-06', '09-06 05:00:00 09-07 04:59:59'],
])("the phone's clocks in %s change, and the day of %s still begins at five", (zone, day, window) => {
  process.env.TZ = zone
  // Read only after the zone is set, since the text means local time.
  const date = at(`2026-${day} 12:00`)
  expect(write(businessDay('05', date).window(date))).toBe(window)
  expect(write(businessDay('05', date).shift({ start: date, end: date }))).toBe(window)
})

// At 03:00 with a cut at 6, today (3 May) has not begun, so the whole range moves back 24 hours.
// With `early` false, or a cut at 0, it stays.
test.each([
  ['6', '10:00', true, '05-01 06:00:00 05-04 05:59:59'],
  ['6', '03:00', true, '04-30 06:00:00 05-03 05:59:59'],
  ['6', '03:00', false, '05-01 06:00:00 05-04 05:59:59'],
  ['0', '03:00', true, '05-01 00:00:00 05-03 23:59:59'],
])('three days cut at %s, asked for at %s (early: %s), are %s', (cut, time, early, shifted) =>
  expect(write(businessDay(cut, at(`2024-05-03 ${time}`)).shift(may, early))).toBe(shifted),
)

// The range ends on 3 May, before the start of today, so the early hour does not move it.
test('days that are over are their own, also before the cut', () =>
  expect(write(businessDay('6', at('2024-05-04 03:00')).shift(may))).toBe('05-01 06:00:00 05-04 05:59:59'))
