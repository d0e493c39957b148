/*
 * Takes the settings pages through permissions, the version check, the fee switch, the hotline and
 * the closing of an account. The tests change the simulated phone through `window` and the backend
 * through `sandbox`, then read what the pages show. Where a double tap or a lost answer could
 * repeat a request, the sandbox's log is counted too. The account tests share three steps that
 * must run in order: notice, verification page, application.
 */
import { expect, tapTwice, test, type Phone } from './app'
import { fillInLogin } from './phone'
import { arrive, button, dialog, go, inDialog, openTab, row, sent } from './steps'
import { isOn, openSettings, switchOf } from './steps/settings'

const owner = '13800000002'
const logOff = '/setting/logOff'

test('a permission that is granted in the system shows on return', async ({ phone }) => {
  const { page } = phone
  await openSettings(phone, owner, 'ios')
  // Set before the page is opened, so that it first lists the camera as not allowed and has
  // something to change on return.
  await page.evaluate(() => void (window.__phone.permissions!.camera = 0))
  await go(phone, '权限设置')
  // the album and the location were never asked for
  await expect(row(phone, '访问')).toHaveText([/相机权限\s*不允许/, /通知权限\s*已允许/])
  await row(phone, '相机').tap()
  await page.getByRole('switch', { name: '相机' }).tap()
  await phone.back()
  await expect(row(phone, '相机')).toContainText('已允许')
})

test('a browser has no permissions, and its biometric switch stays off', async ({ phone }) => {
  await openSettings(phone, '13800000004')
  // Takes the native plugin away once the settings are open, which leaves the page as it is in a
  // plain browser.
  await phone.page.evaluate(() => void delete window.nativeShell!.plugins!['qv-nativeMethod'])
  await row(phone, '权限设置').tap()
  await expect(phone.toast).toHaveText('暂不支持该功能')
  await row(phone, '指纹登录').tap()
  await inDialog(phone, '确认').tap()
  // Leaving for another page and coming back shows that the switch has not kept the confirmed tap.
  await go(phone, '关于')
  await expect(phone.top).not.toContainText('注销账号')
  await phone.back()
  await isOn(switchOf(phone, '指纹登录'), false)
})

test('the check tells of a version that is not announced; a forced one can be left by the back key', async ({
  phone,
  sandbox,
}) => {
  await openSettings(phone, owner)
  await go(phone, '关于')
  await row(phone, '检测版本').tap()
  await expect(phone.toast).toHaveText('当前已是最新版本')

  const notice = { outsizeVersion: '9.0.0', content: '|更快|更稳', showType: '0', remindWay: '2' }
  // The flag reads the other way round than one expects: with '1' the notice can be put off, with
  // '0' the update button is the only one.
  await sandbox.set({ updateNotice: { ...notice, isForce: '1' } })
  await row(phone, '检测版本').tap()
  await expect(dialog(phone)).toContainText('version 9.0.0')
  await expect(dialog(phone)).not.toContainText('不再提示')
  await inDialog(phone, '暂不更新').tap()

  await sandbox.set({ updateNotice: { ...notice, isForce: '0' } })
  await row(phone, '检测版本').tap()
  await expect(dialog(phone).getByRole('button')).toHaveText(['立即更新'])
  await inDialog(phone, '立即更新').tap()
  await expect(phone.toast).toHaveText('未检测到相关版本数据')
  // The next step needs the row on the settings page, so this one key press has to leave the
  // forced dialog and its page.
  await phone.back()
  await go(phone, '关于')
  await expect(row(phone, '检测版本')).toContainText('发现新版本')
})

test('the fee switch keeps its question until the flag has changed', async ({ phone, sandbox }) => {
  const path = '/setting/changeFeeFlag'
  await phone.signIn(owner)
  await openTab(phone, '经营工具')
  await go(phone, '账本设置')
  // An answer code refuses one call. The question stays open after it, so the next confirmation
  // needs no new tap on the switch.
  await sandbox.fail({ path, kind: '121801' })
  await switchOf(phone, '手续费').tap()
  expect((await dialog(phone).locator('.message').innerText()).split('\n')).toHaveLength(4)
  await inDialog(phone, '确认').tap()
  await expect(phone.toast).toContainText('操作失败')
  await tapTwice(inDialog(phone, '确认'))
  await expect(dialog(phone)).toBeHidden()
  await isOn(switchOf(phone, '手续费'), true)

  // The flag is changed in the sandbox though no answer comes, so the switch has to end at off and
  // not fall back to on.
  await sandbox.fail({ path, kind: 'lost' })
  await switchOf(phone, '手续费').tap()
  await inDialog(phone, '确认').tap()
  await expect(dialog(phone)).toBeHidden()
  await isOn(switchOf(phone, '手续费'), false)
  // One '1' was refused, one was accepted and the '0' lost its answer. The array must match in
  // length, so a second call from the double tap would fail here.
  expect(await sent(sandbox, path)).toMatchObject([{ status: '1' }, { status: '1' }, { status: '0' }])
})

