/*
 * Checks what becomes of a confirmed date or range without showing a picker. `askWith` is
 * replaced, and each test has it call `take` at once with what a user would have confirmed; the
 * toast is replaced too, to read the complaint.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { clock } from '@/core/clock'
import { formatDate, toValidDate } from '@/core/dates'
import { longTerm, pickRange } from './pickDate'
import { useDateWindow } from './useDateWindow'

/**
 * `vi.mock` is moved above the imports, so the functions its factories use must be hoisted as
 * well.
 */
const { askWith, toast } = vi.hoisted(() => ({ askWith: vi.fn(), toast: vi.fn() }))
vi.mock('@/kit/dialogs/ask', () => ({ askWith }))
vi.mock('@/platform/feedback', () => ({ toast }))

const at = (text: string) => toValidDate(text)!
afterEach(() => {
  clock.set()
  // Otherwise the last toast of one row would still be there for a row that expects none.
  vi.clearAllMocks()
})

// An end equal to the start is accepted; only an earlier one is refused, and then the old end
// stays.
test.each([
  ['2025-05-20 08:00', '05-20 23:59', '开始时间不能大于结束时间'],
  ['2025-05-20 10:15', '05-20 10:15', undefined],
])('with a start at 10:15, %s as the end leaves it at %s', async (picked, end, problem) => {
  clock.set(at('2025-05-20 12:00'))
  const dates = useDateWindow({ precision: 'second' })
  dates.set('2025-05-20 10:15:00', '2025-05-20 23:59:59')
  askWith.mockImplementation((_, { take }) => take({ value: +at(picked) }))
  await dates.pickEnd()
  expect([formatDate(dates.end, 'MM-DD HH:mm'), toast.mock.lastCall?.[0]]).toEqual([end, problem])
})

// Once unticked, the range needs a real end. It is proposed from the lower end limit; where there
// is none, the end stays empty and the range is refused.
test.each([
  ['still ticked', {}, true, '2200-01-01', undefined],
  ['unticked, without another end', {}, false, undefined, '请选择开始时间和结束时间'],
  [
    'unticked, where the end has limits',
    { endLimits: { min: at('2026-04-01'), max: at('2076-04-01') } },
    false,
    '2026-04-01',
    undefined,
  ],
])('a paper that was valid for ever, %s', async (_, limits, isLong, end, problem) => {
  // what is confirmed without a turn of the wheels is what the picker was given
  askWith.mockImplementation((_view, { options, take }) => take(options.value, isLong))
  const range = await pickRange({ title: '有效期', start: '20200101', end: longTerm, longTerm: true, ...limits })
  expect([range && formatDate(range.end, 'YYYY-MM-DD'), toast.mock.lastCall?.[0]]).toEqual([end, problem])
})
