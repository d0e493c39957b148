import { expect, test } from 'vitest'
import { toValidDate } from '@/core/dates'
import { periodOf, periodQuery, periodTitle } from './period'

test.each([
  ['1', '2025-03-15 00:00', '2025-03-15 23:59', '2025-03-15', '2025-03-15', '03/15'],
  ['3', '2024-12-30 08:00', '2025-01-05 07:00', '2024-12-30', '2025-01-05', '12/30-01/05'],
  ['2', '2025-03-15 08:00', '2025-03-16 07:00', '2025-03-15 08', '2025-03-16 07', '03/15-03/16'],
])('type %s from %s to %s', (scType, start, end, orderTimeBegin, orderTimeEnd, title) => {
  const period = periodOf({ start: toValidDate(start)!, end: toValidDate(end)! }, -1, scType)
  expect(periodQuery(period)).toEqual({ orderTimeBegin, orderTimeEnd, scType })
  expect(periodTitle(period)).toBe(title)
})
