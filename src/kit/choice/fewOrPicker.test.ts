/*
 * Mounts FewOrPicker and checks what it emits and draws. Three items show as ticks; four items,
 * three with `most` 2, or none in a scope become one row that emits `pick`.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import FewOrPicker from './FewOrPicker.vue'

/**
 * Each character becomes the id of an item or of a chosen one. `props` is spread last, so a test
 * can replace `items`.
 */
const block = (items: string, chosen: string, props = {}) =>
  mount(FewOrPicker, {
    props: { title: '商户', items: [...items].map((id) => ({ id })), modelValue: [...chosen], ...props },
  })

test.each([
  [{}, 'b', 'ba'],
  [{}, 'a', ''],
  [{ keepOne: true }, 'ab', 'b'],
  [{ keepOne: true }, 'a', 'a'],
  [{ scope: 'merchant' }, '', 'a'],
  [{ scope: 'merchant' }, 'a', 'a'],
  [{ scope: 'merchant' }, 'x', 'a'],
  [{ scope: 'merchant' }, 'xa', 'a'],
  [{}, 'xa', ''],
])('%o: a tap on a turns "%s" into "%s"', async (props, before, after) => {
  const shown = block('abc', before, props)
  await shown.get('[role=checkbox]').trigger('click')
  // No event counts as no change, so a tap that must keep the last tick passes with or without
  // one. The "x" that the list lacks is gone after the tap.
  expect(shown.emitted('update:modelValue')?.[0]?.[0] ?? [...before]).toEqual([...after])
})

test('only in a scope does none mean all', () => {
  expect(block('abc', '', { scope: 'store' }).findAll('[aria-checked=true]')).toHaveLength(3)
  expect(block('abc', '').findAll('[aria-checked=true]')).toHaveLength(0)
})

test.each([
  ['abcd', '', {}, '已选择0个'],
  ['abc', 'ab', { most: 2, scope: 'store' }, '已选择2家门店'],
  ['', '', { scope: 'merchant' }, '已选择全部商户'],
])('of "%s" with "%s" chosen, a row leads to the picker', async (items, chosen, props, said) => {
  const shown = block(items, chosen, props)
  // Whitespace goes first, so that the template's layout does not matter.
  expect(shown.text().replace(/\s/g, '')).toBe(`商户${said}`)
  await shown.get('[role=button]').trigger('click')
  expect(shown.emitted('pick')).toHaveLength(1)
})

// Only neighbours link: in "xyx" the two x rows are apart and stay unmarked. A space is trimmed to
// an empty chain.
test.each([
  ['xxy', ['连锁 linked', 'linked', '']],
  [' xx', ['', '连锁 linked', 'linked']],
  ['xyx', ['', '', '']],
])('neighbours of one chain hang together: "%s"', (chains, drawn) => {
  const items = [...chains].map((chain, i) => ({ id: `${i}`, name: '店', chain: chain.trim() }))
  const rows = block('', '', { items }).findAll('[role=checkbox]')
  const marks = rows.map((row) => [row.text().includes('连锁') && '连锁', row.find('.link').exists() && 'linked'])
  expect(marks.map((words) => words.filter(Boolean).join(' '))).toEqual(drawn)
})
