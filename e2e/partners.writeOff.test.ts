/*
 * Writes off scanned orders and checks that an unclear outcome is never shown as a failure or sent
 * twice unawares. Three calls carry the tests: 608092 reads the order, 608093 writes it off, and
 * 608094 asks how an undecided one ended. A test scans first, then arms the failure for the call
 * it is about, then taps, so the scan itself is not hit by it.
 */
import { expect, tapTwice, test } from './app'
import { answer, button, card, go, sent } from './steps'
import { scanOrder } from './steps/partners'

/**
 * The code decides the course: the first is settled by the answer itself, the second by a later
 * query, the third stays open, and the last is refused.
 */
const [atOnce, late, stuck, refused] = ['880020260001', '880020260002', '880020260003', '880020260004']

test.beforeEach(({ phone }) => phone.signIn('13800000001'))

test('an order is written off once, stands in the history, and its code is used up', async ({ phone, sandbox }) => {
  await scanOrder(phone, atOnce)
  await expect(phone.top).toContainText('订单待核销')
  await tapTwice(button(phone, '立即核销'))
  await expect(phone.top).toContainText(/核销成功\s*入账：60.65元/)
  // One entry means one request for two taps. It names the 64.00 paid, not the 60.65 credited
  // after deductions.
  expect(await sent(sandbox, '608093')).toMatchObject([
    { BASE_STR: atOnce, ACTUAL_AMOUNT_PAID: '64.00', TOTAL_PRICE: '64.00', NUM: '2' },
  ])

  await phone.still()
  await go(phone, '查看核销记录')
  // Each round scrolls to the last card, which brings the next page, and waits just half a second
  // for the end mark. With the default timeout a round would wait long on a single scroll.
  await expect(async () => {
    await phone.top.locator('.card').last().scrollIntoViewIfNeeded()
    await expect(phone.top).toContainText('没有更多了', { timeout: 500 })
  }).toPass()
  // Each page was asked for once and in order, however often the loop above scrolled.
  expect((await sent(sandbox, '608091')).map(({ PAGE }) => Number(PAGE))).toEqual([1, 2, 3])
  await go(phone, '查看详情')
  await expect(phone.top).toContainText(/该订单已核销.*入账金额：\s*60.65元.*M20260001/s)
  for (let i = 0; i < 3; i++) await phone.back()

  await scanOrder(phone, atOnce)
  await expect(phone.top).toContainText(/核销失败\s*核销码无效或已核销/)
})

// The first column completes the test's title.
for (const [what, code, end] of [
  ['that is decided late is a success', late, '入账：92.45元'],
  ['that the mall refuses has failed', refused, '核销失败'],
] as const)
  test(`a write-off ${what}`, async ({ phone }) => {
    await scanOrder(phone, code)
    await button(phone, '立即核销').tap()
    await expect(phone.top).toContainText(end)
  })

test('a write-off that stays in progress is no failure, and cannot be sent again', async ({ phone, sandbox }) => {
  await scanOrder(phone, stuck)
  await button(phone, '立即核销').tap()
  await expect(phone.top).toContainText('订单核销中')
  await expect(button(phone, '立即核销')).toHaveCount(0)
  // The query goes by the order number that the write-off gave, not by the scanned code.
  expect(await sent(sandbox, '608094')).toMatchObject([{ SP_ORDER_NO: 'SPM20260003' }])
})

test('a write-off whose answer is lost is told by the order', async ({ phone, sandbox }) => {
  await scanOrder(phone, atOnce)
  await sandbox.fail({ path: '608093', kind: 'lost' })
  await button(phone, '立即核销').tap()
  await expect(phone.top).toContainText('入账：60.65元')
})

test('one that is refused, since an earlier one has arrived, is neither a failure nor a second success', async ({
  phone,
  sandbox,
}) => {
  await scanOrder(phone, atOnce)
  // Keeps the first answer back, so that the reload happens while the write-off is still open.
  await sandbox.hold('608093')
  await button(phone, '立即核销').tap()
  await phone.page.reload()
  await phone.still()
  await scanOrder(phone, atOnce)
  await button(phone, '立即核销').tap()
  // The reload wiped the page's memory, yet the app still knows of the earlier attempt and asks
  // before sending another.
  await answer(phone, '上次提交', '仍要继续')
  // both are on their way
  await expect.poll(() => sent(sandbox, '608093')).toHaveLength(2)
  // Both now get their answers: one succeeds and the other is refused because of it. The user is
  // told the order's state and time instead of either result.
  await sandbox.release('608093')
  await expect(phone.top).toContainText(/该订单已核销\s*核销时间：2026-03-16/)
})

test('a late decision whose answer is lost is a success', async ({ phone, sandbox }) => {
  await scanOrder(phone, late)
  await sandbox.fail({ path: '608094', kind: 'network' })
  await button(phone, '立即核销').tap()
  await expect(phone.top).toContainText('入账：92.45元')
})

test('an undecided order that still awaits is not called failed, and not sent again unawares', async ({
  phone,
  sandbox,
}) => {
  await scanOrder(phone, atOnce)
  // Here the write-off did not take effect, unlike with a lost answer: the order still awaits, and
  // a second attempt is legitimate once the user has been asked.
  await sandbox.fail({ path: '608093', kind: '222222' })
  await button(phone, '立即核销').tap()
  await answer(phone, '未收到核销结果')
  expect(await sent(sandbox, '608094')).toHaveLength(1)
  await button(phone, '立即核销').tap()
  await answer(phone, '上次提交', '仍要继续')
  await expect(phone.top).toContainText('入账：60.65元')
})

test('an order that cannot be read has no state and no button, before a write-off and after', async ({
  phone,
  sandbox,
}) => {
  // Hits the scan's own read of the order, so this one is armed before it.
  await sandbox.fail({ path: '608092', kind: 'network' })
  await scanOrder(phone, atOnce)
  await expect(phone.top).toContainText('加载失败')
  await expect(button(phone, '立即核销')).toHaveCount(0)
  await button(phone, '重新加载').tap()
  await expect(card(phone, '订单待核销')).toBeVisible()

  await sandbox.fail({ path: '608093', kind: 'lost' })
  // The read after the write-off needs a failure of its own, as the one above is used up. With
  // both gone, the app can only say that no result came.
  await sandbox.fail({ path: '608092', kind: 'network' })
  await button(phone, '立即核销').tap()
  await answer(phone, '未收到核销结果')
  await phone.back()
  // A new scan reads the order again and finds it written off, without a second request.
  await scanOrder(phone, atOnce)
  await expect(phone.top).toContainText(/该订单已核销\s*核销时间：2026-03-16/)
  expect(await sent(sandbox, '608093')).toHaveLength(1)
})
