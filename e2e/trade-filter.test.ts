/*
 * Follows the trade filter from the form, through its pickers, to the results and the requests
 * they send. Most journeys choose in the form and confirm, then compare the figures on the page
 * with each other and the last logged request with the choice. Pages that hand a result back are
 * opened straight by route through resultOf, whose promise settles only when the page does so.
 * Taps go through a helper that waits for the page to be still, since one choice often changes
 * what the next tap can reach.
 */
import type { Locator } from '@playwright/test'
import { expect, tapTwice, test, type Phone } from './app'
import type { Sandbox } from './sandbox'
import { button, sent } from './steps'

const form = '/v2/pages/workbenches/tran/TransactionFilter'
const sums = '/core/appTrade/getDailyTradeWaterSumList'
const trades = '/appTrade/getTradeWaterList'
const owner = '13800000001'

/**
 * Earlier requests to the same path stay in the log, so only the newest tells of the choice just
 * confirmed.
 */
const lastAsked = async (sandbox: Sandbox, door: string) => (await sent(sandbox, door)).at(-1)!
/**
 * The name must begin the row's label and 已选择 must follow, which tells the row that opens a picker
 * from other buttons with the same word.
 */
const row = ({ top }: Phone, name: string) => top.getByRole('button', { name: new RegExp(`^${name}.*已选择`) })
const tick = ({ top }: Phone, name: string) => top.getByRole('checkbox', { name }).first()
/**
 * Adds in whole fen, so that fractions cannot drift: '1,234.56' becomes 123456 and '-1.00' becomes
 * -100. It reads what is there at once without waiting, so the rows must have come before it is
 * called.
 */
const fen = async (amounts: Locator) =>
  (await amounts.allTextContents()).reduce((sum, text) => sum + Math.round(Number(text.replaceAll(',', '')) * 100), 0)

async function tap(phone: Phone, ...names: string[]) {
  for (const name of names) {
    await button(phone, name).tap()
    await phone.still()
  }
}
/** Opens a page; settles with what it hands back. */
const resultOf = ({ page }: Phone, route: string, args: object) =>
  page.evaluate(([route, args]) => new Promise((onResult) => window.__pages.open(route, { args, onResult })), [
    route,
    args,
  ] as const)
/**
 * Rows may come after the picker itself; without this wait a following tick or count could meet an
 * empty list.
 */
async function openPicker(phone: Phone, name: string) {
  await row(phone, name).tap()
  await expect(phone.top.getByRole('checkbox').first()).toBeVisible()
}

test('by channel and device: the total is the sum of the days, and a trade opens', async ({ phone, sandbox }) => {
  const { top } = phone
  await phone.signIn(owner)
  await phone.open('/v2/pages/workbenches/tran/TransactionList')
  await tap(phone, '筛选', '近7天', '微信', '支付宝')
  await openPicker(phone, '设备')
  await tap(phone, '收款码牌')
  await expect(top.getByText('终端号')).toHaveCount(0)
  await tick(phone, 'MP20260417').tap()
  // The first 确认 closes the picker and brings the choice back to the form, whose row then counts
  // one device; the second applies the form.
  await tap(phone, '确认')
  await expect(row(phone, '设备')).toContainText('1')
  await tap(phone, '确认')

  await expect(top.locator('.day')).toHaveCount(7)
  // The first figure of every day's head, added up over the seven days, must give the first figure
  // of the sums.
  expect(await fen(top.locator('.day header dl > :first-child dd'))).toBe(await fen(top.locator('.sums dd').first()))
  const asked = { payChannelList: ['1', '2'], equipmentCodeList: ['MP20260417'], orderStatusList: ['1'] }
  expect(await lastAsked(sandbox, sums)).toMatchObject(asked)
  await expect(top.locator('.trade').first()).toContainText('MP20260417')
  // Compares the rows on the page with the first day's head, so it holds only while that day alone
  // is open and all its trades are loaded.
  expect(await fen(top.locator('.trade b'))).toBe(await fen(top.locator('.day header dd').first()))

  await top.locator('.trade').first().tap()
  await expect(top.getByText('交易单号')).toBeVisible()
  await phone.back()

  // the form has kept the choice; other merchants take their devices with them
  await tap(phone, '筛选')
  await expect(button(phone, '微信')).toHaveAttribute('aria-pressed', 'true')
  await openPicker(phone, '选商户')
  await tick(phone, '拾光咖啡福田店').tap()
  await tap(phone, '确认(1家商户)')
  await expect(row(phone, '设备')).toContainText('0')
})

