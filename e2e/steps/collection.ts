/*
 * Types on the keypad with one tap per character, and `collect` holds the code up before 收款 is
 * tapped.
 */
import type { Phone } from '../app'
import { button, go, holdUp } from '../steps'

export async function key(phone: Phone, keys: string) {
  for (const one of keys) await button(phone, one).tap()
}

/** From the keypad to the result. */
export async function collect(phone: Phone, keys: string, code: string) {
  await key(phone, keys)
  await holdUp(phone, code)
  await go(phone, button(phone, '收款'))
}
