/*
 * Checks what taps on the fixed chips and on the dictionary's codes leave in a filter field, and
 * which chips then show as checked. Taps run in sequence on one live filter.
 */
import { expect, test } from 'vitest'
import { reactive } from 'vue'
import { defaultFilter } from './tradeFilter'
import { toggledCodes, tranFilterOptions } from './tranFilterOptions'

// A tap looks at the first code of a chip: a held "11" does not count for "07,11", so both codes
// are appended.
test.each([
  ['TRAN_TYPES', 'checkPayway', '03', [0], '03,01,04,05,06,15,16'],
  ['TRAN_TYPES', 'checkPayway', '03', [0, 0], '03'],
  ['TRAN_TYPES', 'checkPayway', '11', [3], '11,07,11'],
  ['TXTYPES', 'checkPaytype', '', [4, 0], '12,2'],
  ['ORDER_STATUS', 'checkPaystatus', '1', [2], '1,4'],
  ['IS_TERM_FEE', 'checkTermFee', '', [0], '1'],
  ['IS_TERM_FEE', 'checkTermFee', '', [0, 0], ''],
  ['includeStore', 'checkIncludeStoreArr', '1', [1], '0'],
  ['includeStore', 'checkIncludeStoreArr', '1', [1, 1], ''],
] as const)('%s: %s on "%s" with the chips %j gives "%s"', (field, toggle, held, taps, next) => {
  // Has to be reactive: the second tap on a single chip reads its computed `checked`, which would
  // otherwise keep its old value and write "1" again instead of clearing the field.
  const filter = reactive({ ...defaultFilter(new Date()), [field]: held })
  const options = tranFilterOptions(filter)
  for (const index of taps) options[toggle](index)
  expect(filter[field]).toBe(next)
})

test('a chip of several codes is checked by any of them', () => {
  const { paywayFilterArr } = tranFilterOptions({ ...defaultFilter(new Date()), TRAN_TYPES: '11' })
  expect(paywayFilterArr.value.filter((chip) => chip.checked).map((chip) => chip.content)).toEqual(['预授权'])
})

test.each([
  ['', '12', '12'],
  ['12', '1', '1,12'],
  ['1, 12', '1', '12'],
  ['2', '2', ''],
])('of the dictionary, "%s" and a tap on %s give "%s"', (field, tapped, next) =>
  expect(toggledCodes(field, ['1', '2', '12'], tapped)).toBe(next),
)
