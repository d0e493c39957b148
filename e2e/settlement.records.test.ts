/*
 * Reads settlement records along three ways: the summary, the arrival query and the withdrawal
 * book. Days, merchants and states are chosen in dialogs or on the filter page, and the tests
 * follow how a choice travels from there into the lists, the totals and the parameters of the next
 * request. Totals and lists are loaded by separate calls, so the sandbox can fail one and leave
 * the other.
 */
import { expect, test, type Phone } from './app'
import { answer, arrive, dialog, openTool, pageButton, sent } from './steps'

const hardware = '826440358010014'
/**
 * Three values in a fixed order. They show '--' while they are unknown, and a retry takes the
 * place of the first when the totals have failed.
 */
const totals = ({ top }: Phone) => top.locator('.sums dd')
const records = ({ top }: Phone) => top.locator('.record')

// Only the sign-in is shared, since the tests enter the records by different ways.
test.beforeEach(({ phone }) => phone.signIn('13800000001'))

/**
 * The dialog is answered twice: the first tap picks the quick range, the second confirms it.
 */
async function chooseDays(phone: Phone, quick: string) {
  await pageButton(phone, '筛选').tap()
  await answer(phone, '交易时间', quick)
  await answer(phone, '交易时间')
}
async function openMerchant(phone: Phone, name: string) {
  await phone.top.locator('.card-row', { hasText: name }).tap()
  await phone.still()
}

test('from the summary to a long day, and back with other merchants', async ({ phone, sandbox }) => {
  const { top } = phone
  await top.getByText('结算记录').tap()
  await openMerchant(phone, '南山店')
  // The range at the start covers 30 days: 14 from 02/15 to 02/28 and 16 in March.
  await expect(pageButton(phone, '02/15-03/16')).toBeVisible()
  await expect(top.getByText('以上是当日全部结算记录')).toBeVisible()
  const day = top.locator('.day', { has: phone.page.getByRole('heading', { name: '03/14' }) })
  await day.locator('header').tap()
  // Records come in tens: 10, after a tap 20, after another the rest. Waiting for the count before
  // each tap keeps a tap from falling into a running load.
  for (const count of [10, 20]) {
    await expect(day.locator('.record')).toHaveCount(count)
    await day.getByText('加载更多').tap()
  }
  await expect(day.getByText('没有更多记录了')).toBeVisible()
  // The day's own header states how many records it has, and the loaded ones must add up to it.
  await expect(day.locator('.record')).toHaveCount(Number(await day.locator('dd').nth(1).innerText()))

  await pageButton(phone, '拾光咖...南山店').tap()
  // After the reset nobody is ticked, so the confirmation is refused and the dialog stays open for
  // the two names.
  await answer(phone, '选择商户', '重置')
  await answer(phone, '选择商户')
  await expect(phone.toast).toHaveText('请选择商户')
  for (const name of ['福田店', '后海店']) await top.getByRole('checkbox', { name }).tap()
  // Nine failures keep the totals away however often they are asked for, until `mend` ends it. The
  // records of the chosen merchants must appear meanwhile.
  await sandbox.fail({ path: '/core/appSettle/settleTotal', kind: 'status', times: 9 })
  await answer(phone, '选择商户')
  await expect(pageButton(phone, '部分商户')).toBeVisible()
  await expect(totals(phone)).toHaveText(['重试', '--', '--'])
  await expect(top.getByText('福田店')).toBeVisible()
  await sandbox.mend('/core/appSettle/settleTotal')
  await pageButton(phone, '重试').tap()
  await expect(totals(phone).first()).toHaveText(/\d/)
  // The last request counts, as the earlier ones still had the merchant from before.
  expect((await sent(sandbox, '/settleTotal')).at(-1)!.custIdList).toEqual(['826440358010002', '826440358010004'])
})

