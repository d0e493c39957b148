/*
 * Checks that one filter period yields both the query fields and the short title.
 */
import { expect, test } from 'vitest'
import { periodQuery, periodTitle } from './period'

// An empty type is asked for as "1", and two equal days shrink to one title; hours reach the query
// but not the title.
test.each([
  ['', '20250315', '20250315', '1', '2025-03-15', '2025-03-15', '03/15'],
  ['3', '20241230', '20250105', '3', '2024-12-30', '2025-01-05', '12/30-01/05'],
  ['2', '2025031508', '2025031607', '2', '2025-03-15 08', '2025-03-16 07', '03/15-03/16'],
])('type "%s" from %s to %s', (SC_TYPE, ORDER_TIME_S, ORDER_TIME_E, scType, orderTimeBegin, orderTimeEnd, title) => {
  const period = { fastDate: -1, SC_TYPE, ORDER_TIME_S, ORDER_TIME_E }
  expect(periodQuery(period)).toEqual({ orderTimeBegin, orderTimeEnd, scType })
  expect(periodTitle(period)).toBe(title)
})
