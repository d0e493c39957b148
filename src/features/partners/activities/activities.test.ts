/*
 * Checks how a node's state depends on the day, and how a line's code sets its look.
 */
import { expect, test } from 'vitest'
import { lineOf, nodeState } from './activities'

// Only a start after today turns '0' into '3'; one on the day itself leaves it.
test.each([
  ['0', '2026-03-17', '3'],
  ['0', '2026-03-16', '0'],
  ['0', '20260401', '3'],
  ['0', undefined, '0'],
  ['2', '2026-03-17', '2'],
])('a node %s that begins on %s is %s on 16 March', (nodeStatus, assessDateS, state) => {
  expect(nodeState({ nodeStatus, assessDateS }, new Date(2026, 2, 16))).toBe(state)
})

test.each([
  ['0', false, false],
  ['2', false, true],
  ['3', true, true],
  [undefined, true, false],
])('the line %s is dashed: %s, grey: %s', (lindType, dashed, grey) => {
  expect(lineOf({ lindType })).toEqual({ dashed, grey })
})
