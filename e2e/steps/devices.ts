import type { Phone } from '../app'
import { button, card, row, searchFromBar } from '../steps'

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

/** a row of a device's settings, from the device list */
export async function openSetting(phone: Phone, serial: string, label: string) {
  await searchFromBar(phone, serial)
  await tapOnCard(phone, serial, '设置')
  await row(phone, label).tap()
  await phone.still()
}