test('a fee flag that has not come is no "off"', async ({ phone, sandbox }) => {
  // Set before the sign-in, so that the user's details are missing from the start. The page then
  // offers a reload in place of a switch that would look like "off".
  await sandbox.fail({ path: '/login/getUserDetail', kind: 'network', times: 3 })
  await phone.signIn(owner)
  await openTab(phone, '经营工具')
  await go(phone, '账本设置')
  await expect(phone.top).toContainText('加载失败')
  await expect(switchOf(phone, '手续费')).toBeHidden()
  await button(phone, '重新加载').tap()
  await button(phone, '说明').tap()
  await expect(dialog(phone)).toContainText('交易汇总列表：总手续费')
})

test('the hotline is dialled, once for two taps', async ({ phone }) => {
  await openSettings(phone, owner, 'android')
  await go(phone, '关于')
  await tapTwice(row(phone, '客服热线'))
  // The number is shown once per dialling, so a second call from the two taps would make the count
  // 2.
  await expect(phone.page.getByText('tel:4000000000')).toHaveCount(1)
})

// `openNotice` ends with the box ticked, `goOn` needs that and ends on the verification page, and
// `apply` needs a message that has been sent.
test.describe('closing an account', () => {
  async function openNotice(phone: Phone, account: string) {
    await openSettings(phone, account)
    await go(phone, '关于', '注销账号')
    await expect(button(phone, '下一步')).toBeDisabled()
    await phone.top.getByRole('checkbox').tap()
  }
  async function goOn(phone: Phone) {
    await button(phone, '下一步').tap()
    await inDialog(phone, '注销').tap()
    await arrive(phone, 'LogoffVerify')
  }
  async function apply(phone: Phone, code: () => Promise<string>) {
    // The countdown shows that the SMS has gone out. The code is passed as a function because it
    // exists in the sandbox only from then on.
    await expect(phone.top).toContainText('s后重新获取')
    await phone.top.getByLabel('验证码').fill(await code())
    await tapTwice(button(phone, '申请注销'))
  }

  test('only a refusal speaks of a risk', async ({ phone, sandbox }) => {
    await openNotice(phone, '13800000001')
    // Only one call fails. The first tap therefore meets the missing connection and must open no
    // dialog; the second gets the backend's refusal, and that one speaks of a risk.
    await sandbox.fail({ path: '/setting/checkLogOff', kind: 'network' })
    await button(phone, '下一步').tap()
    await expect(phone.toast).toContainText('尚未连接网络')
    await expect(dialog(phone)).toBeHidden()
    await button(phone, '下一步').tap()
    await expect(dialog(phone)).toContainText('存在风险')
  })

  test('a failed SMS, a wrong code, the right one; a tap beside the result ends the sign-in', async ({
    phone,
    sandbox,
  }) => {
    await openNotice(phone, owner)
    // The message is sent on arrival at the verification page, so the failure has to be set before
    // `goOn`.
    await sandbox.fail({ path: '/setting/sendSms', kind: 'network' })
    await goOn(phone)
    await expect(phone.toast).toContainText('尚未连接网络')
    // The match is exact because the countdown's text ends with the same words.
    await phone.top.getByRole('button', { name: '重新获取', exact: true }).tap()
    await expect(phone.top).toContainText('s后重新获取')
    await phone.top.getByLabel('验证码').fill('000000')
    await button(phone, '申请注销').tap()
    await expect(phone.toast).toContainText('验证码错误')

    // The countdown of the repeated message is still running, so this goes on at once, and the
    // wrong try has not used up the code.
    await apply(phone, () => sandbox.smsCode(owner))
    await expect(dialog(phone)).toContainText('您的账号已注销')
    await dialog(phone).locator('.guard').waitFor({ state: 'detached' })
    await dialog(phone).tap({ position: { x: 10, y: 200 } })
    await arrive(phone, 'login/index')
    // One call with 000000 and one with the right code; the double tap in `apply` adds none.
    expect(await sent(sandbox, logOff)).toHaveLength(2)
    await phone.top.getByRole('button', { name: '清除' }).first().tap()
    await fillInLogin(phone.page, owner)
    await button(phone, '登录').tap()
    await expect(phone.toast).toContainText('账号或密码错误')
  })

  test('without an answer it is not sent again unawares, and nobody stays in a closed account', async ({
    phone,
    sandbox,
  }) => {
    await openNotice(phone, owner)
    await goOn(phone)
    // This request never reaches the sandbox, so the account is still open, yet the page cannot
    // know that and says that no result came.
    await sandbox.fail({ path: logOff, kind: 'network' })
    await apply(phone, () => sandbox.smsCode(owner))
    await expect(dialog(phone)).toContainText('未收到注销结果')
    await inDialog(phone, '确认').tap()

    await sandbox.fail({ path: logOff, kind: 'lost' })
    // The same button now asks before it sends, since an earlier application is in doubt.
    await button(phone, '申请注销').tap()
    await inDialog(phone, '仍要继续').tap()
    await expect(dialog(phone)).toContainText('账号可能已注销')
    // The account may be closed by now, so leaving the dialog has to lead to the log-in page and
    // not back into the app.
    await phone.back()
    await arrive(phone, 'login/index')
    // Of the two applications only the lost one was carried out and logged; the one before it
    // failed on the way.
    expect(await sent(sandbox, logOff)).toHaveLength(1)
  })
})
