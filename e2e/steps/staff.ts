/*
 * Drives staff management from the list to a half-filled clerk form and the device picker.
 * `beginClerk` leaves the form unsent, so that the caller can add to it and submit it.
 */
import { expect, type Phone } from '../app'
import { go, pageButton, row, tick } from '../steps'

export const folder = 'v2/pages/workbenches/staffManage'

export async function openList(phone: Phone, account = '13800000001') {
  await phone.signIn(account)
  await phone.open(`/${folder}/index`)
}

export const chief = '13800016001'
export const value = (phone: Phone, label: string) => row(phone, label).locator('.value')
/**
 * Takes the word characters after 密码 and either kind of colon, so "密码:ab12" gives "ab12". It
 * throws if the dialog holds no such text.
 */
export const shownPassword = async ({ top }: Phone) =>
  /密码[:：](\w+)/.exec(await top.getByRole('dialog').innerText())![1]!

export async function beginClerk(phone: Phone, merchants: string[]) {
  await pageButton(phone, '添加').tap()
  await go(phone, phone.top.getByRole('dialog').getByText('店员', { exact: true }))
  await go(phone, row(phone, '所属商户'))
  for (const name of merchants) await tick(phone, name).tap()
  await go(phone, pageButton(phone, '确认'))
  await phone.top.getByLabel('员工名称').fill('周知夏')
  await phone.top.getByLabel('管理员密码').fill('246810')
}
/** A text unfolds its group, a pattern ticks. */
export async function chooseDevices(phone: Phone, ...names: (string | RegExp)[]) {
  // Names are handled in order, so a group's text must stand before the pattern of a device inside
  // it.
  for (const name of names) {
    if (typeof name === 'string') await phone.top.getByText(name).tap()
    else
      await tick(phone, name)
        .tap()
        .then(() => expect(tick(phone, name).first()).toBeChecked())
  }
  await go(phone, pageButton(phone, '确认'))
}
export async function edit(phone: Phone, loginName: string) {
  await go(phone, phone.top.locator('.card-row', { hasText: loginName }).getByRole('button', { name: '编辑资料' }))
}
