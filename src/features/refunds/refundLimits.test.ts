/*
 * Pins the refund rules that work on text: how opening hours read, which amounts are hidden, and
 * when a refund counts as gone back.
 */
import { expect, test } from 'vitest'
import { hasGoneBack, limitRows, refundHours } from './refundLimits'

// A time has exactly four characters: "08000" blanks its own half only, but an empty or absent
// half blanks the whole text.
test.each([
  ['0800', '2200', '08:00 ~ 22:00'],
  ['08000', '2200', ' ~ 22:00'],
  ['', '2200', ''],
  ['0800', undefined, ''],
])('refunds from %s to %s', (businessTimeStart, businessTimeEnd, hours) =>
  expect(refundHours({ businessTimeStart, businessTimeEnd })).toBe(hours),
)

test('who may not see the account still sees what can be refunded', () => {
  const limits = { remainRefundAmt: '5000', remainRefundAmtMonth: '1234567.8', cashAmt: '10', refundableAmt: '9' }
  const shown = (isHidden: boolean) => limitRows(limits, isHidden).map(({ value }) => value)
  expect(shown(true)).toEqual(['5,000.00元', '1,234,567.80元', '--', '--', ''])
  expect(shown(false).slice(2, 4)).toEqual(['10.00元', '9.00元'])
})

// Only 10.00 - 2.5 = 7.50 is a match; 5.00 left means that more than this refund has gone.
test.each([
  ['2.5', '7.50', true],
  ['10.00', '0.00', true],
  ['2.5', '10.00', false],
  ['2.5', '5.00', false],
  ['10.00', undefined, false],
  ['两元', '10.00', false],
])('a refund of %s out of 10.00, with %s left, has gone back: %s', (amount, left, hasGone) => {
  expect(hasGoneBack({ amount, before: '10.00' }, left)).toBe(hasGone)
})
