import { afterEach, expect, test } from 'vitest'
import { clock } from '@/core/clock'
import { addDays, formatDate, toValidDate } from '@/core/dates'
import { endAfter, endLimits, quickWindow, startLimits, useDateWindow, type WindowRules } from './useDateWindow'

const at = (text: string) => toValidDate(text)!
const write = (...dates: (Date | undefined)[]) => dates.map((date) => formatDate(date!, 'MM-DD HH:mm:ss')).join(' ')
afterEach(() => clock.set())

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

test.each([
  ['ten days ago', '2025-05-10 14:00', '05-16 14:00:00'],
  ['three days ago', '2025-05-17 14:00', '05-20 23:59:59'],
])('a start %s ends the window after a week, but not after today', (_, start, end) =>
  expect(write(endAfter(at(start), {}, at('2025-05-20 12:00')))).toBe(end),
)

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

test('takes what a page holds; a text that is no date changes nothing', () => {
  clock.set(at('2025-05-20 12:00'))
  const dates = useDateWindow()
  dates.set('20250501', '长期', 1)
  expect([write(dates.start, dates.end), dates.quick]).toEqual(['05-01 00:00:00 05-20 23:59:59', 1])
  dates.set('2025-05-01', '2025-05-02')
  expect([write(dates.start, dates.end), dates.quick]).toEqual(['05-01 00:00:00 05-02 23:59:59', -1])
})
