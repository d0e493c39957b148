/*
 * Browser tests for the service once it has been opened, and for the pages around it: automatic
 * renewal, order records, messages, partner pages, the sample invoice and the entry. The sandbox
 * loses, fails or holds single requests and moves the clock, while the tests compare what the
 * screen claims with what was sent. The renewal test carries its state from step to step, so its
 * request counts depend on the order of the steps.
 */
import { custIdOf } from '../sandbox/data/merchants'
import { expect, tapTwice, test } from './app'
import {
  answer,
  arrive,
  button,
  card,
  dialog,
  go,
  lastSent,
  openTab,
  openTool,
  pageButton,
  row,
  sent,
  tick,
} from './steps'
import { afterAudit, confirm, detail, enter, entry, order, shops, status, visit } from './steps/open-shop'

/**
 * Switching on and switching off both go through this request, so the counts in the renewal test
 * add up: one after the first switch, two after the second, four at the last.
 */
const renew = '630236'

test('renewal goes on and off, and is never shown as what it may not be', async ({ phone, sandbox }) => {
  const renewal = row(phone, '自动续费：')
  await enter(phone, 'standard', '/Opened')
  await go(phone, '2026.03.31 到期')
  // Switching on takes an option and a consent; switching off, further down, is a single tap on
  // the same row.
  async function turnOn(option: string) {
    await renewal.tap()
    await tick(phone, option).tap()
    await tick(phone, '同意以下协议').tap()
    await answer(phone, '开启自动续费')
  }
  await turnOn('连续包年')
  await expect(renewal).toHaveText('自动续费：已开启 (包年模式)')
  expect(await lastSent(sandbox, renew)).toMatchObject({ AUTO_RENEWAL: '2', OPER_ID: '13800000001' })

  await sandbox.fail({ path: renew, kind: 'lost' })
  // Two taps and a lost answer must still make one request, which brings the total to two. A
  // repeat would switch it on again or raise the count.
  await tapTwice(renewal)
  await expect(renewal).toHaveText('自动续费：已关闭')
  expect(await sent(sandbox, renew)).toHaveLength(2)

  await sandbox.fail({ path: renew, kind: 'lost' })
  // The answer is lost and the state cannot be read either, so the page must call it unconfirmed.
  // The reload then shows that the request did take effect.
  await sandbox.fail({ path: detail, kind: 'network' })
  await turnOn('连续包月')
  await expect(renewal).toContainText('状态待确认')
  await pageButton(phone, '重新加载').tap()
  await expect(renewal).toHaveText('自动续费：已开启 (包月模式)')
  await phone.back()
  await expect(phone.top).toContainText('2026.03.31将自动续费')

  // the app is killed while it is switched off: the old state proves nothing yet
  await go(phone, '将自动续费')
  await sandbox.hold(renew)
  await renewal.tap()
  // The reload has to wait until the request has reached the sandbox, or it could be cut off
  // before it was sent.
  await expect.poll(() => sent(sandbox, renew)).toHaveLength(4)
  await phone.page.reload()
  await arrive(phone, 'home/index')
  await visit(phone, 'standard', '/Opened')
  await go(phone, '续费状态待确认')
  await pageButton(phone, '重新加载').tap()
  // While the request is held, a fresh read still gives the old state. The app must not take that
  // for the result, and settles only after the release.
  await expect(phone.toast).toHaveText('结果尚未确认，请稍后再试')
  await sandbox.release(renew)
  await pageButton(phone, '重新加载').tap()
  await expect(renewal).toHaveText('自动续费：已关闭')
})

test('the records come page by page, and a finished term is read once for its rights', async ({ phone, sandbox }) => {
  const { top } = phone
  await enter(phone, 'veteran', '/Opened')
  await go(phone, '将自动续费')
  await top.getByRole('button', { name: '展开已完成的订单记录' }).tap()
  // Scrolling down brings in further records, until 26 cards stand in the list.
  await top.getByText('《Solvenna服务细则》').scrollIntoViewIfNeeded()
  await expect(top.locator('.card')).toHaveCount(26)
  await card(phone, '体验版').getByText('查看服务权益').tap()
  await go(phone, '店铺财产保障')
  await expect(top).toContainText('5万元')
  await phone.back()
  await go(phone, '免收单手续费')
  await expect(top).toContainText('最高10笔/月')
  // Two rights of the finished term are opened, yet another read of that term for the second one
  // would push this count past two.
  expect(await sent(sandbox, detail)).toHaveLength(2)
  expect(await sent(sandbox, '630235')).toHaveLength(2)
})

