/*
 * Checks the day tags of the order list, the month range sent to the backend, and the head and
 * sums of an order's detail for each state.
 */
import { expect, test } from 'vitest'
import { toValidDate } from '@/core/dates'
import { compare } from '@/features/transactions/detail/testSections'
import { buildSupPosDetailGroups } from './detailGroups'
import { timeLine } from './orders'
import { siftOf, wholeMonth } from './sift'

// Yesterday is found across the month's end; from two days back the date is written out and the
// tag is undefined.
test.each([
  ['2026-03-01', { tag: '今天', time: '09:30:00' }],
  ['2026-02-28', { tag: '昨天', time: '09:30:00' }],
  ['2026-02-27', { tag: undefined, time: '2026-02-27 09:30:00' }],
])('on the first of March, %s', (dayTime, line) =>
  expect(timeLine({ dayTime, hourTime: '09:30:00' }, toValidDate('2026-03-01 00:10')!)).toEqual(line),
)

test.each([
  ['2026-01-31', '20260101', '20260131'],
  ['2028-02-10', '20280201', '20280229'],
  ['2026-12-01', '20261201', '20261231'],
])('the month of %s', (day, biginTime, endTime) =>
  expect(siftOf(wholeMonth(toValidDate(day)!))).toMatchObject({ biginTime, endTime }),
)

/**
 * Undefined marks the sum whose row belongs to the other group: states 0 and 1 show the payment,
 * the rest the collection.
 */
const paid = { 付款金额: '10.00', 收款金额: undefined }
const taken = { 付款金额: undefined, 收款金额: '9.00元' }
test.each([
  ['0', { state: 'done', title: '付款成功' }, paid],
  ['1', { state: 'failed', title: '付款失败' }, paid],
  ['2', { state: 'done', title: '收款成功' }, taken],
  ['3', { state: 'done', title: '撤销成功' }, taken],
  ['9', {}, taken],
])('the detail of an order in state %s', (order_state, head, sums) => {
  // `said` keeps whatever is not `rows`, so state 9 must yield neither `state` nor `title`.
  const { rows, ...said } = buildSupPosDetailGroups(
    { txAmt: '10.00', netRecAmt: '9.00' },
    { order_state, oper_type: '07' },
  )
  expect(said).toEqual(head)
  // Type 07 is not in the table and falls back to the text of 03.
  compare([rows], { ...sums, 付款卡户名: '无', 收款类型: '地产收款', 应收手续费: '' })
})
