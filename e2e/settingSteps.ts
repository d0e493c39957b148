/*
 * Finds rows, switches and dialogs on the top page by their role and name, and walks from page to
 * page by tapping rows. The walk to the settings builds on the others: it signs in, opens a page
 * by its route and follows the row from there.
 */
import type { Locator } from '@playwright/test'
import { expect, type Phone } from './app'
import { startApp } from './phone'
import type { Sandbox } from './sandbox'

export const row = ({ top }: Phone, name: string) => top.getByRole('button', { name })
export const switchOf = (phone: Phone, name: string) => row(phone, name).getByRole('switch')
export const isOn = (toggle: Locator, on: boolean) => expect(toggle).toHaveAttribute('aria-checked', String(on))
export const dialog = ({ top }: Phone) => top.getByRole('dialog')
export const answer = (phone: Phone, name: string) => dialog(phone).getByRole('button', { name, exact: true }).tap()
/**
 * The route is compared at its end only, so a caller may leave out how it begins.
 */
export const isAt = ({ top }: Phone, route: string) =>
  expect(top).toHaveAttribute('data-route', new RegExp(`${route}$`))

/** One page after the other, each by its row. */
export async function follow(phone: Phone, ...names: string[]) {
  for (const name of names) {
    // Read before the tap: a changed route is the proof that the next page is on top, where the
    // next name is looked up.
    const from = await phone.top.getAttribute('data-route')
    await row(phone, name).tap()
    await expect(phone.top).not.toHaveAttribute('data-route', from!)
    await phone.still()
  }
}

export async function openSettings(phone: Phone, account: string, os?: string) {
  if (os) await startApp(phone.page, `/?os=${os}`)
  await phone.signIn(account)
  await phone.open('/v2/pages/mine/index')
  await follow(phone, '设置')
}

export const sent = async (sandbox: Sandbox, path: string) =>
  (await sandbox.log()).filter((call) => call.path === path).map(({ params }) => params)