// With a cut at 06, the business day runs from 06:00:00 to 05:59:59 of the next date. At 03:30 on
// 16 March the day of the 15th is still running; at 10:00 that of the 16th has begun.
for (const [time, start, end] of [
  ['03:30', '2026-03-15 06:00:00', '2026-03-16 05:59:59'],
  ['10:00', '2026-03-16 06:00:00', '2026-03-17 05:59:59'],
])
  test(`at ${time} the day of a merchant with a cut begins ${start}`, async ({ phone, sandbox }) => {
    await sandbox.reset(`2026-03-16T${time}:00+08:00`)
    await phone.signIn(owner)
    // The cut hour must be in place before the page opens, and the merchant changed here is the
    // one whose id the route names.
    await sandbox.change('merchants', { refName: '拾光咖啡南山店' }, { scTime: '06' })
    await phone.open('/v2/pages/workbenches/tran/TransactionList?id=826440358010001')
    await expect(phone.top.locator('.trade').first()).toBeVisible()
    await tap(phone, '筛选', '确认')
    await expect(phone.top.getByText(`${start} 至 ${end}`)).toBeVisible()
    // Characters 5 to 10 are month and day: '2026-03-15 06:00:00' gives '03-15'.
    await expect(phone.top.locator('.day h3')).toHaveText(`${start!.slice(5, 10)}(自06:00:00 至 次日05:59:59)`)
    await expect(phone.top.locator('.trade').first()).toBeVisible()
    expect(await lastAsked(sandbox, trades)).toMatchObject({ orderTimeBegin: start, orderTimeEnd: end })

    // the last day brings the rest of its trades when the list is scrolled to its end
    const count = Number(await phone.top.locator('.sums dd').nth(1).innerText())
    // One scroll may bring only part of the rest and makes the list longer, so scrolling is
    // repeated until the rows equal the number in the sums.
    await expect(async () => {
      await phone.top.locator('.list').evaluate((list) => list.scrollTo(0, list.scrollHeight))
      expect(await phone.top.locator('.trade').count()).toBe(count)
    }).toPass()

    // After a reset the day begins at midnight of 16 March again in both runs, even at 03:30, when
    // the business day had still been the 15th.
    await tap(phone, '筛选', '重置')
    await expect(phone.top.getByText('2026-03-16 00:00:00')).toBeVisible()
  })

test('a start picked by hand ends a week later, and the scope is asked for as it came', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  // The id itself contains a percent sign and is encoded once more for the route. Decoded once it
  // is '100%25' again; a second decoding would make it '100%' and ask for another merchant.
  await phone.open(`${form}?merchantId=${encodeURIComponent('100%25')}`)
  await tap(phone, '近30天')
  await phone.top.getByText('开始时间').tap()
  // The start is confirmed unmoved at 15 February, the first of the thirty days up to 16 March.
  // That alone releases the quick choice, and the end moves to 21 February, six days after the
  // start.
  await phone.top.getByRole('dialog').getByRole('button', { name: '确认' }).tap()
  await expect(button(phone, '近30天')).toHaveAttribute('aria-pressed', 'false')
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
  await tap(phone, '确认')
  await expect(phone.top.getByText('2026-02-15 00:00:00 至 2026-02-21 00:00:00')).toBeVisible()
  await expect(phone.top.getByText('暂无数据')).toBeVisible()
  expect((await lastAsked(sandbox, sums)).custIdList).toEqual(['100%25'])
})

