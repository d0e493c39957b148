/*
 * Pins which columns the reserve header shows for a summary and a filter, and when a filter counts
 * as changed from the last week.
 */
import { expect, test } from 'vitest'
import { headerFigures, isNoLastWeek, lastWeek, type ReserveSummary } from './reserve'

const used = { RESERVE_USED: '1200' }
/**
 * The parts add up: 200 refilled and 1000 outstanding make the 1200 used.
 */
const refilling = { ...used, RESERVE_BACK: '200', RESERVE_UNBACK: '1000', IS_REFILL: '1' }

// An undefined type means no filter, while '' is a filter on all types; that alone drops the
// outstanding column.
test.each<[ReserveSummary | undefined, string | undefined, string]>([
  [{ ...used, RESERVE_BACK: '' }, undefined, '已使用(元)1,200.00'],
  [{ ...used, RESERVE_BACK: '0.00' }, undefined, '已使用(元)1,200.00 已补回(元)0.00'],
  [refilling, undefined, '待补回(元)1,000.00 已使用(元)1,200.00 已补回(元)200.00'],
  [refilling, '', '已使用(元)1,200.00 已补回(元)200.00'],
  [refilling, '3', '已使用(元)1,200.00 总笔数(笔)7'],
  [used, '4', '已补回(元)0.00 总笔数(笔)7'],
  [undefined, undefined, '已使用(元)-'],
  [undefined, '4', '已补回(元)- 总笔数(笔)7'],
])('the header of %o, filtered by %o, reads %s', (summary, type, text) => {
  expect(
    headerFigures(summary, type, 7)
      .map(({ label, value }) => label + value)
      .join(' '),
  ).toBe(text)
})

// Each case changes one field of the default filter.
test.each([
  [{}, false],
  [{ SC_TYPE: '3' }, true],
  [{ fastDate: 2 }, true],
  [{ fastDate: -1 }, true],
])('the last week with %o is another filter: %s', (change, isOn) =>
  expect(isNoLastWeek({ ...lastWeek(new Date(2026, 2, 16)), ...change })).toBe(isOn),
)
