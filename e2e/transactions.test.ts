/*
 * Tests the transaction list itself: days with their sums, each opening to trades that load thirty
 * at a time, and older days that come by scrolling. Sums and trades are separate requests, so the
 * tests count both in the sandbox's log to show that nothing is asked twice or for the wrong
 * scope. Clerk and owner sign in by turns, and the scope comes from the route or from the merchant
 * picker.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { lastSent, sent } from './steps'

const list = '/v2/pages/workbenches/tran/TransactionList'
const sums = '/core/appTrade/getNewDailyMultiMrchTradeSumList'
const trades = '/appTrade/getTradeWaterList'
const owner = '13800000001'
const clerk = '13800000004'

const dayOf = ({ top }: Phone, n: number) => top.locator('.day').nth(n)
const headOf = (phone: Phone, n: number) => dayOf(phone, n).locator('header')
const rowsOf = (phone: Phone, n: number) => dayOf(phone, n).locator('.trade')
/** as far as the list goes, until it loads nothing more */
const toEnd = ({ top }: Phone) => top.locator('.list').evaluate((list) => list.scrollTo(0, list.scrollHeight))

test('a day opens with one request for its business hours, and its trades are those of its sums', async ({
  phone,
  sandbox,
}) => {
  await phone.signIn(clerk)
  await phone.open(list)
  await expect(rowsOf(phone, 0)).toHaveCount(30)
  const first = { orderTimeBegin: '2026-03-16 05:00:00', orderTimeEnd: '2026-03-17 04:59:59', currentPage: '1' }
  // The whole log for this path is compared, so a second request fails the test even if it is
  // identical. The clerk's day runs from 05:00:00 to 04:59:59 of the next date.
  expect(await sent(sandbox, trades)).toEqual([expect.objectContaining(first)])

  const count = Number(await headOf(phone, 0).locator('dd').nth(1).textContent())
  const more = dayOf(phone, 0).getByText('点击加载更多')
  const end = dayOf(phone, 0).getByText('以上是当日全部交易记录')
  // With 70 trades the rows go from 30 to 60 to 70, the last step being cut to the count.
  for (let shown = 30; shown < count; shown += 30) {
    // the second tap opens none of the trades that have just come
    await tapTwice(more)
    await expect(rowsOf(phone, 0)).toHaveCount(Math.min(shown + 30, count))
  }
  await expect(end).toBeVisible()
  await expect(rowsOf(phone, 0)).toHaveCount(count)

  // folded in the middle of its trades, the day stays in sight; opened again, it has them still
  const before = await sent(sandbox, trades)
  // 70 trades take three requests; more would mean that a double tap had asked for a page twice.
  expect(before).toHaveLength(Math.ceil(count / 30))
  await headOf(phone, 0).tap()
  await expect(headOf(phone, 0)).toBeInViewport({ ratio: 1 })
  await expect(rowsOf(phone, 0).first()).toBeHidden()
  await headOf(phone, 0).tap()
  await expect(rowsOf(phone, 0).first()).toBeVisible()
  expect(await sent(sandbox, trades)).toEqual(before)
})

test('a clerk scrolls back through sixty days', async ({ phone, sandbox }) => {
  await phone.signIn(clerk)
  await phone.open(list)
  const end = phone.top.getByText('以上为近60天内的全部交易')
  await expect(headOf(phone, 2)).toBeVisible()
  await expect(end).toHaveCount(0)
  await expect(async () => {
    await toEnd(phone)
    // The short timeout makes the loop scroll again soon, instead of spending the long default
    // wait on a list that has not been moved.
    await expect(end).toBeVisible({ timeout: 100 })
  }).toPass()
  const windows = (await sent(sandbox, sums)).map((p) => `${p.orderTimeBegin} ${p.orderTimeEnd}`)
  expect(windows).toHaveLength(5)
  // The first request covers the three newest days, 14 to 16 March; the second goes on right
  // before them and reaches back to 15 February, which makes thirty days together.
  expect(windows[1]).toBe('2026-02-15 2026-03-13')
})

test('another scope brings its own days and trades', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await phone.open(`${list}?isStoreStr=true&id=MD2601001&title=%E4%B8%80%E6%A5%BC%E5%A4%A7%E5%A0%82`)
  const title = phone.top.getByRole('button', { name: '流水查询' })
  await expect(title).toContainText('一楼大堂')
  await expect(rowsOf(phone, 0).first()).toContainText('一楼大堂')

  await title.tap()
  const sheet = phone.top.getByRole('dialog')
  // The store given by the route is ticked already, so this tap takes it out. Only the second is
  // left, as the button's count of one shows.
  await sheet.getByRole('checkbox', { name: '一楼大堂' }).tap()
  await sheet.getByRole('checkbox', { name: '二楼包间' }).tap()
  await sheet.getByRole('button', { name: '确认(1家门店)' }).tap()
  await expect(title).toContainText('二楼包间')
  await expect(rowsOf(phone, 0).first()).toContainText('二楼包间')
  await expect(phone.top.getByText('一楼大堂')).toHaveCount(0)
  const scope = { searchType: '2', storeIdList: ['MD2601002'] }
  expect(await lastSent(sandbox, sums)).toMatchObject(scope)
  expect(await lastSent(sandbox, trades)).toMatchObject(scope)
})

test('what could not be loaded is asked for once more', async ({ phone, sandbox }) => {
  // Both failures wait for their first call. The trades are asked for only once the days are
  // there, so the list is mended first and the first day's trades after it.
  await sandbox.fail({ path: sums, kind: 'status' })
  await sandbox.fail({ path: trades, kind: 'status' })
  await phone.signIn(clerk)
  await phone.open(list)
  await phone.top.getByText('重新加载').tap()
  await dayOf(phone, 0).getByText('加载失败，点击重试').tap()
  await expect(rowsOf(phone, 0)).toHaveCount(30)
})

test('one merchant, fixed by the page before, cannot be changed', async ({ phone }) => {
  await phone.signIn(clerk)
  // The title decodes to '5% &'. Decoding it twice would throw at the bare percent sign.
  await phone.open(`${list}?isSingle=true&id=826440358010001&title=5%25%20%26`)
  await expect(phone.top.getByRole('heading', { name: '流水查询' })).toBeVisible()
  // A title that is a heading and no button leaves nothing to tap, and so no way to the picker.
  await expect(phone.top.getByRole('button', { name: '流水查询' })).toHaveCount(0)
})
