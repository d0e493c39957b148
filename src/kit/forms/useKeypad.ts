import { computed, ref } from 'vue'
import { decimal } from '@/core/money'
import { StringUtils } from '@/core/texts'

/** A key beside the digits: "backspace", "clear", "confirm", or what it types. */
export interface Key {
  key: string
  text?: string
  /** the name of an icon, or the address of a picture */
  icon?: string
}

/** What a keypad writes into: whatever is set, keyed or not, only what `clean` makes of it stays. */
export function useKeypad(clean: (text: string) => string, start = '') {
  const text = ref(start)
  const keyed = computed({ get: () => text.value, set: (typed) => (text.value = clean(typed)) })
  /** empty, where `clean` would leave a "0" */
  const clear = () => void (text.value = '')
  return Object.assign(keyed, { clear })
}

/** One amount: at most two decimals, and a key that would lead above the limit does nothing. */
export function keyedAmount(text: string) {
  const amount = StringUtils.reg.formatterPNKeepDecimalLimit(text, 2)
  return decimal(amount).gt('99999999.99') ? amount.slice(0, -1) : amount
}

/** Amounts joined by "+". */
export function keyedSum(text: string) {
  const terms = text.replace(/^\++/, '').replace(/\++/g, '+').split('+')
  return terms
    .map((term) => {
      const [whole, ...decimals] = term.split('.')
      return decimals.length ? `${whole || 0}.${decimals.join('').slice(0, 2)}` : whole
    })
    .join('+')
}

/** A fourth column that ends an entry. */
export const confirmKeys = (text = '确认'): Key[] => [
  { key: 'backspace', icon: 'erase' },
  { key: 'confirm', text },
]
