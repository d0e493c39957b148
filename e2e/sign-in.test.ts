/*
 * Walks through the log-in page and the forms around it: checks before sending, a code by SMS, a
 * password that is due or forgotten, and the manager password. Tests type into labelled fields,
 * tap, and read the toast, while the sandbox supplies codes and changes accounts. Some begin with
 * an expired session, since the page then already knows the account. A new log-in password is
 * proved by signing in with it.
 */
import { expect, test, type Phone } from './app'
import { fillInLogin, logInPage } from './phone'
import type { Sandbox } from './sandbox'
import { arrive, button } from './steps'

const home = '.page[data-top][data-route="v2/pages/home/index"]'
const field = ({ top }: Phone, label: string) => top.getByLabel(label, { exact: true })

/** On the log-in page, with what an ended session has left behind. */
async function startExpired(phone: Phone, sandbox: Sandbox, account: string) {
  // Signing in first makes the app remember the account. The session then ends on the server
  // alone, and the reload is what lets the app find out.
  await phone.signIn(account)
  await sandbox.end(account)
  await phone.page.reload()
  await arrive(phone, 'login/index')
}

test('the log-in page wants account, password and consent, and offers the last account again', async ({
  phone,
  sandbox,
}) => {
  const { top, toast, page } = phone
  // the keyboard takes half of the screen
  await page.setViewportSize({ width: 390, height: 400 })
  // The box is null for a button that is not visible, which fails the test here too. The height
  // shows that the small screen has not squashed the button.
  expect((await button(phone, '登录').boundingBox())!.height).toBeGreaterThan(44)
  // Called in the order in which the form complains: one more thing is filled in between two
  // calls, so each toast names the next gap.
  const problem = async (text: string) => {
    await button(phone, '登录').tap()
    await expect(toast).toHaveText(text)
  }
  await problem('请输入登录账号')
  // Typed with spaces, as people write numbers. The log-in must still find 13800000003.
  await top.getByPlaceholder('请输入登录账号').fill('138 0000 0003')
  await problem('请输入登录密码')
  await top.getByPlaceholder('请输入登录密码').fill('Abc12345')
  await problem('需同意Tamsor付隐私政策才允许登录')
  // Three taps have been refused by now, and none of them may have reached the server.
  expect((await sandbox.log()).map(({ path }) => path)).not.toContain('/login/authAppLogin')
  await top.getByRole('checkbox').tap()
  await button(phone, '登录').tap()
  await page.locator(home).waitFor()

  await sandbox.end('13800000003')
  await page.evaluate(() => void window.__pages.relaunch('/v2/pages/home/index'))
  await page.locator(logInPage).waitFor()
  await expect(top).toContainText('138****0003')
  // The account is remembered but consent is not: it has to be given again for a new log-in.
  await expect(top.getByRole('checkbox')).not.toBeChecked()
  await top.getByRole('button', { name: '清除' }).tap()
  await expect(top.getByPlaceholder('请输入登录账号')).toBeFocused()
})

// One test per row. The last value is the `verificationType` that the request completing the
// log-in must carry.
for (const [account, title, type] of [
  ['13800000006', '新设备登录验证', '02'],
  ['13800000008', '长期未登录验证', '03'],
] as const) {
  test(`${title}: the code by SMS completes the log-in`, async ({ phone, sandbox }) => {
    const { top, toast, page } = phone
    await fillInLogin(page, account)
    await button(phone, '登录').tap()
    await expect(top).toContainText(title)
    await expect(top).toContainText(`已向138****${account.slice(-4)}发送了验证码`)
    // The seconds run down while the test looks, so the text is matched by a pattern.
    await expect(top.getByText(/^\d+s后重新获取$/)).toBeDisabled()

    // Taken while the app waits for the code, when it still needs the password to finish. Address,
    // history state and both storages go into one string, so a single search covers them.
    const kept = await page.evaluate(() => JSON.stringify([location.href, history.state, localStorage, sessionStorage]))
    expect(kept, 'the password is nowhere but in memory').not.toContain('Abc12345')

    const code = await sandbox.smsCode(account)
    // Typed on the keyboard without choosing a field, which works only if the code field has the
    // focus by itself. Five digits must leave the button disabled, and the sixth enables it.
    await page.keyboard.type('00000')
    await expect(button(phone, '确认')).toBeDisabled()
    await page.keyboard.type('0')
    await button(phone, '确认').tap()
    await expect(toast).toContainText('验证码错误')

    await field(phone, '验证码').fill(code)
    await button(phone, '确认').tap()
    await page.locator(home).waitFor()
    // Earlier attempts are in the log too, so the last one is taken: it is the one that led to the
    // home page.
    const { params } = (await sandbox.log()).filter(({ path }) => path === '/login/authAppLogin').at(-1)!
    expect(params.verificationType).toBe(type)
  })
}

