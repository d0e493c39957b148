/*
 * Covers the other ways in: registering a new account, and signing in by finger on both systems.
 * The finger tests switch the feature on in the settings, end the session on the server and
 * reload, so that the app starts at its finger page or, once the finger is ruled out, at the
 * password page. What the phone's next check will say is set through `window.__phone` before the
 * tap that asks for it. The log shows which attempts reached the server.
 */
import { des } from '../sandbox/protocols/ciphers'
import { expect, tapTwice, test, type Phone } from './app'
import type { Sandbox } from './sandbox'
import { arrive, button, dialog, inDialog, row, sent } from './steps'
import { isOn, openSettings, switchOf } from './steps/settings'

const owner = '13800000002'

test('a new user registers and signs in', async ({ phone, sandbox }) => {
  const { top, page, toast } = phone
  const [account, password] = ['13912345678', 'Xyz98765']
  // Here and below, a double tap must count as one. The requests counted further down would show a
  // second one.
  await tapTwice(button(phone, '注册'))
  await top.getByPlaceholder('请输入手机号').fill(owner)
  await top.getByPlaceholder('8-12位').fill(password)
  await top.getByRole('checkbox').tap()
  const register = top.getByRole('button', { name: '注册', exact: true })
  await register.tap()
  await expect(toast).toContainText('该手机号已注册')
  await top.getByPlaceholder('请输入手机号').fill(account)
  await tapTwice(register)

  await expect(top).toContainText('已向139****5678发送了验证码')
  // enciphered, the password is as good as plain: neither lies in a storage, the address or the history
  const kept = await page.evaluate(() => JSON.stringify([localStorage, sessionStorage, location.href, history.state]))
  // Looking for the enciphered text works because the same password enciphers to the same text,
  // which the request below relies on as well.
  for (const secret of [password, des.encrypt(password)]) expect(kept).not.toContain(secret)
  await top.getByLabel('验证码').fill(await sandbox.smsCode(account))
  await tapTwice(register)
  await expect(top.getByPlaceholder('请输入登录账号')).toHaveValue(account)
  // One for the number already taken and one for the new account. The double tap has added none.
  expect(await sent(sandbox, '/login/sendSms')).toHaveLength(2)
  expect(await sent(sandbox, '/login/authAppRegister')).toMatchObject([
    { loginName: account, userPassword: des.encrypt(password) },
  ])

  await top.getByPlaceholder('请输入登录密码').fill(password)
  await top.getByRole('checkbox').tap()
  await button(phone, '登录').tap()
  await arrive(phone, 'scanCodePage')
  await expect(top).toContainText('请扫描客户经理码')
  await phone.open('/v2/pages/mine/index')
  await expect(top).toContainText('139****5678')
})

test('the back key leads from the registration to the log-in', async ({ phone }) => {
  await button(phone, '注册').tap()
  await expect(button(phone, '返回登录')).toBeVisible()
  await phone.back()
  await expect(button(phone, '忘记密码')).toBeVisible()
})

/**
 * The finger page must find the outcome already set when it asks, so this comes before the tap.
 */
const nextCheck = ({ page }: Phone, next: 'login' | 'failed' | 'change') =>
  page.evaluate((outcome) => void (window.__phone.biometrics!.next = outcome), next)

async function switchOn(phone: Phone, os: string, label: string) {
  await openSettings(phone, owner, os)
  await nextCheck(phone, 'login')
  await row(phone, label).tap()
  await expect(dialog(phone)).toContainText(`确定开启${label}吗？`)
  await inDialog(phone, '确认').tap()
  await expect(phone.toast).toHaveText(`${label}绑定成功`)
  await isOn(switchOf(phone, label), true)
}

/**
 * Makes no claim about where the app ends up: that depends on whether the finger is still allowed,
 * so the tests check it themselves.
 */
async function startExpired(phone: Phone, sandbox: Sandbox) {
  await sandbox.end(owner)
  await phone.page.reload()
  await phone.still()
}

