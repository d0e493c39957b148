/*
 * Pins that chips are sorted by `codeSort` as a number: as text, "10" would come before "2".
 */
import { expect, test } from 'vitest'
import { chipsOf } from './settleRecords'

test('chips stand in the order that the backend gives them, not in that of their codes', () => {
  const entry = (code: string, codeSort: string) => ({ code, text: `状态${code}`, codeSort })
  const chips = chipsOf({ 0: entry('0', '10'), 1: entry('1', '2'), 2: entry('2', '1') })
  expect(chips.map(({ value }) => value)).toEqual(['2', '1', '0'])
})
