/*
 * Pins when an answer's time may move the app's clock, with a fake device clock that each test
 * starts at the same moment.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { clock } from './clock'

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000_000 }))
afterEach(() => {
  clock.set()
  vi.useRealTimers()
})

// The numbers are seconds after the question: 7200 written against a present of 2 moves the clock
// by 7198.
test.each([
  ['written while it was waited for', 40, 60, 0],
  ['written in time, but read hours later: the phone was asleep', 1, 30_000, 0],
  ['sent hours after it was asked for: the phone was asleep', 29_999, 30_000, 0],
  ['of the same second', -0.9, 1, 0],
  ['of an earlier time', -7200, 2, -7200],
  ['of a later time', 7200, 2, 7198],
  ['without a time', NaN, 2, 0],
])('an answer %s', (_, written, read, moved) => {
  const start = clock.stamp()
  vi.advanceTimersByTime(read * 1000)
  clock.follow(start + written * 1000, start)
  expect((clock.stamp() - Date.now()) / 1000).toBe(moved)
})
