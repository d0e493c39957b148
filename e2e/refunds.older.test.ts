/*
 * Refunds through the older pages, which get their order from the link instead of loading it
 * first. What the link says may be out of date, so the tests arm failures on the reads and check
 * that an unknown remainder shows as "--" and is never filled in from the link. They also check
 * that a refund whose result is unclear is not repeated, even when the user changes over to the
 * current pages. The number of refunds in the sandbox's log is the final proof.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { dialog, pageButton } from './steps'
import { amount, beginRefund, confirm, left, noResult, question, refunds } from './steps/refunds'

/** a payment at 新桥五金, as a link carries it */
const order = {
  ORDER_NO: '1085000000000003',
  CUST_ID: '826440358010014',
  TAG: '2',
  PAY_WAY: '4',
  ORDER_STATUS: '1',
  TXAMT: '45.00',
  LAST_REFUND: '45.00',
}
const detail = 'pages/workbenches/refund/refundDetailPage/refundDetailPage'

/**
 * Opens the detail with the order as JSON in its link, encoded because quotes and braces do not
 * belong in a URL. It ends with two taps on the refund button, so a test begins on whatever those
 * led to.
 */
async function openRefund(phone: Phone, account = '13800000001') {
  await phone.signIn(account)
  await phone.open(`${detail}?title=交易详情&data=${encodeURIComponent(JSON.stringify(order))}`)
  await tapTwice(pageButton(phone, '退款'))
}

test('a refund by the older pages, tapped twice, and a second one that never left', async ({ phone, sandbox }) => {
  await openRefund(phone)
  await beginRefund(phone)
  await tapTwice(confirm(phone, question))
  await expect(phone.top.locator('h2')).toHaveText('-1.00')
  const sent = await refunds(sandbox)
  expect(sent).toHaveLength(1)
  // The order above has no STORE_ID, so the request must leave the key out altogether.
  expect(sent[0]!.params).not.toHaveProperty('STORE_ID')

  // the detail's record still says 45.00: the first refund must not be taken for the second
  await phone.back()
  await phone.back()
  await sandbox.fail({ path: '/appTrade/getWaterDetail', kind: 'network' })
  await sandbox.fail({ path: '635001', kind: 'network' })
  // Both failures are used here: the remainder cannot be read, so it shows as unknown, and the
  // refund request itself never reaches the backend.
  await pageButton(phone, '退款').tap()
  await expect(left(phone)).toHaveText('--')
  await beginRefund(phone)
  await confirm(phone, question).tap()
  await confirm(phone, noResult).tap()
  // 45.00 less the first refund of 1.00. A result of 43.00 would mean that the second had gone
  // through, and 45.00 that the stale record was used.
  await expect(left(phone)).toHaveText('44.00元')
})

test('without an order there is no form; "全部" asks for what is left if that is not known', async ({
  phone,
  sandbox,
}) => {
  const refund = 'pages/workbenches/refund/refundActionPage/refundActionPage'
  await phone.signIn('13800000001')
  await phone.open(refund)
  await expect(phone.top.getByText('暂无数据')).toBeVisible()
  await expect(amount(phone)).toHaveCount(0)

  // One failure for the opening and one for the first tap on "全部"; the second tap gets through.
  await sandbox.fail({ path: '/appTrade/getWaterDetail', kind: 'network', times: 2 })
  // The link claims 99.00 on purpose. Neither the display nor the amount may take it over: first
  // "--", then the 45.00 that the backend knows.
  await phone.open(`${refund}?data=${encodeURIComponent(JSON.stringify({ ...order, LAST_REFUND: '99.00' }))}`)
  await expect(left(phone)).toHaveText('--')
  await pageButton(phone, '全部').tap()
  await expect(phone.toast).toHaveText('请稍后再试')
  await pageButton(phone, '全部').tap()
  await expect(amount(phone)).toHaveValue('45.00')
})

test('an answer that is lost on the older road is known on the current one', async ({ phone, sandbox }) => {
  await openRefund(phone)
  await beginRefund(phone)
  // The refund is made but its answer lost, and the read that could have settled it fails too.
  await sandbox.fail({ path: '635001', kind: 'lost' })
  await sandbox.fail({ path: '/appTrade/getWaterDetail', kind: 'network' })
  await confirm(phone, question).tap()
  await confirm(phone, noResult).tap()

  // The other page must know of the open refund by its order number; its warning comes up, and the
  // log still has one refund.
  await phone.open(`v2/pages/workbenches/tran/TransactionDetail?orderId=${order.ORDER_NO}&orderTag=2`)
  await pageButton(phone, '退款').tap()
  await amount(phone).fill('1')
  await pageButton(phone, '确认').tap()
  await confirm(phone, '退款已提交').tap()
  expect(await refunds(sandbox)).toHaveLength(1)
})

test("the older detail leads to its payer's last month", async ({ phone }) => {
  await phone.signIn('13800000001')
  // The period runs from 18:30 to 18:30, but the page widens it to whole days, 00:00 to 23:59. The
  // name has % and &, either of which would damage a link that is not encoded.
  const payer = { OPEN_ID: 'oUpF8uM010001pxb1Q9zNjW100', STARTDATEM: '20260216183000', ENDDATE: '20260316183000' }
  const data = JSON.stringify({ ...order, ...payer, CUST_ID: '826440358010001', MERCNAME: '100%鲜榨果汁&酸奶吧' })
  await phone.open(`${detail}?data=${encodeURIComponent(data)}`)
  await phone.top.getByText('近一个月消费情况').tap()
  await expect(phone.top.locator('.sums').first()).toContainText(/2026-02-16 00:00至2026-03-16 23:59.*交易总笔数[1-9]/)
  await expect(phone.top.locator('h1')).toHaveText('100%鲜榨果汁&酸奶吧')
})

test('the older detail asks for a manager password first', async ({ phone }) => {
  // This account has no manager password yet, so the tap on refund brings a request to set one
  // instead of the form.
  await openRefund(phone, '13800000005')
  await expect(dialog(phone, '请设置好管理员密码后再进行退款')).toBeVisible()
})

test('the older detail reads a refund by its number', async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await sandbox.fail({ path: '631002', kind: 'network' })
  // This link carries a refund's number and no order, so the detail has to be fetched; its first
  // attempt fails and the reload succeeds.
  await phone.open(`${detail}?title=退款详情&requestRefundOrderDeatilWithCustId=1&refundOrderNo=1085000000000014&tag=3`)
  await pageButton(phone, '重新加载').tap()
  await expect(phone.top.locator('h2')).toHaveText('-110.00')
  await pageButton(phone, '完成').tap()
  await expect(phone.top).toHaveAttribute('data-route', 'v2/pages/home/index')
})
