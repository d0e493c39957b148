/*
 * Checks which drawing stands for a device, when the card falls back to it, and which taps on the
 * card reach its click handler.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import DeviceCard from './DeviceCard.vue'
import { devicePicture } from './devicePicture'

// Group numbers come as text or as number and must match alike. Group 2 is a printer just under
// type "1"; under type "2" it is drawn as a terminal.
test.each([
  [{ equipType: '1', groupType: 2 }, 'Printer'],
  [{ equipType: '1', groupType: '3' }, 'Speaker'],
  [{ equipType: '2', groupType: '2' }, 'Terminal'],
  [{ equipType: '2', groupType: 6 }, 'Plate'],
  [{ terType: '6' }, 'Plate'],
])('%o is drawn as a %s', (device, kind) => expect(devicePicture(device)).toContain(kind))

test("a model's picture that does not come gives way to ours", async () => {
  const picture = mount(DeviceCard, { props: { device: { equipImg: '/model.png' } } }).get('img')
  expect(picture.attributes('src')).toBe('/model.png')
  // Nothing is loaded here, so the error event is sent by hand. A device without type or group
  // falls to the terminal.
  await picture.trigger('error')
  expect(picture.attributes('src')).toContain('Terminal')
})

test.each([
  [false, 1],
  [true, 1],
  ['fixed', 0],
] as const)('with the tick %s, its row takes %i taps, and what stands under the row none', async (tick, taps) => {
  const onClick = vi.fn()
  const card = mount(DeviceCard, { props: { tick, onClick }, slots: { actions: '<button />' } })
  // A fixed tick counts as checked but takes no tap. The button in the slot is clicked as well,
  // and must not add to the count.
  await card.get(`[role=checkbox][aria-checked=${!!tick}]`).trigger('click')
  await card.get('button').trigger('click')
  expect(onClick).toHaveBeenCalledTimes(taps)
})
