/*
 * Checks how date windows are computed, limited for picking and held as time passes. The functions
 * from windows.ts take the present moment as an argument, so their tables need no clock.
 * useDateWindow reads the shared clock itself, so its tests set that first and build the window
 * afterwards. Quick choices are expected to follow the clock, windows set by hand to stay.
 */
import { afterEach, expect, test } from 'vitest'
import { clock } from '@/core/clock'
import { addDays, formatDate, toValidDate } from '@/core/dates'
import { currentDays } from './heldDays'
import { useDateWindow } from './useDateWindow'
import { endAfter, endLimits, quickWindow, startLimits, type WindowRules } from './windows'

const at = (text: string) => toValidDate(text)!
const write = (...dates: (Date | undefined)[]) => dates.map((date) => formatDate(date!, 'MM-DD HH:mm:ss')).join(' ')
afterEach(() => clock.set())

// A cut of 08 moves the latest start to 07:59 of the next day only once that hour has passed: at
// 07:30 it is still 23:59 of the same date.
test.each<[string, string, WindowRules, string]>([
  ['a year back, until today ends', '2025-03-15 09:30', {}, '2024-03-15 00:00 2025-03-15 23:59'],
  [
    'after the cut, until the business day ends',
    '2025-03-15 09:30',
    { cut: '08' },
    '2024-03-15 00:00 2025-03-16 07:59',
  ],
  ['before the cut', '2025-03-15 07:30', { cut: '08' }, '2024-03-15 00:00 2025-03-15 23:59'],
  ['from a leap day', '2024-02-29 09:30', {}, '2023-03-01 00:00 2024-02-29 23:59'],
  ['40 days back', '2025-03-15 09:30', { earliest: (now) => addDays(now, -40) }, '2025-02-03 00:00 2025-03-15 23:59'],
  ['until now', '2025-03-15 09:30', { untilNow: true }, '2024-03-15 00:00 2025-03-15 09:30'],
])('a start can be picked: %s', (_, now, rules, limits) => {
  const { min, max } = startLimits(rules, at(now))
  expect([min, max].map((date) => formatDate(date!, 'YYYY-MM-DD HH:mm')).join(' ')).toBe(limits)
})

// The span counts both ends: 32 days from 1 March reach 1 April, 31 reach 31 March. From 20 May it
// would pass the present, so today is the last day.
test.each<[string, WindowRules, string]>([
  ['2025-03-01 10:15', {}, '03-01 00:00:00 04-01 23:59:59'],
  ['2025-03-01 10:15', { span: 31 }, '03-01 00:00:00 03-31 23:59:59'],
  ['2025-05-20 10:15', {}, '05-20 00:00:00 05-20 23:59:59'],
  ['2025-05-20 10:15', { cut: '5' }, '05-20 00:00:00 05-21 04:59:59'],
  ['2025-05-01 10:15', { span: 365, untilNow: true }, '05-01 10:15:00 05-20 12:00:00'],
])('after the start %s the end can be picked with %o within %s', (start, rules, limits) => {
  const { min, max } = endLimits(at(start), rules, at('2025-05-20 12:00'))
  expect(write(min, max)).toBe(limits)
})

// Six days are added: 10 May gives the 16th, 17 May would give the 23rd and is capped. 02:00 on
// the 21st lies past that cap, so the business day's end takes over; next week lies past both
// caps.
test.each<[string, string, string, WindowRules?]>([
  ['ten days ago', '2025-05-10 14:00', '05-16 14:00:00'],
  ['three days ago', '2025-05-17 14:00', '05-20 23:59:59'],
  ['after midnight, when that still is today', '2025-05-21 02:00', '05-21 04:59:59', { cut: '5' }],
  ['next week', '2025-05-27 00:00', '06-02 00:00:00', { optional: true }],
])('a start %s ends the window after a week, but not after today', (_, start, end, rules = {}) =>
  expect(write(endAfter(at(start), rules, at('2025-05-20 12:00')))).toBe(end),
)

