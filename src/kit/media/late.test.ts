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
