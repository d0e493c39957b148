/*
 * Follows a session from log-in to its end, through reloads, a second window, lost connections and
 * answers that come late. The tests tap through the pages, while the sandbox ends or expires
 * sessions, fails or holds requests, and keeps the log that is counted. A masked number on the
 * page tells who is signed in: 138****0001 is the owner, 138****0004 the clerk. Failures and holds
 * are set up before the step that meets them.
 */
import { expect, otherWindow, tapTwice, test } from './app'
import { fillInLogin, logInPage } from './phone'
import { row } from './steps'

const home = '.page[data-top][data-route="v2/pages/home/index"]'
const owner = '13800000001'
const clerk = '13800000004'

test('an owner signs in, and is still signed in at the next start', async ({ phone, sandbox }) => {
  const { page, top, toast } = phone
  const logIn = top.getByRole('button', { name: '登录' })
  await fillInLogin(page, owner, 'Abc12346')
  await logIn.tap()
  await expect(toast).toContainText('登录账号或密码错误')

  await page.waitForTimeout(1000)
  await fillInLogin(page, owner)
  await tapTwice(logIn)
  await page.locator(home).waitFor()
  // The log also holds the attempt with the wrong password: one refused request and one from the
  // double tap make two.
  const sent = (await sandbox.log()).filter(({ path }) => path === '/login/authAppLogin')
  expect(sent, 'a double tap signs in once').toHaveLength(2)

  await page.reload()
  await page.locator(home).waitFor()
})

test('in two windows of a browser nobody becomes another user without his password', async ({ phone }) => {
  const { page, top } = phone
  // The other window belongs to the same browser, so what the owner's log-in leaves there can
  // reach the first window, which stays open meanwhile.
  const ownerComesAndGoes = async () => {
    const other = await otherWindow(phone)
    await other.signIn(owner)
    await other.page.close()
  }
  await phone.signIn(clerk)
  await phone.open('/v2/pages/settings/index')
  await top.getByRole('button', { name: '退出登录' }).tap()
  await page.locator(logInPage).waitFor()
  await ownerComesAndGoes()
  // Only the password is typed here, as the account comes from what the page still offers. That
  // must be the clerk's, although the owner was the last to sign in.
  await top.getByPlaceholder('请输入登录密码').fill('Abc12345')
  await top.getByRole('checkbox').check()
  await top.getByRole('button', { name: '登录' }).tap()
  await page.locator(home).waitFor()
  // A reload drops what the page had in memory, so the number checked below comes from what the
  // browser kept for this window.
  await page.reload()
  await phone.still()
  await phone.open('/v2/pages/mine/index')
  await expect(top).toContainText('138****0004')

  await ownerComesAndGoes()
  await page.reload()
  // Now the clerk was signed in when the owner came and went: the next start must ask for a
  // password and not carry on as the owner.
  await page.locator(logInPage).waitFor()
})

test('a session that was ended elsewhere leads back to the log-in page, also at the next start', async ({
  phone,
  sandbox,
}) => {
  await phone.signIn('13800000002')
  await phone.open('/v2/pages/mine/index')
  await row(phone, '智能客服').tap()
  await phone.page.locator('.native iframe').waitFor()
  await sandbox.end('13800000002')
  // With `void` the evaluation returns nothing, so it does not wait for the relaunch.
  await phone.page.evaluate(() => void window.__pages.relaunch('/v2/pages/home/index'))
  await expect(phone.toast).toBeVisible()
  await phone.page.locator(logInPage).waitFor()
  // The embedded chat lies in a layer of its own, and would cover the log-in page if it outlived
  // the session.
  await expect(phone.page.locator('.native')).toHaveCount(0)
  await phone.page.reload()
  await phone.page.locator(logInPage).waitFor()
})

test('without a connection the log-in page says so and can be used again', async ({ phone, sandbox }) => {
  await fillInLogin(phone.page, owner)
  await sandbox.fail({ path: '/login/authAppLogin', kind: 'network', times: 2 })
  const logIn = phone.top.getByRole('button', { name: '登录' })
  await logIn.tap()
  await expect(phone.toast).toBeVisible()
  await expect(phone.page.locator(logInPage)).toBeVisible()
  // Two failures are prepared, so a further tap may still meet one. The block taps again until the
  // home page comes.
  await expect(async () => {
    await logIn.tap()
    await phone.page.locator(home).waitFor({ timeout: 2000 })
  }).toPass()
})

test('nothing of the last user reaches the next: neither his menus nor a late answer', async ({ phone, sandbox }) => {
  const { page, top } = phone
  const detail = '**/login/getUserDetail?*'
  let answer = () => {}
  // The executor runs at once, so `answer` is already the real resolver when the route below is
  // set. The empty function only gives the variable a value until then.
  const held = new Promise<void>((goOn) => (answer = goOn))
  await phone.signIn(owner)
  await top.locator('.trade').first().waitFor()
  await page.route(
    detail,
    async (route) => {
      // The answer is fetched while the owner is signed in and only its delivery waits, so it
      // carries his details. With `times: 1` the clerk's own request later passes freely.
      const response = await route.fetch()
      await held
      await route.fulfill({ response })
    },
    { times: 1 },
  )
  // Listening has to begin before the page that asks is opened, or the request could be missed. It
  // is awaited at the end.
  const asked = page.waitForRequest(detail)
  await phone.open('/v2/pages/workbenches/workbenchIndex')
  await expect(top.getByText('结算提现')).toBeVisible()
  await phone.open('/v2/pages/mine/index')
  await top.getByRole('button', { name: '设置' }).tap()
  await top.getByRole('button', { name: '退出登录' }).tap()
  await page.locator(logInPage).waitFor()

  // While the clerk's menu is held back, a menu kept from the owner would be the one to show.
  await sandbox.hold('/auth/loadAppMenuTree')
  await phone.signIn(clerk)
  await phone.open('/v2/pages/workbenches/workbenchIndex')
  await expect(top.getByText('结算提现')).toHaveCount(0)
  await sandbox.release('/auth/loadAppMenuTree')
  // The clerk's own entry proves that his menu has come, which gives the absence checked next its
  // meaning.
  await expect(top.getByText('扫码收款')).toBeVisible()
  await expect(top.getByText('结算提现')).toHaveCount(0)

  await phone.open('/v2/pages/mine/index')
  await expect(top).toContainText('138****0004')
  answer()
  await (await asked).response()
  // That nothing changes cannot be waited for, so the page gets a moment in which a late answer
  // could do its harm.
  await page.waitForTimeout(200)
  await expect(top).toContainText('138****0004')
})

test('a refused refresh leads to the log-in page', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await sandbox.fail({ path: '/login/refreshToken', kind: '641001', msg: '登录已过期' })
  await sandbox.expire(owner)
  await phone.open('/v2/pages/workbenches/tran/TransactionList')
  await expect(phone.page.locator(logInPage)).toBeVisible()
})
