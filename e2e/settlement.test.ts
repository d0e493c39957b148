/*
 * Withdraws money from one merchant's balance and checks that it goes once, whatever happens to
 * the answer. Before each test the owner signs in, the balance is read from the list into
 * `before`, and the withdrawal page is opened. A withdrawal then runs through keys, fee dialog and
 * result, while the sandbox loses, refuses or delays calls. When a result is missing, the app
 * looks into the ledger, so several tests control what that shows. In the end the balance in the
 * list and the logged requests have to agree.
 */
import { testStart } from '../sandbox/time'
import { expect, tapTwice, test, type Phone } from './app'
import { answer, arrive, button, dialog, dialogsGone, openTool, pageButton, row, sent } from './steps'
import { beginRefund, question } from './steps/refunds'
import { key, merchantCard, tapOnCard } from './steps/settlement'

const owner = '13800000002'
const shop = '林记肠粉'
const withdraw = '/pay/billing/withdraw'
const detail = '/core/appSettle/getWithdrawDetail'
const noResult = '未收到提现结果，请先在到账查询中确认，避免重复提现'

const amount = ({ top }: Phone) => top.locator('.keyed .amount')
/**
 * Works only while the list is on top, as it reads the merchant's card. The commas have to go
 * because `Number('1,200.50')` is NaN.
 */
const balance = async (phone: Phone) =>
  Number((await merchantCard(phone, shop).locator('p b').innerText()).replace(/,/g, ''))

/**
 * Belongs to the running test: it is read anew before each one, ahead of the withdrawal page.
 */
let before: number
test.beforeEach(async ({ phone }) => {
  await phone.signIn(owner)
  await openTool(phone, '结算提现')
  before = await balance(phone)
  await tapOnCard(phone, shop, '提现')
  await arrive(phone, '/withdraw')
})

/**
 * Ends with the tap on the fee dialog and leaves the result to the caller. With empty `keys` it
 * confirms the amount that is already there.
 */
async function confirm(phone: Phone, keys: string) {
  await key(phone, keys)
  // the ledger is read while the user reads the fee
  const ledger = phone.page.waitForResponse(/getAccountList/)
  // The wait for the ledger was begun before this tap, so a quick response is not missed. Its body
  // must have arrived too before the fee is confirmed, or the app would have nothing to compare
  // with later.
  await pageButton(phone, '确认').tap()
  await (await ledger).finished()
  await answer(phone, '到账金额')
}
/**
 * Polls because the list may still be loading, and compares to two decimals, which absorbs the
 * rounding of the subtraction.
 */
const isLower = (phone: Phone, by: number) => expect.poll(() => balance(phone)).toBeCloseTo(before - by, 2)

test('part of the balance is withdrawn once, and stands in list, ledger, records and book', async ({
  phone,
  sandbox,
}) => {
  const record = phone.top.locator('.record').first()
  // The trailing point stays out of the request, which carries '1200'. Less the fee of 1.20 that
  // makes 1198.80.
  await key(phone, '1200.')
  await tapTwice(pageButton(phone, '确认'))
  await expect(dialog(phone, '到账金额')).toContainText(/1,198.80\s*元\s*提现手续费\s*1.20元/)
  await tapTwice(dialog(phone, '到账金额').getByRole('button', { name: '确认' }))
  await answer(phone, '提现申请已提交')
  await isLower(phone, 1200)
  // Both buttons were tapped twice, so one fee request and one withdrawal show that neither
  // repeats.
  expect(await sent(sandbox, '/expectWithDrawFee')).toHaveLength(1)
  expect(await sent(sandbox, '/withdraw')).toMatchObject([{ txAmt: '1200', netMoney: '1198.80' }])

  await tapOnCard(phone, shop, '设置')
  await row(phone, '账户明细').tap()
  await expect(record).toContainText(/手动提现\s*-1,200.00/)
  await record.tap()
  await expect(row(phone, '到账金额')).toContainText('1,198.80')
  await phone.back()
  await phone.back()
  await row(phone, '到账查询').tap()
  await expect(record).toContainText(/手工提现\s*\+1,200.00/)
  // The condition reads 3, 2, 1 and stops at 0, which makes three steps back.
  for (let pages = 3; pages--;) await phone.back()
  await phone.top.getByText('提现记录').tap()
  await phone.top.locator('.card-row', { hasText: shop }).tap()
  await expect(record).toContainText(/手工提现\s*\+1,200.00/)
})