test('a small shop ticks in place, finds nothing, and asks again for what was lost', async ({ phone, sandbox }) => {
  const { top } = phone
  await phone.signIn('13800000002')
  // The devices fail on the form's first load, so the form has to offer the retry that is tapped
  // next; the ticks that follow need its answer.
  await sandbox.fail({ path: '/equipMerc/getEquipCashDeviceList', kind: 'status' })
  await phone.open(form)
  await tap(phone, '部分筛选条件加载失败，点击重试', '外带窗口')
  await tick(phone, '收银一号机').tap()
  await sandbox.fail({ path: sums, kind: 'lost' })
  await tap(phone, '确认')
  await expect(top.getByText('加载失败')).toBeVisible()
  // Dashes stand for sums that are not known. After the reload the same places show zeros, which
  // is a real answer for a choice without trades.
  await expect(top.locator('.sums dd')).toHaveText(['--', '--', '--'])
  await tap(phone, '重新加载')
  await expect(top.getByText('暂无数据')).toBeVisible()
  await expect(top.locator('.sums dd')).toHaveText(['0.00', '0', '0.00'])
})

test.describe(() => {
  // Animations run in this group, so that the second of two quick taps meets pages which are still
  // moving.
  test.use({ motion: true })
  test('all desks are all, also those not yet loaded; a hurried hand skips no step', async ({ phone, sandbox }) => {
    await phone.signIn(owner)
    await phone.open(form)
    await openPicker(phone, '收银台')
    await tick(phone, '全部收银台').tap()
    // The last desks may lie outside the view, so being attached is enough here, and hidden boxes
    // are counted below. One is taken off for the box 全部收银台 itself.
    await expect(phone.top.getByText('机场加油站收银台')).toBeAttached()
    const count = (await phone.top.getByRole('checkbox', { includeHidden: true }).count()) - 1
    expect(count).toBeGreaterThan(40)
    // If the second tap reached the form underneath, it would confirm that as well. The row being
    // there with its count shows that the form is still open.
    await tapTwice(button(phone, '确认'))
    await expect(row(phone, '收银台')).toContainText(String(count))
    await phone.still()

    await tapTwice(button(phone, '确认'))
    await expect(phone.top.locator('.trade').first()).toBeVisible()
    expect((await lastAsked(sandbox, sums)).cashNoList).toHaveLength(count)
    // The same for the results: a second tap that landed on a trade would have asked for its
    // details.
    expect(await sent(sandbox, 'getWaterDetail')).toEqual([])
  })
})

test('the results show a refund in place, and say so when they cannot', async ({ phone, sandbox }) => {
  const { top } = phone
  await phone.signIn('13800000002')
  await phone.open(form)
  await tap(phone, '近7天', '确认')
  await top.locator('.day header').nth(2).tap()
  const total = top.locator('.sums dd').first()
  const before = await fen(total)
  // one of today, so that its refund comes above it; as on a phone whose browser does not hold the place by itself
  const trade = top.locator('.trade', { hasText: '+' }).nth(10)
  await top.locator('.list').evaluate((list) => (list.style.overflowAnchor = 'none'))
  // A trial tap scrolls the trade into view without tapping it, so the place measured next is the
  // one it has when the page is left.
  await trade.tap({ trial: true })
  const place = (await trade.boundingBox())!.y
  await trade.tap()
  await tap(phone, '退款')
  await top.getByPlaceholder('请输入退款金额').fill('1')
  await top.locator('.content').getByRole('button', { name: '确认' }).tap()
  await top.getByText('请输入管理密码').tap()
  for (const digit of '123456') await top.locator('.keypad').getByText(digit, { exact: true }).tap()
  for (const hasText of ['退款验证', '你是否确认'])
    await top.getByRole('dialog').filter({ hasText }).getByRole('button', { name: '确认' }).tap()
  await expect(top.locator('h2')).toHaveText('-1.00')

  // Set before going back, because the list asks for its sums again when it shows.
  await sandbox.fail({ path: sums, kind: 'status' })
  for (let i = 0; i < 3; i++) await phone.back()
  await tap(phone, '更新失败，点击重试')
  // A refund of 1.00 lowers the total by 100 fen. The figure is polled, since it changes only when
  // the retry has been answered.
  await expect.poll(() => fen(total)).toBe(before - 100)
  await expect(top.locator('.trade').first()).toContainText('-1.00')
  // The refund's row has come above this trade, yet the trade may not move by two pixels or more;
  // the third day, opened earlier, must still be open too.
  expect(Math.abs((await trade.boundingBox())!.y - place)).toBeLessThan(2)
  await expect(top.locator('.day header').nth(2)).toHaveAttribute('aria-expanded', 'true')
})

