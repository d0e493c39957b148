import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { toValidDate } from '@/core/dates'
import { showPage } from '@/kit/testPage'
import { hide, show, topPage } from '@/platform/pages/stack'
import { useDay } from './useDay'

const renew = vi.fn()
let isOf: ReturnType<typeof useDay>

beforeEach(async () => {
  vi.useFakeTimers({ now: Date.parse('2026-03-16T18:30:00+08:00') })
  renew.mockClear()
  await showPage(defineComponent(() => ((isOf = useDay(renew)), () => '')))
})
afterEach(() => void vi.useRealTimers())

test.each([
  [undefined, 5.4, 5.6],
  ['2026-03-16 05:00:00', 10.4, 10.6],
])('figures of the day that began at %s are renewed once it is over', (begin, before, after) => {
  const hours = (count: number) => vi.advanceTimersByTime(count * 3_600_000)
  isOf(toValidDate(begin))
  hours(before)
  expect(renew).not.toHaveBeenCalled()
  hours(after - before)
  expect(renew).toHaveBeenCalledOnce()

  // asked for before the day was over, and here after it
  isOf(toValidDate('2026-03-15'))
  expect(renew).toHaveBeenCalledTimes(2)
  // so are the next: the phone's clock is fast
  isOf(toValidDate('2026-03-15'))
  hours(1)
  expect(renew).toHaveBeenCalledTimes(2)

  // the next day, on a page that nobody sees meanwhile
  isOf()
  hide(topPage())
  hours(30)
  expect(renew).toHaveBeenCalledTimes(2)
  show(topPage())
  expect(renew).toHaveBeenCalledTimes(3)
})
