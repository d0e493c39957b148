/*
 * Checks the texts for a business day by its first hour: "01" ends at 00:59:59 the next day,
 * whereas "00" ends the same day and adds no second view.
 */
import { expect, test } from 'vitest'
import { dailyCutPeriodLabel, dailyCutPeriodRows, viewsOf } from './dailyCut'

test.each([
  ['00', '00:00:00 至 当日23:59:59', '00:00:00 至 当日23:59:59'],
  ['01', '01:00:00 至 次日00:59:59', '01:00:00 至次日00:59:59'],
  ['23', '23:00:00 至 次日22:59:59', '23:00:00 至次日22:59:59'],
])('the label and the row of hour %s', (hour, label, row) => {
  expect([dailyCutPeriodLabel(hour), dailyCutPeriodRows[Number(hour)]]).toEqual([label, row])
})

test('only an hour of its own is a second way to show the days', () => {
  expect([undefined, '00', '05'].map((scTime) => viewsOf({ scTime }).length)).toEqual([1, 1, 2])
})
