/*
 * Switches how a merchant's money is paid out and sets the amounts that belong to it, starting
 * from the withdrawal tool that is opened before each test. Every step goes through cards, rows,
 * dialogs and the app's own number keys. The log shows which amounts were sent, and single
 * failures show what the pages say when a list, a setting or an answer does not come.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { answer, arrive, dialog, openTool, pageButton, row, sent } from './steps'
import { key, tapOnCard } from './steps/settlement'

test.beforeEach(async ({ phone }) => {
  await phone.signIn('13800000001')
  await openTool(phone, '结算提现')
})

/**
 * Starts on a merchant's settings page and ends with the confirmed question. What follows differs
 * by merchant, so the caller answers it.
 */
async function switchTo(phone: Phone, name: RegExp) {
  await row(phone, '到账模式').tap()
  await phone.top.getByRole('checkbox', { name }).tap()
  await answer(phone, '到账模式切换', '提交')
  await answer(phone, '是否确认切换')
}

test('a mode is switched and both amounts are set, however their dialogs are left', async ({ phone, sandbox }) => {
  await tapOnCard(phone, '南山店', '设置')
  await switchTo(phone, /^笔笔提/)
  await answer(phone, '笔笔提开启成功')
  await row(phone, '单笔起提金额').tap()
  // The amount in place, 100.00, has its two decimals already, so a further 5 changes nothing. Six
  // deletes then clear its six characters.
  await key(phone, '5')
  await expect(phone.top.locator('.keyed .amount')).toHaveText('￥100.00')
  await key(phone, '<<<<<<')
  await expect(pageButton(phone, '确认设置')).toBeDisabled()
  await key(phone, '88')
  await tapTwice(pageButton(phone, '确认设置'))
  await expect(dialog(phone, '起提金额修改成功')).toBeVisible()
  // The success dialog is left by the back key instead of its button, and the row must show the
  // new amount all the same.
  await phone.back()
  await expect(row(phone, '单笔起提金额')).toContainText('￥88.00')
  // The switch itself sends the 100.00 that was in place; the 88 is the entry, sent once in spite
  // of two taps.
  expect(await sent(sandbox, '/setD0WithDrawCfg')).toMatchObject([{ txAmountD0: '100.00' }, { txAmountD0: '88' }])

  await row(phone, '留存金额').tap()
  await key(phone, '2000')
  await pageButton(phone, '确认设置').tap()
  await answer(phone, '留存资金功能开通成功')
  await row(phone, '￥2,000.00').tap()
  await pageButton(phone, '取消留存资金').tap()
  await answer(phone, '确认关闭留存资金设置')
  await answer(phone, '留存资金功能已关闭')
  await arrive(phone, '/withdrawSetting')
  // A string is compared with the whole text of the row, so a left-over amount would fail.
  await expect(row(phone, '留存金额')).toHaveText('留存金额')
})

test('a first threshold is asked for; without an answer the settings read what holds', async ({ phone, sandbox }) => {
  await tapOnCard(phone, '盐田店', '设置')
  await switchTo(phone, /^笔笔提/)
  await expect(dialog(phone, '自动起提金额最低为1元').getByRole('button', { name: '确认' })).toBeDisabled()
  await key(phone, '30')
  // The threshold is stored but its answer is lost. The row can show 30.00 only if the settings
  // are read again.
  await sandbox.fail({ path: '/risk/mhtD0Manage/setD0WithDrawCfg', kind: 'lost' })
  await answer(phone, '设置自动起提金额')
  await answer(phone, '自动提现可能已开启')
  await expect(row(phone, '单笔起提金额')).toContainText('￥30.00')
  await expect(phone.top.getByRole('dialog')).toHaveCount(0)
})

test('a list that did not load says so; a chain is one block without its first merchant', async ({
  phone,
  sandbox,
}) => {
  const { top } = phone
  await arrive(phone, '/settle/index')
  await top.getByText('全部商户').tap()
  await answer(phone, '选择商户')
  await expect(phone.toast).toHaveText('需先选择一个商户')
  for (const name of ['福田店', '后海店']) await top.getByRole('checkbox', { name }).tap()
  // Fails the one read for the two ticked merchants, so the reload that follows succeeds.
  await sandbox.fail({ path: '/core/appSettle/getWithdrawList', kind: 'status' })
  await answer(phone, '选择商户')
  await pageButton(phone, '重新加载').tap()
  await expect(top.locator('.content .card:not(.joined)')).toHaveText([/福田店/])
  await expect(top.locator('.content .card.joined')).toHaveText([/后海店/])
})

test('settings that did not load show no mode', async ({ phone, sandbox }) => {
  // One failure is enough: the row of the mode must be missing until the reload, not filled with a
  // guess.
  await sandbox.fail({ path: '/risk/mhtD0Manage/queryMhtSettleCfg', kind: 'status' })
  await tapOnCard(phone, '科技园店', '设置')
  await expect(pageButton(phone, '重新加载')).toBeVisible()
  await expect(row(phone, '到账模式')).toHaveCount(0)
  await pageButton(phone, '重新加载').tap()
  await expect(row(phone, '到账模式')).toContainText('小时批到')
})
