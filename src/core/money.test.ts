/*
 * Pins how amounts are read, rounded, cut and grouped, with texts too long for a floating-point
 * number among them. Missing amounts show as zero, unreadable ones as "--".
 */
import { expect, test } from 'vitest'
import { decimal, formatAmount, formatTenThousand, groupThousands, isAmount, type Amount } from './money'

// 1.005 is taken by its decimal digits and so rounds up to 1.01; -0.001 rounds to zero and loses
// its sign.
test.each<[Amount, string]>([
  [1234567.5, '1,234,567.50'],
  ['1,234,567.5', '1,234,567.50'],
  [1.005, '1.01'],
  ['-1234.5', '-1,234.50'],
  ['-123456', '-123,456.00'],
  [99999.999, '100,000.00'],
  ['12345678901234567.89', '12,345,678,901,234,567.89'],
  ['-0.001', '0.00'],
  ['0', '0.00'],
  ['', '0.00'],
  [undefined, '0.00'],
  [NaN, '--'],
  ['***', '--'],
])('the amount %s reads %s', (amount, text) => expect(formatAmount(amount)).toBe(text))

// 99999.999 is 9.9999999 units: rounding would show 10.00, cutting leaves 9.99.
test.each<[Amount, string]>([
  [123456.78, '12.34'],
  [99999.999, '9.99'],
  ['-19999', '-1.99'],
  ['123456789012', '12,345,678.90'],
  ['', '0.00'],
  ['***', '--'],
])('%s reads %s in ten thousands', (amount, text) => expect(formatTenThousand(amount)).toBe(text))

test.each([
  ['1234567', '1,234,567'],
  ['123', '123'],
  ['1234.5678', '1,234.5678'],
  ['1234.', '1,234'],
  ['', ''],
  [undefined, undefined],
])('groups %s as %s', (text, grouped) => expect(groupThousands(text)).toBe(grouped))

test('reckons exactly, and takes what is no amount for 0', () => {
  expect(decimal('0.1').plus(decimal(0.2)).eq('0.3')).toBe(true)
  expect(decimal('').minus(decimal('1,000')).toNumber()).toBe(-1000)
  expect(['7.', '0', '', '.', '1.2.3', null].map(isAmount)).toEqual([true, true, false, false, false, false])
})