test('zero or too much sends nothing; all of it may go, and the back key finds the new balance', async ({
  phone,
  sandbox,
}) => {
  await key(phone, '.00')
  await pageButton(phone, '确认').tap()
  // The deletes clear the zero amount, then one cent more than the balance is typed.
  await key(phone, `<<<<${(before + 0.01).toFixed(2)}`)
  await expect(phone.top.getByText('输入金额超过可提现金额')).toBeVisible()
  await pageButton(phone, '确认').tap()
  // Four deletes do not empty the entry; the button for the whole balance has to replace what is
  // left.
  await key(phone, '<<<<')
  await pageButton(phone, '全部提现').tap()
  await confirm(phone, '')
  await expect(dialog(phone, '提现申请已提交')).toBeVisible()
  // A single fee request with the full balance proves that neither the zero nor the excessive
  // amount was sent.
  expect(await sent(sandbox, '/expectWithDrawFee')).toMatchObject([{ txAmt: before.toFixed(2) }])
  await phone.back()
  await isLower(phone, before)
})

test('no key counts after the confirm key, and a refusal keeps the amount', async ({ phone, sandbox }) => {
  await key(phone, '100')
  // Keeps the fee call open, so that the next key surely falls between the confirmation and its
  // answer.
  await sandbox.hold('/risk/mhtD0Manage/expectWithDrawFee')
  await pageButton(phone, '确认').tap()
  // as a touch that comes before the loading indicator does
  await pageButton(phone, '9').dispatchEvent('pointerdown')
  await sandbox.release('/risk/mhtD0Manage/expectWithDrawFee')
  await expect(dialog(phone, '到账金额')).toBeVisible()
  // Changed after the fee was shown, so the confirmed fee no longer holds and the withdrawal is
  // refused.
  await sandbox.change('merchants', { refName: shop }, { custPlatType: 'C' })
  await answer(phone, '到账金额')
  await expect(phone.toast).toHaveText('手续费已变更，请重新提现')
  // Checks both halves of the test: the refusal has not cleared the entry, and the late 9 has not
  // made it 1009.
  await expect(amount(phone)).toHaveText('￥100')
})

test('a password falls due in the middle: the user reads it, is led to change it, and withdraws once', async ({
  phone,
  sandbox,
}) => {
  const isDue = (signInCode: string) => sandbox.change('users', { loginName: owner }, { signInCode })
  await key(phone, '100')
  await pageButton(phone, '确认').tap()
  await expect(dialog(phone, '到账金额')).toBeVisible()
  await isDue('120810')
  // The token runs out while the fee dialog is open, so it is the withdrawal itself that meets the
  // due password.
  await sandbox.expire(owner)
  await answer(phone, '到账金额')
  await expect(phone.toast).toContainText('登录密码已超过90天未修改')
  await arrive(phone, 'login/index')
  await phone.top.getByPlaceholder('请输入登录密码').fill('Abc12345')
  await phone.top.getByRole('checkbox').tap()
  await button(phone, '登录').tap()
  await answer(phone, '登录密码已超过90天未修改', '去操作')
  await arrive(phone, 'update-pwd')

  await isDue('')
  await phone.signIn(owner)
  await openTool(phone, '结算提现')
  await tapOnCard(phone, shop, '提现')
  await confirm(phone, '100')
  await answer(phone, '提现申请已提交')
  // Lower by 100, not 200: the attempt that was cut off by the password must not have gone
  // through.
  await isLower(phone, 100)
})

test('the answer is lost: the ledger tells that it has gone', async ({ phone, sandbox }) => {
  // The money leaves the balance but the app is not told. It has to find the new entry in the
  // ledger, and must not send again.
  await sandbox.fail({ path: withdraw, kind: 'lost' })
  await confirm(phone, '100')
  await answer(phone, '提现已提交')
  await expect(amount(phone)).toContainText('请输入提现金额')
  await expect(phone.top.getByText(`当前可提现金额${(before - 100).toFixed(2)}元`)).toBeVisible()
  await phone.back()
  await isLower(phone, 100)
  expect(await sent(sandbox, '/withdraw')).toHaveLength(1)
})

test('who closes the app over the good news has read it: the same sum goes again', async ({ phone, sandbox }) => {
  await confirm(phone, '100')
  await expect(dialog(phone, '提现申请已提交')).toBeVisible()
  // The first round loses its answer, the second is an ordinary one. Both ask for the same 100 as
  // before, and neither may be stopped as a possible repetition.
  for (const kind of ['lost', undefined]) {
    await phone.page.reload()
    await arrive(phone, '/home/index')
    await openTool(phone, '结算提现')
    await tapOnCard(phone, shop, '提现')
    if (kind) await sandbox.fail({ path: withdraw, kind })
    await confirm(phone, '100')
    await expect(dialog(phone, kind ? '提现已提交' : '提现申请已提交')).toBeVisible()
  }
  // One withdrawal before the loop and one in each of its two rounds.
  expect(await sent(sandbox, withdraw)).toHaveLength(3)
})