test("last month's failed records, and why one has failed", async ({ phone, sandbox }) => {
  const { top } = phone
  await openTool(phone, '到账查询')
  await chooseDays(phone, '近7天')
  await openMerchant(phone, '新桥五金')
  await pageButton(phone, '筛选').tap()
  await arrive(phone, '/recordFilter')
  // The reset drops the merchant too, so the filter cannot be confirmed until one is ticked again.
  await pageButton(phone, '重置').tap()
  await pageButton(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请选择商户')
  await top.getByText('已选择').tap()
  await top.getByRole('checkbox', { name: '新桥五金' }).tap()
  await pageButton(phone, '确认').tap()
  await arrive(phone, '/recordFilter')
  for (const chip of ['近30天', '提现失败']) await pageButton(phone, chip).tap()
  await pageButton(phone, '确认').tap()
  // The amounts belong to exactly two failed records, which the list below has to show as well.
  await expect(totals(phone)).toHaveText(['330.00', '2', '0.00'])
  await expect(records(phone)).toHaveText([/结算失败/, /结算失败/])

  await sandbox.fail({ path: '/core/appSettle/geSettleDetail', kind: 'status' })
  await records(phone).last().tap()
  await expect(pageButton(phone, '重新加载')).toBeVisible()
  // A detail that did not load must not pass for one with an amount of zero.
  await expect(top.getByText('0.00')).toHaveCount(0)
  await pageButton(phone, '重新加载').tap()
  await expect(top.getByRole('heading', { name: '提现失败(E1024)' })).toBeVisible()
  await top.getByText('失败原因').tap()
  await expect(dialog(phone, '失败原因')).toContainText('发卡行已将该笔款项退回')
})

test('a single merchant comes straight to its records, and ticks itself in the filter', async ({ phone }) => {
  // Signs in over the account from `beforeEach`, because this test needs an owner with a single
  // merchant.
  await phone.signIn('13800000002')
  await openTool(phone, '到账查询')
  await expect(records(phone).first()).toContainText('批次结算')
  // The bar has exactly two buttons here: with one merchant there is none for choosing others.
  await expect(phone.top.locator('.filter-bar button')).toHaveText(['02/15-03/16', '筛选'])
  await pageButton(phone, '筛选').tap()
  await phone.top.getByRole('checkbox', { name: '林记肠粉' }).tap()
  await pageButton(phone, '确认').tap()
  await expect(records(phone)).toContainText(['林记肠粉'])
})

test('a chain that is ticked brings its merchants of the next page', async ({ phone }) => {
  await phone.open('/v2/pages/workbenches/withdrawal/recordFilter')
  await phone.top.getByText('已选择').tap()
  // Only the chain's own box is ticked, so the 8 that is counted afterwards must come from the
  // merchants it brings along.
  await phone.top.getByRole('checkbox', { name: 'L80010002' }).tap()
  await pageButton(phone, '确认').tap()
  await expect(phone.top.locator('data')).toHaveText('8')
})

test('the book keeps its merchant and its days through the filter', async ({ phone, sandbox }) => {
  const { top } = phone
  await openTool(phone, '提现记录')
  await chooseDays(phone, '近7天')
  await openMerchant(phone, '新桥五金')
  await expect(top.getByText('2026-03-10 至 2026-03-16')).toBeVisible()
  await pageButton(phone, '筛选').tap()
  // The filter takes over the seven days of the book; a pressed "today" would mean that it had
  // started afresh.
  await expect(pageButton(phone, '今日')).toHaveAttribute('aria-pressed', 'false')
  for (const chip of ['存在冻结', '提现失败']) await pageButton(phone, chip).tap()
  await pageButton(phone, '确认').tap()
  await expect(records(phone)).toHaveCount(6)
  // Both chips go into one request as a list of states, not into two requests.
  expect((await sent(sandbox, '/getSettleList')).at(-1)).toMatchObject({ settleStatusList: ['2', '13'] })

  await pageButton(phone, '筛选').tap()
  await pageButton(phone, '重置').tap()
  // The list and the totals fail once each, so that one reload has to bring back both.
  for (const name of ['settleTotal', 'getSettleList'])
    await sandbox.fail({ path: `/core/appSettle/${name}`, kind: 'status' })
  await pageButton(phone, '确认').tap()
  await expect(pageButton(phone, '重新加载')).toBeVisible()
  await expect(totals(phone)).toHaveText(['--', '--', '--'])
  await pageButton(phone, '重新加载').tap()
  await expect(totals(phone).first()).toHaveText(/\d/)
  // The reset clears the states and sets the days back to 03-16, the last day of the range before,
  // but the merchant of the book stays.
  expect((await sent(sandbox, '/getSettleList')).at(-1)).toMatchObject({
    custIdList: [hardware],
    settleStatusList: [],
    actDatBegin: '2026-03-16',
  })
})
