/*
 * Shared steps that lead a test from the home page to the devices and their settings. openSetting
 * builds on searchFor and tapOnCard, and needs the device list on top when it starts.
 */
import type { Phone } from './app'
import { button, card, row } from './steps'

/** from the home page */
export async function openDevices(phone: Phone, account = '13800000001') {
  await phone.signIn(account)
  await button(phone, '收款码').tap()
  await phone.still()
}

export async function tapOnCard(phone: Phone, serial: string, name: string) {
  await card(phone, serial).getByRole('button', { name }).tap()
  await phone.still()
}

/** what opens or closes a page */
export async function goBy(phone: Phone, name: string) {
  // The current page is remembered before the tap. The wait ends when that very element has left
  // the document or lost data-top; looked up after the tap, top could already be the new page.
  const left = await phone.top.elementHandle()
  await button(phone, name).tap()
  await phone.page.waitForFunction((page) => !page?.isConnected || !page.hasAttribute('data-top'), left)
  await phone.still()
}

export async function searchFor(phone: Phone, text: string) {
  await phone.top.getByRole('search').tap()
  await phone.top.getByRole('searchbox').fill(text)
  await phone.still()
  await phone.top.getByRole('searchbox').press('Enter')
}

/** a tool of the workbench */
export async function openTool(phone: Phone, name: string) {
  await phone.page.getByText('经营工具', { exact: true }).last().tap()
  await phone.top.getByText(name, { exact: true }).tap()
  await phone.still()
}

/** a row of a device's settings, from the device list */
export async function openSetting(phone: Phone, serial: string, label: string) {
  await searchFor(phone, serial)
  await tapOnCard(phone, serial, '设置')
  await row(phone, label).tap()
  await phone.still()
}
