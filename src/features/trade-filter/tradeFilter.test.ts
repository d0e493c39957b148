/*
 * Checks the time windows of a filter with fixed moments: the one it starts with, and the part of
 * a business day that a query covers.
 */
import { expect, test } from 'vitest'
import { formatDate, toValidDate } from '@/core/dates'
import { dayWithin, defaultFilter } from './tradeFilter'

// At 03:00 with a cut at 5 the day begun on May 1 is still running, so the window starts on the
// 1st. A cut of "0" or "" gives the calendar day.
test.each([
  ['03:00', '5', '20250501050000', '20250502045959'],
  ['10:00', '5', '20250502050000', '20250503045959'],
  ['03:00', '0', '20250502000000', '20250502235959'],
  ['03:00', '', '20250502000000', '20250502235959'],
])('opened at %s with the cut "%s", a filter looks from %s to %s', (time, cut, ORDER_TIME_S, ORDER_TIME_E) =>
  expect(defaultFilter(toValidDate(`2025-05-02 ${time}`)!, cut)).toMatchObject({ ORDER_TIME_S, ORDER_TIME_E }),
)

test.each([
  ['2025-05-02', '5', '05-02 05:00:00 05-03 04:59:59'],
  ['2025-05-02', '', '05-02 00:00:00 05-02 23:59:59'],
  ['2025-05-01', '5', '05-01 09:30:15 05-02 04:59:59'],
  ['2025-05-03', '5', '05-03 05:00:00 05-04 02:10:00'],
  ['20250504', '', '05-04 00:00:00 05-04 02:10:00'],
])('of the day %s with the cut "%s", a filter sees %s', (day, cut, window) => {
  const { start, end } = dayWithin(day, cut, {
    orderTimeBegin: '2025-05-01 09:30:15',
    orderTimeEnd: '2025-05-04 02:10:00',
  })
  expect([start, end].map((date) => formatDate(date, 'MM-DD HH:mm:ss')).join(' ')).toBe(window)
})
