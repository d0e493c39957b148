/*
 * Plays a user at the log-in page: wrong and right password, a reload, signing out, a session
 * ended elsewhere and a lost connection. The taps go through `phone`, while `sandbox` decides how
 * the backend answers and keeps the log of calls. Failures and holds are set before the tap that
 * should meet them.
 */
import { expect, test, type Phone } from './app'
import { logInPage } from './phone'

const home = '.page[data-top][data-route="v2/pages/home/index"]'
const owner = '13800000001'

async function fillIn({ top }: Phone, account: string, password: string) {
  await top.getByPlaceholder('请输入登录账号').fill(account)
  await top.getByPlaceholder('请输入密码').fill(password)
}

test('an owner signs in, is still signed in at the next start, and signs out', async ({ phone, sandbox }) => {
  const logIn = phone.top.getByRole('button', { name: '登录' })
  await fillIn(phone, owner, 'Abc12346')
  await logIn.tap()
  await expect(phone.toast).toContainText('登录账号或密码错误')

  await fillIn(phone, owner, 'Abc12345')
  // The answer is held so that the second tap falls while the first call is still open.
  await sandbox.hold('/login/authAppLogin')
  await logIn.dblclick()
  await sandbox.release('/login/authAppLogin')
  await expect(phone.top).toContainText('周明远')
  const sent = (await sandbox.log()).filter(({ path }) => path === '/login/authAppLogin')
  // The refused password is in the log as well: 1 call for it and 1 for the double tap. A repeated
  // sign-in would make 3.
  expect(sent, 'a double tap signs in once').toHaveLength(2)

  await phone.page.reload()
  await phone.still()
  await phone.top.getByRole('button', { name: '退出登录' }).tap()
  await phone.page.locator(logInPage).waitFor()
  await phone.page.reload()
  await phone.page.locator(logInPage).waitFor()
})

test('a session that was ended elsewhere leads back to the log-in page', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await sandbox.end(owner)
  await phone.page.evaluate(() => void window.__pages.relaunch('/v2/pages/home/index'))
  await expect(phone.toast).toBeVisible()
  await phone.page.locator(logInPage).waitFor()
})

test('without a connection the log-in page says so and can be used again', async ({ phone, sandbox }) => {
  await fillIn(phone, owner, 'Abc12345')
  await sandbox.fail({ path: '/login/authAppLogin', kind: 'network', times: 2 })
  const logIn = phone.top.getByRole('button', { name: '登录' })
  await logIn.tap()
  await expect(phone.toast).toBeVisible()
  await expect(phone.page.locator(logInPage)).toBeVisible()
  // A failure may be left of the two that were set, so the tap is repeated until the home page
  // comes within 2 seconds.
  await expect(async () => {
    await logIn.tap()
    await phone.page.locator(home).waitFor({ timeout: 2000 })
  }).toPass()
})
