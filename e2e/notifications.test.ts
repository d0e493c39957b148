/*
 * Checks the notification settings against the backend's state: the push through the official
 * account, the speech switches, and the guides on Android. openNotifications signs in and goes to
 * 到账通知, after a fresh start on a given platform where a test asks for one. Failures are set just
 * before the step that sends the request, and the switch must then show what the backend holds,
 * not what was tapped.
 */
import { expect, test, type Phone } from './app'
import { startApp } from './phone'
import { arrive, button, go, inDialog, openTab, row, sent } from './steps'
import { isOn, switchOf } from './steps/settings'

async function openNotifications(phone: Phone, account: string, os?: string) {
  // The platform comes from the address, so the app is started with it before the log-in.
  if (os) await startApp(phone.page, `/?os=${os}`)
  await phone.signIn(account)
  await openTab(phone, '经营工具')
  await go(phone, '到账通知')
}

test('a state that has not come is no "未绑定"; then the push is switched, and the account unbound', async ({
  phone,
  sandbox,
}) => {
  await openNotifications(phone, '13800000001')
  await sandbox.fail({ path: '634020', kind: 'network' })
  await go(phone, '交易通知订阅')
  await expect(phone.top).toContainText('加载失败')
  // An unknown state must not be shown as "not bound", which would invite the user to bind again.
  await expect(phone.top).not.toContainText('未绑定')
  await button(phone, '重新加载').tap()

  const push = switchOf(phone, '公众号交易推送')
  await push.tap()
  await isOn(push, false)
  // The answer is lost but the change was made, so the switch has to end up on.
  await sandbox.fail({ path: '634021', kind: 'lost' })
  await push.tap()
  await isOn(push, true)

  await row(phone, '已绑定').tap()
  await inDialog(phone, '解绑').tap()
  // Unbinding the account switches its push off as well.
  await isOn(push, false)
  await go(phone, '未绑定')
  await button(phone, '关注公众号').tap()
  await expect(phone.toast).toHaveText('复制成功')
  await expect(phone.page.getByText('weixin://')).toBeVisible()
})

test('beside a subscription in the mini program the push is not asked for', async ({ phone, sandbox }) => {
  await openNotifications(phone, '13800000003')
  await go(phone, '交易通知订阅')
  await switchOf(phone, '公众号交易推送').tap()
  await expect(phone.toast).toContainText('需关闭小程序订阅交易推送')
  // The app stops at the toast: no request to change the push may leave the phone.
  expect(await sent(sandbox, '634021')).toEqual([])
})

test('a speech switch shows what the backend has: after a failure, a lost answer, and on return', async ({
  phone,
  sandbox,
}) => {
  await openNotifications(phone, '13800000002', 'ios')
  await go(phone, '语音播报设置')
  await expect(row(phone, '播放音量测试')).toBeVisible()
  await expect(phone.top).not.toContainText(/云音箱|高性能模式/)

  const speech = switchOf(phone, '收款语音提醒')
  // Here the change is refused, so the switch stays off. The lost answer below looks similar to
  // the page but has to end with the switch on.
  await sandbox.fail({ path: '610012', kind: '061001' })
  await speech.tap()
  await expect(phone.toast).toContainText('操作失败')
  await isOn(speech, false)
  await sandbox.fail({ path: '610012', kind: 'lost' })
  await speech.tap()
  await isOn(speech, true)

  const walkAway = switchOf(phone, '防逃单')
  const chosen = phone.top.getByRole('radio', { checked: true })
  await walkAway.tap()
  await phone.top.getByRole('radio', { name: '播报取消金额' }).tap()
  await expect(chosen).toHaveText('播报取消金额')
  // Leaving and opening the page again shows that the choice was stored and not just displayed.
  await phone.back()
  await go(phone, '语音播报设置')
  await expect(chosen).toHaveText('播报取消金额')
  await walkAway.tap()
  await expect(chosen).toBeHidden()
  await walkAway.tap()
  await expect(chosen).toHaveText('播报取消付款')
  // TYPE and FLAG of each request, in order: '10' twice for the refused and the lost tap on the
  // speech switch, '30' for 防逃单 on, '32' for 播报取消金额, '31' for off and '30' for on again. Switching
  // on again goes back to 播报取消付款, and reopening the page sends nothing.
  expect((await sent(sandbox, '610012')).map(({ TYPE, FLAG }) => `${TYPE}${FLAG}`)).toEqual([
    '10',
    '10',
    '30',
    '32',
    '31',
    '30',
  ])
})

test('speech flags that have not come are no "off", and a change outlasts a failed read', async ({
  phone,
  sandbox,
}) => {
  // Fails up to nine times, so the user detail cannot fill in for the flags. The failure of 610024
  // lasts for one request, and 重新加载 then succeeds.
  await sandbox.fail({ path: '/login/getUserDetail', kind: 'network', times: 9 })
  await sandbox.fail({ path: '610024', kind: 'network' })
  await openNotifications(phone, '13800000001')
  await go(phone, '语音播报设置')
  const speech = switchOf(phone, '收款语音提醒')
  await expect(phone.top).toContainText('加载失败')
  await expect(speech).toBeHidden()
  await button(phone, '重新加载').tap()
  await expect(switchOf(phone, '云音箱')).toBeVisible()

  // The next read of the flags after this fails, and the new state must survive it, also when the
  // page is opened again.
  await sandbox.fail({ path: '610024', kind: 'network' })
  await speech.tap()
  await isOn(speech, true)
  await phone.back()
  await go(phone, '语音播报设置')
  await isOn(speech, true)
})

test('Android has the guides, which turn by themselves', async ({ phone }) => {
  await openNotifications(phone, '13800000001', 'android')
  await go(phone, '语音播报设置')
  await expect(switchOf(phone, '云音箱')).toBeVisible()
  await go(phone, '查看指引', '更多机型设置', '小米')
  await arrive(phone, 'moreLockSettingSwipe/index')
  // Nothing swipes here, so the second of the four guides shows up by its own timer.
  await expect(phone.top).toContainText(/2\/4\s*找到/)
})