// The systems differ in the name of the setting and in the text of the button on the finger page.
for (const [os, label, prompt] of [
  ['android', '人脸/指纹登陆', '点击进行面容ID/指纹登录'],
  ['ios', '指纹登录', '点击指纹进行验证登录'],
] as const)
  test(`${os}: a finger signs in, but not after five failures`, async ({ phone, sandbox }) => {
    await switchOn(phone, os, label)
    await startExpired(phone, sandbox)
    await expect(phone.top).toContainText('欢迎您138****0002')
    await button(phone, prompt).tap()
    await phone.page.getByRole('button', { name: '验证通过' }).tap()
    await arrive(phone, 'home/index')

    await startExpired(phone, sandbox)
    await nextCheck(phone, 'failed')
    for (let i = 0; i < 5; i++) await button(phone, prompt).tap()
    await expect(phone.toast).toHaveText('验证失败')
    // The fifth failure leaves the page where it is. Only the next start goes to the password
    // page.
    await arrive(phone, 'biometricLogin')
    await startExpired(phone, sandbox)
    await arrive(phone, 'login/index')
    // The one request belongs to the finger that passed: failed checks end on the phone and do not
    // reach the server.
    expect(await sent(sandbox, '/login/loadFingerAuth')).toHaveLength(1)
  })

test('a finger whose token has run out is told so; a newly enrolled one ends the log-in by finger', async ({
  phone,
  sandbox,
}) => {
  await switchOn(phone, 'ios', '指纹登录')
  // a notification starts the app: the finger is asked for once
  await sandbox.end(owner)
  // Holding this request stops the start halfway, and the poll waits until it is the last in the
  // log. The notification thus arrives before the app is ready, and the start goes on only after
  // the release.
  await sandbox.hold('/systemCode/multiSubLists')
  await phone.page.reload()
  await expect.poll(async () => (await sandbox.log()).at(-1)?.path).toBe('/systemCode/multiSubLists')
  await phone.page.evaluate(() => window.__phone.tapNotification!({ TYPE: '16', custId: '826440358010001' }))
  await sandbox.release('/systemCode/multiSubLists')
  await phone.still()
  await nextCheck(phone, 'login')
  // A locator is looked up anew at each use, so this one still works after the reload below.
  const finger = button(phone, '点击指纹进行验证登录')
  await sandbox.fail({ path: '/login/loadFingerAuth', kind: '641001' })
  await finger.tap()
  await expect(phone.toast).toHaveText('登录已过期，请使用账号密码登录')
  // The way back leads to the password, as the message advised.
  await phone.back()
  await arrive(phone, 'login/index')

  await startExpired(phone, sandbox)
  await nextCheck(phone, 'change')
  // The button is there again after a new start, so the expired token alone did not switch the
  // finger off. A change of fingers does, and the start after it confirms that this lasts.
  await finger.tap()
  await arrive(phone, 'login/index')
  await startExpired(phone, sandbox)
  await arrive(phone, 'login/index')
})

test('a finger whose password is due: the form opens above its dialog, and changes it', async ({ phone, sandbox }) => {
  await switchOn(phone, 'ios', '指纹登录')
  await sandbox.change('users', { loginName: owner }, { signInCode: '120810' })
  await startExpired(phone, sandbox)
  await nextCheck(phone, 'login')
  await button(phone, '点击指纹进行验证登录').tap()
  await arrive(phone, 'update-pwd')
  // Going back closes the form and uncovers the dialog, whose button must be able to open the form
  // a second time.
  await phone.back()
  await inDialog(phone, '去操作').tap()
  await arrive(phone, 'update-pwd')
  const typed = { 旧密码: 'Abc12345', 新密码: 'Xyz98765', 确认密码: 'Xyz98765' }
  // The fields are filled in the order written above, since an object keeps the order of such
  // keys.
  for (const [label, text] of Object.entries(typed)) await phone.top.getByLabel(label, { exact: true }).fill(text)
  await button(phone, '确认').tap()
  await expect(phone.toast).toHaveText('修改成功，请重新登录')
  await arrive(phone, 'login/index')
  await phone.signIn(owner, 'Xyz98765')
  await arrive(phone, 'home/index')
})
