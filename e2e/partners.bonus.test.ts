/*
 * Drives the incentive balance end to end: a reward is claimed, raises the balance, and part of it
 * is withdrawn. The tests act through the screen and then check two sides, what the page shows and
 * which requests the sandbox logged, so that a doubled request is noticed even when the screen
 * looks right. Failures are armed in the sandbox just before the step that is to meet them. The
 * sums build on one another within a test, so its steps cannot be reordered.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { answer, arrive, button, card, dialog, go, inDialog, openTool, pageButton, sent } from './steps'
import { chooseMerchant } from './steps/partners'
import { key } from './steps/settlement'

const balance = ({ top }: Phone) => top.locator('.balance > b')
const amount = ({ top }: Phone) => top.locator('.keyed .amount')
const reward = '是否确认领取'

async function beginWithdrawal(phone: Phone) {
  await phone.signIn('13800000002')
  await openTool(phone, '激励金')
  await expect(balance(phone)).toHaveText('125.25')
  await go(phone, '去提现')
}

test('a reward is received once, and withdrawn once', async ({ phone, sandbox }) => {
  await phone.signIn('13800000002')
  await openTool(phone, '活动奖励')
  // The second tap falls on the same spot 250 ms later, by when the question may already lie
  // there; neither tap may start a second claim.
  await tapTwice(button(phone, '领取奖励'))
  await tapTwice(dialog(phone, reward).getByRole('button', { name: '确认' }))
  await expect(phone.top.locator('.stamp')).toHaveText('已领取')
  expect(await sent(sandbox, '/bonusReceive')).toHaveLength(1)

  await phone.back()
  await openTool(phone, '激励金')
  // The reward has added 100.00 to the 125.25 that this account starts with.
  await expect(balance(phone)).toHaveText('225.25')
  await go(phone, '去提现')
  await pageButton(phone, '确认').tap()
  await expect(phone.toast).toHaveText('请输入提现金额')
  await key(phone, '2000')
  await expect(phone.top.getByRole('alert')).toHaveText('输入金额超过可提现金额')
  // Takes back the last digit: 2000 exceeds the 225.25 that is there, 200 does not.
  await key(phone, '<')
  await tapTwice(pageButton(phone, '确认'))
  // What arrives comes first, then what is withdrawn and the fee: 200.00 - 1.00 = 199.00. The
  // balance below drops by the full 200.00, to 25.25.
  await expect(dialog(phone, '到账金额')).toContainText(/199.00\s*元\s*提现金额\s*200.00元\s*手续费\s*1.00元/)
  await tapTwice(inDialog(phone, '确认'))
  await arrive(phone, '/incentive/index')
  await expect(balance(phone)).toHaveText('25.25')
  // An array in toMatchObject must also agree in length, so this proves a single request in spite
  // of the two double taps. It carries the amount before the fee.
  expect(await sent(sandbox, '760036')).toMatchObject([{ TXAMT: '200.00' }])

  await go(phone, '提现记录')
  await expect(card(phone, '累计提现')).toContainText('199.00元')
  await button(phone, '筛选').tap()
  // The picker is confirmed as it stands, so both sums, the one on opening and the one after
  // filtering, ask for the same day.
  await answer(phone, '选择时间')
  await expect
    .poll(() => sent(sandbox, '/bonusTxRecSum'))
    .toMatchObject(Array(2).fill({ startTime: '20260316', endTime: '20260316' }))
  await go(phone, '+199.00')
  await expect(phone.top).toContainText(/处理中.*手续费\s*1.00元/s)
})

test('a reward whose answer is lost is found received', async ({ phone, sandbox }) => {
  await phone.signIn('13800000002')
  await openTool(phone, '活动奖励')
  // The claim takes effect although its answer never arrives, so the page has to find out for
  // itself that the reward is received.
  await sandbox.fail({ path: '/policy/activity/bonusReceive', kind: 'lost' })
  await button(phone, '领取奖励').tap()
  await answer(phone, reward)
  await answer(phone, '奖励已领取')
  await expect(phone.top.locator('.stamp')).toHaveText('已领取')
  await expect(button(phone, '领取奖励')).toHaveCount(0)
})

test('a withdrawal whose answer is lost is not sent again before the balance is known', async ({ phone, sandbox }) => {
  await beginWithdrawal(phone)
  await sandbox.fail({ path: '760036', kind: 'lost' })
  // With the balance unreadable as well, the app cannot tell whether the withdrawal went through.
  // Both failures have to be armed before the amount is confirmed.
  await sandbox.fail({ path: '/policy/activity/getBonusBalance', kind: 'network', times: 2 })
  await key(phone, '50')
  await pageButton(phone, '确认').tap()
  await answer(phone, '到账金额')
  await answer(phone, '未收到提现结果')
  // Waits until the page takes input again; the amount must then still be there, since nothing is
  // decided yet.
  await expect(phone.top.locator('main')).not.toHaveAttribute('inert')
  await expect(amount(phone)).toHaveText('￥50.00')

  await pageButton(phone, '确认').tap()
  // Confirming again finds 125.25 - 50.00 = 75.25 and reports that instead of withdrawing another
  // 50.00. The keyed amount is cleared, and the log below still holds one request.
  await answer(phone, '激励金余额已变为75.25元')
  await expect(amount(phone)).toContainText('请输入提现金额')
  await expect(phone.top).toContainText('当前可提现激励金75.25元')
  expect(await sent(sandbox, '760036')).toHaveLength(1)
  await phone.back()
  await expect(balance(phone)).toHaveText('75.25')
})

test('a name comes as it is written, and after a refusal the balance is read again', async ({ phone, sandbox }) => {
  // A percent sign with no hex digits after it makes decodeURIComponent throw, and %41 would turn
  // into "A". Decoding the name once too often therefore shows either way.
  const refName = '100%肠粉%41'
  await sandbox.change('merchants', { refName: '林记肠粉' }, { refName })
  await beginWithdrawal(phone)
  await expect(phone.top.locator('.navbar')).toContainText(refName)
  await sandbox.fail({ path: '760036', kind: '760002', msg: '激励金余额不足' })
  await key(phone, '50')
  await pageButton(phone, '确认').tap()
  await answer(phone, '到账金额')
  await expect(phone.toast).toHaveText('激励金余额不足')
  await expect(amount(phone)).toHaveText('￥50.00')
  await phone.back()
  // when the page opened, before the withdrawal, and after it on both pages
  await expect.poll(() => sent(sandbox, '/getBonusBalance')).toHaveLength(4)
})

test("a merchant's figures and cards never stand under another's name", async ({ phone, sandbox }) => {
  await phone.signIn('13800000001')
  await openTool(phone, '激励金')
  await expect(phone.top.locator('.record')).toHaveCount(2)
  // Armed before the choice of merchant, which is what reads the balance anew. The earlier
  // merchant's figure has to give way to "-", not stay.
  await sandbox.fail({ path: '/policy/activity/getBonusBalance', kind: 'network' })
  await chooseMerchant(phone, '拾光咖啡福田店')
  await expect(phone.top).toContainText('暂无数据')
  await expect(balance(phone)).toHaveText('-')
  // Tapping with an unknown balance reads it again; the answer is 0.00, so a toast comes instead
  // of the withdrawal page.
  await button(phone, '去提现').tap()
  await expect(balance(phone)).toHaveText('0.00')
  await expect(phone.toast).toHaveText('可提现金额为0')

  await phone.back()
  await openTool(phone, '活动奖励')
  await card(phone, '年末冲刺激励').getByText('活动进度').tap()
  await button(phone, '未达标').first().tap()
  await answer(phone, '累计金额：18650.50元', '我知道了')
  // The same rule for the rewards: if the new merchant's list fails to load, the old cards must
  // go, and with them the buttons that would claim for the wrong merchant.
  await sandbox.fail({ path: '/policy/activity/list', kind: 'network' })
  await chooseMerchant(phone, '拾光咖啡福田店')
  await expect(phone.top).toContainText('加载失败')
  await expect(button(phone, '领取奖励')).toHaveCount(0)
})
