/*
 * Plays one business day in a single long test and checks that its money comes out the same
 * wherever it is shown. The steps share one phone and one sandbox and build on each other: the
 * owner's registration and store come first, then the clerk's payments and her handover, then the
 * owner's refund and withdrawal. After that the pages are read one by one against the constants
 * reckoned at the top. The order matters, because the handover has to precede the refund and the
 * withdrawal needs the balance which both leave behind.
 */
import { expect, test, type Phone } from './app'
import { answer, arrive, button, card, dialog, go, inDialog, openTab, openTool, pageButton, row } from './steps'
import { showFace } from './steps'
import { collect } from './steps/collection'
import { addDesk, addStore, addStoreClerk, bindDevice, logIn, passPhoneTo, register } from './steps/day'
import { setManagerPassword } from './steps/day'
import { atReceipt, chooseDesk } from './steps/desks'
import { fillApplication, next, scanManager } from './steps/onboarding'
import { amount, confirm, question, typePassword } from './steps/refunds'
import { key, merchantCard, tapOnCard } from './steps/settlement'

const owner = { name: '13912345678', password: 'Xyz98765' }
const managerPassword = '135790'
const shop = '深圳春晓早餐铺'
const store = '春晓地铁口店'
const plate = 'MP88000001'
const cashier = '周知夏'
const desk = '早市收银台'

// The day, reckoned by hand. A trade costs 0.38%, which a refund gives back; a withdrawal costs 0.1%.
const [byWeChat, byAlipay, refunded] = ['128.50', '36.07', '28.30']
/**
 * 128.50 + 36.07, before anything is given back; it is also what the shift's receipt must show.
 */
const collected = '164.57'
/**
 * 164.57 - 28.30 = 136.27, and the refund counts as a third trade. Fees are rounded per trade:
 * 0.4883 becomes 0.49, 0.1371 becomes 0.14 and 0.1075 becomes 0.11.
 */
const [takings, trades, fees] = ['136.27', '3', '0.52'] // fees: 0.49 + 0.14 - 0.11
/**
 * 136.27 - 0.52, the takings less the fees; this is the balance before the withdrawal.
 */
const earned = '135.75'
const [withdrawn, withdrawalFee, arrived] = ['100.00', '0.10', '99.90']
/**
 * 135.75 - 100.00. The withdrawal fee is taken out of the 100.00, so 99.90 arrives and the balance
 * falls by the round sum.
 */
const kept = '35.75'
/**
 * Newest first: the withdrawal, then -28.30 + 0.11, 36.07 - 0.14 and 128.50 - 0.49. Together they
 * make 35.75.
 */
const entries = ['-100.00', '-28.19', '+35.93', '+128.01'] // each with its fee; together they are what is kept

/**
 * Returns the values in the order of the page, and that order differs: a list gives sum, count and
 * fees, while a line of a book gives sum, fees, refunds and count. The expected arrays have to
 * follow it.
 */
const figures = ({ top }: Phone, within: string) => top.locator(within).locator('dd')
const amounts = ({ top }: Phone) => top.locator('.trade b')
const balance = (phone: Phone) => merchantCard(phone, shop).locator('p b')

/** Opens a tool of the workbench, works with it, and returns by the back key. */
async function withTool<T>(phone: Phone, name: string, work: () => Promise<T>) {
  await openTool(phone, name)
  const result = await work()
  await backTo(phone, 'workbenchIndex')
  return result
}
/**
 * Presses back until the route on top has the given ending, and not at all if it is already there.
 * The page must lie somewhere below in the history, otherwise the loop finds no end of its own.
 */
async function backTo(phone: Phone, end: string) {
  while (!(await phone.top.getAttribute('data-route'))!.endsWith(end)) await phone.back()
}

