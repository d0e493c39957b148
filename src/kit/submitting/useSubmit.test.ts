import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import QVquorelPage from '@/kit/chrome/QVquorelPage.vue'
import { seen, showPage } from '@/kit/testPage'
import { feedback } from '@/platform/feedback'
import { useSubmit } from './useSubmit'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** a page with one button; each request waits for its answer */
async function form(steps: Parameters<typeof useSubmit<[], string>>[1]) {
  const send = vi.fn(() => new Promise<string>((yes, no) => Object.assign(answer, { yes, no })))
  const answer = { yes: (_: string) => {}, no: (_: unknown) => {} }
  let made!: ReturnType<typeof useSubmit<[], string>>
  await showPage(
    defineComponent(() => {
      made = useSubmit(send, steps)
      return () => h(QVquorelPage)
    }),
  )
  return { ...made, send, answer }
}

test('a second tap sends nothing until the answer has been handled', async () => {
  const done = vi.fn()
  const { submit, busy, send, answer } = await form({ done })
  void submit()
  void submit()
  expect(send).toHaveBeenCalledTimes(1)
  answer.yes('单号')
  await flushPromises()
  expect(done).toHaveBeenCalledWith('单号')
  expect(busy.value).toBe(false)
})

test('after a failure the user can try again', async () => {
  const done = vi.fn()
  const { submit, busy, answer } = await form({ done, leave: done })
  const sent = submit()
  answer.no({ code: '999999' })
  await sent
  expect(busy.value).toBe(false)
  expect(done).not.toHaveBeenCalled()
})

test('a problem is said and nothing is sent', async () => {
  const { submit, busy, send } = await form({ check: () => '请输入金额' })
  await submit()
  expect(feedback.$toastText).toBe('请输入金额')
  expect(send).not.toHaveBeenCalled()
  expect(busy.value).toBe(false)
})

test.each([
  ['确认', 1],
  ['取消', 0],
])('asked and answered with %s: %i sent', async (answered, times) => {
  const { submit, busy, send } = await form({ ask: '确认退款？' })
  void submit()
  await flushPromises()
  expect(busy.value).toBe(true)
  seen(answered)!.click()
  await vi.advanceTimersByTimeAsync(200)
  expect(send).toHaveBeenCalledTimes(times)
  expect(busy.value).toBe(!!times)
})

test('locked until the page is gone, and never leaves another page', async () => {
  const leave = vi.fn()
  const { submit, busy, answer } = await form({ wait: 1000, leave })
  void submit()
  answer.yes('')
  await vi.advanceTimersByTimeAsync(999)
  expect(leave).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(leave).toHaveBeenCalledTimes(1)
  expect(busy.value).toBe(true)

  const left = await form({ wait: 1000, leave })
  void left.submit()
  left.answer.yes('')
  await showPage(defineComponent(() => () => '别处'))
  await vi.advanceTimersByTimeAsync(1000)
  expect(leave).toHaveBeenCalledTimes(1)
})
