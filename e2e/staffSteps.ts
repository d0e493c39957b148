/*
 * Finds things on the top page and performs steps that staff tests share. The finders return lazy
 * locators, so they may be built before the element exists. openList signs in first and then opens
 * the list, from which go walks on.
 */
import type { Locator } from '@playwright/test'
import type { Phone } from './app'
import type { Sandbox } from './sandbox'

export const folder = 'v2/pages/workbenches/staffManage'

/** on the page itself, not in a dialog that may still be closing */
export const button = ({ top }: Phone, name: string) =>
  top.locator('.content').getByRole('button', { name, exact: true })
export const inDialog = ({ top }: Phone, name: string) => top.getByRole('dialog').getByRole('button', { name })
export const row = ({ top }: Phone, label: string) => top.locator('.row', { hasText: label })
export const card = ({ top }: Phone, text: string) => top.locator('.card', { hasText: text })
export const tick = ({ top }: Phone, name: string | RegExp) => top.getByRole('checkbox', { name })

/** a tap that leads to another page */
export async function go(phone: Phone, target: Locator) {
  // Read before the tap, which changes it. The wait below compares routes, so a target page with
  // the same route as this one would never be noticed.
  const from = await phone.top.getAttribute('data-route')
  await target.tap()
  await phone.page.locator(`.page[data-top]:not([data-route="${from}"])`).waitFor()
  await phone.still()
}

export async function openList(phone: Phone, account = '13800000001') {
  await phone.signIn(account)
  await phone.open(`/${folder}/index`)
}

export async function searchFor({ top }: Phone, text: string) {
  await top.getByRole('searchbox').fill(text)
  await top.getByRole('searchbox').press('Enter')
}

/** what was sent to this path, in order */
export const sent = async (sandbox: Sandbox, name: string) =>
  (await sandbox.log()).filter(({ path }) => path.endsWith(`/${name}`)).map(({ params }) => params)