test('a lost withdrawal is found though the balance has moved, and is not taken for the next', async ({
  phone,
  sandbox,
}) => {
  // Changing the fee of the trades moves the balance by something other than the 100, so a
  // comparison of balances alone could not find the withdrawal.
  await sandbox.change('trades', { custId: '826440358020001' }, { fee: 0 })
  await sandbox.fail({ path: withdraw, kind: 'lost' })
  await confirm(phone, '100')
  await answer(phone, '提现已提交')

  // not even when the ledger could not be read before
  await sandbox.clock(new Date(Date.parse(testStart) + 60_000))
  // The ledger read before this withdrawal fails and the request never arrives. The ledger read
  // afterwards still has the earlier 100, which must not be taken for this one.
  await sandbox.fail({ path: '/core/appSettle/getAccountList', kind: '999999' })
  await sandbox.fail({ path: withdraw, kind: 'network' })
  await confirm(phone, '100')
  await expect(dialog(phone, noResult)).toBeVisible()
})

test('a ledger that cannot be read stops no first withdrawal, and lets no second one go', async ({
  phone,
  sandbox,
}) => {
  // Three reads go wrong in two ways, an answer code and a success without data. Neither may count
  // as a ledger without withdrawals.
  await sandbox.fail({ path: '/core/appSettle/getAccountList', kind: '999999', times: 2 })
  await sandbox.fail({ path: '/core/appSettle/getAccountList', kind: 'empty' })
  await sandbox.fail({ path: withdraw, kind: 'lost' })
  await confirm(phone, '100')
  await answer(phone, noResult)
  await key(phone, '100')
  // The doubt about the first sum is still open, so this brings back the question instead of a
  // fee.
  await pageButton(phone, '确认').tap()
  await answer(phone, noResult)
  // The button lies under the dialog, so the tap has to wait until that has gone. By then the
  // ledger can be read and shows the first withdrawal.
  await dialogsGone(phone)
  await pageButton(phone, '确认').tap()
  await answer(phone, '提现已提交')
  expect(await sent(sandbox, withdraw)).toHaveLength(1)
})

test('a refund from the ledger lowers the balance in the list', async ({ phone }) => {
  await phone.back()
  await tapOnCard(phone, shop, '设置')
  await row(phone, '账户明细').tap()
  await phone.top.locator('.record', { hasText: '微信收款' }).first().tap()
  await pageButton(phone, '退款').tap()
  await beginRefund(phone)
  await answer(phone, question)
  await expect(phone.top.locator('h2')).toHaveText('-1.00')
  // The number of pages to leave is not fixed here, so it goes back until the merchant's card is
  // there.
  while (!(await merchantCard(phone, shop).count())) await phone.back()
  await expect.poll(() => balance(phone)).toBeLessThan(before)
})

test('the answer is lost and the line stays down: no balance, no keys, and no second payment', async ({
  phone,
  sandbox,
}) => {
  await key(phone, '100')
  await sandbox.fail({ path: withdraw, kind: 'lost' })
  await sandbox.fail({ path: detail, kind: 'network' })
  // The amount was typed before, so no keys are passed. The withdrawal is carried out, but its
  // answer and the next read of the balance both fail.
  await confirm(phone, '')
  await answer(phone, noResult)
  await expect(pageButton(phone, '重新加载')).toBeVisible()
  await expect(phone.top.getByText('当前可提现金额')).toHaveCount(0)

  await phone.back()
  await isLower(phone, 100)
  await tapOnCard(phone, shop, '提现')
  await key(phone, '100')
  await pageButton(phone, '确认').tap()
  // The ledger now settles the doubt before anything is sent: the app reports the earlier 100.00,
  // and the fee is not asked for a second time.
  await expect(dialog(phone, '提现已提交')).toContainText('100.00元')
  expect(await sent(sandbox, '/expectWithDrawFee')).toHaveLength(1)
})

test('the request never arrives: the next one goes only after a question', async ({ phone, sandbox }) => {
  // Unlike a lost answer, this request is not carried out, so no money has gone. The app cannot
  // tell the difference.
  await sandbox.fail({ path: withdraw, kind: 'network' })
  await confirm(phone, '100')
  await answer(phone, noResult)
  await expect(amount(phone)).toContainText('请输入提现金额')
  // Another sum than the one in doubt, and still the question comes first. Going on then withdraws
  // just these 50.
  await key(phone, '50')
  await pageButton(phone, '确认').tap()
  await answer(phone, noResult, '仍要继续')
  await answer(phone, '到账金额')
  await answer(phone, '提现申请已提交')
  await isLower(phone, 50)

  // which does not end the doubt about the other sum
  await tapOnCard(phone, shop, '提现')
  await key(phone, '100')
  await pageButton(phone, '确认').tap()
  // The dialog names 100.00, the sum whose fate is unknown, although the 50 have gone through
  // since.
  await expect(dialog(phone, noResult)).toContainText('100.00元')
})
