/*
 * Checks through mocked requests how the older source judges an answer: when it counts as failed,
 * and when a page is the last.
 */
import { expect, test, vi } from 'vitest'
import { queryOf } from '@/features/settlement/records/source'
import { oldSource } from './oldSource'

/**
 * `vi.mock` is moved above the imports, so the function it uses has to be hoisted too. Both
 * requests share it.
 */
const runAsync = vi.hoisted(() => vi.fn())
vi.mock('@/core/old-api', () => ({
  useGMWithdrawSummary: () => ({ runAsync }),
  useGMWithdrawRecords: () => ({ runAsync }),
}))

const query = () => queryOf([], '2026-03-10', '2026-03-16')

test('sums without their list have failed, and show no totals', async () => {
  vi.stubGlobal('reportError', vi.fn())
  runAsync.mockResolvedValue({ TOTLE_TXAMT: '5.00' })
  const list = oldSource.useSums(query)
  await vi.waitUntil(() => !list.loading)
  expect(list).toMatchObject({ failed: true, totals: undefined })

  runAsync.mockResolvedValue({ TOTLE_TXAMT: '0.00', DATA: [] })
  await list.retry()
  expect(list).toMatchObject({ failed: false, last: true, rows: [] })
})

// A page holds 10. Without a numeric page count, 10 records may have more behind them and 9 may
// not; 'null' is no number. A count outweighs the length, so 9 records of '2' pages are not the
// last.
test.each([
  [10, undefined, false],
  [9, undefined, true],
  [9, 'null', true],
  [10, '1', true],
  [9, '2', false],
])('%i records of %s pages are the last: %s', async (length, ALLPAGENUM, last) => {
  runAsync.mockResolvedValue({ ALLPAGENUM, DATA: Array.from({ length }, (_, i) => ({ ORDER_NO: String(i) })) })
  const list = oldSource.useRecords(query)
  await vi.waitUntil(() => !list.loading)
  expect(list).toMatchObject({ failed: false, last })
})
