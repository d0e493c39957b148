/*
 * Turns the wheels of a mounted date picker by synthetic touch and scroll events and checks which
 * day a confirm reports. Fake timers decide whether a wheel has come to rest when the next thing
 * happens, so the waits between turns are part of each case.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick, ref, useTemplateRef } from 'vue'
import { formatDate } from '@/core/dates'
import { seen, showPage } from '../testPage'
import QuorelDatetimePicker from './QuorelDatetimePicker.vue'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** A picker of days between 15 March 2024 and 26 December 2026, its last day. Without a layout a row is 1 high. */
async function openPicker() {
  const confirmed = vi.fn()
  const maxDate = ref('20261226')
  await showPage(
    defineComponent(() => {
      const picker = useTemplateRef<{ open: () => void }>('picker')
      return () => [
        h('button', { onClick: () => picker.value!.open() }, '打开'),
        h(QuorelDatetimePicker, {
          ref: 'picker',
          mode: 'date',
          value: '20261226',
          minDate: '20240315',
          maxDate: maxDate.value,
          onConfirm: ({ value }) => confirmed(formatDate(new Date(value), 'YYYY-MM-DD')),
        }),
      ]
    }),
  )
  seen('打开')!.click()
  await nextTick()
  const wheels = [...document.querySelectorAll<HTMLElement>('[role=listbox]')]
  /** by so many rows; it reports once it rests */
  function turn(wheel: number, rows: number) {
    // The scroll position has to change between the two touch events, as it does under a finger.
    for (const event of ['touchstart', 'scroll', 'touchend']) {
      if (event === 'scroll') wheels[wheel]!.scrollTop += rows
      wheels[wheel]!.dispatchEvent(new Event(event))
    }
  }
  return { turn, maxDate, confirmed }
}

// The waits of 60 ms let the second wheel turn before the first has settled. Its two turns add up:
// December less five is July.
test('a wheel turns on while another one comes to rest', async () => {
  const { turn, confirmed } = await openPicker()
  turn(0, -1)
  await vi.advanceTimersByTimeAsync(60)
  turn(1, -4)
  await vi.advanceTimersByTimeAsync(60)
  turn(1, -1)
  await vi.advanceTimersByTimeAsync(200)
  seen('确认')!.click()
  expect(confirmed).toHaveBeenLastCalledWith('2025-07-26')
})

// No time passes before the confirm, so no wheel has reported yet. December is the twelfth row in
// 2026 but the tenth in 2024, so a kept row number would give the wrong month.
test('a confirm takes the wheels as they stand, though the months of that year begin in March', async () => {
  const { turn, confirmed } = await openPicker()
  turn(0, -2)
  turn(2, -6)
  seen('确认')!.click()
  expect(confirmed).toHaveBeenLastCalledWith('2024-12-20')
})

// The value handed in is still the 26th, so falling back to it would lose the turn to the 20th.
test('a limit that moves leaves what has been turned', async () => {
  const { turn, maxDate, confirmed } = await openPicker()
  turn(2, -6)
  await vi.advanceTimersByTimeAsync(200)
  maxDate.value = '20261227'
  await nextTick()
  seen('确认')!.click()
  expect(confirmed).toHaveBeenLastCalledWith('2026-12-20')
})
