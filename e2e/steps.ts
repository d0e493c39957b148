import { expect, type Phone } from './app'
import type { Sandbox } from './sandbox'

// What the journeys of any area look at and do.

export const button = ({ top }: Phone, name: string) => top.getByRole('button', { name, exact: true })
export const card = ({ top }: Phone, text: string) => top.locator('.card', { hasText: text })
export const row = ({ top }: Phone, label: string) => top.locator('.row', { hasText: label })
export const tick = ({ top }: Phone, name: string | RegExp) => top.getByRole('checkbox', { name })
export const inDialog = ({ top }: Phone, name: string) =>
  top.getByRole('dialog').getByRole('button', { name, exact: true })

/** the fields of each request whose path ends so */
export const sent = async (sandbox: Sandbox, end: string) =>
  (await sandbox.log()).filter(({ path }) => path.endsWith(end)).map(({ params }) => params)

/** Taps what leads to another page, by a part of its words. */
export async function go(phone: Phone, ...names: string[]) {
  for (const name of names) {
    const from = await phone.top.getAttribute('data-route')
    await phone.top.getByRole('button', { name }).first().tap()
    await expect(phone.top).not.toHaveAttribute('data-route', from!)
    await phone.still()
  }
}

/** Waits for the page whose route ends so. */
export async function arrive(phone: Phone, end: string) {
  await expect(phone.top).toHaveAttribute('data-route', new RegExp(`${end}$`))
  await phone.still()
}

export async function openTab(phone: Phone, name: string) {
  await phone.top.locator('.tabs').getByText(name).tap()
  await phone.still()
}

export async function openMine(phone: Phone, account = '13800000001') {
  await phone.signIn(account)
  await openTab(phone, '我的')
}

/** an entry of the header's menu */
export async function fromMenu(phone: Phone, entry: string) {
  await button(phone, '更多').tap()
  await go(phone, entry)
}

/** in the search field that is there */
export async function search(phone: Phone, text: string) {
  const field = phone.top.getByRole('searchbox').last()
  await field.fill(text)
  await field.press('Enter')
}
