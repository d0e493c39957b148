/*
 * Sets, changes and closes the hour at which a merchant's business day begins, and switches
 * between business and calendar days. A new hour waits until midnight, while a switch of the view
 * shows at once, so the first journey moves the sandbox's clock between its two visits to the home
 * page. Lost answers and double taps must leave one request each.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { answer, arrive, button, dialog, go, inDialog, openTab, row, sent } from './steps'
import { openMerchant } from './steps/account'

const period = (phone: Phone) => row(phone, '经营对账周期')
const hour = (phone: Phone, name: string) => dialog(phone, '日切时间设置').getByRole('option', { name })

test('a cut is applied for and changed before it holds; from midnight on the home page follows', async ({
  phone,
  sandbox,
}) => {
  await phone.signIn('13800000002')
  await openTab(phone, '我的')
  await go(phone, '我的商户', '经营对账周期')
  await row(phone, '结算周期').tap()
  await hour(phone, '02:00:00 至次日01:59:59').tap()
  await inDialog(phone, '确认').tap()
  await expect(row(phone, '结算周期')).toContainText('02:00:00 至 次日01:59:59')
  await tapTwice(button(phone, '提交申请'))
  await expect(phone.top.getByText('新增成功')).toBeVisible()
  // Going back from the result skips the form, so a sent application cannot be submitted again
  // from there.
  await phone.back()
  await arrive(phone, 'merDetail')

  await go(phone, '经营对账周期', '修改日切时间点')
  await expect(row(phone, '生效时间')).toContainText('2026-03-17 00:00:00')
  // Declining must leave the waiting change alone; the single update expected below belongs to the
  // second attempt.
  await go(phone, '返回不修改')
  await expect(dialog(phone)).toHaveCount(0)
  await go(phone, '修改日切时间点', '继续修改')
  // The name matches as a substring. Periods end in 59:59, so `01:00:00` fits only the option that
  // begins at one.
  await hour(phone, '01:00:00').tap()
  await tapTwice(inDialog(phone, '确认'))
  await expect(phone.top.getByText('修改成功')).toBeVisible()
  await go(phone, '完成')
  await arrive(phone, 'dailyCutChange')
  expect(await sent(sandbox, 'scCus/add')).toMatchObject([{ scTime: '02' }])
  expect(await sent(sandbox, 'scCus/update')).toMatchObject([{ scTime: '01' }])

  await sandbox.clock('2026-03-17T00:30:00+08:00')
  await phone.back()
  await phone.back()
  await openTab(phone, '首页')
  // At 00:30 on the 17th, with a cut at 01:00, the running business day is still the one that
  // began on the 16th at one.
  await expect(phone.top.getByText('自16日1时起')).toBeVisible()

  // calendar days are shown at once
  await openTab(phone, '我的')
  await go(phone, '我的商户', '经营对账周期')
  await period(phone).tap()
  await inDialog(phone, '00:00:00 至 当日23:59:59').tap()
  await answer(phone, '将按设定的周期进行展示')
  await expect(period(phone)).toContainText('00:00:00 至 当日23:59:59')
  await phone.back()
  await phone.back()
  await openTab(phone, '首页')
  // Awaited first, because the hidden text would also pass while another page is on top.
  await arrive(phone, 'home/index')
  await expect(phone.top.getByText('自16日1时起')).toBeHidden()
})

test('the view is switched and the cut closed, each once', async ({ phone, sandbox }) => {
  await openMerchant(phone, '拾光咖啡南山店')
  await go(phone, '经营对账周期')
  await button(phone, '修改日切时间点').tap()
  await expect(dialog(phone).getByRole('option', { selected: true })).toHaveText('05:00:00 至次日04:59:59')
  await inDialog(phone, '取消').tap()

  await period(phone).tap()
  // This sheet writes a space before 次日 and the hour wheel above does not. `toHaveText` collapses
  // spaces but does not forgive a missing one.
  await expect(dialog(phone).locator('[aria-current]')).toHaveText('05:00:00 至 次日04:59:59')
  await inDialog(phone, '00:00:00 至 当日23:59:59').tap()
  await answer(phone, '将按设定的周期进行展示')
  await expect(period(phone)).toContainText('00:00:00 至 当日23:59:59')

  await sandbox.fail({ path: '/risk/scCus/delete', kind: 'lost' })
  await button(phone, '关闭自定义日切').tap()
  await answer(phone, '是否确认关闭自定义日切')
  await answer(phone, '未收到操作结果')
  await expect(phone.top.locator('.closed')).toBeVisible()
  // The page already knows that the cut is closed, so this tap brings only a notice and
  // `scCus/delete` stays at one request.
  await button(phone, '关闭自定义日切').tap()
  await answer(phone, '无需重复操作', '我知道了')
  expect(await sent(sandbox, 'switchStatus')).toMatchObject([{ switchFlag: '0' }])
  expect(await sent(sandbox, 'scCus/delete')).toHaveLength(1)
})

test('after the notice of a waiting change, the wheel stands on the hour in force', async ({ phone, sandbox }) => {
  await openMerchant(phone, '老街牛肉面东门店')
  await go(phone, '经营对账周期', '修改日切时间点', '继续修改')
  // Confirmed without turning the wheel, so the hour sent, `03`, tells where the wheel stood.
  await go(phone, inDialog(phone, '确认'))
  expect(await sent(sandbox, 'scCus/update')).toMatchObject([{ scTime: '03' }])
})
