/*
 * Checks how the books turn a choice of days and subjects into request fields and shown text, and
 * how rows of old withdrawals read. The cases are tables of input and expected output, and those
 * that depend on today take the fixed `now` instead of the clock.
 */
import { expect, test } from 'vitest'
import { defaultFilter, fastDateOf } from '@/features/trade-filter/tradeFilter'
import { daysText, stampsOf, timeFields, wholeDays } from './book'
import { pageOfQuery, pagesOf, toRecord } from './oldWithdrawals'
import { resultQuery } from './results'
import { sidesOf, staffFields } from './staffSides'

/**
 * Months count from 0, so this is 16 March 2026 at 10:00. The expected chips and the years left
 * out below depend on it.
 */
const now = new Date(2026, 2, 16, 10)

// Only type 2 carries hours, which are stretched to full ones: 2026031620 ends at 20:59:59.
test.each([
  ['1', '20260316', '20260316', ['20260316', '20260316'], '2026-03-16'],
  ['3', '20260315', '20260316', ['20260315', '20260316'], '2026-03-15 至 2026-03-16'],
  ['2', '2026031508', '2026031620', ['20260315080000', '20260316205959'], '2026-03-15 08:00:00 至 2026-03-16 20:59:59'],
])('the window of type %s from %s to %s', (SC_TYPE, ORDER_TIME_S, ORDER_TIME_E, sent, shown) => {
  const days = { fastDate: -1, SC_TYPE, ORDER_TIME_S, ORDER_TIME_E }
  expect(Object.values(timeFields(days))).toEqual(sent)
  // Both ends of a single day are the same text, so the set in `daysText` leaves one and no "至"
  // appears.
  expect(daysText(days)).toBe(shown)
  // its results are those of whole days
  expect(Object.values(stampsOf(wholeDays(days)))).toEqual([`${ORDER_TIME_S.slice(0, 8)}000000`, '20260316235959'])
})

// Merchant and store use separate lists only under `CUST_ID`. `includeStore` goes out on the
// merchant side alone, and never for desks.
test.each([
  ['CUST_ID', 'merchant', { searchType: '1', custIdList: ['A', 'B'], includeStore: '0' }],
  ['CUST_ID', 'store', { searchType: '2', storeIdList: ['A', 'B'] }],
  ['CASH_ID', 'merchant', { cashNoList: ['A', 'B'] }],
  ['CASH_ID', 'store', { cashNoList: ['A', 'B'] }],
  ['WAITER_LOGIN', 'merchant', { waiterLoginList: ['A', 'B'], includeStore: '0' }],
  ['WAITER_LOGIN', 'store', { waiterLoginList: ['A', 'B'] }],
] as const)('the results of %s on the side of the %s', (field, kind, own) => {
  // the form hands back the subject that it was opened with, which may be an earlier one by now
  const filter = { ...defaultFilter(now), scTime: '', includeStore: '0', [field]: 'earlier' }
  // `own` is spread last to replace the empty desk or staff list. The word "earlier" must turn up
  // nowhere: the ids of the scope win over the filter.
  expect(resultQuery(field, filter, { kind, ids: ['A', 'B'], title: '' })).toEqual({
    ...{ orderTimeBegin: '2026-03-16 00:00:00', orderTimeEnd: '2026-03-16 23:59:59', orderStatusList: ['1'] },
    ...{ cashNoList: [], waiterLoginList: [], payChannelList: [], tranTypeList: [], equipmentCodeList: [] },
    ...{ customerName: '', isTermFee: '' },
    ...own,
  })
})

// With the cut "05" a day runs from 05:00 to 04:59:59 on the next, so the third window is 30 such
// days ending today. A window that does not fit its cut marks no chip, which is -1, and neither
// does yesterday.
test.each([
  ['20260316000000', '20260316235959', '', 0],
  ['20260310000000', '20260316235959', '', 1],
  ['20260215050000', '20260317045959', '05', 2],
  ['20260316000000', '20260316235959', '05', -1],
  ['20260316050000', '20260317045959', '', -1],
  ['20260315000000', '20260315235959', '', -1],
])('the form marks over %s to %s with the cut "%s" the chip %i', (ORDER_TIME_S, ORDER_TIME_E, scTime, chip) =>
  expect(fastDateOf({ ...defaultFilter(now), ORDER_TIME_S, ORDER_TIME_E, scTime }, now)).toBe(chip),
)

// Counts that are not numbers are treated as no staff, with the store side first. "all" needs
// staff on both sides.
test.each([
  [3, 5, { first: 'merchant', hasStaff: true, selectType: 'all' }],
  [3, 0, { first: 'merchant', hasStaff: true, selectType: 'merchant' }],
  [0, 5, { first: 'store', hasStaff: true, selectType: 'store' }],
  [NaN, NaN, { first: 'store', hasStaff: false, selectType: 'store' }],
])('%d staff of merchants and %d of stores', (ofMerchants, ofStores, sides) =>
  expect(sidesOf(ofMerchants, ofStores)).toEqual(sides),
)

// The two requests want different shapes. Staff go as an empty string, a bare id or an array;
// merchants as one string with a comma after every id, or "ALL" for none.
test.each([
  [[], '', 'ALL'],
  [['A'], 'A', 'A,'],
  [['A', 'B'], ['A', 'B'], 'A,B,'],
])('%j are sent as the staff %j and as the merchants %j', (ids, staff, merchants) => {
  expect(staffFields({ kind: 'store', ids, title: '' }).waiterIdList).toEqual(staff)
  expect(pageOfQuery({ ids, begin: '', end: '', quick: 0, statuses: [], ways: [] }, 1, 10).CUST_ID).toBe(merchants)
})

// The sign depends on the type: -5 loses its minus under "09" and keeps it under "01", a positive
// amount gains a plus, and zero has no sign. The year shows only when it is not that of `now`, and
// a time without hours stays as it came.
test.each([
  [{ PAYTYPE: '0' }, { title: '手工提现', tag: undefined }],
  [{ PAYTYPE: '8' }, { title: '交接班结算到银行卡' }],
  [
    { PAYTYPE: '3', CUST_TYPE: '02' },
    { title: '其他', tag: '分账' },
  ],
  [{ TRAN_TYPE: '09', TXAMT: '-5' }, { amount: '5.00' }],
  [{ TRAN_TYPE: '01', TXAMT: '-5' }, { amount: '-5.00' }],
  [{ TRAN_TYPE: '01', TXAMT: '12.5' }, { amount: '+12.50' }],
  [{ TXAMT: '0' }, { amount: '0.00' }],
  [{ TXNTIM: '20260105120000' }, { time: '01-05 12:00:00' }],
  [{ TXNTIM: '20251105120000' }, { time: '2025-11-05 12:00:00' }],
  [{ TXNTIM: '20260105' }, { time: '20260105' }],
  [{ ORDER_STATUS: '2' }, { status: { value: '结算失败', tone: 'bad' } }],
  [{ ORDER_STATUS: '13' }, { status: { value: '存在冻结', tone: 'wait' } }],
  [{ ORDER_STATUS: '1' }, { status: { value: '' } }],
])('the old withdrawal %j', (row, texts) =>
  expect(toRecord(row, { begin: '2026-03-10', end: '2026-03-16' }, now)).toMatchObject(texts),
)

// An empty string must not count as 0, which `Number('')` would make of it: "0" means no pages,
// the others mean that the count is unknown.
test('only a whole number counts the pages', () =>
  expect(['3', '0', '', 'null', undefined].map(pagesOf)).toEqual([3, 0, undefined, undefined, undefined]))
