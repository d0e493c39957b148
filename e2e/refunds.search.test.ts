/*
 * Follows a merchant who looks up a payment by its order number and refunds it, or reads the
 * refund records of a store. Three of the tests come in through openSearch, which signs in and
 * taps its way to the page; the last opens the page by its route, because a failure has to be set
 * in between. One order number serves two accounts: the first refunds it, the second is told that
 * there is no such payment.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { dialog, pageButton } from './steps'
import { beginRefund, confirm, detailRoute, owner, question } from './steps/refunds'

/** a payment at 新桥五金, yesterday, of which nothing has gone back */
const orderNo = '1085000000000003'
const field = ({ top }: Phone) => top.getByPlaceholder('请输入或扫描交易订单号')

async function openSearch(phone: Phone, account: string) {
  await phone.signIn(account)
  await phone.top.getByText('退款', { exact: true }).first().tap()
  await expect(field(phone)).toBeVisible()
}

test('an order number is scanned, and the order refunded', async ({ phone, sandbox }) => {
  await openSearch(phone, '13800000001')
  // Other text stands in the field first, so the later check shows that a scan replaces it and
  // does not add to it.
  await field(phone).fill('123')
  await phone.page.evaluate(
    (scanned) => Object.assign(window.__phone, { scanned, permissions: { camera: 1 } }),
    orderNo,
  )
  await pageButton(phone, '扫码').tap()
  await expect(field(phone)).toHaveValue(orderNo)
  await tapTwice(pageButton(phone, '退款'))
  await expect(phone.top.locator('h2')).toHaveText('+45.00')
  // Two quick taps may cause one lookup only, counted here by its tag.
  expect((await sandbox.log()).filter(({ params }) => params.tag === '11')).toHaveLength(1)

  await pageButton(phone, '退款').tap()
  await beginRefund(phone)
  await confirm(phone, question).tap()
  await expect(phone.top.locator('h2')).toHaveText('-1.00')
})

test("a copied number is offered; another owner's order does not exist", async ({ phone, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  // The number must be on the clipboard before the search page opens, because the offer is made on
  // arrival.
  await phone.page.evaluate((text) => navigator.clipboard.writeText(text), orderNo)
  await openSearch(phone, owner)
  await dialog(phone, `检测到有复制的订单号${orderNo},是否使用`).getByRole('button', { name: '确认' }).tap()
  await expect(field(phone)).toHaveValue(orderNo)
  await pageButton(phone, '退款').tap()
  await expect(phone.toast).toContainText('未查询到该笔交易')
  await expect(phone.top).not.toHaveAttribute('data-route', detailRoute)

  await pageButton(phone, '清空').tap()
  await pageButton(phone, '退款').tap()
  await expect(phone.toast).toHaveText('请输入订单号')
})

test('the records are those of the store that is chosen', async ({ phone, sandbox }) => {
  const { top } = phone
  await openSearch(phone, '13800000001')
  await top.locator('.navbar').getByText('拾光咖啡南山店').tap()
  await top.getByRole('tab', { name: '选择门店' }).tap()
  await top.getByRole('button', { name: '继续切换' }).tap()
  await top.getByRole('dialog').getByText('一楼大堂').tap()
  await top.getByRole('dialog').getByRole('button', { name: '确认' }).tap()
  await pageButton(phone, '记录').tap()
  await expect(top.locator('.navbar')).toContainText('退款记录一楼大堂')
  // Gives undefined until the request is in the log, so it is polled and not read once.
  const asked = async () => (await sandbox.log()).find(({ path }) => path.includes('refundRecordQuery'))?.params
  await expect.poll(asked).toMatchObject({ storeIdList: [expect.any(String)] })
})

test('the limits are those of the first merchant, also when that could not be read at first', async ({
  phone,
  sandbox,
}) => {
  await phone.signIn('13800000001')
  // Set after the sign-in and before the page opens, so that it is the page's own read of the
  // merchants that fails.
  await sandbox.fail({ path: '/mhtmanger/queryAppMerchantList', kind: 'network' })
  await phone.open('pages/workbenches/refund/refundSearch/refundSearch')
  // A name here would mean that the read had worked, and the rest would prove nothing.
  await expect(phone.top.locator('.navbar')).not.toContainText('拾光咖啡南山店')
  await pageButton(phone, '退款说明').tap()
  await expect(phone.top.getByText('剩余退款日额度')).toBeVisible()
})
