/*
 * Checks how far a toast moves to clear what must stay visible, in plain numbers without a page.
 */
import { expect, test } from 'vitest'
import { wayOut } from './clearPlace'

const span = ([top, bottom]: number[]) => ({ top: top!, bottom: bottom! })

// Below 400 the way is 400 + 16 - 260 = 156. Below 540 the box would leave the screen, so it goes
// up: 280 - 16 - 320 = -56.
test.each([
  ['stays where it covers nothing', [100, 250], 0],
  ['goes below', [280, 400], 156],
  ['goes above when the screen ends below', [280, 540], -56],
  ['stays when there is no room at all', [20, 540], 0],
])('a toast %s', (_, kept, way) => expect(wayOut(span([260, 320]), [span(kept)], span([0, 560]))).toBe(way))

// Clearing the button alone takes 161 and puts the top at 440, just 1 under the dialog. That is
// less than the 8 of air it needs, so it moves 439 + 16 - 279 = 176.
test('beside a button it also keeps off the edge of its dialog', () => {
  const [button, dialog] = [span([378, 424]), span([201, 439])]
  expect(wayOut(span([279, 361]), [dialog, button], span([0, 640]))).toBe(176)
})
