/*
 * Collects payments through the pages as a user would, from the home page over the keypad and a
 * held-up code to the result, and compares what the phone shows with what reached the sandbox. A
 * fault is armed with sandbox.fail before the tap that should meet it. The requests recorded under
 * 620003 carry the sum and the payer's code, so counting them shows whether a double tap or a
 * repeated try has collected twice. The last two tests turn to the digital currency pages, where
 * the bank's own page runs in an iframe and 670020 is the request that is counted.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { answer, arrive, button, card, dialogsGone, go, holdUp, openTool, row, sent, tick } from './steps'
import { collect, key } from './steps/collection'

/**
 * The field is compared by its text, not by an input's value, and an empty one reads as a bare ￥.
 * That sign alone is therefore the proof that the keypad was cleared.
 */
const amount = ({ top }: Phone) => top.getByRole('textbox', { name: '收款金额' })
/**
 * The heading that names the state of the payment. Assertions on it retry, so the same locator
 * also serves to wait for a change, such as 收款中 turning into 收款成功.
 */
const said = ({ top }: Phone) => top.locator('h2')

/**
 * May also be called in the middle of a test: signing in again then changes the account on the
 * same phone.
 */
async function openKeypad(phone: Phone, account = '13800000002') {
  await phone.signIn(account)
  await go(phone, phone.top.getByText('扫码收款'))
}

/**
 * Waits for a 码牌管理 button before returning, so that the callers' next taps meet the list of the
 * newly chosen bank. Without first() the wait would fail as soon as two such buttons are shown.
 */
async function chooseSecondBank(phone: Phone) {
  await button(phone, '建设银行数字人民币').tap()
  await row(phone, '兴业银行').tap()
  await button(phone, '码牌管理').first().waitFor()
}

/**
 * The bank's buttons are out of reach of ordinary page locators because they lie in a frame.
 * Waiting for 已提交 matters to the callers, who reload or close next and could otherwise cut the
 * submission short.
 */
async function passAtBank({ page }: Phone) {
  const bank = page.frameLocator('iframe')
  await bank.getByRole('button', { name: '审核通过' }).tap()
  await expect(bank.getByText('已提交')).toBeVisible()
}

test('a sum is collected once, for the chosen store, and is among the trades', async ({ phone, sandbox }) => {
  await openKeypad(phone, '13800000005')
  await phone.top.getByRole('button', { name: '扫码收款' }).tap()
  await phone.top.getByRole('dialog').getByText('咖啡角').tap()
  await button(phone, '确认').tap()
  await key(phone, '4321+3.5')
  await phone.top.getByPlaceholder('20字以内').fill('两杯拿铁')
  await holdUp(phone, '6200 0000 0000 0006')
  await tapTwice(button(phone, '收款'))
  await answer(phone, '下一个结算日')
  await expect(said(phone)).toHaveText('收款成功')
  await expect(row(phone, '收款金额')).toContainText('4,324.50')
  await expect(row(phone, '收款方式')).toContainText('银联')
  const STORE_ID = expect.stringMatching(/./)
  // toMatchObject also compares the length of an array, so this single entry proves that the
  // second of the two taps sent nothing. The store's number merely has to be non-empty.
  expect(await sent(sandbox, '620003')).toMatchObject([
    { TXAMT: '4324.50', DATA: '6200000000000006', REMARK: '两杯拿铁', STORE_ID },
  ])

  // Finishing returns to an emptied keypad, and one step further back the home page must list the
  // trade under the store picked in the dialog.
  await go(phone, '完成')
  await expect(amount(phone)).toHaveText('￥')
  await phone.back()
  await expect(phone.top.getByRole('button', { name: '4,324.50' }).first()).toContainText('咖啡角')
})

