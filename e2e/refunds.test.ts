/*
 * Plays refunds from a payment's detail to the result: amount, manager password, last question,
 * then the request known by 635001. Between these steps the sandbox is made to fail, hold or lose
 * answers, and the tests compare what the page shows, what is left to refund and how many refunds
 * were logged. A failure or hold is set just before the step it is meant for, since the refund
 * page and the result page both read getWaterDetail. The later tests are about refunds whose
 * result is unknown, which must come to light before another is sent.
 */
import { expect, otherWindow, tapTwice, test } from './app'
import { logInPage } from './phone'
import { dialog, go, lastSent, pageButton } from './steps'
import {
  amount,
  beginRefund,
  confirm,
  detailRoute,
  left,
  noResult,
  openRefund,
  openTrade,
  owner,
  question,
  refunds,
  typePassword,
} from './steps/refunds'

test('part of an old payment goes back, and the rest can still be refunded', async ({ phone }) => {
  const { top } = phone
  const takings = top.locator('.day').first().locator('header')
  await phone.signIn(owner)
  await phone.open('/v2/pages/workbenches/tran/TransactionList')
  // Text as it is now, to be compared after the refund; takings itself is a locator and would read
  // the new text.
  const before = await takings.innerText()

  // nth counts from zero, so this is the 29th day of the list. An old day lies far down, which
  // gives the list a scroll position to lose.
  const day = top.locator('.day').nth(28)
  await day.locator('header').tap()
  // The plus sign picks a payment, since refunds are listed with a minus.
  const trade = day.locator('.trade', { hasText: '+' }).first()
  // The sign and the thousands commas must go before Number can read it: '+1,234.50' becomes
  // 1234.5.
  const paid = Number((await trade.locator('b').textContent())!.replace(/[+,]/g, ''))
  // A trial tap scrolls the trade into view without tapping it, so the place measured next is the
  // one it has when the page is left.
  await trade.tap({ trial: true })
  const place = (await trade.boundingBox())!.y
  await trade.tap()
  await pageButton(phone, '退款').tap()
  await expect(left(phone)).toHaveText(`${paid.toFixed(2)}元`)
  await pageButton(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请输入退款金额')
  await amount(phone).fill('2.5')
  await pageButton(phone, '确认').tap()
  await typePassword(phone)
  await confirm(phone, question).tap()
  await expect(top).toHaveAttribute('data-route', detailRoute)
  await expect(top.locator('h2')).toHaveText('-2.50')

  await phone.back()
  // The page must have taken the refund off by itself: of 45.00, say, 42.50 is left.
  await expect(left(phone)).toHaveText(`${(paid - 2.5).toFixed(2)}元`)
  await expect(amount(phone)).toHaveValue('')
  await amount(phone).fill('1')
  await pageButton(phone, '确认').tap()
  await expect(dialog(phone, '退款验证')).toContainText('请输入管理密码')

  // the dialog, the refund page, the payment; the list is as it was left
  for (let i = 0; i < 3; i++) await phone.back()
  await expect(takings).toBeVisible()
  // useInnerText makes this the same kind of text as before. With textContent the two could differ
  // in white space alone, and the check would pass for nothing.
  await expect(takings).not.toHaveText(before, { useInnerText: true })
  await expect(top.locator('.trade').first()).toContainText('-2.50')
  // Polled because the list may still be settling; less than two pixels counts as the same place.
  await expect.poll(async () => Math.abs((await trade.boundingBox())!.y - place)).toBeLessThan(2)
  await phone.open('/pages/workbenches/refund/refundRecord/refundRecord')
  await expect(top.getByText('2.50元')).toBeVisible()
})

test('a hurried hand skips no question, and refunds once', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openRefund(phone)
  await amount(phone).fill('1')
  await tapTwice(pageButton(phone, '确认'))
  await typePassword(phone, '123456', tapTwice)
  await expect(dialog(phone, question)).toContainText('1.00元')
  await dialog(phone, question).getByRole('button', { name: '取消' }).tap()
  // Everything up to the last question was done, yet cancelling there must leave the log without a
  // refund.
  expect(await refunds(sandbox)).toEqual([])

  // the password has gone with its use
  await pageButton(phone, '确认').tap()
  await typePassword(phone)
  // no finger reaches the page behind the question; whatever else does, changes nothing
  await expect(dialog(phone, question)).toBeVisible()
  await amount(phone).evaluate((input: HTMLInputElement) => {
    input.value = '2'
    // A value set by script fires no event, so the page would not hear of it without this one.
    input.dispatchEvent(new Event('input'))
  })
  await tapTwice(confirm(phone, question))
  // The amount is the one that the question named, not the 2 put into the field behind it.
  await expect(phone.top.locator('h2')).toHaveText('-1.00')
  expect(await refunds(sandbox)).toHaveLength(1)
})

