/*
 * Checks how long the toast and the loading indicator stay and how they affect each other, on a
 * fake clock. Their state lives in the module and outlasts a test, so pending timers are run out
 * after each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { feedback, hideLoading, showLoading, showToast, toast } from './feedback'
import { onAppEvent } from './pages'

const announced = vi.fn()
onAppEvent('kNotiShowLoading', announced)

beforeEach(() => {
  vi.useFakeTimers()
  announced.mockClear()
})
afterEach(() => {
  // Must come before the real clock returns: a firm toast left standing would make the next test's
  // toast wait.
  vi.runAllTimers()
  vi.useRealTimers()
})

test('a toast stays its full time, counted from its own call', () => {
  toast('一')
  vi.advanceTimersByTime(1400)
  // The first toast would have ended 100 ms from here; the second cancels that timer and stays
  // until 2900 ms.
  showToast({ title: '二', mask: true, position: 'top' })
  vi.advanceTimersByTime(1499)
  expect(feedback).toMatchObject({ $showtoast: true, $toastText: '二', $showToastMask: true, $position: 'top' })
  vi.advanceTimersByTime(1)
  expect(feedback.$showtoast).toBe(false)
})

// Undefined and 0 both fall back to 1500; text is parsed as a number.
test.each([
  [undefined, 1500],
  [0, 1500],
  ['2000', 2000],
])('duration %j: %i ms', (duration, ms) => {
  showToast({ title: '一', duration })
  vi.advanceTimersByTime(ms - 1)
  expect(feedback.$showtoast).toBe(true)
  vi.advanceTimersByTime(1)
  expect(feedback.$showtoast).toBe(false)
})

test('requests one after another keep one indicator', () => {
  showLoading()
  hideLoading()
  hideLoading()
  vi.advanceTimersByTime(199)
  // One millisecond before the pending hide, which this call cancels. Hence a single '0' is
  // announced, by the last hide.
  showLoading({ title: '加载中' })
  vi.advanceTimersByTime(1000)
  expect(feedback).toMatchObject({ $showLoadingIcon: true, $showLoadingMask: true, $loadingText: '加载中' })
  hideLoading()
  vi.advanceTimersByTime(200)
  expect(feedback.$showLoadingIcon).toBe(false)
  expect(announced.mock.calls.map(([{ isLoading }]) => isLoading)).toEqual(['1', '1', '0'])
})

test('a toast removes the indicator at once, and a hide that was pending hides no later one', () => {
  showLoading()
  hideLoading()
  toast('一')
  expect(feedback.$showLoadingIcon).toBe(false)
  expect(announced).toHaveBeenLastCalledWith({ isLoading: '0' })
  showLoading()
  vi.advanceTimersByTime(1000)
  expect(feedback).toMatchObject({ $showLoadingIcon: true, $showtoast: true })
})

// The second toast waits until 1500 ms, then gets its own 1500 and goes at 3000.
test('a firm toast has its time, and then the next one has', () => {
  showToast({ title: '退款已提交', firm: true })
  showToast({ title: '您尚未连接网络哦' })
  expect(feedback.$toastText).toBe('退款已提交')
  vi.advanceTimersByTime(1500)
  expect(feedback).toMatchObject({ $showtoast: true, $toastText: '您尚未连接网络哦' })
  vi.advanceTimersByTime(1500)
  expect(feedback.$showtoast).toBe(false)
})
