/*
 * Checks how amounts, their units and the start of a shifted day are worded.
 */
import { expect, test } from 'vitest'
import { amountText, amountUnit, sinceText } from './takings'

// Above 99999 the unit changes, and the digits are cut, not rounded: 99999.99 reads 9.99.
test.each([
  ['0', '0.00', '元'],
  ['99999.00', '99,999.00', '元'],
  ['99999.99', '9.99', '万元'],
  ['100000.00', '10.00', '万元'],
  ['12345678.90', '1,234.56', '万元'],
  ['-200.5', '-200.50', '元'],
  ['--', '--', '元'],
])('%s reads %s %s', (amount, text, unit) => {
  expect([amountText(amount, true), amountUnit(amount)]).toEqual([text, unit])
  expect(amountText(amount, false)).toBe('***')
})

// Without an hour or a valid begin there is no text.
test.each([
  ['05', '2026-12-20 05:00:00', '自20日5时起'],
  ['23', '2026-12-01 23:00:00', '自1日23时起'],
  ['', '2026-12-20 00:00:00', ''],
  ['05', '', ''],
])('a day cut at "%s" that began at "%s" says "%s"', (scTime, orderTimeBegin, text) => {
  expect(sinceText({ scTime, orderTimeBegin })).toBe(text)
})