test('a password that is due is changed before the log-in', async ({ phone, sandbox }) => {
  const { top, toast, page } = phone
  const account = '13800000002'
  await startExpired(phone, sandbox, account)
  // Changed only after the first log-in, which would otherwise have met the demand for a new
  // password already.
  await sandbox.change('users', { loginName: account }, { signInCode: '120810' })
  await top.getByPlaceholder('请输入登录密码').fill('Abc12345')
  await top.getByRole('checkbox').tap()
  await button(phone, '登录').tap()
  await button(phone, '去操作').tap()
  await field(phone, '旧密码').fill('Abc12345')
  await field(phone, '新密码').fill('Xyz987654321012')
  // One character short: 14 against 15. The two agree in their first 14, so a form that cut off
  // the end of long input could take them for equal.
  await field(phone, '确认密码').fill('Xyz98765432101')
  await button(phone, '确认').tap()
  await expect(toast).toHaveText('两次输入的密码不一致')
  await field(phone, '确认密码').fill('Xyz987654321012')
  await button(phone, '确认').tap()
  await expect(toast).toHaveText('修改成功，请重新登录')

  await expect(top).toContainText('138****0002')
  // The full 15 characters are typed again, which shows that the form saved the password uncut.
  await top.getByPlaceholder('请输入登录密码').fill('Xyz987654321012')
  await top.getByRole('checkbox').tap()
  await button(phone, '登录').tap()
  await page.locator(home).waitFor()
})

test('a forgotten password is replaced with a code by SMS', async ({ phone, sandbox }) => {
  const { toast } = phone
  const account = '13800000001'
  await startExpired(phone, sandbox, account)
  await button(phone, '忘记密码').tap()
  await button(phone, '获取验证码').tap()
  await expect(toast).toHaveText('请输入正确的手机号')
  // a mistyped number has a countdown of its own, one that is typed again keeps it
  const countdown = phone.top.getByRole('button', { name: /^\d+s$/ })
  // First the mistyped number, then the right one. The second can ask for a code only because the
  // first number's countdown does not block it.
  for (const number of ['13800000002', account]) {
    await field(phone, '手机号').fill(number)
    await button(phone, '获取验证码').tap()
    await expect(countdown).toBeDisabled()
  }
  // Without its first digit the number has ten digits and is another one. Typed in full again, it
  // must find its own countdown still running.
  for (const number of [account.slice(1), account]) await field(phone, '手机号').fill(number)
  await expect(countdown).toBeDisabled()
  await field(phone, '验证码').fill(await sandbox.smsCode(account))
  // 3 letters and 10 digits make 13 characters, one more than allowed. The second try has 8, the
  // shortest length allowed.
  for (const label of ['新密码', '确认密码']) await field(phone, label).fill('Xyz9876543210')
  await button(phone, '确认').tap()
  await expect(toast).toHaveText('密码必须由8-12位数字、大小写字母组成，请更改后提交')
  for (const label of ['新密码', '确认密码']) await field(phone, label).fill('Xyz98765')
  // The code is not typed again: a refused password must neither clear the field nor use up the
  // code.
  await button(phone, '确认').tap()
  await expect(toast).toHaveText('密码修改成功')

  await arrive(phone, 'login/index')
  await phone.signIn(account, 'Xyz98765')
  await arrive(phone, 'home/index')
})

test('an owner resets the manager password with a code by SMS', async ({ phone, sandbox }) => {
  const { toast } = phone
  const owner = '13800000001'
  await phone.signIn(owner)
  await phone.open('/v2/pages/settings/safe/index')
  await button(phone, '修改管理员密码').tap()
  await button(phone, '获取验证码').tap()
  await expect(toast).toHaveText('验证码发送成功')
  await field(phone, '验证码').fill(await sandbox.smsCode(owner))
  // Six digits with a letter among them, and the form must still end in success.
  for (const label of ['新密码', '确认密码']) await field(phone, label).fill('6a54321')
  await button(phone, '确认').tap()
  await expect(toast).toHaveText('修改成功')
  await button(phone, '重置登录密码').tap()
  // The masked number shows that the reset of the log-in password opens for the owner's own
  // account.
  await expect(phone.top).toContainText('138****0001')
})

test('staff set their first manager password, and from then on must know it', async ({ phone }) => {
  const { top, toast } = phone
  await phone.signIn('13800000005')
  await phone.open('/v2/pages/settings/safe/index')
  // Staff are not offered a reset of the log-in password here, unlike the owner in the test
  // before.
  await expect(button(phone, '重置登录密码')).toHaveCount(0)
  await button(phone, '设置管理员密码').tap()
  for (const label of ['新密码', '确认密码']) await field(phone, label).fill('111222')
  await button(phone, '确认').tap()
  await expect(toast).toHaveText('修改成功')

  // The button's name has changed from 设置 to 修改 because a manager password now exists. From here
  // the form also has a field for the old one.
  await button(phone, '修改管理员密码').tap()
  for (const label of ['新密码', '确认密码']) await field(phone, label).fill('333444')
  // Both new fields are filled, so only the missing old password can keep the button disabled.
  await expect(button(phone, '确认')).toBeDisabled()
  await field(phone, '旧密码').fill('111111')
  await button(phone, '确认').tap()
  await expect(toast).toContainText('旧密码错误')
  await field(phone, '旧密码').fill('111222')
  await button(phone, '确认').tap()
  await expect(toast).toHaveText('修改成功')
  await expect(top).toContainText('安全设置')
})

test('an unreadable answer does not make 登录 a dead tap', async ({ phone, sandbox }) => {
  await sandbox.fail({ path: '/login/authAppLogin', kind: 'broken' })
  await fillInLogin(phone.page, '13800000002')
  // The answer arrives but cannot be read. The tap must end in the same message as a bad
  // connection, not in silence.
  await button(phone, '登录').tap()
  await expect(phone.toast).toHaveText('网络连接异常，请检查网络')
})
