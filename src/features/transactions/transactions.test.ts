/*
 * Checks how far back the trade lists reach, how amounts and times read, and what query a filter
 * becomes. The windows and short times are worked out from one fixed `today`, so the expected
 * dates hold whenever the tests run.
 */
import { expect, test } from 'vitest'
import { formatDate, toValidDate } from '@/core/dates'
import type { Scope } from '@/kit/choice'
import { tradeQuery } from './tradeQuery'
import { clerkReach, dayWindow, ownerReach, reachText, shortTime, signedAmount, type Reach } from './transactions'

const today = toValidDate('2025-03-15 18:30')!

/** every window until the last one */
function windowsOf(reach: Reach) {
  const windows = []
  // With no window yet `at(-1)` is undefined, so the first is always made; the loop ends once a
  // window is marked `last`.
  for (let n = 1; !windows.at(-1)?.last; n++) windows.push(dayWindow(reach, n, today))
  return windows.map(({ start, end }) => [start, end].map((date) => formatDate(date, 'YYYY-MM-DD')).join(' '))
}

// Window n reaches 40 + 10 × (n - 2) days back from the second on. Window 34 reaches 360 and
// window 35 is cut from 370 to 365, so the last one holds five days.
test('an owner looks back a year in 35 windows', () => {
  const windows = windowsOf(ownerReach)
  expect(windows).toHaveLength(35)
  expect(windows.slice(0, 3)).toEqual(['2025-02-14 2025-03-15', '2025-02-04 2025-02-13', '2025-01-25 2025-02-03'])
  expect(windows.slice(-2)).toEqual(['2024-03-21 2024-03-30', '2024-03-16 2024-03-20'])
})

// The reaches are 3, 30, 40, 50 and 60 days; the limit is met exactly, so the last window is a
// full ten days.
test('a clerk looks back sixty days', () =>
  expect(windowsOf(clerkReach)).toEqual([
    '2025-03-13 2025-03-15',
    '2025-02-14 2025-03-12',
    '2025-02-04 2025-02-13',
    '2025-01-25 2025-02-03',
    '2025-01-15 2025-01-24',
  ]))

// Only the part before 内的 is compared, and `text &&` keeps the first window's expectation empty.
test.each([
  [ownerReach, 1, ''],
  [ownerReach, 2, '近40天'],
  [ownerReach, 35, '近一年'],
  [clerkReach, 1, ''],
  [clerkReach, 2, '近30天'],
  [clerkReach, 5, '近60天'],
])('the list of %o says how far %i windows reach: %s', (reach, n, text) =>
  expect(reachText(reach, dayWindow(reach, n, today).days).split('内的')[0]).toBe(text && `以上为${text}`),
)

// Ways "07", "09" and "13" lose their sign, while "08" keeps it. Zero gets no plus.
test.each([
  ['01', '1288.5', '+1,288.50'],
  ['02', '-100', '-100.00'],
  ['01', '0', '0.00'],
  ['07', '100', '100.00'],
  ['09', '-100', '100.00'],
  ['13', '-100', '100.00'],
  ['08', '100', '+100.00'],
])('a trade of kind %s over %s reads %s', (payWay, txAmt, text) => expect(signedAmount({ payWay, txAmt })).toBe(text))

test.each([
  ['2025-03-15 09:30:05', '03-15 09:30:05'],
  ['20241231235959', '2024-12-31 23:59:59'],
  ['', ''],
])('the time %s reads %s in 2025', (time, text) => expect(shortTime(time, today)).toBe(text))

test('a filter becomes a query', () => {
  const filter = {
    ORDER_TIME_S: '20250301080000',
    ORDER_TIME_E: '20250316075959',
    TRAN_TYPES: '03, 01,04',
    CASH_ID: '',
    CUSTOMER_NAME: '',
    includeStore: '1',
  }
  const merchants: Scope = { kind: 'merchant', ids: ['826', '827'], title: '' }
  const asked = {
    orderTimeBegin: '2025-03-01 08:00:00',
    orderTimeEnd: '2025-03-16 07:59:59',
    tranTypeList: ['03', '01', '04'],
    cashNoList: [],
    customerName: '',
  }
  // `toEqual` ignores undefined properties, so filters that were not given need no mention. An
  // empty CASH_ID still becomes an empty list.
  expect(tradeQuery(filter, merchants)).toEqual({
    ...asked,
    searchType: '1',
    custIdList: ['826', '827'],
    includeStore: '1',
  })
  // A store scope drops `includeStore` although the filter has it.
  expect(tradeQuery(filter, { kind: 'store', ids: [] })).toEqual({
    ...asked,
    searchType: '2',
    storeIdList: [],
  })
  // Without a scope `searchType` stays undefined, yet `includeStore` is passed on.
  expect(tradeQuery(filter)).toEqual({ ...asked, includeStore: '1' })
  expect(tradeQuery({}, { kind: 'store', ids: ['MD1'], custIds: ['826'] })).toEqual({
    searchType: '2',
    storeIdList: ['MD1'],
    custIdList: ['826'],
  })
})
