/*
 * Checks what a marker stores for each form, and whether it is still set two minutes later, after
 * midnight.
 */
import { afterEach, expect, test } from 'vitest'
import { clock } from '@/core/clock'
import { useKeyValueStore } from '@/core/stores'
import { marker } from './marker'

afterEach(() => clock.set())

test.each([
  ['YYYYMMDD', '20260305', false],
  ['YYYY-MM-DD', '2026-03-05', false],
  ['YYYY-M-D', '2026-3-5', false],
  ['1', '1', true],
  [undefined, 'true', true],
])('form %s stores %s; set after midnight: %s', (form, stored, lasts) => {
  // A key of its own for each form, so no row finds the mark of another.
  const seen = marker(`seen ${form}`, form)
  clock.set(new Date('2026-03-05T23:59:00+08:00'))
  expect(seen.isSet()).toBe(false)
  seen.set()
  expect([useKeyValueStore().getStore(`seen ${form}`), seen.isSet()]).toEqual([stored, true])
  // Only the day forms lapse: today's date no longer equals the stored one, while a fixed text
  // still does.
  clock.set(new Date('2026-03-06T00:01:00+08:00'))
  expect(seen.isSet()).toBe(lasts)
})
