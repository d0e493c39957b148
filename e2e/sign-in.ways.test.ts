import { expect, tapTwice, test, type Phone } from './app'
import type { Sandbox } from './sandbox'
import { answer, dialog, isAt, isOn, openSettings, row, sent, switchOf } from './settingSteps'

const owner = '13800000002'

test('a new user registers and signs in', async ({ phone, sandbox }) => {
  const { top, page, toast } = phone
  const [account, password] = ['13912345678', 'Xyz98765']
  await tapTwice(row(phone, '注册'))
  await top.getByPlaceholder('请输入手机号').fill(owner)
  await top.getByPlaceholder('8-12位').fill(password)
  await top.getByRole('checkbox').tap()
  const register = top.getByRole('button', { name: '注册', exact: true })
  await register.tap()
  await expect(toast).toContainText('该手机号已注册')
  await top.getByPlaceholder('请输入手机号').fill(account)
  await tapTwice(register)

  await expect(top).toContainText('已向139****5678发送了验证码')
  await top.getByLabel('验证码').fill(await sandbox.smsCode(account))
  await tapTwice(register)
  await expect(top.getByPlaceholder('请输入登录账号')).toHaveValue(account)
  expect(await sent(sandbox, '/login/sendSms')).toHaveLength(2)
  expect(await sent(sandbox, '/login/authAppRegister')).toHaveLength(1)

  await top.getByPlaceholder('请输入登录密码').fill(password)
  await top.getByRole('checkbox').tap()
  await row(phone, '登录').tap()
  await expect.poll(() => sent(sandbox, '/login/authAppLogin')).toHaveLength(1)
  await page.locator('.mask[role=status]').waitFor({ state: 'detached' })
  await phone.open('/v2/pages/mine/index')
  await expect(top).toContainText('139****5678')
})

test('the back key leads from the registration to the log-in', async ({ phone }) => {
  await row(phone, '注册').tap()
  await expect(row(phone, '返回登录')).toBeVisible()
  await phone.back()
  await expect(row(phone, '忘记密码')).toBeVisible()
})

const nextCheck = ({ page }: Phone, next: 'login' | 'failed' | 'change') =>
  page.evaluate((outcome) => void (window.__phone.biometrics!.next = outcome), next)

async function switchOn(phone: Phone, os: string, label: string) {
  await openSettings(phone, owner, os)
  await nextCheck(phone, 'login')
  await row(phone, label).tap()
  await expect(dialog(phone)).toContainText(`确定开启${label}吗？`)
  await answer(phone, '确认')
  await expect(phone.toast).toHaveText(`${label}绑定成功`)
  await isOn(switchOf(phone, label), true)
}

async function startExpired(phone: Phone, sandbox: Sandbox) {
  await sandbox.end(owner)
  await phone.page.reload()
  await phone.still()
}

for (const [os, label, prompt] of [
  ['android', '人脸/指纹登陆', '点击进行面容ID/指纹登录'],
  ['ios', '指纹登录', '点击指纹进行验证登录'],
] as const)
  test(`${os}: a finger signs in, but not after five failures`, async ({ phone, sandbox }) => {
    await switchOn(phone, os, label)
    await startExpired(phone, sandbox)
    await expect(phone.top).toContainText('欢迎您138****0002')
    await row(phone, prompt).tap()
    await phone.page.getByRole('button', { name: '验证通过' }).tap()
    await isAt(phone, 'home/index')

    await startExpired(phone, sandbox)
    await nextCheck(phone, 'failed')
    for (let i = 0; i < 5; i++) await row(phone, prompt).tap()
    await expect(phone.toast).toHaveText('验证失败')
    await isAt(phone, 'biometricLogin')
    await startExpired(phone, sandbox)
    await isAt(phone, 'login/index')
    expect(await sent(sandbox, '/login/loadFingerAuth')).toHaveLength(1)
  })

test('a due password opens above its dialog; a newly enrolled finger ends the log-in by finger', async ({
  phone,
  sandbox,
}) => {
  await switchOn(phone, 'ios', '指纹登录')
  await sandbox.change('users', { loginName: owner }, { signInCode: '120810' })
  await startExpired(phone, sandbox)
  await nextCheck(phone, 'login')
  await row(phone, '点击指纹').tap()
  await isAt(phone, 'update-pwd')
  await phone.back()
  await answer(phone, '去操作')
  await isAt(phone, 'update-pwd')
  await phone.back()

  await nextCheck(phone, 'change')
  await row(phone, '点击指纹').tap()
  await isAt(phone, 'login/index')
  await startExpired(phone, sandbox)
  await isAt(phone, 'login/index')
})
