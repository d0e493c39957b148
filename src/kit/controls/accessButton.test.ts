/*
 * Taps a mounted button under fake timers and counts the click events it has emitted so far, while
 * a spy on the app's permission check records the menu keys.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import QuorelAccessButton from './QuorelAccessButton.vue'
import { uiKitConfig } from './uiKitConfig'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('two taps within a second are one click, and a refused feature has none', async () => {
  const check = vi.spyOn(uiKitConfig, 'accessButtonClick')
  const button = mount(QuorelAccessButton, { props: { menukey: 'TMR', text: '提现' } })
  const tapAfter = async (wait: number) => {
    await vi.advanceTimersByTimeAsync(wait)
    await button.trigger('click')
    // Moves no time, but lets the promise of the check settle, so that its click is counted.
    await vi.advanceTimersByTimeAsync(0)
    return button.emitted('click')?.length ?? 0
  }
  expect(await tapAfter(0)).toBe(1)
  expect(await tapAfter(999)).toBe(1)
  // 999 + 1 ms after the first tap; the dropped one did not prolong the wait.
  expect(await tapAfter(1)).toBe(2)
  expect(check.mock.calls).toEqual([['TMR'], ['TMR']])

  check.mockRejectedValue({ code: '150110' })
  expect(await tapAfter(1000)).toBe(2)

  await button.setProps({ menukey: '', disabled: true })
  expect(await tapAfter(1000)).toBe(2)
})
