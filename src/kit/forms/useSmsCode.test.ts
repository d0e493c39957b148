/*
 * Follows the wait between two codes under fake timers, so that a minute passes at once. `open`
 * runs `useSmsCode` inside a page and hands out its state; the tests then send, move the time and
 * read the label or the seconds left.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick } from 'vue'
import { clock } from '@/core/clock'
import { StoreUtils } from '@/core/stores'
import { showPage } from '../testPage'
import { smsPauseLeft, useSmsCode } from './useSmsCode'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())
const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000)

async function open(send: () => Promise<unknown>, start?: number) {
  let sms!: ReturnType<typeof useSmsCode>
  await showPage(
    defineComponent(() => {
      sms = useSmsCode(send, start)
      return () => h('i')
    }),
  )
  return sms
}

test('after a code the next one has to wait', async () => {
  const send = vi.fn().mockRejectedValueOnce(new Error('refused')).mockResolvedValue(undefined)
  const sms = await open(send)
  expect(sms.label).toBe('获取验证码')
  await sms.send()
  expect(sms).toMatchObject({ label: '获取验证码', isSent: false })
  // Both calls find no wait running yet, so it is `submit` that must hold the second one back.
  // With the refused call before, `send` has run twice.
  await Promise.all([sms.send(), sms.send()])
  expect(sms).toMatchObject({ label: '60s后重新获取', isSent: true })
  await seconds(1)
  // 59 seconds are left, so this call ends before it reaches `submit`.
  await sms.send()
  expect(send).toHaveBeenCalledTimes(2)
  expect(sms.label).toBe('59s后重新获取')
  await seconds(59)
  expect(sms.label).toBe('重新获取')
})

test.each([
  ['the time in the background counts', 30, 29],
  ['a clock that is put back by hours makes the wait no longer', -7200, 60],
])('%s', async (_, later, left) => {
  const sms = await open(() => Promise.resolve())
  await sms.send()
  // Moves the clock without firing a timer; the next tick has to notice. After 30 seconds and one
  // tick, 60 - 31 = 29 are left; after a jump back, the end is drawn in to 60 seconds from the new
  // time.
  vi.setSystemTime(Date.now() + later * 1000)
  await seconds(1)
  expect(sms.left).toBe(left)
  await seconds(left)
  expect(sms.left).toBe(0)
})

// 20 seconds ago leaves 40. After 120 seconds the pause is over, and a full one of 60 is given.
test.each([
  [20, 40],
  [0, 60],
  [120, 60],
])('%i seconds after a code the next page begins at %i', async (ago, expected) => {
  StoreUtils.baseStore.sendSms('13800000001')
  clock.set(clock.stamp() + ago * 1000)
  expect(smsPauseLeft()).toBe(expected)
  const sms = await open(() => Promise.resolve(), smsPauseLeft())
  await nextTick()
  // `isSent` is true through `start` alone, as this page has sent nothing itself.
  expect(sms).toMatchObject({ label: `${expected}s后重新获取`, isSent: true })
  clock.set()
})
