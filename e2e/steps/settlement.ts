/*
 * Works the settlement pages' keypad and the buttons on a merchant's card.
 */
import { expect, type Phone } from '../app'
import { arrive } from '../steps'

export const merchantCard = ({ top }: Phone, name: string) => top.getByRole('group', { name })

/** "<" is the delete key. */
export async function key({ top }: Phone, keys: string) {
  for (const one of keys)
    await top
      .locator('.keypad')
      .getByRole('button', { name: one === '<' ? '删除' : one, exact: true })
      .tap()
}

/** In the settle list, which is scrolled until the merchant has come. */
export async function tapOnCard(phone: Phone, merchant: string, name: '提现' | '设置') {
  await arrive(phone, '/settle/index')
  // Scrolling to the last card lets the list grow, so both steps repeat until the merchant is
  // there exactly once. The 500 ms limit keeps each try short, so the next scroll comes soon.
  await expect(async () => {
    await phone.top.locator('.merchant').last().scrollIntoViewIfNeeded()
    await expect(merchantCard(phone, merchant)).toHaveCount(1, { timeout: 500 })
  }).toPass()
  await merchantCard(phone, merchant).getByRole('button', { name }).tap()
}