test('the pickers that no page opens take their arguments and hand back their field', async ({ phone }) => {
  const [current, old] = ['/v2/pages/workbenches/tran/filter/secondary', '/pages/workbenches/tran/filter/secondary']
  const coffee = '826440358010001'
  await phone.signIn(owner)
  // Each row gives route, arguments, search, the name to tick and the result. An id that no row
  // shows, here 'x', stays in front of the one ticked: 'x' and a clerk give 'x,13800000004'.
  // Choosing all merchants hands back 'ALL', while all desks are written out one by one.
  for (const [route, args, search, name, result] of [
    [`${current}/FilterClerkPage`, { clerkId: 'x' }, '王小丽', '王小丽', { WAITER_LOGIN: 'x,13800000004' }],
    [`${current}/FilterMerchantPage`, { merchantId: '' }, '南山', '南山店', { CUST_ID: coffee }],
    [`${old}/FilterClerkPage`, { merchantId: coffee }, '王小丽', '王小丽', { WAITER_LOGIN: '13800000004' }],
    [`${old}/FilterMerchantPage`, { merchantId: coffee }, '', '全部商户', { CUST_ID: 'ALL' }],
    [`${old}/FilterCashierPage`, { merchantId: coffee }, '', '全部收银台', { CASH_ID: 'SY000001,SY000002,SY000003' }],
    [`${old}/FilterDevicePage`, { deviceId: 'x' }, '80113456', '收银一号机', { TER_SNS: 'x,N9107300512' }],
  ] as const) {
    // Not awaited yet: the promise settles only when the picker is confirmed further down, so
    // waiting here would never end.
    const handed = resultOf(phone, route, args)
    await expect(phone.top.getByRole('checkbox').first()).toBeVisible()
    if (search) {
      await phone.top.getByPlaceholder('请输入').fill(search)
      await phone.top.getByPlaceholder('请输入').press('Enter')
      await expect(phone.top.getByRole('checkbox')).toHaveCount(1)
    }
    await tick(phone, name).tap()
    // what no row shows is counted
    const isHidden = Object.values(args).includes('x')
    // The button counts ids beyond the ticked row: 'x' and the row make 确认(2). The old merchant
    // page words its button differently.
    await tap(phone, route === `${old}/FilterMerchantPage` ? '确定' : isHidden ? '确认(2)' : '确认')
    expect(await handed).toEqual(result)
  }
})

test("a book's form hands back a copy, whose cut hour outlasts a reset", async ({ phone }) => {
  const filterData = { scTime: '05', TXTYPES: '2', CUSTOMER_NAME: '林', includeStore: '0' }
  const scope = { kind: 'merchant', ids: ['826440358010001'] }
  await phone.signIn(owner)
  const handed = resultOf(phone, '/pages/home/books/merchant/merchantFilter', { filterData, scope })
  await expect(button(phone, '微信')).toHaveAttribute('aria-pressed', 'true')
  await expect(phone.top.getByText('包含门店交易')).toBeVisible()
  await tap(phone, '重置', '支付宝', '近7天', '确认')
  // Seven business days cut at 05: from 10 March 05:00:00 to 17 March 04:59:59, which is the end
  // of the 16th. The reset clears the customer's name and sets includeStore to '1', but leaves
  // scTime.
  const week = { fastDate: 1, ORDER_TIME_S: '20260310050000', ORDER_TIME_E: '20260317045959' }
  expect(await handed).toMatchObject({ scTime: '05', ...week, TXTYPES: '1', CUSTOMER_NAME: '', includeStore: '1' })
})
