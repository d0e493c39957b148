/*
 * Checks that a shift counts as closed only when both start times are known and differ; equal,
 * missing or empty ones do not.
 */
import { expect, test } from 'vitest'
import { isClosed } from './handover'

test.each([
  ['2026-03-16 08:00:00', '2026-03-16 08:00:00', false],
  ['2026-03-16 08:00:00', '2026-03-16 18:30:00', true],
  ['2026-03-16 08:00:00', undefined, false],
  [undefined, undefined, false],
  ['', '2026-03-16 18:30:00', false],
])('a shift that began at "%s" is closed when the desk says "%s": %s', (before, now, closed) => {
  expect(isClosed(before, now)).toBe(closed)
})