// At 03:00 with a cut of 5 the business day is still that of the 19th.
test.each<[number, string, WindowRules, string]>([
  [0, '10:00', {}, '05-20 00:00:00 05-20 23:59:59'],
  [2, '10:00', {}, '04-21 00:00:00 05-20 23:59:59'],
  [1, '10:00', { cut: '5' }, '05-14 05:00:00 05-21 04:59:59'],
  [0, '03:00', { cut: '5' }, '05-19 05:00:00 05-20 04:59:59'],
  [0, '10:00', { untilNow: true }, '05-20 00:00:00 05-20 10:00:00'],
  [1, '10:00', { untilNow: true }, '05-14 10:00:00 05-20 10:00:00'],
])('the quick choice %i at %s with %o is %s', (quick, time, rules, window) => {
  const { start, end } = quickWindow(quick, rules, at(`2025-05-20 ${time}`))
  expect(write(start, end)).toBe(window)
})

// The 7 days of 14 to 20 May, read on the 24th, have moved on by four days. With untilNow they are
// computed anew, so the start takes on the later time of day too.
test.each<[string, number, WindowRules, string, string]>([
  ['05-20 23:50', 0, {}, '05-20 23:59:59', '05-20 00:00:00 05-20 23:59:59'],
  ['05-20 23:50', 0, {}, '05-21 00:00', '05-21 00:00:00 05-21 23:59:59'],
  ['05-20 23:50', 1, {}, '05-24 08:00', '05-18 00:00:00 05-24 23:59:59'],
  ['05-20 23:50', 0, { cut: '5' }, '05-21 04:59', '05-20 05:00:00 05-21 04:59:59'],
  ['05-21 03:00', 0, { cut: '5' }, '05-21 05:00', '05-21 05:00:00 05-22 04:59:59'],
  ['05-20 23:50', 1, { untilNow: true }, '05-21 08:00', '05-15 08:00:00 05-21 08:00:00'],
])('chosen on %s, the quick choice %i with %o is on %s from %s', (chosen, quick, rules, used, window) => {
  clock.set(at(`2025-${chosen}`))
  const dates = useDateWindow(rules)
  dates.pickQuick(quick)
  // Read before the clock moves on, since the getters compute at each access.
  const { start, end } = dates
  clock.set(at(`2025-${used}`))
  expect([write(dates.start, dates.end), dates.quick]).toEqual([window, quick])
  // by hand, the same days stay
  dates.set(start, end)
  // Without a quick choice, set stores -1, and currentWindow returns such a window as held.
  expect(write(dates.start)).toBe(write(start))
})

// The shift keeps the form of the text. In the third row the window lasts until 04:59:59 on the
// 21st, so at 00:10 it stays.
test.each([
  ['20250520', '20250520', '20250521 20250521'],
  ['2025052000', '2025052023', '2025052100 2025052123'],
  ['20250520050000', '20250521045959', '20250520050000 20250521045959'],
  ['20250519050000', '20250520045959', '20250520050000 20250521045959'],
])('a filter that holds today as %s to %s asks in the next night for %s', (ORDER_TIME_S, ORDER_TIME_E, asked) => {
  const now = at('2025-05-21 00:10')
  const days = currentDays({ fastDate: 0, ORDER_TIME_S, ORDER_TIME_E }, now)
  expect(`${days.ORDER_TIME_S} ${days.ORDER_TIME_E}`).toBe(asked)
  expect(currentDays({ ...days, fastDate: -1 }, at('2025-06-01'))).toMatchObject({ ORDER_TIME_S: days.ORDER_TIME_S })
})

test('takes what a page holds; a text that is no date changes nothing', () => {
  clock.set(at('2025-05-20 12:00'))
  const dates = useDateWindow()
  // The unreadable end falls back to the one held, today's; the quick choice is stored as given,
  // not checked against the dates.
  dates.set('20250501', '长期', 1)
  expect([write(dates.start, dates.end), dates.quick]).toEqual(['05-01 00:00:00 05-20 23:59:59', 1])
  dates.set('2025-05-01', '2025-05-02')
  expect([write(dates.start, dates.end), dates.quick]).toEqual(['05-01 00:00:00 05-02 23:59:59', -1])
})
