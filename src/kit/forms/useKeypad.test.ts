/*
 * Taps keys on a mounted `Keypad` and compares the text that `useKeypad` holds at the end. Each
 * key passes through `keyedAmount` or `keyedSum`, so a case tests the whole path and not just the
 * last cleaning.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import Keypad from './Keypad.vue'
import { keyedAmount, keyedSum, useKeypad } from './useKeypad'

const keysOf = (text: string) => text.split(' ').map((key) => ({ '<': '退格', C: '清除' })[key] ?? key)

// A ninth 9 would make 999999999, above the limit, so it is dropped. In the sum, "12++" shrinks to
// "12+", "." becomes "0.", and digits after "0.55" change nothing.
test.each<[string, (text: string) => string, string]>([
  ['1 2 . 3 4 5', keyedAmount, '12.34'],
  ['0 0 7', keyedAmount, '7'],
  ['. 5', keyedAmount, '0.5'],
  ['9 9 9 9 9 9 9 9 . 9 9 9', keyedAmount, '99999999.99'],
  ['9 9 9 9 9 9 9 9 9', keyedAmount, '99999999'],
  ['5 <', keyedAmount, '0'],
  ['+ 1 2 + + . 5 . 5 0 5', keyedSum, '12+0.55'],
  ['0 1 + 2 <', keyedSum, '01+'],
  ['1 + C 3', keyedSum, '3'],
])('%s keyed', async (keys, clean, expected) => {
  const text = useKeypad(clean)
  const keypad = mount({
    components: { Keypad },
    setup: () => ({
      text,
      side: [
        { key: 'backspace', text: '退格' },
        { key: 'clear', text: '清除' },
        { key: 'confirm', text: '收款' },
      ],
    }),
    template: `<Keypad v-model="text" :extra="['.', '+']" :side />`,
  })
  for (const key of keysOf(keys)) {
    const button = keypad.findAll('button').find((b) => b.text() === key)!
    // One tap is a `pointerdown` and then a `click`, and together they must type the key once.
    await button.trigger('pointerdown')
    await button.trigger('click', { detail: 1 })
  }
  expect(text.value).toBe(expected)
})
