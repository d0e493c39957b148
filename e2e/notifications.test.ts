import { expect, test, type Phone } from './app'
import { startApp } from './phone'
import { answer, follow, isAt, isOn, row, sent, switchOf } from './settingSteps'

async function openNotifications(phone: Phone, account: string, os?: string) {
  if (os) await startApp(phone.page, `/?os=${os}`)
  await phone.signIn(account)
  await phone.open('/v2/pages/workbenches/workbenchIndex')
  await follow(phone, '到账通知')
}

test('a state that has not come is no "未绑定"; then the push is switched, and the account unbound', async ({
  phone,
  sandbox,
}) => {
  await openNotifications(phone, '13800000001')
  await sandbox.fail({ path: '634020', kind: 'network' })
  await follow(phone, '交易通知订阅')
  await expect(phone.top).toContainText('加载失败')
  await expect(phone.top).not.toContainText('未绑定')
  await row(phone, '重新加载').tap()

  const push = switchOf(phone, '公众号交易推送')
  await push.tap()
  await isOn(push, false)
  await sandbox.fail({ path: '634021', kind: 'lost' })
  await push.tap()
  await isOn(push, true)

  await row(phone, '已绑定').tap()
  await answer(phone, '解绑')
  await isOn(push, false)
  await follow(phone, '未绑定')
  await row(phone, '关注公众号').tap()
  await expect(phone.toast).toHaveText('复制成功')
  await expect(phone.page.getByText('weixin://')).toBeVisible()
})

test('beside a subscription in the mini program the push is not asked for', async ({ phone, sandbox }) => {
  await openNotifications(phone, '13800000003')
  await follow(phone, '交易通知订阅')
  await switchOf(phone, '公众号交易推送').tap()
  await expect(phone.toast).toContainText('需关闭小程序订阅交易推送')
  expect(await sent(sandbox, '634021')).toEqual([])
})

test('a speech switch shows what the backend has: after a failure, a lost answer, and on return', async ({
  phone,
  sandbox,
}) => {
  await openNotifications(phone, '13800000002', 'ios')
  await follow(phone, '语音播报设置')
  await expect(row(phone, '播放音量测试')).toBeVisible()
  await expect(phone.top).not.toContainText(/云音箱|高性能模式/)

  const speech = switchOf(phone, '收款语音提醒')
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
  await phone.back()
  await follow(phone, '语音播报设置')
  await expect(chosen).toHaveText('播报取消金额')
  await walkAway.tap()
  await expect(chosen).toBeHidden()
  await walkAway.tap()
  await expect(chosen).toHaveText('播报取消付款')
  expect((await sent(sandbox, '610012')).map(({ TYPE, FLAG }) => `${TYPE}${FLAG}`)).toEqual([
    '10',
    '10',
    '30',
    '32',
    '31',
    '30',
  ])
})

test('Android has the guides, which turn by themselves', async ({ phone }) => {
  await openNotifications(phone, '13800000001', 'android')
  await follow(phone, '语音播报设置')
  await expect(switchOf(phone, '云音箱')).toBeVisible()
  await follow(phone, '查看指引', '更多机型设置', '小米')
  await isAt(phone, 'moreLockSettingSwipe/index')
  await expect(phone.top).toContainText(/2\/4\s*找到/)
})