test('a payer who confirms slowly is waited for, also when a query is lost or refused', async ({ phone, sandbox }) => {
  await openKeypad(phone)
  await collect(phone, '9.9', '1300000000000008')
  await expect(said(phone)).toHaveText('收款中')
  for (const [kind, complaint] of [
    ['lost', '网络连接异常'],
    ['999999', '操作失败'],
  ] as const) {
    // A query that fails says nothing about the payment, so the heading has to stay at 收款中 both
    // when the answer is lost and when it is a refusal. Without a times value the fault is spent
    // on one request, which is why the query after the loop succeeds.
    await sandbox.fail({ path: '631003', kind })
    await button(phone, '查询订单状态').tap()
    await expect(phone.toast).toContainText(complaint)
    await expect(said(phone)).toHaveText('收款中')
  }
  await button(phone, '查询订单状态').tap()
  await expect(said(phone)).toHaveText('收款成功')
  await phone.back()
  await expect(amount(phone)).toHaveText('￥')

  // left before the payer confirms: the next one, of the same sum, is not told that he has paid
  await collect(phone, '9.9', '1300000000000018')
  // Leaving now abandons a payment whose result is still open. Keying the same 9.9 again must
  // bring up the question about it before anything new is collected.
  await phone.back()
  await key(phone, '9.9')
  await button(phone, '收款').tap()
  await answer(phone, '有一笔相同金额的收款结果未知', '取消')
  // The next tap is meant for the button on the page, so the dialog has to be gone first.
  await dialogsGone(phone)
  await button(phone, '收款').tap()
  await answer(phone, '上一笔相同金额的收款已成功，本次尚未收款')

  // one who declines leaves no doubt, nor does one whose money has gone back
  for (const [keys, code, reason] of [
    ['', '1300000000000009', '顾客已取消支付'],
    ['9.9', '1300000000000004', '订单已退款'],
  ] as const) {
    // Empty keys add nothing: the first round uses the 9.9 that still stands on the keypad after
    // the warning.
    await collect(phone, keys, code)
    // Two queries are needed for these codes: the first still finds the payment pending, the
    // second finds it failed.
    for (const state of ['收款中', '收款失败']) {
      await button(phone, '查询订单状态').tap()
      await expect(said(phone)).toHaveText(state)
    }
    await expect(phone.top).toContainText(`失败原因：${reason}`)
    await go(phone, '重新收款')
  }
  await collect(phone, '9.9', '1300000000000019')
  await phone.back()
  await key(phone, '9.9')
  await button(phone, '收款').tap()
  await answer(phone, '有一笔相同金额的收款结果未知', '取消')
  await dialogsGone(phone)
  // Collects the 9.9 left on the keypad. No question is answered on the way, because by now the
  // abandoned payment is no longer in doubt.
  await collect(phone, '', '1300000000000001')
  await expect(said(phone)).toHaveText('收款成功')
})

// A refusal has a known outcome and shows its reason, while a lost answer must read 收款结果未知. Both
// ways back leave 612 on the keypad, which is why the second collection passes no keys.
test('a refusal and a lost answer are told apart, and keep the amount', async ({ phone, sandbox }) => {
  await openKeypad(phone)
  await collect(phone, '612', '2800000000000007')
  await expect(phone.top).toContainText('失败原因：顾客余额不足')
  await go(phone, '重新收款')

  await sandbox.fail({ path: '620003', kind: 'lost' })
  await collect(phone, '', '2800000000000001')
  await expect(said(phone)).toHaveText('收款结果未知')
  await go(phone, phone.top.locator('main').getByRole('button', { name: '返回' }))
  await expect(amount(phone)).toHaveText('￥612.00')
  // One request was refused and one lost its answer; a third would mean that the app had repeated
  // one by itself. Of the two, a single 612.00 appears on the home page.
  expect(await sent(sandbox, '620003')).toHaveLength(2)
  await phone.back()
  await expect(phone.top.getByRole('button', { name: '612.00' })).toHaveCount(1)
})

