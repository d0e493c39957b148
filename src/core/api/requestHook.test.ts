/*
 * Checks which runs of a request hook may touch the page, and when a hook starts by itself. A
 * service with hand-held promises lets the tests settle runs in any order, and recorded callbacks
 * show what the page heard. The last test covers how options from several sources are merged.
 */
import { effectScope } from 'vue'
import { expect, test, vi } from 'vitest'
import { mergeOptions, useRequestHook } from './requestHook'

/** a service whose answers come when the test says so */
function slowService() {
  // Runs are kept in the order of their start, so `waiting[1]` settles the second one.
  const waiting: { params: object; answer: (value: string) => void; fail: (failure: unknown) => void }[] = []
  const service = (params: object) => new Promise<string>((answer, fail) => void waiting.push({ params, answer, fail }))
  return { waiting, service }
}

/**
 * Writes the callbacks into one list, which also fixes their order.
 */
const pageCallbacks = () => {
  const calls: string[] = []
  return {
    calls,
    onSuccess: (result: unknown) => void calls.push(`success ${result}`),
    onError: (failure: unknown) => void calls.push(`error ${failure}`),
    onFinally: () => void calls.push('finally'),
  }
}

test('the page hears of the latest run only, each runAsync of its own', async () => {
  const { waiting, service } = slowService()
  const page = pageCallbacks()
  const hook = useRequestHook(service, { manual: true, formatResult: (text) => text.length, ...page })
  const [first, second, third] = [hook.runAsync(), hook.runAsync(), hook.runAsync()]
  // The latest run settles first; the older ones then come too late for the page, though their own
  // promises still bring 1 (the length of `1`) and `lost`.
  waiting[2]!.answer('123')
  expect(await third).toBe(3)
  waiting[0]!.answer('1')
  waiting[1]!.fail('lost')
  expect(await first).toBe(1)
  await expect(second).rejects.toBe('lost')
  expect(page.calls).toEqual(['success 3', 'finally'])
  expect(hook.data.value).toBe(3)
  expect(hook.loading.value).toBe(false)
})

test('a failure keeps the data and reaches the page through its callbacks', async () => {
  const { waiting, service } = slowService()
  const page = pageCallbacks()
  const hook = useRequestHook(service, { manual: true, ...page })
  hook.run()
  waiting[0]!.answer('rows')
  // `run` returns no promise, so the test has to poll for the effect.
  await vi.waitFor(() => expect(hook.data.value).toBe('rows'))
  hook.run()
  waiting[1]!.fail('refused')
  await vi.waitFor(() => expect(page.calls).toEqual(['success rows', 'finally', 'error refused', 'finally']))
  expect(hook.data.value).toBe('rows')
})

test('a page that is gone hears nothing more', async () => {
  const { waiting, service } = slowService()
  const page = pageCallbacks()
  const scope = effectScope()
  const hook = scope.run(() => useRequestHook(service, { manual: true, ...page }))!
  const run = hook.runAsync()
  // Stopping the scope, as unmounting a component does, raises `latest` from 1 to 2, and run 1 no
  // longer counts as current.
  scope.stop()
  waiting[0]!.answer('late')
  expect(await run).toBe('late')
  expect(page.calls).toEqual([])
})

test('a fault in a callback is reported and changes nothing else', async () => {
  const report = vi.fn()
  vi.stubGlobal('reportError', report)
  const onFinally = vi.fn()
  const onSuccess = () => {
    // Thrown straight into `runAsync`, this would land in its catch branch and turn a good answer
    // into a failure; `attempt` keeps it out and reports it.
    throw new Error('fault')
  }
  const hook = useRequestHook(async () => 'answer', { manual: true, onSuccess, onFinally })
  expect(await hook.runAsync()).toBe('answer')
  expect(onFinally).toHaveBeenCalledOnce()
  expect(report).toHaveBeenCalledOnce()
})

// A record and a list with one record lead to the same parameters, as the hook wraps and flattens
// them and takes the first.
test.each([
  ['at once, without parameters', {}, [{}]],
  ['at once with one record', { defaultParams: { custId: '1' } }, [{ custId: '1' }]],
  ['at once with the first of a list', { defaultParams: [{ custId: '1' }] as [object] }, [{ custId: '1' }]],
  ['only when told', { manual: true, defaultParams: { custId: '1' } }, []],
])('runs %s', (_, options, sent) => {
  const { waiting, service } = slowService()
  useRequestHook(service, options)
  // The service is called before the hook returns, so no waiting is needed.
  expect(waiting.map((run) => run.params)).toEqual(sent)
})

test('options: the last source that gives a field wins', () => {
  // `manual: undefined` gives nothing and leaves true standing, whereas `hideToast: false` is a
  // value and wins.
  const merged = mergeOptions<object>(
    { manual: true, a: 1 },
    { hideToast: true },
    { hideToast: false, manual: undefined },
  )
  expect(merged).toEqual({ manual: true, a: 1, hideToast: false })
})
