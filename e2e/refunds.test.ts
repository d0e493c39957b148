import { expect, test, type Phone } from './app'
import type { Sandbox } from './sandbox'

const owner = '13800000002'
const detailRoute = 'v2/pages/workbenches/tran/TransactionDetail'

/** on the page itself, not in a dialog that may still be closing */
const button = ({ top }: Phone, name: string) => top.locator('.content').getByRole('button', { name, exact: true })
const amount = ({ top }: Phone) => top.getByPlaceholder('请输入退款金额')
const left = ({ top }: Phone) => top.locator('.row', { hasText: '原可退金额(元)' }).locator('.value')
const dialog = ({ top }: Phone, title: string) => top.getByRole('dialog').filter({ hasText: title })
const confirm = (phone: Phone, title: string) => dialog(phone, title).getByRole('button', { name: '确认' })
const refunds = async (sandbox: Sandbox) => (await sandbox.log()).filter(({ path }) => path.includes('635001'))

/** the latest payment on the home page */
async function openTrade(phone: Phone) {
  await phone.top.locator('.trade', { hasNotText: '-' }).first().tap()
  await phone.still()
}
async function openRefund(phone: Phone) {
  await openTrade(phone)
  await button(phone, '退款').dblclick()
  await expect(left(phone)).toBeVisible()
}

async function typePassword(phone: Phone, password = '123456') {
  await dialog(phone, '退款验证').getByText('请输入管理密码').tap()
  for (const digit of password) await phone.top.locator('.keypad').getByText(digit, { exact: true }).tap()
  await confirm(phone, '退款验证').tap()
}

test('part of an old payment goes back, and the rest can still be refunded', async ({ phone }) => {
  const { top } = phone
  const takings = top.locator('.day').first().locator('header')
  const openList = () => phone.open('/v2/pages/workbenches/tran/TransactionList')
  await phone.signIn(owner)
  await openList()
  const before = await takings.innerText()

  const day = top.locator('.day').nth(28)
  await day.locator('header').tap()
  const trade = day.locator('.trade', { hasText: '+' }).first()
  const paid = Number((await trade.locator('b').innerText()).replace(/[+,]/g, ''))
  await trade.tap()
  await button(phone, '退款').tap()
  await expect(left(phone)).toHaveText(`${paid.toFixed(2)}元`)
  await button(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请输入退款金额')
  await amount(phone).fill('2.5')
  await button(phone, '确认').tap()
  await typePassword(phone)
  await confirm(phone, '你是否确认这笔退款操作？').tap()
  await expect(top).toHaveAttribute('data-route', detailRoute)
  await expect(top.locator('h2')).toHaveText('-2.50')

  await button(phone, '返回').tap()
  await expect(left(phone)).toHaveText(`${(paid - 2.5).toFixed(2)}元`)
  await expect(amount(phone)).toHaveValue('')
  await amount(phone).fill('1')
  await button(phone, '确认').tap()
  await expect(dialog(phone, '退款验证')).toContainText('请输入管理密码')

  await openList()
  await expect(takings).not.toHaveText(before)
  await expect(top.locator('.trade').first()).toContainText('-2.50')
  await phone.open('/pages/workbenches/refund/refundRecord/refundRecord')
  await expect(top.getByText('2.50元')).toBeVisible()
})

test('a double tap refunds once', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openRefund(phone)
  await amount(phone).fill('1')
  await button(phone, '确认').dblclick()
  await typePassword(phone)
  await confirm(phone, '你是否确认这笔退款操作？').dblclick()
  await expect(phone.top.locator('h2')).toHaveText('-1.00')
  expect(await refunds(sandbox)).toHaveLength(1)
})

test('nothing goes back with a wrong password', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openRefund(phone)
  await button(phone, '全部').tap()
  await button(phone, '确认').tap()
  await confirm(phone, '退款验证').tap()
  await expect(phone.toast).toHaveText('请输入管理密码')
  await typePassword(phone, '654321')
  await expect(phone.toast).toContainText('管理密码错误')
  await expect(dialog(phone, '退款验证')).toContainText('●●●●●●')
  await expect(dialog(phone, '退款确认')).toHaveCount(0)
  expect(await refunds(sandbox)).toEqual([])
})

test('a clerk without the power is offered no refund', async ({ phone }) => {
  await phone.signIn('13800000004')
  await phone.top.locator('.trade').first().tap()
  await expect(phone.top.getByText('交易单号')).toBeVisible()
  await expect(button(phone, '退款')).toHaveCount(0)
})

test('before a refund there must be a manager password', async ({ phone }) => {
  await phone.signIn('13800000005')
  await openTrade(phone)
  await button(phone, '退款').tap()
  await dialog(phone, '请设置好管理员密码后再进行退款').getByRole('button', { name: '设置' }).tap()
  await expect(phone.top).toHaveAttribute('data-route', 'v2/pages/settings/safe/update-manager-pwd')
})

test('before a refund there must be some of the quota left', async ({ phone, sandbox }) => {
  await sandbox.set({ refundQuota: { day: 0, month: 50_000 } })
  await phone.signIn(owner)
  await openTrade(phone)
  await button(phone, '退款').tap()
  await confirm(phone, '退款额度不足').tap()
  await expect(phone.top).toHaveAttribute('data-route', detailRoute)
})

test('who tries again after a lost answer learns that the money has gone back', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openRefund(phone)
  const rest = `${(Number.parseFloat(await left(phone).innerText()) - 1).toFixed(2)}元`
  await sandbox.fail({ path: '635001', kind: 'lost' })
  await amount(phone).fill('1')
  await button(phone, '确认').tap()
  await typePassword(phone)
  await confirm(phone, '你是否确认这笔退款操作？').tap()
  await expect(phone.toast).toHaveText('网络连接异常，请检查网络')

  await button(phone, '确认').tap()
  await confirm(phone, `可退金额已变为${rest}`).tap()
  await expect(left(phone)).toHaveText(rest)
  await expect(amount(phone)).toHaveValue('')
  expect(await refunds(sandbox)).toHaveLength(1)
})
