/*
 * Checks the cells a calendar shows, what a series of taps leaves chosen, how long a range is and
 * which week is the latest. Everything is reckoned from dates handed in, so neither a clock nor a
 * component is needed.
 */
import { expect, test } from 'vitest'
import { formatDate, toValidDate } from '@/core/dates'
import { choose, lengthOf, periodBlocks, periodCells, shortRange, type CalendarType, type PeriodKind } from './periods'

const at = (text: string) => toValidDate(text)!

// October 2024 begins on a Tuesday, so its first Monday is 1 + (8 - 2) % 7 = 7. The last week that
// begins in a month may end in the next.
test.each([
  ['a month that begins on a Monday', '202401', '第1周 01.01-01.07', '第5周 01.29-02.04'],
  ['on a Tuesday: its first days belong to the month before', '202410', '第1周 10.07-10.13', '第4周 10.28-11.03'],
  ['on a Sunday', '202409', '第1周 09.02-09.08', '第5周 09.30-10.06'],
])('the weeks of %s', (_, month, first, last) => {
  const weeks = periodCells('week', at(month)).map((week) => `${week.title} ${shortRange(week)}`)
  expect([weeks[0], weeks.at(-1)]).toEqual([first, last])
})

// The limits fall at 10:15, yet the 5th and the 20th stay open: one ends after the minimum, the
// other begins before the maximum. The week from the 19th is open for the same reason, the one
// from the 26th is not.
test.each<[PeriodKind, string, string]>([
  ['day', '202402', '5 6 7 8 9 10 11 12 13 14 15 16 17 18 19 20'],
  ['week', '202402', '第1周 第2周 第3周'],
  ['month', '202402', '2月'],
])('what lies within 5 and 20 February, if only in part: %s', (kind, shown, open) => {
  const cells = periodCells(kind, at(shown), { min: at('202402051015'), max: at('202402201015') })
  const titles = cells.filter(({ off }) => !off).map(({ title }) => title)
  expect(titles.join(' ')).toBe(open)
})

test('a leap February and a whole year', () => {
  expect(formatDate(periodCells('day', at('20240229')).at(-1)!.end, 'MM-DD HH:mm:ss')).toBe('02-29 23:59:59')
  expect(shortRange(periodCells('month', at('202402'))[1]!)).toBe('02.01-02.29')
})

// Taps are applied one after another to an empty choice. 5 then 3 begins anew at 3; 3, 5, 4 begins
// anew at 4, as the range was already whole; a second tap on 3 changes nothing.
test.each<[CalendarType, number[], number[]]>([
  ['date', [3, 5], [5]],
  ['dates', [5, 3, 4, 5], [3, 4]],
  ['daterange', [3], [3]],
  ['daterange', [3, 5], [3, 5]],
  ['daterange', [5, 3], [3]],
  ['daterange', [3, 5, 4], [4]],
  ['daterange', [3, 3], [3]],
])('choosing %s by tapping %j leaves %j', (choosing, taps, chosen) =>
  expect(taps.reduce<number[]>((before, tap) => choose(choosing, before, tap), [])).toEqual(chosen),
)
test('a range of a single day, where that is allowed', () => expect(choose('monthrange', [3], 3, true)).toEqual([3, 3]))

// Both ends count: 28 and 29 February and 1 March make three days, November to February four
// months.
test.each<[CalendarType, string, string, number]>([
  ['daterange', '20240228', '20240301', 3],
  ['monthrange', '202311', '202402', 4],
])('the length of a %s from %s to %s is %i', (type, from, to, length) =>
  expect(lengthOf(type, [+at(from), +at(to)])).toBe(length),
)

// A week that is not over ends today, so on a Monday it is a single day. On Sunday 1 September no
// week of September has begun; its block is empty and left out, and August comes last.
test.each([
  ['a Sunday', '20240908', '2024年09月 第1周 09.02-09.08'],
  ['a Monday', '20240909', '2024年09月 第2周 09.09-09.09'],
  ['a day before the first Monday', '20240901', '2024年08月 第4周 08.26-09.01'],
])('the latest week on %s', (_, today, latest) => {
  const month = periodBlocks('week', at('202405'), at(`${today}1015`)).at(-1)!
  const week = month.cells.at(-1)!
  expect(`${month.title} ${week.title} ${shortRange(week)}`).toBe(latest)
})
