/*
 * Opens the account books of merchants, staff, desks and withdrawals, and follows a sum down to
 * its days and single trades. A book's choice of days and names has to travel with the tapped card
 * into the results page, whose own filter then starts from it. The last recorded request shows
 * what was really asked for, and is polled because it leaves some time after the tap. Many
 * expected ranges depend on the sandbox's clock and on the merchant's cut hour, so a new date or
 * hour changes them together.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { pullDown } from './phone'
import { answer, arrive, card, dialog, go, inDialog, lastSent, openTool, pageButton, search, sent } from './steps'

const owner = '13800000001'
const cafe = '826440358010001'
/**
 * Used both to make the results page's request fail and to find it in the log.
 */
const daySums = '/core/appTrade/getDailyTradeWaterSumList'

const title = ({ top }: Phone) => top.locator('.navbar button.title')
const cards = ({ top }: Phone) => top.locator('.content .card-row')
/**
 * The results page shows three figures here; `--` stands for one that is not known.
 */
const totals = ({ top }: Phone) => top.locator('.sums dd')
const chip = (phone: Phone, name: string) => pageButton(phone, name)
const box = (phone: Phone, name: string) => dialog(phone).getByRole('checkbox', { name })
const confirm = (phone: Phone) => dialog(phone).getByRole('button', { name: '确认' }).tap()

async function openBook(phone: Phone, name: string, account = owner) {
  await phone.signIn(account)
  await openTool(phone, '账本汇总')
  await go(phone, name)
}
/**
 * For a book's own filter, which opens as a dialog. On a results page 筛选 opens a page, whose chips
 * are tapped through `chip`.
 */
async function chooseDays(phone: Phone, ...chips: string[]) {
  await pageButton(phone, '筛选').tap()
  for (const name of [...chips, '确认']) await inDialog(phone, name).tap()
}
/**
 * A tap toggles where several names may be chosen: naming one that is already ticked takes it out.
 */
async function choose(phone: Phone, ...names: string[]) {
  await title(phone).tap()
  for (const name of names) await box(phone, name).tap()
  await confirm(phone)
}
async function openTrade(phone: Phone) {
  await go(phone, phone.top.locator('.trade').first())
  await expect(phone.top.getByText('交易发起时间')).toBeVisible()
}

test("a merchant's sum leads to its business days, a filter and a trade", async ({ phone, sandbox }) => {
  await openBook(phone, '商户账本')
  await expect(phone.top.getByText('本页面仅按自然日汇总')).toBeVisible()
  await chooseDays(phone, '近7天', '周期性对账')
  // Seven days count today: the 10th to the 16th. The book asks by calendar day, even for a
  // merchant with a cut hour.
  await expect
    .poll(() => lastSent(sandbox, '/getMercTradeSum'))
    .toMatchObject({
      ...{ custIdList: [], storeIdList: [], searchType: 1, scType: '2' },
      ...{ orderTimeBegin: '20260310000000', orderTimeEnd: '20260316235959' },
    })
  await expect(card(phone, '拾光咖啡南山店')).toContainText('日切')
  await tapTwice(card(phone, '拾光咖啡南山店'))
  await arrive(phone, '/merchantFilterResult')
  // The same seven days, now by the cut at five, so the last one ends on the 17th at 04:59:59.
  await expect(phone.top.getByText('2026-03-10 05:00:00 至 2026-03-17 04:59:59')).toBeVisible()
  await expect(phone.top.getByText('自05:00:00').first()).toBeVisible()

  await go(phone, '筛选')
  await expect(chip(phone, '近7天')).toHaveAttribute('aria-pressed', 'true')
  // 重置 has to wipe 支付宝, leaving one channel in the request. Thirty days back from 16 March, today
  // included, begin on 15 February: 14 days of February and 16 of March.
  for (const name of ['支付宝', '重置', '微信', '近30天']) await chip(phone, name).tap()
  await go(phone, '确认')
  await expect
    .poll(() => lastSent(sandbox, daySums))
    .toMatchObject({
      custIdList: [cafe],
      includeStore: '1',
      payChannelList: ['2'],
      orderTimeBegin: '2026-02-15 05:00:00',
    })
  await openTrade(phone)
})

