/*
 * Changes one field of a sent batch at a time to fix what makes it another batch.
 */
import { expect, test } from 'vitest'
import { isSameBatch, type Batch } from './batch'

const sent = { settleStartTime: '2026-03-09 00:00:00', settleEndTime: '2026-03-16 00:00:00', equipSnList: ['A'] }

// Slashes for dashes must not matter, as times are compared after formatting, but one second more
// must.
test.each<[string, Batch, boolean]>([
  ['the same', {}, true],
  ['spelt otherwise', { settleEndTime: '2026/03/16 00:00:00' }, true],
  ['a later one', { settleEndTime: '2026-03-16 00:00:01' }, false],
  ['that of another device', { equipSnList: ['B'] }, false],
  ['enlarged since', { equipSnList: ['A', 'B'] }, false],
])('a sheet that is %s', (_, differences, isSame) =>
  expect(isSameBatch(sent, { ...sent, ...differences })).toBe(isSame),
)
