/*
 * Follows one tick through a changing list: its id is kept while the row is away, so `row` turns
 * undefined and later returns.
 */
import { expect, test } from 'vitest'
import { ref } from 'vue'
import { useTick } from './useTick'

test('only a row on the list is chosen; it is so again once it is back', () => {
  const rows = ref(['新桥五金', '青禾'])
  const tick = useTick(
    () => rows.value,
    (row) => row,
    '金源',
  )
  expect(tick.row).toBeUndefined()
  tick.set('新桥五金')
  rows.value = ['青禾']
  expect(tick.row).toBeUndefined()
  rows.value = ['新桥五金', '青禾']
  expect(tick.row).toBe('新桥五金')
  tick.set()
  expect(tick.row).toBeUndefined()
})
