/*
 * Reads switches by their `aria-checked` state and opens the settings page; a given `os` restarts
 * the app first, because `openMine` must work in the restarted one.
 */
import type { Locator } from '@playwright/test'
import { expect, type Phone } from '../app'
import { startApp } from '../phone'
import { go, openMine, row } from '../steps'

export const switchOf = (phone: Phone, label: string) => row(phone, label).getByRole('switch')
export const isOn = (toggle: Locator, on: boolean) => expect(toggle).toHaveAttribute('aria-checked', String(on))

export async function openSettings(phone: Phone, account: string, os?: string) {
  if (os) await startApp(phone.page, `/?os=${os}`)
  await openMine(phone, account)
  await go(phone, '设置')
}
