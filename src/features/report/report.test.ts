/*
 * Follows dates through the period functions to the query that is sent and the titles that are
 * shown, then checks the lengths of ranking bars and the slices of the doughnut. The dates sit on
 * edges, where a week, a month or a year changes.
 */
import { expect, test } from 'vitest'
import { periodCells } from '@/kit/dates'
import { doughnut } from './charts'
import { axisLabel, periodsOf, periodTitle, pickedPeriod, reportQuery, tableOf } from './periods'
import { trendsOf } from './report'

const all = { kind: 'merchant' as const, ids: [] }
const key = ({ orderTimeBegin, orderTimeEnd, reportDs }: ReturnType<typeof reportQuery>) =>
  `${orderTimeBegin} ${orderTimeEnd} ${reportDs}`

// 1 January 2026 is a Thursday. Its Monday, 29 December, is the fifth of that month, hence
// "202512" and "5" in the key.
test('a day gives its week, which belongs to the month of its Monday, and its month', () => {
  const periods = periodsOf(new Date(2026, 0, 1, 18))
  expect(periods.map((period) => key(reportQuery(all, period)))).toEqual([
    '20260101 20260101 20260101',
    '20251229 20260104 2025125',
    '20260101 20260131 202601',
  ])
  expect(periods.map(periodTitle)).toEqual(['2026年1月1日', '2025年12月第5周', '2026年1月'])
})

// The two numberings differ here: counted from the date this is week 2 of September, while the
// calendar's title says 1, and a picked week keeps the title's number.
test('a picked week has dashes and the number of the calendar, also where the first Monday is the 7th', () => {
  const seventh = new Date(2026, 8, 7)
  expect(key(reportQuery(all, periodsOf(seventh)[1]!))).toBe('20260907 20260913 2026092')
  expect(key(reportQuery(all, pickedPeriod(1, periodCells('week', seventh)[0]!)))).toBe('2026-09-07 2026-09-13 2026091')
})

test('stores are asked for without merchants', () => {
  const query = reportQuery({ kind: 'store', ids: ['7'] }, periodsOf(new Date(2026, 2, 16))[0]!)
  expect(query).toMatchObject({ storeIdList: ['7'], searchType: '2', reportType: 'D' })
  expect(query).not.toHaveProperty('custIdList')
})

// In "2026034" the month is "03" and the rest, "4", is the week; without a time both fall back to
// 1.
test.each([
  [0, '20260305', '3月5日'],
  [1, '2026034', '3月第4周'],
  [1, undefined, '1月第1周'],
  [2, '202512', '12月'],
] as const)('a bar of type %i at %s is named %s', (type, time, label) => expect(axisLabel(type, time)).toBe(label))

// Thirty days include the last one: 29 January goes back to 31 December and needs the year, 30
// January only to the 1st. Months are counted from the first of the month, so the 31st cannot
// overflow a shorter one.
test.each([
  [true, new Date(2026, 0, 29), '20251231 20260129 20260129', 'YY年MM月DD日'],
  [true, new Date(2026, 0, 30), '20260101 20260130 20260130', 'MM月DD日'],
  [false, new Date(2026, 11, 15), '20260101 20261231 202612', 'MM月'],
  [false, new Date(2026, 0, 31), '20250201 20260131 202601', 'YY年MM月'],
])('the table, by day %s, up to %s', (byDay, date, window, form) => {
  const { query, pattern } = tableOf(all, byDay, date)
  expect([key(query), pattern]).toEqual([window, form])
})

// The first amount sets the scale: 500 of 1000 gives 45, 1200 would give 108 and is cut to 100,
// and a loss gives 0. A first amount of zero or less gives 0 throughout, which avoids dividing by
// it.
test.each([
  [
    ['1000', '500', '1200', '-30', 'x'],
    [90, 45, 100, 0, 0],
  ],
  [
    ['0', '-5'],
    [0, 0],
  ],
])('the amounts %j have the bars %j', (amounts, lengths) => {
  const rankReportVoList = amounts.map((totalTxAmt) => ({ totalTxAmt }))
  expect(trendsOf({ rankReportVoList }, 0, false).ranking.map(({ percent }) => percent)).toEqual(lengths)
})

test('a channel that has given back more than it took has no slice, and the others keep their places', () => {
  const slices = ['-3.00', '12.50'].map((totalTxAmt) => ({ name: '', color: '', isChosen: false, totalTxAmt }))
  expect(doughnut(slices)).toMatchObject({ series: { data: [{ value: undefined }, { value: 12.5 }] } })
})
