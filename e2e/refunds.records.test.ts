/*
 * Follows refunds and customers through the list pages, with the stress on what a user may not be
 * misled by: an incomplete list, a customer overwritten by an empty form, a quota shown as 0. Each
 * test opens its page directly, breaks one request and recovers with the reload button, since a
 * failure armed without a count hits one call. Locators are set up once and evaluated anew at each
 * use, so the same name serves before and after a page has changed.
 */
import { expect, tapTwice, test } from './app'

const owner = '13800000001'
const records = '/pay/billing/refundRecordQuery'

test("yesterday's refunds, of all and of one merchant", async ({ phone, sandbox }) => {
  const { top } = phone
  const rows = top.locator('.record')
  await phone.signIn(owner)
  await phone.open('/v2/pages/workbenches/workbenchIndex')
  await top.getByRole('button', { name: '退款记录' }).tap()
  await expect(rows).not.toHaveCount(0)
  await expect(top.getByText('以上是今日退款记录')).toBeAttached()

  await sandbox.fail({ path: records, kind: 'network' })
  await top.getByText('筛选').tap()
  await top.getByRole('option', { name: '15日' }).tap()
  await top.getByRole('button', { name: '确认' }).tap()
  await top.getByRole('button', { name: '重新加载' }).tap()
  await expect(rows.filter({ hasText: '2026-03-15' }).filter({ hasText: '退款失败' })).toHaveCount(1)
  // The end mark must be there before the rows are counted, or the count would cover just the
  // pages loaded so far.
  await expect(top.getByText('没有更多了')).toBeAttached()
  const all = await rows.count()

  await top.getByRole('button', { name: '退款记录' }).tap()
  await top.getByRole('searchbox').fill('新桥五金')
  await top.getByRole('searchbox').press('Enter')
  await top.getByRole('checkbox', { name: '新桥五金' }).tap()
  await top.getByRole('button', { name: '确认' }).tap()
  await expect(top.getByRole('button', { name: '退款记录' })).toContainText('新桥五金')
  // Waits for the list to change; the total above serves as the number that the filter has to get
  // away from.
  await expect(rows).not.toHaveCount(all)

  // The row writes the amount with its unit, the detail with a minus sign and no unit, hence the
  // replacement below.
  const amount = await rows.first().locator('b').innerText()
  await rows.first().tap()
  await expect(top.locator('h2')).toHaveText(`-${amount.replace('元', '')}`)
  await top.getByRole('button', { name: '返回' }).last().tap()
  await expect(rows.first()).toBeVisible()
})

test('the customer of a payment gets the name of one who is known', async ({ phone, sandbox }) => {
  const { top } = phone
  const name = top.getByLabel('顾客姓名')
  const save = top.getByRole('button', { name: '保存' })
  const customer = top.locator('.row', { hasText: '顾客信息' })
  // Reads the log anew at each call, reduced to the requests that save a name.
  const sent = async () => (await sandbox.log()).filter(({ path }) => path === '631020').map((call) => call.params)
  await phone.signIn(owner)
  await phone.open('/v2/pages/workbenches/tran/TransactionList?isSingle=true&id=826440358010001')
  await top.locator('.trade', { hasText: '扫码牌微信支付', hasNotText: '支付-' }).first().tap()
  await customer.tap()

  await save.tap()
  await expect(phone.toast).toHaveText('请输入顾客姓名')
  // The space, "!" and "_" are dropped, which leaves the name of a customer who exists already.
  // The phone number likewise loses its hyphen and space.
  await name.fill('林 女士!_')
  await top.getByLabel('联系电话').fill('139-1111 0009')
  await save.tap()
  // Declining closes the question and keeps the cleaned name in the form, ready for another try.
  await top.getByRole('dialog').filter({ hasText: '已存在姓名为[林女士]顾客' }).getByText('取消').tap()
  await expect(top.getByRole('dialog')).toHaveCount(0)
  await expect(name).toHaveValue('林女士')

  await tapTwice(save)
  await top.getByRole('dialog').getByText('确认').tap()
  await expect(customer).toContainText('林女士')
  // The declined save, the double tap as a single one, and the confirmed save, which alone skips
  // the check for the name. The attempt without a name sent nothing.
  expect((await sent()).map(({ IS_CHECK }) => IS_CHECK)).toEqual(['0', '0', '1'])

  // what is known is there the next time, and cannot be overwritten before it is
  await sandbox.fail({ path: '631022', kind: 'empty' })
  await customer.tap()
  const again = top.getByRole('button', { name: '重新加载' })
  await expect(again).toBeVisible()
  // Without the known data there is no button to save with; an empty form could otherwise replace
  // what is stored.
  await expect(save).toHaveCount(0)
  await again.tap()
  await expect(top.getByLabel('联系电话')).toHaveValue('13911110009')

  // what the backend has as null goes back empty
  await save.tap()
  const updates = async () => (await sandbox.log()).filter(({ path }) => path === '631021')
  // Exactly one update, with empty strings where the record had null, not the word "null" or a
  // missing key.
  await expect.poll(updates).toMatchObject([{ params: { ADDR: '', REMARKS: '' } }])
})

test('a quota that is not known does not read as 0', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await sandbox.fail({ path: '/pay/billing/balanceQuery', kind: 'status' })
  await phone.open('/pages/workbenches/refund/refundDescriptPage/refundDescriptPage?CUST_ID=826440358010001')
  const again = phone.top.getByRole('button', { name: '重新加载' })
  await expect(again).toBeVisible()
  // No unit anywhere on the page means that no amount is shown, not even 0.
  await expect(phone.top.getByText('元')).toHaveCount(0)
  await expect(phone.top.getByText('请检查网络后再试')).toBeVisible()

  // a refusal gives its reason, and its toast lies below all of it
  await sandbox.fail({ path: '/pay/billing/balanceQuery', kind: '150001', msg: '该商户未开通退款' })
  await again.tap()
  await expect(phone.top.getByText('该商户未开通退款')).toBeVisible()
  // The backend's own reason replaces the advice about the network, which would be misleading
  // here.
  await expect(phone.top.getByText('请检查网络')).toHaveCount(0)
  const button = (await again.boundingBox())!
  // Polled because the toast may still be moving; in the end it has to clear the button's lower
  // edge so that the reload stays within reach.
  await expect.poll(async () => (await phone.toast.boundingBox())?.y).toBeGreaterThan(button.y + button.height)
  await again.tap()
  // Demands a digit other than 0 at the start of the number, so "0.00元" would not pass.
  await expect(phone.top.locator('.row', { hasText: '剩余退款日额度' })).toContainText(/[1-9][\d,.]+元/)
})