test('a refund is told of even when its detail cannot be loaded', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openRefund(phone)
  await beginRefund(phone)
  // Set after beginRefund, so that it meets the read of the result page and not the one the refund
  // page makes when it opens.
  await sandbox.fail({ path: '/appTrade/getWaterDetail', kind: 'network' })
  await confirm(phone, question).tap()
  await expect(phone.top.getByText('加载失败')).toBeVisible()
  await expect(phone.toast).toHaveText('退款已提交')
})

test('what was asked before a refund does not take it back from what is left', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openTrade(phone)
  // The refund page's first read is answered with the state before the refund, but that answer is
  // kept back until the refund is done. If the page believed it then, the full sum would be on
  // offer again.
  await sandbox.holdAnswer('/appTrade/getWaterDetail')
  await pageButton(phone, '退款').tap()
  // parseFloat stops at the unit, so '45.00元' gives 45.
  const paid = Number.parseFloat(await left(phone).innerText())
  await beginRefund(phone)
  await confirm(phone, question).tap()
  await expect(phone.top).toHaveAttribute('data-route', detailRoute)
  await sandbox.release('/appTrade/getWaterDetail')
  await expect(phone.top.locator('h2')).toHaveText('-1.00')
  await phone.back()
  await expect(left(phone)).toHaveText(`${(paid - 1).toFixed(2)}元`)
})

test('what a refund has not given back in the end can be refunded again', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openRefund(phone)
  const paid = await left(phone).innerText()
  await beginRefund(phone)
  await confirm(phone, question).tap()
  await expect(phone.top.locator('h2')).toHaveText('-1.00')
  // The result page was the last to ask for a detail, so the number in that request is the
  // refund's own.
  const { orderNo } = (await lastSent(sandbox, '/appTrade/getWaterDetail'))!
  await sandbox.change('trades', { orderNo }, { orderStatus: '3' })

  // without an answer the page goes by its own sum
  await sandbox.fail({ path: '/appTrade/getWaterDetail', kind: 'status' })
  await phone.back()
  // The hold comes after the step back, so it catches later reads and not the one that was to
  // fail.
  await sandbox.hold('/appTrade/getWaterDetail')
  await expect(left(phone)).toHaveText(`${(Number.parseFloat(paid) - 1).toFixed(2)}元`)

  // however late it is heard, it leaves alone what is being typed
  await go(phone, '说明')
  await phone.back()
  await amount(phone).fill('2')
  // The answer is still held, so the page shows its own sum: with 45.00 paid, 44.00. Only the
  // release brings back the 45.00, as the refund did not go through.
  await expect(left(phone)).not.toHaveText(paid)
  await sandbox.release('/appTrade/getWaterDetail')
  await expect(left(phone)).toHaveText(paid)
  await expect(amount(phone)).toHaveValue('2')
})

test('nothing goes back with a wrong password, and a side read that hangs stops nobody', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openTrade(phone)
  // Never released: the whole journey up to the last question has to work without this answer.
  await sandbox.hold('/appTrade/getWaterDetail')
  await pageButton(phone, '退款').tap()
  await pageButton(phone, '全部').tap()
  await pageButton(phone, '确认').tap()
  await confirm(phone, '退款验证').tap()
  await expect(phone.toast).toHaveText('请输入管理密码')
  await typePassword(phone, '654321', tapTwice)
  await expect(phone.toast).toContainText('管理密码错误')
  await expect(dialog(phone, '退款验证')).toContainText('●●●●●●')
  // The confirmation may not show even for a moment's second tap; the dialog with the password
  // still stands.
  await expect(dialog(phone, '退款确认')).toHaveCount(0)
  // a hurried hand uses up one attempt, however quick the answer
  expect((await sandbox.log()).filter(({ path }) => path.endsWith('validatePassWord'))).toHaveLength(1)

  // the next digit begins anew
  await typePassword(phone)
  await expect(dialog(phone, question)).toBeVisible()
  expect(await refunds(sandbox)).toEqual([])
})

test('a clerk without the power is offered no refund', async ({ phone }) => {
  await phone.signIn('13800000004')
  await phone.top.locator('.trade').first().tap()
  // Waits until the detail has loaded, since a count of zero would also be true of an empty page.
  await expect(phone.top.getByText('交易单号')).toBeVisible()
  await expect(pageButton(phone, '退款')).toHaveCount(0)
})

test('before a refund there must be a manager password', async ({ phone }) => {
  await phone.signIn('13800000005')
  await openTrade(phone)
  await pageButton(phone, '退款').tap()
  await dialog(phone, '请设置好管理员密码后再进行退款').getByRole('button', { name: '设置' }).tap()
  await expect(phone.top).toHaveAttribute('data-route', 'v2/pages/settings/safe/update-manager-pwd')
})

