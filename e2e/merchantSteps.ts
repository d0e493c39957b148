/*
 * Steps shared by tests of the merchant pages. They act on the page on top and, except for
 * `search`, end by waiting until the phone is still. A move is recognised by the page's
 * data-route.
 */
import { expect, type Phone } from './app'

export { button, row, sent } from './deviceSteps'

/** What leads to another page, by a part of its words. */
export async function go(phone: Phone, ...names: string[]) {
  for (const name of names) {
    // Read before the tap, because the wait below compares with it: a button that leaves the route
    // unchanged makes the step fail.
    const from = await phone.top.getAttribute('data-route')
    await phone.top.getByRole('button', { name }).first().tap()
    await expect(phone.top).not.toHaveAttribute('data-route', from!)
    await phone.still()
  }
}

/** Waits for the page whose route ends so. */
export async function arrive(phone: Phone, end: string) {
  // `end` becomes part of a pattern, so characters special to regular expressions keep their
  // meaning.
  await expect(phone.top).toHaveAttribute('data-route', new RegExp(`${end}$`))
  await phone.still()
}

export async function openTab(phone: Phone, name: string) {
  await phone.top.getByText(name, { exact: true }).last().tap()
  await phone.still()
}

export async function openMine(phone: Phone, account = '13800000001') {
  await phone.signIn(account)
  await openTab(phone, '我的')
}

export async function fromMenu(phone: Phone, entry: string) {
  await phone.top.getByRole('button', { name: '更多' }).tap()
  await go(phone, entry)
}

export async function search(phone: Phone, text: string) {
  const field = phone.top.getByRole('searchbox').last()
  await field.fill(text)
  await field.press('Enter')
}