test('a sum without a result is not collected again unawares, whatever comes between', async ({ phone, sandbox }) => {
  await openKeypad(phone)
  await sandbox.fail({ path: '620003', kind: 'network' })
  await collect(phone, '612', '2800000000000001')
  // Reloading wipes whatever the page held in memory, so the question expected further down has to
  // rest on something that outlives it.
  await phone.page.reload()
  await arrive(phone, '/home/index')

  await go(phone, phone.top.getByText('扫码收款'))
  // A different sum that succeeds in between must not clear the doubt about the 612.
  await collect(phone, '7', '2800000000000002')
  await go(phone, '完成')
  async function goOn(code: string) {
    await holdUp(phone, code)
    await tapTwice(button(phone, '收款'))
    await answer(phone, '有一笔相同金额的收款结果未知', '仍要继续')
  }
  await key(phone, '612')
  // This attempt is refused, yet the question returns for the next one: a later failure settles
  // nothing about the first 612.
  await goOn('2800000000000007')
  await expect(said(phone)).toHaveText('收款失败')
  await go(phone, '重新收款')
  await key(phone, '612')
  await goOn('2800000000000017')
  await expect(said(phone)).toHaveText('收款失败')

  // Another account on the same phone has to meet the question too, since goOn fails if it does
  // not appear.
  await openKeypad(phone, '13800000010')
  await key(phone, '612')
  await goOn('2800000000000003')
  await expect(said(phone)).toHaveText('收款成功')
})

test('nothing is sent without an amount, a merchant and a payer', async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  // Two faults, so that both the opening of the tool and the first tap with a valid amount end in
  // a message about the network.
  await sandbox.fail({ path: '/mhtmanger/queryAppMerchantList', kind: 'network', times: 2 })
  await openTool(phone, '扫码收款')
  await expect(phone.toast).toContainText('网络')
  // A sum that ends in a plus sign is not accepted. The backspace removes the sign and leaves 5,
  // which the page shows as ￥5.00 at the end.
  await key(phone, '5+')
  await button(phone, '收款').tap()
  await expect(phone.toast).toHaveText('请输入大于0的金额')
  await button(phone, '退格').tap()
  await button(phone, '收款').tap()
  await expect(phone.toast).toHaveText('请检查网络后再试')

  // nobody collects for a merchant whose name has not been seen
  await holdUp(phone, '13000000001&TXAMT=0.01')
  // Even a double tap gets no further than the merchant's name; the dot in the pattern demands at
  // least one character after the colon. The tap after it reaches the code, which is no bare
  // number and must be turned down as a failed scan.
  await tapTwice(button(phone, '收款'))
  await expect(phone.toast).toHaveText(/^请核对收款商户：./)
  await button(phone, '收款').tap()
  await expect(phone.toast).toHaveText('扫码失败')
  // With no code held up the scanner stays open, so the back key can be tried on it: it must close
  // the scanner and keep the amount.
  await holdUp(phone)
  await button(phone, '收款').tap()
  await phone.page.locator('.native').waitFor()
  await phone.back()
  await expect(amount(phone)).toHaveText('￥5.00')
  expect(await sent(sandbox, '620003')).toEqual([])
})

test('on a slow line another tap waits for the same answer about the payee', async ({ phone, sandbox }) => {
  const list = '/mhtmanger/queryAppMerchantList'
  const payee = phone.top.locator('.navbar')
  await phone.signIn('13800000001')
  await sandbox.hold(list)
  await go(phone, phone.top.getByText('扫码收款'))
  await key(phone, '9')
  await button(phone, '收款').tap()
  await expect(phone.toast).toHaveText('正在确认收款商户，请稍候', { timeout: 8000 })
  // Counted here rather than written as a number, because the list may have been asked for before
  // the tap. What matters is that the next tap adds nothing to it.
  const asked = (await sent(sandbox, list)).length
  await button(phone, '收款').tap()
  // Seeing the mask first makes sure that the tap has taken effect before the requests are
  // counted.
  await expect(phone.page.locator('.mask')).toBeVisible()
  expect(await sent(sandbox, list)).toHaveLength(asked)
  await sandbox.release(list)
  await expect(payee).toContainText('拾光咖啡')
})