test('before a refund there must be some of the quota left', async ({ phone, sandbox }) => {
  // One spent limit is enough to stop a refund: the month still has 50,000, the day nothing.
  await sandbox.set({ refundQuota: { day: 0, month: 50_000 } })
  await phone.signIn(owner)
  await openTrade(phone)
  await pageButton(phone, '退款').tap()
  await confirm(phone, '退款额度不足').tap()
  await expect(phone.top).toHaveAttribute('data-route', detailRoute)
})

test('after a lost answer the merchant learns that the money has gone back', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openRefund(phone)
  // Worked out before the refund, which is of 1 when beginRefund is given no amount: 45.00 would
  // become 44.00.
  const rest = `${(Number.parseFloat(await left(phone).innerText()) - 1).toFixed(2)}元`
  // Here the refund is carried out and only its answer is lost, so the app has to find out by
  // asking, and must not send it again.
  await sandbox.fail({ path: '635001', kind: 'lost' })
  await beginRefund(phone)
  await confirm(phone, question).tap()
  await confirm(phone, '退款已提交').tap()
  await expect(left(phone)).toHaveText(rest)
  await expect(amount(phone)).toHaveValue('')
  expect(await refunds(sandbox)).toHaveLength(1)
})

test('what the line has kept from the merchant, he learns at his next attempt', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openRefund(phone)
  await beginRefund(phone)
  await sandbox.fail({ path: '635001', kind: 'lost' })
  // With the detail out of reach too, the app cannot learn what became of the refund and has to
  // say so.
  await sandbox.fail({ path: '/appTrade/getWaterDetail', kind: 'network' })
  await confirm(phone, question).tap()
  await confirm(phone, noResult).tap()
  // The amount stays while the result is unknown; it is emptied once the refund is known to have
  // gone through.
  await expect(amount(phone)).toHaveValue('1')

  await phone.back()
  await pageButton(phone, '退款').tap()
  await amount(phone).fill('1')
  await pageButton(phone, '确认').tap()
  // The reads work again, so the second attempt finds the first refund before anything is sent,
  // and the count below stays at one.
  await confirm(phone, '退款已提交').tap()
  await expect(amount(phone)).toHaveValue('')
  expect(await refunds(sandbox)).toHaveLength(1)
})

test('a refund without a result is remembered after a restart', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openRefund(phone)
  await sandbox.fail({ path: '635001', kind: 'network' })
  await beginRefund(phone, '1.5')
  await confirm(phone, question).tap()
  await expect(dialog(phone, noResult)).toBeVisible()
  const sent = (await refunds(sandbox)).length

  // A reload drops all that the page held in memory, so the warning below can come only from what
  // was stored.
  await phone.page.reload()
  await openRefund(phone)
  await amount(phone).fill('1')
  await tapTwice(pageButton(phone, '确认'))
  // The dialog names the earlier refund of 1.50, not the 1 that has just been typed.
  await expect(dialog(phone, noResult)).toContainText(/上次提交：.* \d\d:\d\d，1\.50元/)
  await dialog(phone, noResult).getByRole('button', { name: '仍要继续' }).tap()
  await typePassword(phone)
  await confirm(phone, question).tap()
  await expect(phone.top.locator('h2')).toHaveText('-1.00')
  expect(await refunds(sandbox)).toHaveLength(sent + 1)
})

test('a refund is remembered when the sign-in ends before its answer comes', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openRefund(phone)
  await sandbox.fail({ path: '635001', kind: 'timeout' })
  await beginRefund(phone)
  // The wait begins together with the tap, as a request sent before anyone listens would be
  // missed. The sign-in is then ended while the refund is under way.
  await Promise.all([phone.page.waitForRequest(/635001/), confirm(phone, question).tap()])
  await sandbox.end(owner)
  await phone.page.evaluate(() => window.__pages.open('v2/pages/workbenches/tran/TransactionList'))
  await phone.page.locator(logInPage).waitFor()

  await phone.signIn(owner)
  await openRefund(phone)
  await amount(phone).fill('1')
  await pageButton(phone, '确认').tap()
  await expect(dialog(phone, noResult)).toContainText('1.00元')
})

test('a question that stood while another window refunded sends nothing unawares', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openRefund(phone)
  await beginRefund(phone)
  await expect(dialog(phone, question)).toBeVisible()

  const other = await otherWindow(phone)
  await openRefund(other)
  await sandbox.fail({ path: '635001', kind: 'network' })
  await beginRefund(other, '1.5')
  await confirm(other, question).tap()
  await expect(dialog(other, noResult)).toBeVisible()

  // The question was asked before the other window's refund, so the app must look again at this
  // tap. It names the other's 1.50, and this window's refund is not sent.
  await confirm(phone, question).tap()
  await expect(dialog(phone, noResult)).toContainText('1.50元')
  expect(await refunds(sandbox)).toEqual([])
})
