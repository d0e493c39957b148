/*
 * Pins the message for a typed amount under a limit, and the two fields that a list of amounts
 * becomes.
 */
import { expect, test } from 'vitest'
import { amountProblem, fixedAmountFields } from './fixedAmounts'

// A missing or empty limit falls back to 999999999.99. An amount equal to the limit passes, since
// only a greater one is refused.
test.each<(string | undefined)[]>([
  ['', '100', undefined],
  ['0.01', '100', undefined],
  ['100.00', '100', undefined],
  ['100.01', '100', '超出输入上限'],
  ['0.00', '100', '金额需大于0'],
  ['999999999.99', undefined, undefined],
  ['999999999.99', '', undefined],
  ['1000000000', '', '超出输入上限'],
  ...['1;2', '1,000', '1e2', '-5', '1.234', '1.', '.5', '十元'].map((text) => [text, '100', '请输入正确的金额']),
])('"%s" under the limit "%s": %s', (amount, limit, problem) => expect(amountProblem(amount!, limit)).toBe(problem))

test('empty rows are left out, and without any amount the plate has none', () => {
  expect(fixedAmountFields(['10', '', '30'])).toEqual({ codeAmts: '10;30', isCodeAmts: '1' })
  expect(fixedAmountFields(['', ''])).toEqual({ codeAmts: '', isCodeAmts: '0' })
})