test('the administrator of one store collects, and finds it on his home page', async ({ phone }) => {
  await openKeypad(phone, '13800000010')
  await collect(phone, '777.01', '0100000000000001')
  await expect(row(phone, '收款方式')).toContainText('数字人民币')
  await go(phone, '完成')
  await phone.back()
  await expect(phone.top.getByRole('button', { name: '777.01' }).last()).toContainText('一楼大堂')
})

test('a refused camera sends nothing and keeps the amount', async ({ phone, sandbox }) => {
  await phone.page.goto('/?os=android')
  await phone.still()
  await openKeypad(phone)
  await key(phone, '8')
  // A valid code is ready, so the refused permission is all that stands in the way. The void keeps
  // evaluate from trying to hand the whole phone object back to the test.
  await phone.page.evaluate(
    () => void Object.assign(window.__phone!, { scanned: '1300000000000001', permissions: { camera: 0 } }),
  )
  await button(phone, '收款').tap()
  await phone.page.getByRole('alertdialog', { name: '权限申请' }).getByRole('button', { name: '取消' }).tap()
  await expect(amount(phone)).toHaveText('￥8.00')
  expect(await sent(sandbox, '620003')).toEqual([])

  await collect(phone, '', '1300000000000001')
  await expect(said(phone)).toHaveText('收款成功')
})

test('after a restart the bank that was visited is asked, once; a missing plate opens no page', async ({
  phone,
  sandbox,
}) => {
  await phone.signIn('13800000001')
  await openTool(phone, '数字人民币')
  await button(phone, '查看码牌').nth(1).tap()
  // The second plate on the list is missing. The test goes straight on with the same page, so
  // nothing may have opened over it.
  await expect(phone.toast).toHaveText('码牌异常')
  await chooseSecondBank(phone)
  await button(phone, '申请开通').first().tap()
  await passAtBank(phone)

  // The reload happens while the bank's page is still open, so the app never sees the user return
  // from it. It has to remember the visit and ask about it once the tool is opened again.
  await phone.page.reload()
  await arrive(phone, 'home/index')
  await openTool(phone, '数字人民币')
  await expect.poll(() => sent(sandbox, '670020')).toMatchObject([{ TYPE: '2' }])
  await chooseSecondBank(phone)
  await go(phone, card(phone, '福田').getByRole('button', { name: '码牌管理' }))
  await phone.back()
  await arrive(phone, 'digital/index')
  // Coming back to the list a second time must not repeat the question to the bank.
  expect(await sent(sandbox, '670020')).toHaveLength(1)
})

test('a merchant is opened at the second bank, gets another plate and saves it', async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await openTool(phone, '数字人民币')
  await phone.top.getByRole('button', { name: '开通失败' }).first().tap()
  await answer(phone, '实名核验')
  await chooseSecondBank(phone)

  await go(phone, button(phone, '筛选'), row(phone, '商户'))
  await tick(phone, '拾光咖啡福田店').tap()
  await go(phone, button(phone, '确认'))
  await expect(row(phone, '商户')).toContainText('1')
  await go(phone, button(phone, '确认'))
  // One card has to be left, since the button tapped next is addressed by its name alone.
  await expect(phone.top.locator('.card')).toHaveCount(1)

  // Two taps may open just one bank page: passAtBank would fail on two iframes.
  await tapTwice(button(phone, '申请开通'))
  await passAtBank(phone)
  await phone.page.getByRole('button', { name: '关闭' }).tap()
  await go(phone, '码牌管理')
  expect(await sent(sandbox, '670020')).toMatchObject([{ TYPE: '2' }])

  await button(phone, '申请码牌').tap()
  await answer(phone, '确认申请兴业数币码牌？')
  await go(phone, phone.top.locator('.card', { hasText: '入库' }).getByRole('button', { name: '查看详情' }))
  await arrive(phone, 'CodeDetail')
  await phone.top.getByText('收款人：').first().waitFor()
  // Listening starts before the tap, because a download that begins at once would be missed by a
  // listener added later.
  const saved = phone.page.waitForEvent('download')
  await button(phone, '保存到相册').tap()
  await saved
})
