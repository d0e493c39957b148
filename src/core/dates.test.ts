/*
 * Pins which values count as dates, how they are written, and how weeks are cut and numbered. Most
 * cases go through the formatters, so that reading and writing are tested together. The expected
 * times are those of China, and the zone tests change the process's own time zone, which is put
 * back after each test together with the clock.
 */
import { afterEach, expect, test } from 'vitest'
import { clock } from './clock'
import { formatDateText, formatValidDate, weekEndOf, weekOfMonth, weekStartOf } from './dates'

const full = 'YYYY-MM-DD HH:mm:ss.SSS'

// Single digits gain a zero before the signs go: "2024-2-9" becomes 20240209. The rows made from a
// local midnight need the process to run in China's zone.
test.each([
  ['20240229', '2024-02-29 00:00:00.000'],
  ['202402', '2024-02-01 00:00:00.000'],
  ['2024022923', '2024-02-29 23:00:00.000'],
  ['20240229235958', '2024-02-29 23:59:58.000'],
  ['20240229235958123', '2024-02-29 23:59:58.123'],
  ['2024-2-9', '2024-02-09 00:00:00.000'],
  ['2024.02.29', '2024-02-29 00:00:00.000'],
  ['2024/02/29 7:05:00', '2024-02-29 07:05:00.000'],
  ['2024年2月9日', '2024-02-09 00:00:00.000'],
  ['22000101', '2200-01-01 00:00:00.000'],
  [new Date(2024, 1, 29), '2024-02-29 00:00:00.000'],
  [+new Date(2024, 1, 29), '2024-02-29 00:00:00.000'],
  [String(+new Date(2024, 1, 29)), '2024-02-29 00:00:00.000'],
  [new Date(2024, 1, 29).toISOString(), '2024-02-29 00:00:00.000'],
])('reads %s', (value, read) => expect(formatValidDate(value, full)).toBe(read))

// Strict parsing refuses 29 February 2023, month 13 and hour 25; "1月5日" leaves four digits, a
// length that stands for no date.
test.each([
  '20230229',
  '2024-13-01',
  '20240101250000',
  '2024010',
  '长期',
  '1月5日',
  '',
  ' ',
  undefined,
  null,
  {},
  NaN,
  0,
])('takes %s for no date', (value) => expect(formatValidDate(value, full)).toBe(''))

test('shows what is no date as it is', () => {
  expect(['长期', undefined, 0, '20240105'].map((v) => formatDateText(v, 'YYYY年MM月DD日'))).toEqual([
    '长期',
    '',
    '',
    '2024年01月05日',
  ])
})

afterEach(() => {
  clock.set()
  process.env.TZ = 'Asia/Shanghai'
})

test.each(['Asia/Shanghai', 'America/New_York', 'Pacific/Auckland'])("the shops' time in %s", (zone) => {
  process.env.TZ = zone
  const moment = Date.UTC(2026, 6, 7, 16, 30)
  clock.set(moment)
  // Allows half a second, because the clock runs on after it is set.
  expect(clock.stamp()).toBeCloseTo(moment, -3)
  for (const value of [
    clock.now(),
    '2026-07-07T16:30:00Z',
    '2026-07-07T12:30:00-04:00',
    String(moment),
    '202607080030',
  ])
    expect(formatDateText(value, 'YYYY-MM-DD HH:mm')).toBe('2026-07-08 00:30')
})

test('a week begins on Monday and is named by it', () => {
  const sunday = new Date(2024, 2, 3, 15)
  const write = (date: Date) => formatValidDate(date, full)
  expect(write(weekStartOf(sunday))).toBe('2024-02-26 00:00:00.000')
  expect(write(weekEndOf(sunday))).toBe('2024-03-03 23:59:59.999')
  expect(write(weekStartOf(sunday, 0))).toBe('2024-03-03 00:00:00.000')
  // Sunday 3 March belongs to the week of Monday 26 February: 26 / 7 cut to 3, plus 1, is week 4.
  expect(weekOfMonth('20240303')).toEqual({ year: 2024, month: 2, week: '4' })
  expect(weekOfMonth('20241007')).toEqual({ year: 2024, month: 10, week: '2' })
  clock.set(new Date(2025, 0, 1))
  expect(weekOfMonth()).toEqual({ year: 2024, month: 12, week: '5' })
})
