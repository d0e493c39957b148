/*
 * Checks the statistics page by the figures on screen and by the parameters it asks for. Two
 * requests feed it: days brings the daily sums shown first, totals sums up a period once one has
 * been chosen. The tests look at the last request to either path, and poll where the page may not
 * have sent it yet. Which merchants are chosen must survive the change between the two views.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { pullDown } from './phone'
import type { Sandbox } from './sandbox'
import { inDialog, sent } from './steps'

const statistics = '/v2/pages/workbenches/tran/SelectBilList'
const days = '/appTrade/getDailyMultiMrchTradeSumList'
const totals = '/appTrade/getPeriodMultiMrchTradeSumList'

const lastAsked = async (sandbox: Sandbox, door: string) => (await sent(sandbox, door)).at(-1)
const sheet = ({ top }: Phone) => top.getByRole('dialog')
const title = ({ top }: Phone) => top.getByRole('button', { name: '流水查询' })

/**
 * Without chips this just confirms the period that the sheet proposes, which the first test shows
 * to be the current day, 03/16.
 */
async function choosePeriod(phone: Phone, ...chips: string[]) {
  await phone.top.getByRole('button', { name: '筛选' }).tap()
  for (const name of [...chips, '确认']) await inDialog(phone, name).tap()
}

test("from the menu into one store's trades and back, then another period", async ({ phone, sandbox }) => {
  const { top } = phone
  await phone.signIn('13800000005')
  await phone.open('/v2/pages/workbenches/workbenchIndex')
  await top.getByText('流水统计').tap()
  await expect(title(phone)).toContainText('全部门店')
  await expect(top.getByText('本页面仅按自然日汇总')).toBeVisible()
  await tapTwice(top.getByRole('button', { name: '咖啡角' }))
  await expect(top.locator('.trade').first()).toContainText('咖啡角')
  // Both ends count: 14 days of February and 16 of March are the 30 that the page lists. The empty
  // list stands for all stores.
  const month = { searchType: '2', storeIdList: [], orderTimeBegin: '2026-02-15', orderTimeEnd: '2026-03-16' }
  expect(await lastAsked(sandbox, days)).toMatchObject(month)

  await phone.back()
  const today = await top.locator('.day header dd').first().innerText()
  await choosePeriod(phone)
  await expect(top.locator('.sums h3')).toHaveText('03/16')
  await expect(top.locator('.sums dd').first()).toHaveText(today)

  await choosePeriod(phone, '近7天', '周期性对账')
  await expect(top.locator('.sums h3')).toHaveText('03/10-03/16')
  // Seven days with both ends, 10 to 16 March. The totals are asked with hours, 00 to 23, unlike
  // the days above.
  const week = { orderTimeBegin: '2026-03-10 00', orderTimeEnd: '2026-03-16 23', scType: '2' }
  await expect.poll(() => lastAsked(sandbox, totals)).toMatchObject(week)
})

test('one store in the popup only opens its trades; several change the page', async ({ phone, sandbox }) => {
  const { top } = phone
  await phone.signIn('13800000001')
  await phone.open(statistics)
  async function choose(...names: string[]) {
    for (const name of names) await sheet(phone).getByRole('checkbox', { name }).tap()
    await sheet(phone).getByRole('button', { name: '确认' }).tap()
  }
  await title(phone).tap()
  await choose('拾光咖啡南山店', '拾光咖啡福田店')
  await expect(title(phone)).toContainText('部分商户')
  await expect(top.locator('.day .card-row')).toHaveCount(2)

  await title(phone).tap()
  await sheet(phone).getByRole('tab', { name: '选择门店' }).tap()
  await top.getByRole('button', { name: '继续切换' }).tap()
  await choose('二楼包间')
  await expect(top.locator('.trade').first()).toContainText('二楼包间')
  // The single store opened its trades as a page above, so going back must find the two merchants
  // still chosen.
  await phone.back()
  await expect(title(phone)).toContainText('部分商户')
  await choosePeriod(phone)
  const merchants = { searchType: '1', custIdList: ['826440358010001', '826440358010002'] }
  await expect.poll(() => lastAsked(sandbox, totals)).toMatchObject(merchants)

  // the popup holds what the page shows, and all lead back to the days
  await title(phone).tap()
  await expect(sheet(phone).getByRole('button', { name: '确认(2家商户)' })).toBeVisible()
  await sheet(phone).getByRole('button', { name: '全选' }).tap()
  await choose()
  await expect(title(phone)).toContainText('全部商户')
  await expect(top.locator('.day')).toHaveCount(30)
})

test('totals that were lost are not those of the period before, and come with the next refresh', async ({
  phone,
  sandbox,
}) => {
  const amount = phone.top.locator('.sums dd').first()
  await phone.signIn('13800000002')
  await phone.open(statistics)
  // nothing to switch to, and no "all" of a single merchant
  await expect(phone.top.locator('.navbar')).toHaveText('流水查询筛选')
  await choosePeriod(phone)
  await expect(amount).toHaveText(/\.\d\d/)

  await sandbox.fail({ path: totals, kind: 'lost' })
  await choosePeriod(phone, '近30天')
  const first = phone.top.locator('.card-row dd').first()
  await expect(first).toHaveText(/\.\d\d/)
  // The days did arrive, the total did not; an old figure here would be taken for the new
  // period's.
  await expect(amount).toHaveText('重试')
  await pullDown(phone.page)
  await expect(amount).toHaveText(/\.\d\d/)
  // With a single merchant, the total has to equal that merchant's own row.
  await expect(first).toHaveText(await amount.innerText())
})
