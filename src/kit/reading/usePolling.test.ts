/*
 * Runs the polling on fake timers against a scripted list of answers. An effect scope plays the
 * page, so that stopping it is the page going away. The cases cover how a run ends: by the awaited
 * answer, by its limit, by a failure, by the page's end or by a newer start.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { usePolling } from './usePolling'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

/** Each answer takes 500 ms. */
function poller(answers: string[], times?: number) {
  // Takes its answer before it waits, so that overlapping runs get theirs in the order in which
  // they asked.
  const ask = vi.fn(async () => {
    const answer = answers.shift()
    await new Promise((wake) => setTimeout(wake, 500))
    if (answer === 'fails') throw new Error('no answer')
    return answer
  })
  const page = effectScope()
  return { ask, page, ...page.run(() => usePolling(ask, { every: 2000, until: (a) => a === 'done', times }))! }
}

test.each([
  [['wait', 'wait', 'done'], undefined, 'done', 3],
  [['wait', 'still', 'done'], 2, 'still', 2],
  [['wait', 'fails', 'done'], undefined, 'no answer', 2],
])('%j, at most %s times, ends with "%s"', async (answers, times, end, count) => {
  const { ask, start, polling } = poller(answers, times)
  const outcome = start().catch((failure) => failure.message)
  // The first answer comes at 500 ms and the next question 2000 ms later, at 2500; one millisecond
  // earlier there has been one question, and polling still counts as running.
  await vi.advanceTimersByTimeAsync(2499)
  expect([ask.mock.calls.length, polling.value]).toEqual([1, true])
  await vi.runAllTimersAsync()
  expect([await outcome, ask.mock.calls.length, polling.value]).toEqual([end, count, false])
})

test.each([
  ['wait', 1000],
  ['done', 100],
  ['fails', 100],
])('a page that goes hears no more of "%s" after %i ms, and starts nothing', async (answer, after) => {
  const { ask, start, page } = poller([answer, 'done'])
  const first = start()
  // After 1000 ms "wait" has been answered and the run is in its pause; after 100 ms the other two
  // are still under way. Even a failure then ends as undefined, not as a rejection.
  await vi.advanceTimersByTimeAsync(after)
  page.stop()
  await vi.runAllTimersAsync()
  expect([await first, await start(), ask.mock.calls.length]).toEqual([undefined, undefined, 1])
})

test('a new start takes the place of the one before', async () => {
  const { start, polling } = poller(['done', 'wait', 'done'])
  // The first run gets "done", but is no longer the current one, so its answer is dropped and it
  // leaves `polling` alone. The second gets "wait" and asks once more.
  const [first, second] = [start(), start()]
  await vi.advanceTimersByTimeAsync(1000)
  expect([await first, polling.value]).toEqual([undefined, true])
  await vi.runAllTimersAsync()
  expect(await second).toBe('done')
})
