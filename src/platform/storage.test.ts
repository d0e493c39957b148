/*
 * Checks that storage still gives back what was written while localStorage fails, and returns to
 * the browser once it works again.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { storage } from './storage'

afterEach(() => void vi.restoreAllMocks())

const throwing = () => {
  throw new DOMException('no', 'QuotaExceededError')
}

test.each([
  ['full', () => ({ getItem: () => 'before', setItem: throwing }) as never, 'before'],
  ['closed to the app', throwing, ''],
])('storage that is %s: the app goes on with what it has written', (_, opened, left) => {
  storage.set('a', 'before')
  // Replacing the getter is enough, as storage looks up localStorage on every call.
  vi.spyOn(window, 'localStorage', 'get').mockImplementation(opened)
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect(storage.get('a')).toBe(left)
  expect([storage.set('a', 'newer'), storage.get('a')]).toEqual([false, 'newer'])

  vi.restoreAllMocks()
  // This successful write also drops the value kept in memory.
  expect([storage.set('a', 'newer'), storage.get('a')]).toEqual([true, 'newer'])
  expect(localStorage.getItem('a')).toBe('newer')
})
