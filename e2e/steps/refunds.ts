/*
 * Takes a refund from the home page's payment to the final question, without answering it.
 * `openRefund` has to come first, as `beginRefund` fills in the page it opens. The last tap, on
 * `confirm` with `question` as title, is the caller's, who can then count the requests with
 * `refunds`.
 */
import type { Locator } from '@playwright/test'
import { expect, tapTwice, type Phone } from '../app'
import type { Sandbox } from '../sandbox'
import { dialog, pageButton } from '../steps'

export const owner = '13800000002'
export const question = '你是否确认这笔退款操作？'
export const noResult = '未收到退款结果，请核对后再操作，避免重复退款'
export const detailRoute = 'v2/pages/workbenches/tran/TransactionDetail'

export const amount = ({ top }: Phone) => top.getByPlaceholder('请输入退款金额')
export const left = ({ top }: Phone) => top.locator('.row', { hasText: '原可退金额(元)' }).locator('.value')
export const confirm = (phone: Phone, title: string) => dialog(phone, title).getByRole('button', { name: '确认' })
export const refunds = async (sandbox: Sandbox) => (await sandbox.log()).filter(({ path }) => path.includes('635001'))

/** the latest payment on the home page */
export async function openTrade(phone: Phone) {
  // Passes over entries with a minus sign in their text and takes the first of the rest.
  await phone.top.locator('.trade', { hasNotText: '-' }).first().tap()
  await phone.still()
}
export async function openRefund(phone: Phone) {
  await openTrade(phone)
  await tapTwice(pageButton(phone, '退款'))
  await expect(left(phone)).toBeVisible()
}

/**
 * `tap` replaces only the tap on 确认, for instance by a double one; the digits are tapped singly.
 */
export async function typePassword(phone: Phone, password = '123456', tap = (key: Locator) => key.tap()) {
  await dialog(phone, '退款验证').getByLabel('管理密码').tap()
  for (const digit of password) await phone.top.locator('.keypad').getByText(digit, { exact: true }).tap()
  await tap(confirm(phone, '退款验证'))
}

/** up to the question */
export async function beginRefund(phone: Phone, sum = '1') {
  await amount(phone).fill(sum)
  await pageButton(phone, '确认').tap()
  await typePassword(phone)
  await expect(confirm(phone, question)).toBeVisible()
}
