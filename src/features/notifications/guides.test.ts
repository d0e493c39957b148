/*
 * Checks how many steps and captions a brand's place gives: "4" has pictures alone, and unknown
 * places give one empty step.
 */
import { expect, test } from 'vitest'
import { brandGuide } from './guides'

test.each([
  ['0', 3, 3],
  ['1', 4, 4],
  ['3', 4, 4],
  ['4', 3, 0],
  ['5', 1, 0],
  ['', 1, 0],
  [undefined, 1, 0],
])('guide "%s" has %i steps, %i with a caption', (index, steps, captions) => {
  const guide = brandGuide(index)
  expect([guide.length, guide.filter(([, caption]) => caption).length]).toEqual([steps, captions])
})