test("before the cut hour a merchant's results lie a day earlier, a clerk's do not", async ({ phone, sandbox }) => {
  // The clock has to be set before the book opens, as its first day is taken from it.
  await sandbox.reset('2026-03-15T23:50:00+08:00')
  await openBook(phone, '商户账本')
  await expect(phone.top.getByText('2026-03-15', { exact: true })).toBeVisible()
  // the night passes over the open book: its card still opens the day whose sums it shows, and pulled down it is today's
  await sandbox.clock('2026-03-16T03:00:00+08:00')
  // Opened twice, since returning to the book must not move its card on to the new day either.
  for (let times = 0; times < 2; times++) {
    await go(phone, '拾光咖啡南山店')
    await expect(phone.top.getByText('2026-03-15 05:00:00 至 2026-03-16 04:59:59')).toBeVisible()
    await phone.back()
  }
  await pullDown(phone.page)
  await expect(phone.top.getByText('2026-03-16', { exact: true })).toBeVisible()
  await chooseDays(phone, '近7天')
  await expect(phone.top.getByText('2026-03-10 至 2026-03-16')).toBeVisible()
  await go(phone, '拾光咖啡南山店')
  // At three in the morning, with a cut at five, the running business day is that of the 15th, so
  // seven of them begin on the 9th. The employee's results below keep the book's dates and begin
  // on the 10th.
  await expect(phone.top.getByText('2026-03-09 05:00:00 至 2026-03-16 04:59:59')).toBeVisible()
  await phone.back()
  await phone.back()
  await go(phone, '员工账本')
  await chooseDays(phone, '近7天')
  await expect(phone.top.getByText('2026-03-10 至 2026-03-16')).toBeVisible()
  await go(phone, '王小丽')
  await expect(phone.top.getByText('2026-03-10 05:00:00 至 2026-03-17 04:59:59')).toBeVisible()
})

test('no old or zero figure stands under a new name', async ({ phone, sandbox }) => {
  await openBook(phone, '商户账本')
  // Figures must have been shown first, or there would be no old ones to leave standing.
  await expect(phone.top.locator('.totals')).toContainText('手续费')
  await sandbox.fail({ path: '/core/appAccountBook/getMercTradeSum', kind: 'network' })
  await choose(phone, '拾光咖啡南山店', '拾光咖啡福田店')
  await expect(title(phone)).toContainText('多个商户')
  // Sum and cards come from separate requests, so the cards arrive although the sum failed.
  await expect(cards(phone)).toHaveCount(2)
  await expect(phone.top.locator('.totals')).toContainText('金额：--')

  await go(phone, '拾光咖啡南山店')
  await expect(totals(phone).first()).toHaveText(/\d/)
  await sandbox.fail({ path: daySums, kind: 'status' })
  // 南山店 is already chosen here, so its tap removes it and only 福田店 remains.
  await choose(phone, '拾光咖啡南山店', '拾光咖啡福田店')
  await expect(pageButton(phone, '重新加载')).toBeVisible()
  await expect(title(phone)).toContainText('拾光咖啡福田店')
  await expect(totals(phone)).toHaveText(['--', '--', '--'])
})

test('a later page that fails keeps the cards and the totals, and its chain goes on', async ({ phone, sandbox }) => {
  await openBook(phone, '商户账本')
  await chooseDays(phone, '近30天')
  await expect(phone.top.getByText('2026-02-15 至 2026-03-16')).toBeVisible()
  await expect(cards(phone)).toHaveCount(20)
  // Kept before the failure, to prove that the totals are neither cleared nor changed by it.
  const sums = await phone.top.locator('.totals').textContent()

  await sandbox.fail({ path: '/core/appAccountBook/getMercTradeSumRecord', kind: 'network' })
  await cards(phone).last().scrollIntoViewIfNeeded()
  await expect(pageButton(phone, '加载失败，点击重试')).toBeVisible()
  await expect(cards(phone)).toHaveCount(20)
  await expect(phone.top.locator('.totals')).toHaveText(sums!)

  await pageButton(phone, '加载失败，点击重试').tap()
  // Index 20 is the 21st card, the first of the second page. It continues the chain begun above
  // it, so no chain heading may appear.
  await expect(cards(phone).nth(20)).toContainText('交易金额')
  await expect(cards(phone).nth(20)).not.toContainText('连锁')
})

