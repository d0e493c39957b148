/*
 * Checks that the business report's figures agree wherever they appear, and what it shows while
 * they load or fail. The tests pick a tab and a period, then compare the cards with the home page,
 * the 30-day table or the request that was sent. Failures and holds are aimed at single paths,
 * because the cards load from different requests and each has to answer for itself. The helpers at
 * the top find the date bar, the tabs and the main figure.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { answer, button, card, dialog, go, inDialog, lastSent, openTool, tick } from './steps'

const sums = '/core/appReport/getMercReportSum'
const dateBar = ({ top }: Phone) => top.locator('.date')
const tab = ({ top }: Phone, name: string) => top.getByRole('tab', { name, exact: true })
const takings = (phone: Phone) => card(phone, '交易数据').locator('b')
const amount = /\d\.\d\d/

test("the report shows the home page's figure; each tab keeps its period; the table agrees", async ({
  phone,
  sandbox,
}) => {
  await phone.signIn('13800000002')
  // innerText reads at once, so the figure must have arrived before the page's text is kept for
  // comparison.
  await expect(phone.top).toContainText(amount)
  const home = await phone.top.innerText()
  await go(phone, phone.top.getByText('经营报告'))
  await expect(takings(phone)).toHaveText(amount)
  expect(home).toContain(await takings(phone).innerText())

  await dateBar(phone).tap()
  await expect(inDialog(phone, '17')).toBeDisabled()
  await expect(inDialog(phone, '更晚')).toBeHidden()
  await tapTwice(inDialog(phone, '9'))
  await expect(dateBar(phone)).toHaveText('2026年3月9日')

  await tab(phone, '周报').tap()
  await dateBar(phone).tap()
  await inDialog(phone, '更早').tap()
  await dialog(phone).getByText('第2周').tap()
  await expect(dateBar(phone)).toHaveText('2026年2月第2周2026-02-09 00:00:00至2026-02-15 23:59:59')
  // February's second week begins on Monday the 9th, and its code joins year, month and week:
  // 2026, 02, 2.
  expect(await lastSent(sandbox, sums)).toMatchObject({ orderTimeBegin: '2026-02-09', reportDs: '2026022' })

  await tab(phone, '月报').tap()
  await dateBar(phone).tap()
  await inDialog(phone, '更早').tap()
  // The pattern is tied to the start of the name, as 12月 also contains 2月.
  await expect(dialog(phone).getByRole('button', { name: /^2月/ })).toBeDisabled()
  await dialog(phone).getByText('12月').tap()
  await expect(dateBar(phone)).toContainText('2025-12-31')

  await tab(phone, '日报').tap()
  // The day chosen first is still there after the week and the month were changed on their own
  // tabs.
  await expect(dateBar(phone)).toHaveText('2026年3月9日')
  await expect(takings(phone)).toHaveText(amount)
  const ofDay = await takings(phone).innerText()
  await go(phone, '近30天交易汇总列表')
  // The text of a row runs on without gaps between cells, so the figure follows the date directly.
  await expect(phone.top.locator('tbody tr').first()).toContainText(`03月09日${ofDay}`)
  await expect(phone.top.locator('tbody tr')).toHaveCount(30)
})

test('stores are ranked, and a slice names its channel', async ({ phone }) => {
  await phone.signIn('13800000001')
  await openTool(phone, '经营报表')
  await phone.top.getByRole('button', { name: '经营报表' }).tap()
  await tab(phone, '选择门店').tap()
  await answer(phone, '切换后', '继续切换')
  await tick(phone, '前台').first().tap()
  await tick(phone, '咖啡角').tap()
  await button(phone, '确认(2家门店)').tap()
  await expect(card(phone, '门店交易排行').getByRole('listitem')).toHaveCount(2)

  // the largest slice begins at the top, and goes round to the right
  const chart = card(phone, '收款分析').locator('.chart')
  await chart.locator('path[fill^="#2B7A5B" i]').waitFor()
  const { width, height } = (await chart.boundingBox())!
  // A little right of the middle and near the top, inside a slice that starts at twelve o'clock.
  // For a chart of 300 by 200 this is x = 150 + 24 = 174 and y = 38.
  const position = { x: width / 2 + height * 0.12, y: height * 0.19 }
  const middle = card(phone, '收款分析').locator('figcaption')
  await chart.tap({ position })
  await expect(middle).toContainText('微信(元)')
  // A second tap on the same slice lets go of it, and the middle shows the total again.
  await chart.tap({ position })
  await expect(middle).toContainText('总交易金额(元)')
})

test('while another period loads, no figure shows and the user keeps his place', async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await openTool(phone, '经营报表')
  const ranking = card(phone, '商户交易排行')
  await ranking.getByRole('listitem').nth(10).scrollIntoViewIfNeeded()
  const { y } = (await ranking.boundingBox())!
  // Held before the tab is tapped, so the page stays in its loading state while the test looks at
  // it.
  await sandbox.hold(sums)
  await tab(phone, '月报').tap()
  await expect(phone.top.locator('main')).not.toContainText(amount)
  // With 0 digits the places may differ by less than half a pixel, so a card that shrinks while
  // loading would be noticed.
  expect((await ranking.boundingBox())!.y).toBeCloseTo(y, 0)
  await sandbox.release(sums)
  await expect(takings(phone)).toHaveText(amount)
})

test('charts whose code did not come are asked for again by a tap', async ({ phone, page }) => {
  phone.expectError(/Failed to load resource/)
  await phone.signIn('13800000002')
  const code = '**/ReportChart*.js'
  // Blocked before the report opens, since the charts' code is fetched only when they are needed.
  await page.route(code, (route) => route.abort())
  await openTool(phone, '经营报表')
  const notices = button(phone, '加载失败，点击重试')
  await expect(notices).toHaveCount(3)
  await page.unroute(code)
  await notices.first().tap()
  // One tap on the first notice brings back all three charts.
  await expect(phone.top.locator('.chart svg')).toHaveCount(3)
})

test('what failed shows no figure, what has come stays, and a notice asks again', async ({ phone, sandbox }) => {
  const notices = button(phone, '网络请求失败，点击后重试')
  await phone.signIn('13800000002')
  await sandbox.fail({ path: '/core/appReport/mrch/checkScCus', kind: 'network' })
  await openTool(phone, '经营报表')
  // A single failed read leaves five cards without data, and one tap has to ask for all that
  // depends on it.
  await expect(notices).toHaveCount(5)
  await notices.first().tap()
  await expect(takings(phone)).toHaveText(amount)

  await sandbox.fail({ path: sums, kind: 'status' })
  await tab(phone, '月报').tap()
  // Only the sums failed: the date has moved to the month and the ranking has its figures, but the
  // old takings may not stay under the new date.
  await expect(notices).toHaveCount(2)
  await expect(dateBar(phone)).toHaveText('2026年3月')
  await expect(card(phone, '商户交易排行')).toContainText(amount)
  await expect(takings(phone)).toBeHidden()

  // the ranking and the trends say so for themselves
  await sandbox.fail({ path: '/core/appReport/getMercTradeReport', kind: 'status' })
  await tab(phone, '日报').tap()
  await expect(notices).toHaveCount(3)
  await expect(takings(phone)).toHaveText(amount)
  await notices.first().tap()
  await expect(notices).toHaveCount(0)
})
