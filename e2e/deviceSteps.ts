import type { Phone } from './app'
import type { Sandbox } from './sandbox'

export const button = ({ top }: Phone, name: string) => top.getByRole('button', { name, exact: true })
export const card = ({ top }: Phone, text: string) => top.locator('.card', { hasText: text })
export const row = ({ top }: Phone, label: string) => top.locator('.row', { hasText: label })

/** the fields of each request whose path ends so */
export const sent = async (sandbox: Sandbox, end: string) =>
  (await sandbox.log()).filter(({ path }) => path.endsWith(end)).map(({ params }) => params)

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