test('one day of one merchant, by taps only, agrees to the fen on every page', async ({ phone, sandbox }) => {
  // Six minutes for the whole day, since all steps run within one test.
  test.setTimeout(360_000)
  const { top } = phone

  await test.step('a new owner registers, applies, and is approved', async () => {
    await register(phone, sandbox, owner)
    await logIn(phone, owner)
    await arrive(phone, 'scanCodePage')
    await scanManager(phone)
    await fillApplication(phone)
    await next(phone)
    await arrive(phone, 'onboardingSuccess')
    // The approval is given before 完成 is tapped, and it also fixes the merchant's name, by which
    // the later steps find the card and the book entry.
    await sandbox.steer('reviewApplication', { refName: shop })
    await go(phone, '完成')
    await expect(top.locator('header')).toContainText([shop])
  })

  // Store, plate, clerk and desk are made in this order because each later call names what the
  // earlier ones created. The step passes on the clerk's account, which she needs to sign in.
  const clerk = await test.step('he opens a store, binds a plate, takes on a clerk and sets up a desk', async () => {
    await withTool(phone, '门店管理', () => addStore(phone, store))
    await withTool(phone, '设备管理', () => bindDevice(phone, store, plate))
    const account = await withTool(phone, '员工管理', () => addStoreClerk(phone, cashier, store, plate))
    await withTool(phone, '收银台', () => addDesk(phone, desk, store, plate, cashier))
    return account
  })

  await test.step('the clerk signs in and collects two payments', async () => {
    await passPhoneTo(phone, clerk)
    await go(phone, button(phone, '扫码收款'))
    await expect(top.locator('.navbar')).toContainText(store)
    for (const [sum, code] of [
      [byWeChat, '1300000000000001'],
      [byAlipay, '2800000000000002'],
    ] as const) {
      await collect(phone, sum, code)
      await expect(top.locator('h2')).toHaveText('收款成功')
      await expect(row(phone, '收款金额')).toContainText(sum)
      await go(phone, '完成')
    }
    await phone.back()
    await expect(top).toContainText(`${collected}元`)
  })

  // The shift closes with two payments in it. The refund comes later, so this receipt must still
  // read 164.57 and 2 when it is opened again near the end.
  await test.step('she hands over the shift', () =>
    withTool(phone, '交接班', async () => {
      await chooseDesk(phone, desk)
      await button(phone, '交班').tap()
      await atReceipt(phone)
      await expect(figures(phone, 'main')).toHaveText([collected, '2'])
    }))

  await test.step('in the evening the owner sets his manager password and refunds part of a payment', async () => {
    // The clock moves to the evening before the owner signs in, so that his refund and withdrawal
    // fall after the handover.
    await sandbox.clock('2026-03-16T19:00:00+08:00')
    await passPhoneTo(phone, owner)
    await go(phone, top.locator('.trade', { hasText: byWeChat }))
    await pageButton(phone, '退款').tap()
    // Without a manager password the refund button leads to a dialog for setting one, which is why
    // the button is tapped a second time afterwards.
    await go(phone, inDialog(phone, '设置'))
    await setManagerPassword(phone, sandbox, owner, managerPassword)
    await go(phone, pageButton(phone, '退款'))
    await expect(row(phone, '原可退金额')).toContainText(byWeChat)
    await amount(phone).fill(refunded)
    await pageButton(phone, '确认').tap()
    await typePassword(phone, managerPassword)
    await go(phone, confirm(phone, question))
    await expect(top.locator('h2')).toHaveText(`-${refunded}`)
    await backTo(phone, 'home/index')
  })

  await test.step('he opens withdrawal with his face, and withdraws', () =>
    withTool(phone, '结算提现', async () => {
      await expect(balance(phone)).toHaveText(earned)
      await tapOnCard(phone, shop, '提现')
      await answer(phone, '您将开启提现功能', '验证身份并开启')
      await top.getByRole('checkbox').tap()
      await showFace(phone, '核验通过')
      await answer(phone, '开通成功', '去提现')
      await arrive(phone, '/withdraw')
      await expect(top).toContainText(`当前可提现金额${earned}元`)
      await key(phone, withdrawn)
      await pageButton(phone, '确认').tap()
      await expect(dialog(phone, '到账金额')).toContainText(arrived)
      // Confirms the dialog whose 99.90 has just been checked; the next one merely reports that
      // the request was submitted.
      await answer(phone, '到账金额')
      await answer(phone, '提现申请已提交')
      await arrive(phone, '/settle/index')
      await expect(balance(phone)).toHaveText(kept)
    }))

  await test.step('the home page agrees', async () => {
    await openTab(phone, '首页')
    await expect(top.locator('.today > b')).toHaveText(takings)
    // The end of the pattern is anchored, so a count such as 30 would not pass for 3.
    await expect(top.locator('.today')).toHaveText(new RegExp(`笔数${trades}$`))
    await expect(top.getByRole('button', { name: '月营业额' }).locator('b')).toHaveText(takings)
    // Newest first, with the refund on top. The home page writes payments without a sign, the list
    // in the next step with a plus.
    await expect(amounts(phone)).toHaveText([`-${refunded}`, byAlipay, byWeChat])
  })

  await test.step('the list and its filter agree', () =>
    withTool(phone, '实时流水', async () => {
      await expect(figures(phone, '.day header')).toHaveText([takings, trades, fees])
      await expect(amounts(phone)).toHaveText([`-${refunded}`, `+${byAlipay}`, `+${byWeChat}`])
      await go(phone, '筛选')
      // All three trades belong to this desk, the refund included, so filtering by it must leave
      // the sums unchanged.
      for (const name of [desk, '确认']) await button(phone, name).tap()
      await expect(figures(phone, '.sums')).toHaveText([takings, trades, fees])
      for (const name of ['筛选', '支付宝', '确认']) await button(phone, name).tap()
      await expect(figures(phone, '.sums')).toHaveText([byAlipay, '1', '0.14'])
    }))

  await test.step('the statistics agree', () =>
    withTool(phone, '流水统计', () => expect(figures(phone, '.day header')).toHaveText([takings, trades, fees])))

  await test.step('the four books agree', () =>
    withTool(phone, '账本汇总', async () => {
      // The same figures in two orders, one for the line in the book and one for the page behind
      // it.
      const traded = { line: [takings, fees, refunded, trades], sums: [takings, trades, fees] }
      const paidOut = { line: [withdrawn, withdrawalFee, '1'], sums: [withdrawn, '1', withdrawalFee] }
      for (const [book, name, { line, sums }] of [
        ['商户账本', shop, traded],
        ['收银台账本', desk, traded],
        ['员工账本', cashier, traded],
        ['提现账本', shop, paidOut],
      ] as const) {
        await go(phone, book)
        // The book's name is passed as the message, so that a failure in the loop tells which of
        // the four disagrees.
        await expect(figures(phone, '.card-row'), book).toHaveText(line)
        await go(phone, top.locator('.card-row', { hasText: name }))
        await expect(figures(phone, '.sums'), book).toHaveText(sums)
        await backTo(phone, 'books/index')
      }
    }))

  await test.step('the report agrees', () =>
    withTool(phone, '经营报表', async () => {
      await expect(card(phone, '交易数据').locator('b')).toHaveText(takings)
      await expect(card(phone, '交易数据').locator('dd')).toHaveText([earned, trades])
      // The refund is taken off its own channel: 128.50 - 28.30 = 100.20 for WeChat, with fees of
      // 0.49 - 0.11 = 0.38.
      await expect(card(phone, '收款分析').locator('tbody tr')).toHaveText([
        /微信.*100\.20\s*0\.38/,
        /支付宝.*36\.07\s*0\.14/,
      ])
    }))

  await test.step("the shift's receipt and its flow agree: the refund came after it", () =>
    withTool(phone, '交接班', async () => {
      await answer(phone, '管理员和店长', '我知道了')
      await go(phone, '交接班记录', top.locator('.record', { hasText: cashier }))
      await expect(figures(phone, 'main')).toHaveText([collected, '2'])
      // Count and sum stand side by side without a space, so 微信1128.50 means one payment of
      // 128.50. The row for refunds has to show zero.
      await expect(top.locator('tbody tr')).toContainText([`微信1${byWeChat}`, `支付宝1${byAlipay}`, '退货00.00'])
      await go(phone, '查看流水')
      await expect(amounts(phone)).toHaveText([`+${byAlipay}`, `+${byWeChat}`])
    }))

  await test.step("the account's ledger adds up to what he has kept", () =>
    withTool(phone, '结算提现', async () => {
      await tapOnCard(phone, shop, '设置')
      await go(phone, row(phone, '账户明细'))
      // The whole list is compared, so a missing, additional or misplaced entry fails as well.
      await expect(top.locator('.record b')).toHaveText(entries)
    }))

  await test.step('the settlement records agree', async () => {
    // Half an hour after the evening began, the withdrawal is expected to have succeeded and no
    // longer to be merely submitted.
    await sandbox.clock('2026-03-16T19:30:00+08:00')
    await withTool(phone, '到账查询', async () => {
      await expect(figures(phone, '.sums')).toHaveText([withdrawn, '1', withdrawalFee])
      await go(phone, top.locator('.record'))
      await expect(top.locator('h2')).toHaveText('提现成功')
      await expect(row(phone, '到账金额')).toContainText(arrived)
    })
  })
})
