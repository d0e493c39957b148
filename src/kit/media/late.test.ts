/*
 * Checks `late` with a loader that fails once and then delivers. One test recovers by a tap in the
 * same page, the other by mounting a second page.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { late } from './late'

test('what did not load says so, and comes at a tap', async () => {
  const load = vi
    .fn()
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue({ default: () => '码' })
  const place = mount({ components: { Code: late(load) }, template: '<div><Code /></div>' })
  await vi.waitFor(() => expect(place.text()).toBe('加载失败，点击重试'))
  await place.get('button').trigger('click')
  await vi.waitFor(() => expect(place.text()).toBe('码'))
})

test('what did not load is asked for again by the next page that shows it', async () => {
  const load = vi
    .fn()
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue({ default: () => '码' })
  // Both mounts must share this one wrapped component, because the retry is kept in it; the second
  // mount calls that retry without a tap.
  const page = { components: { Code: late(load) }, template: '<div><Code /></div>' }
  const first = mount(page)
  await vi.waitFor(() => expect(first.text()).toBe('加载失败，点击重试'))
  const next = mount(page)
  await vi.waitFor(() => expect(next.text()).toBe('码'))
})
