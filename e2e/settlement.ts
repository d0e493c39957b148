/*
 * Finds and taps things on the page a phone shows, and reads from the sandbox's log what was
 * requested. The locators look inside `top`, mostly within its content, while a dialog is sought
 * in the whole of it. They are lazy, so a test can make one before its element exists.
 */
import { expect, type Phone } from './app'
import type { Sandbox } from './sandbox'

// What the journeys of settlement share.

export const dialog = ({ top }: Phone, text: string) => top.getByRole('dialog').filter({ hasText: text })
export const button = ({ top }: Phone, name: string) =>
  top.locator('.content').getByRole('button', { name, exact: true })
export const row = ({ top }: Phone, label: string) => top.locator('.content .row', { hasText: label })
export const card = ({ top }: Phone, name: string) => top.getByRole('group', { name })

/** Taps a button of the dialog that says this. */
export const answer = (phone: Phone, text: string, name = '确认') =>
  dialog(phone, text).getByRole('button', { name, exact: true }).tap()

export const isOn = ({ top }: Phone, page: string) => expect(top).toHaveAttribute('data-route', new RegExp(`/${page}$`))

/**
 * The name must be the whole last part of the path: 'b' finds '/a/b' but not '/a/cb'.
 */
export const sent = async (sandbox: Sandbox, name: string) =>
  (await sandbox.log()).filter(({ path }) => path.endsWith(`/${name}`)).map(({ params }) => params)

/** "<" is the delete key. */
export async function key({ top }: Phone, keys: string) {
  // Taps run one after another, so '12<' is 1, 2, then 删除, which leaves 1.
  for (const one of keys)
    await top
      .locator('.keypad')
      .getByRole('button', { name: one === '<' ? '删除' : one, exact: true })
      .tap()
}

export async function openMenu(phone: Phone, name: string) {
  await phone.top.getByText('经营工具', { exact: true }).tap()
  // Without this wait the name could be tapped on the page that is being left.
  await isOn(phone, 'workbenchIndex')
  await phone.top.getByText(name, { exact: true }).tap()
}

/** In the settle list, which is scrolled until the merchant has come. */
export async function tapOnCard(phone: Phone, merchant: string, name: '提现' | '设置') {
  await isOn(phone, 'settle/index')
  // Scrolling to the last merchant lets a growing list bring more, so it is repeated with each
  // try. The short timeout keeps a missing card from holding up the next scroll.
  await expect(async () => {
    await phone.top.locator('.merchant').last().scrollIntoViewIfNeeded()
    await expect(card(phone, merchant)).toHaveCount(1, { timeout: 500 })
  }).toPass()
  await card(phone, merchant).getByRole('button', { name }).tap()
}
