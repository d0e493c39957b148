import type { Locator } from '@playwright/test'
import { expect, type Phone } from './app'
import type { Sandbox } from './sandbox'

// What the journeys of any area look at and do.

export const button = ({ top }: Phone, name: string) => top.getByRole('button', { name, exact: true })
/** on the page itself, not in a dialog that may still be closing */
export const pageButton = ({ top }: Phone, name: string) =>
  top.locator('.content').getByRole('button', { name, exact: true })
export const card = ({ top }: Phone, text: string) => top.locator('.card', { hasText: text })
export const row = ({ top }: Phone, label: string) => top.locator('.row', { hasText: label })
export const tick = ({ top }: Phone, name: string | RegExp) => top.getByRole('checkbox', { name })
export const textbox = ({ top }: Phone, name: string) => top.getByRole('textbox', { name })

/** a dialog or a sheet; with a text, the one that says it */
export const dialog = ({ top }: Phone, text?: string) => top.getByRole('dialog').filter({ hasText: text })
export const inDialog = (phone: Phone, name: string) => dialog(phone).getByRole('button', { name, exact: true })
/** Until no dialog is left, not even a closing one: only then does its page hear the answer, and take a tap. */
export const dialogsGone = ({ top }: Phone) => expect(top.locator('[role=dialog]')).toHaveCount(0)
/** Taps a button of the dialog that says this. */
export const answer = (phone: Phone, text: string, name = '确认') =>
  dialog(phone, text).getByRole('button', { name, exact: true }).tap()

/** the fields of each request whose path ends so */
export const sent = async (sandbox: Sandbox, end: string) =>
  (await sandbox.log()).filter(({ path }) => path.endsWith(end)).map(({ params }) => params)
export const lastSent = async (sandbox: Sandbox, end: string) => (await sent(sandbox, end)).at(-1)

/** Taps what opens or closes a page, one after the other; a text is a part of a button's words. */
export async function go(phone: Phone, ...targets: (string | Locator)[]) {
  for (const target of targets) {
    const left = await phone.top.elementHandle()
    await (typeof target === 'string' ? phone.top.getByRole('button', { name: target }).first() : target).tap()
    await phone.page.waitForFunction((page) => !page?.isConnected || !page.hasAttribute('data-top'), left)
    await phone.still()
  }
}

/** Waits for the page whose route ends so. */
export async function arrive(phone: Phone, end: string) {
  await expect(phone.top).toHaveAttribute('data-route', new RegExp(`${end}$`))
  await phone.still()
}

/** As a phone does whose owner reads large letters. */
export const enlargeLetters = ({ page }: Phone) =>
  page.addStyleTag({ content: '#app { -webkit-text-size-adjust: 130% !important }' })

/** A thumb that pulls the page down for fresh figures. */
export async function pullDown(from: Locator) {
  for (const [type, clientY] of Object.entries({ touchstart: 100, touchmove: 300, touchend: 300 }))
    await from.dispatchEvent(type, { touches: [{ identifier: 0, clientX: 100, clientY }] })
}

export async function openTab(phone: Phone, name: string) {
  await phone.top.locator('.tabs').getByText(name).tap()
  await phone.still()
}

export async function openMine(phone: Phone, account = '13800000001') {
  await phone.signIn(account)
  await openTab(phone, '我的')
}

/** a tool of the workbench */
export async function openTool(phone: Phone, name: string) {
  await openTab(phone, '经营工具')
  await arrive(phone, '/workbenchIndex')
  await go(phone, phone.top.getByText(name, { exact: true }))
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

/** in the field that a tap on the search bar brings */
export async function searchFromBar(phone: Phone, text: string) {
  await phone.top.getByRole('search').tap()
  await phone.top.getByRole('searchbox').waitFor()
  await phone.still()
  await search(phone, text)
}

/** A code for the scanner to see; undefined: it waits for its user. */
export const holdUp = ({ page }: Phone, scanned?: string) =>
  page.evaluate(
    (scanned) => void Object.assign(window.__phone!, { scanned, permissions: { camera: 1, microphone: 1 } }),
    scanned,
  )

/** on the page that begins a face check */
export async function showFace(phone: Phone, verdict: string) {
  await button(phone, '开始人脸识别').tap()
  await phone.page.frameLocator('iframe').getByRole('button', { name: verdict }).tap()
}