test('each confirmed filter asks once, also one that was not changed', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await openTool(phone, '账本汇总')
  await tapTwice(pageButton(phone, '收银台账本'))
  await arrive(phone, '/cashListView')
  await go(phone, cards(phone).first())
  // The first round confirms the filter untouched, the second changes it. With the request made on
  // opening that gives three, beginning on the 16th, the 16th and the 10th.
  for (const chips of [[], ['近7天']]) {
    await expect(totals(phone).first()).toHaveText(/\d/)
    await go(phone, '筛选')
    for (const name of chips) await chip(phone, name).tap()
    await go(phone, '确认')
  }
  // Waits for a day that only the wider range contains, because the log below is read just once.
  await expect(phone.top.getByText('03-15', { exact: true })).toBeVisible()
  expect((await sent(sandbox, daySums)).map(({ orderTimeBegin }) => orderTimeBegin)).toEqual(
    ['16', '16', '10'].map((day) => `2026-03-${day} 00:00:00`),
  )
})

test("a store's account begins with its stores, and another store without the last one's devices", async ({
  phone,
  sandbox,
}) => {
  await openBook(phone, '商户账本', '13800000005')
  await expect(title(phone)).toContainText('全部门店')
  await go(phone, '咖啡角')
  await go(phone, '筛选')
  await go(phone, '设备')
  await phone.top.getByRole('checkbox').first().tap()
  // The first 确认 closes the choice of devices, the second applies the filter.
  await go(phone, '确认', '确认')
  await expect.poll(async () => (await lastSent(sandbox, daySums))?.equipmentCodeList).toHaveLength(1)

  await title(phone).tap()
  await dialog(phone).getByRole('button', { name: '全选' }).tap()
  await confirm(phone)
  // All stores are sent as an empty list. The device chosen for 咖啡角 must go too, or it would
  // narrow the sums of the other stores.
  await expect
    .poll(() => lastSent(sandbox, daySums))
    .toMatchObject({ searchType: '2', storeIdList: [], equipmentCodeList: [] })
  await expect(title(phone)).toContainText('全部门店')
})

test('desks page from the start, need a choice, and lead to their trades', async ({ phone, sandbox }) => {
  await openBook(phone, '收银台账本')
  await expect(phone.top.locator('.totals')).toContainText('收银台数')
  await title(phone).tap()
  await confirm(phone)
  await expect(phone.page.getByText('请选择收银台')).toBeVisible()
  // Reaching the end of the list is what asks for the second page, so no search may come before
  // it.
  await dialog(phone).getByRole('checkbox').last().scrollIntoViewIfNeeded()
  await expect
    .poll(() => sent(sandbox, '/getEquipCashDeviceList'))
    .toContainEqual(expect.objectContaining({ custCodeList: '', currentPage: '2', pageSize: '30' }))
  await search(phone, '一楼大堂')
  await expect(box(phone, '全部收银台')).toBeHidden()
  await box(phone, 'SY000001').tap()
  await confirm(phone)
  await expect(title(phone)).toContainText('一楼大堂收银台')
  await expect(cards(phone)).toHaveCount(1)

  // Remembered from the card, so the results page is measured against the very sum that led to it.
  const amount = await cards(phone).locator('dd').first().innerText()
  await go(phone, cards(phone))
  await expect(totals(phone).first()).toHaveText(amount)
  await go(phone, '筛选')
  await chip(phone, '重置').tap()
  await chip(phone, '近7天').tap()
  await go(phone, '确认')
  // 重置 clears the filter but not the desk, which was chosen outside it.
  await expect
    .poll(() => lastSent(sandbox, daySums))
    .toMatchObject({ cashNoList: ['SY000001'], orderTimeBegin: '2026-03-10 00:00:00' })
  await openTrade(phone)
})

