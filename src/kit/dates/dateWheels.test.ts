/*
 * Checks the way from a value to the wheels (`correct`, then `wheelsFor`) and back again
 * (`readWheels`). The helpers join the wheels' texts into one line, so a row shows at once which
 * wheels there are, where they stand and how far they reach. Warnings are caught by a spy, for
 * some tests demand one and others forbid it.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { formatDate, toValidDate } from '@/core/dates'
import { correct, readWheels, wheelsFor, withUnit, type WheelRules } from './dateWheels'

const at = (text: string) => toValidDate(text)!
/**
 * Both limits lie in the middle of a month, a day and an hour, so that each wheel's narrowing
 * shows.
 */
const rules = (more: Partial<WheelRules> = {}): WheelRules => ({
  mode: 'datetime',
  minDate: +at('2024-03-15 10:30'),
  maxDate: +at('2026-06-20 18:45'),
  minHour: 0,
  maxHour: 23,
  minMinute: 0,
  maxMinute: 59,
  minSecond: 0,
  maxSecond: 59,
  formatter: withUnit,
  ...more,
})
/** the value as it stands on the wheels, and from where to where each goes */
const shown = (value: unknown, given: WheelRules) => {
  // Corrected first: a value outside the bounds is not on the wheels, and its index would fall
  // back to 0.
  const { columns, indexs } = wheelsFor(correct(value, given), given)
  return {
    stands: columns.map((texts, i) => texts[indexs[i]!]).join(''),
    reach: columns.map((texts) => `${texts[0]}-${texts.at(-1)}`).join(' '),
  }
}
/**
 * Each wheel holds just the text it stands on, so every index is 0. There must be as many texts as
 * the mode has wheels.
 */
const read = (texts: string[], more: Partial<WheelRules>) => {
  const columns = texts.map((text) => [text])
  const indexs = texts.map(() => 0)
  return readWheels(columns, indexs, rules(more))
}
const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
// Forgets the calls but keeps the console silent, so that each row sees only its own warnings.
afterEach(() => warn.mockClear())

// In the first row year, month, day and hour all stand at the earliest date, so the minutes begin
// at 30. In the second the month has moved on, and every wheel after it is open again.
test.each([
  ['2024-03-15 10:45', '2024年-2026年 03月-12月 15日-31日 10时-23时 30分-59分'],
  ['2024-04-15 10:45', '2024年-2026年 03月-12月 01日-30日 00时-23时 00分-59分'],
  ['2025-02-10 10:45', '2024年-2026年 01月-12月 01日-28日 00时-23时 00分-59分'],
  ['2026-06-20 18:00', '2024年-2026年 01月-06月 01日-20日 00时-18时 00分-45分'],
])('around %s the wheels go from the earliest to the latest date', (value, reach) =>
  expect(shown(value, rules()).reach).toBe(reach),
)

// Each part of a time is brought within its own bounds: 07:05:09 with `minHour` 8 becomes
// 08:05:09, not 08:00:00. An empty time starts from zeros and so lands on the lowest values,
// without a warning.
test.each<[string, unknown, Partial<WheelRules>, string]>([
  ['too early', '20200101', {}, '2024年03月15日10时30分'],
  ['too late', 4e12, {}, '2026年06月20日18时45分'],
  ['no date', '长期', {}, '2024年03月15日10时30分'],
  ['days only', '2025-01-02 03:04', { mode: 'date' }, '2025年01月02日'],
  ['months', '2025-01-02 03:04', { mode: 'year-month' }, '2025年01月'],
  ['hours', '2025-01-02 03:04', { showHours: true }, '2025年01月02日03时'],
  ['seconds', '2025-01-02 03:04:05', { showSeconds: true }, '2025年01月02日03时04分05秒'],
  ['a time', '7:5', { mode: 'time' }, '07时05分'],
  ['a time out of bounds', '07:05:09', { mode: 'time', minHour: 8, showSeconds: true }, '08时05分09秒'],
  ['no time', '', { mode: 'time', minHour: 8, minMinute: 30 }, '08时30分'],
])('%s: %s', (_, value, more, stands) => {
  expect(shown(value, rules(more)).stands).toBe(stands)
  expect(warn).not.toHaveBeenCalled()
})

// Wheels can stand on 31 February for a moment; the day is cut to the month's last, 28 or in a
// leap year 29. Parts without a wheel begin at January, the 1st and midnight.
test.each<[string[], Partial<WheelRules>, string]>([
  [['2025年', '02月', '31日'], { mode: 'date' }, '2025-02-28 00:00:00'],
  [['2024年', '02月', '31日', '08时'], { showHours: true }, '2024-02-29 08:00:00'],
  [['2025年'], { mode: 'year' }, '2025-01-01 00:00:00'],
])('%j reads as a date', (texts, more, date) =>
  expect(formatDate(new Date(read(texts, more)), 'YYYY-MM-DD HH:mm:ss')).toBe(date),
)

test('quarters of an hour, by a filter', () => {
  // A filter gets the bare two-digit values, before the formatter adds the unit, so they can be
  // reckoned with.
  const filter: WheelRules['filter'] = (type, values) => values.filter((v) => type !== 'minute' || +v % 15 === 0)
  expect(wheelsFor(+at('2025-01-02 03:30'), rules({ filter })).columns[4]).toEqual(['00分', '15分', '30分', '45分'])
})

test('says what a developer did wrong', () => {
  // Without a colon nothing is read from the text, and the result is the lowest time.
  expect(correct('1224', rules({ mode: 'time' }))).toBe('00:00')
  expect(warn).toHaveBeenLastCalledWith('时间错误，请传递如12:24的格式')
  // The month's text holds two numbers, 1 and 03, so it is unclear which is the value; it is read
  // as 0 and a warning given.
  read(['2025年', '第1季03月'], { mode: 'year-month' })
  expect(warn).toHaveBeenLastCalledWith('请勿在过滤或格式化函数时添加数字')
})
