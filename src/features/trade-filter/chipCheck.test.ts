/*
 * Checks how a tap on a chip rewrites the joined codes of a filter field in place, and when a list
 * counts as checked. The chips carry no code, one code and a group of four.
 */
import { expect, test } from 'vitest'
import { useChipCheck } from './chipCheck'

const group = '01,04,05,06'
const chips = ['', '03', group].map((value) => ({ content: value, checked: false, value }))

test.each<[held: string, tapped: number, single: boolean, next: string]>([
  ['', 2, false, group],
  [`${group},03`, 2, false, '03'],
  ['02', 2, false, `02,${group}`],
  [`02,${group}`, 0, false, ''],
  ['02', 1, true, '03'],
  ['03', 1, false, ''],
])('a field with "%s", a tap on chip %i (single %s): "%s"', (held, tapped, single, next) => {
  const filter = { TRAN_TYPES: held }
  useChipCheck(filter).checkItem('TRAN_TYPES', chips, tapped, single)
  expect(filter.TRAN_TYPES).toBe(next)
})

// Codes match as whole entries, so "2,12" does not hold "1". An empty list splits into one empty
// code, which is what the chip without codes looks for.
test.each<[list: string, codes: string | string[], checked: boolean]>([
  ['', '', true],
  ['', '1', false],
  ['2,12', '1', false],
  ['2,9', ['3', '9'], true],
])('of "%s", %j is checked: %s', (list, codes, checked) => {
  expect(useChipCheck({}).itemChecked(list, codes)).toBe(checked)
})