test('staff are chosen side by side, and one at a time among the results', async ({ phone, sandbox }) => {
  // Emptied before signing in, so the book is first read with a nameless employee, whose login
  // then has to stand in for the name.
  await sandbox.change('users', { loginName: '13800000004' }, { userName: '' })
  await openBook(phone, '员工账本')
  await expect(title(phone)).toContainText('全部商户员工')
  await expect(cards(phone).filter({ hasText: '登录账户：13800000004' }).locator('header')).toHaveText(
    '13800000004店员',
  )
  await title(phone).tap()
  await dialog(phone).getByRole('tab', { name: '门店员工' }).tap()
  await answer(phone, '切换后', '继续切换')
  await expect(box(phone, '刘思敏')).toBeVisible()
  await dialog(phone, '门店员工').getByRole('button', { name: '确认' }).tap()
  await expect(phone.page.getByText('请选择门店员工')).toBeVisible()
  for (const name of ['刘思敏', '赵志强']) await box(phone, name).tap()
  await confirm(phone)
  await expect(title(phone)).toContainText('多个员工')
  await expect(phone.top.locator('.totals')).toHaveText('员工数：2')

  await go(phone, '刘思敏')
  // Here a choice replaces the last one: 刘思敏 need not be unticked, unlike the merchants above, and
  // the request holds one login.
  await choose(phone, '赵志强')
  await expect(title(phone)).toContainText('赵志强')
  await expect.poll(() => lastSent(sandbox, daySums)).toMatchObject({ waiterLoginList: ['13800000005'] })
  await openTrade(phone)
})

test('an owner without staff has nobody to choose', async ({ phone }) => {
  await openBook(phone, '员工账本', '13800000002')
  await expect(phone.top.getByText('暂无数据')).toBeVisible()
  await expect(phone.top.getByRole('heading', { name: '员工交易' })).toBeVisible()
  await expect(title(phone)).toHaveCount(0)
})

test('a name with "%" and "&" arrives as it is', async ({ phone }) => {
  // In a URL `%` begins an escape and `&` ends a parameter, so a name passed on without encoding
  // would break or be cut off at either.
  const name = '100%鲜榨果汁&酸奶吧'
  await openBook(phone, '商户账本')
  await chooseDays(phone, '近30天')
  await title(phone).tap()
  await expect(box(phone, '拾光咖啡南山店')).toBeVisible()
  await search(phone, '鲜榨')
  await box(phone, name).tap()
  await confirm(phone)
  await expect(cards(phone)).toHaveCount(1)
  await go(phone, cards(phone))
  await expect(title(phone)).toContainText(name)
})

test('withdrawals keep their merchant through the filter, and open their detail', async ({ phone, sandbox }) => {
  await openBook(phone, '提现账本')
  await chooseDays(phone, '近7天')
  await title(phone).tap()
  await confirm(phone)
  await expect(phone.page.getByText('请选择商户', { exact: true })).toBeVisible()
  await search(phone, '新桥五金')
  await box(phone, '新桥五金').tap()
  await confirm(phone)
  await expect(cards(phone)).toHaveCount(1)
  // The book sends the merchant with a trailing comma even when it is only one. The list of
  // withdrawals wants it without, hence the `slice` below.
  const { CUST_ID } = (await lastSent(sandbox, '632005'))!
  expect(CUST_ID).toMatch(/^\d+,$/)

  await go(phone, cards(phone))
  await go(phone, '筛选')
  // The filter starts from the book's seven days and not from its own default, as the start date
  // and the wheel confirm too.
  await expect(chip(phone, '今日')).toHaveAttribute('aria-pressed', 'false')
  await pageButton(phone, '开始时间 2026-03-10').tap()
  await expect(dialog(phone).getByRole('option', { selected: true })).toHaveText(['2026年', '03月', '10日'])
  await confirm(phone)
  // 重置 comes first, as it would undo the chips after it. The two states travel as one string,
  // `0,2`.
  for (const name of ['重置', '近30天', '提现中', '提现失败']) await chip(phone, name).tap()
  await go(phone, '确认')
  await expect
    .poll(() => lastSent(sandbox, '632014'))
    .toMatchObject({ CUST_ID: String(CUST_ID).slice(0, -1), ORDER_STATUS: '0,2', ORDER_TIME_S: '20260215' })
  await go(phone, '结算失败')
  await expect(phone.top.getByText('处理建议')).toBeVisible()
  // The detail is asked for with the range of the filtered list, not with the seven days of the
  // book.
  expect(await lastSent(sandbox, '/geSettleDetail')).toMatchObject({
    actDatBegin: '2026-02-15',
    actDatEnd: '2026-03-16',
  })
})