test('the fee notice opens from its message', async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await openTab(phone, '消息')
  await go(phone, phone.top.getByText('服务通知'))
  // The message is opened while its data cannot be read, so the page has to offer a reload instead
  // of an empty fee.
  await sandbox.fail({ path: '630242', kind: 'network' })
  await go(phone, phone.top.getByText('拾光咖啡盐田店的开通申请'))
  await button(phone, '重新加载').tap()
  await expect(row(phone, '交费金额')).toContainText('488元')
  await go(phone, '设置留存资金')
  await tick(phone, '拾光咖啡南山店').tap()
  await button(phone, '确认').tap()
  await arrive(phone, '/withdrawSetting')
})

test('a passed application is told on the home page, and its message leads to the retained funds', async ({
  phone,
  sandbox,
}) => {
  const { top } = phone
  await phone.signIn('13800000002')
  await openTool(phone, '开店服务')
  await arrive(phone, '/UnOpen')
  await go(phone, '立即开通')
  await order(phone, '标准版')
  await confirm(phone).tap()
  await arrive(phone, '/auditResult')
  // The clock moves before the way back, so that the home page already finds the audit finished
  // when it appears.
  await sandbox.clock(afterAudit)
  await phone.back()
  await expect(dialog(phone, 'Solvenna服务开通审核通过')).toContainText('林记肠粉')
  await answer(phone, 'Solvenna服务开通审核通过')
  await openTab(phone, '消息')
  await go(phone, top.getByText('服务通知'), top.getByText('林记肠粉的开通申请'))
  await expect(row(phone, '交费金额')).toContainText('25元')
  await go(phone, button(phone, '设置留存资金'))
  await arrive(phone, '/withdrawSetting')
})

test('the rights lead to the pages of the partners', async ({ phone, sandbox }) => {
  const { page, top } = phone
  async function expectOutside(address: RegExp) {
    await expect(page.locator('iframe')).toHaveAttribute('src', address)
    await phone.back()
    // Waits until the frame is gone; otherwise the next check could still be looking at the
    // partner page before it.
    await expect(page.locator('iframe')).toHaveCount(0)
  }
  await enter(phone, 'standard', '/Opened')
  await tapTwice(top.getByRole('button', { name: '信贷息费减免' }))
  await expectOutside(new RegExp(`/loan\\?CUST_ID=${custIdOf('U1001', shops.standard)}$`))
  expect(await sent(sandbox, '630240')).toHaveLength(1)
  await go(phone, '顾客意外保障')
  await button(phone, '申请理赔').tap()
  await expectOutside(/\/project\/process\.html$/)
  await top.getByText('特别服务约定和说明').tap()
  await expectOutside(/baoxiantk\.pdf/)
})

test('the sample invoice needs an order and all its fields', async ({ phone }) => {
  await phone.signIn('13800000002')
  await phone.open('/pages/simpleOpenShop/Invoicing/index')
  await expect(button(phone, '开发票')).toBeDisabled()
  await tick(phone, '已完成').tap()
  await go(phone, button(phone, '开发票'))
  // The button is checked before each field is filled, so six filled fields out of seven are still
  // not enough. The name must match exactly because 电话 is also part of 联系电话.
  for (const name of ['发票抬头', '纳税人识别号', '电子邮箱', '电话', '联系电话', '开户银行', '银行账号']) {
    await expect(button(phone, '确认发票')).toBeDisabled()
    await phone.top.getByRole('textbox', { name, exact: true }).fill('1')
  }
  await button(phone, '确认发票').tap()
  await expect(phone.toast).toHaveText('功能建设中，敬请期待')
})

test('the entry tries again; storage holds nothing readable, and nothing after the session', async ({
  phone,
  sandbox,
}) => {
  const { page, top } = phone
  await phone.signIn('13800000001')
  await sandbox.fail({ path: status, kind: 'network' })
  await phone.open(`${entry}?OPEN_SOURCE=ZY`)
  await button(phone, '重新加载').tap()
  await arrive(phone, '/UnOpen')
  await expect(top.locator('.navbar')).toContainText('南山店')
  // Looks for a piece of an identity number, a street and a raw field name: none may stand in
  // storage as plain text.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/44030119850612|科苑路|CRED_NO/)

  await sandbox.end('13800000001')
  await top.getByRole('button', { name: '南山店' }).tap()
  await arrive(phone, '/login/index')
  await page.reload()
  await phone.still()
  await phone.signIn('13800000002')
  await phone.open('/pages/simpleOpenShop/purchareServices?currentMenu=2')
  // The second user opens the form directly. A dash instead of a number shows that nothing of the
  // first user's session is left to fill it.
  await expect(row(phone, '法人身份证号')).toHaveText(/法人身份证号\s*-/)
})
