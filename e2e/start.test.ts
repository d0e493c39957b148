/*
 * Starts the app under bad conditions and checks that it recovers or says what is wrong: pending
 * updates, lost or broken code files, a failing address, notifications that come at a bad moment.
 * Faults in loading code are made with page.route, those of the service with the sandbox, and both
 * must stand before the action that meets them. Waits for events are likewise begun before the
 * action and awaited after it, so a quick event is not missed.
 */
import { expect, test } from './app'
import { logInPage, signIn, startApp, still } from './phone'
import { arrive, button, go, holdUp, row } from './steps'
import { openMerchant } from './steps/account'
import { key } from './steps/collection'

const owner = '13800000001'
const home = '.page[data-top][data-route="v2/pages/home/index"]'
/**
 * As the tests below use it, isForce '0' means forced and '1' optional.
 */
const notice = {
  isForce: '0',
  outsizeVersion: '4.4.0',
  content: '|新增云打印|修复已知问题',
  jumpUrl: 'https://example.com',
}

// sandbox is unused but named, because Playwright sets up an ordinary fixture when a test asks for
// it.
test('an iPhone asks for consent; a refusal leaves the app, and reading the policy goes on', async ({
  page,
  sandbox: _,
}) => {
  await page.goto('/?os=ios')
  await page.getByRole('button', { name: '阅读并同意' }).tap()
  const refuse = { name: '拒绝', exact: true }
  await page.getByRole('contentinfo').getByRole('button', refuse).tap()
  await page.getByRole('dialog').getByRole('button', refuse).tap()
  await page.getByRole('link', { name: 'Tamsor付' }).tap()

  await page.getByText('《用户隐私政策条款》').tap()
  await page.getByRole('button', { name: '同意', exact: true }).tap()
  await page.locator(logInPage).waitFor()
})

test('a forced update stays on screen, and nobody is signed in', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  // Set after signing in, so the reload starts with a valid session. The version check being the
  // last request in the log then proves that the start went no further.
  await sandbox.set({ updateNotice: notice })
  await phone.page.reload()
  await expect(phone.page.getByText('修复已知问题')).toBeVisible()
  await expect(phone.page.getByRole('button', { name: '暂不更新' })).toHaveCount(0)
  expect((await sandbox.log()).at(-1)?.path).toBe('/login/apkVersionPopup')
})

// No notes at all, and 60 times 7 = 420 characters: the text must neither be required nor push the
// button off a small screen.
for (const [notes, content] of [
  ['no', null],
  ['endless', '|修复已知问题'.repeat(60)],
] as const)
  test(`a forced update with ${notes} notes has its button in sight`, async ({ phone, sandbox }) => {
    await phone.page.setViewportSize({ width: 360, height: 640 })
    await sandbox.set({ updateNotice: { ...notice, content } })
    await phone.page.reload()
    await expect(phone.page.getByRole('button', { name: '立即更新' })).toBeInViewport({ ratio: 1 })
  })

test('an optional update does not hold the start', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await sandbox.set({ updateNotice: { ...notice, isForce: '1', showType: '1' } })
  await phone.page.reload()
  await phone.page.locator(home).waitFor()
})

test('a start that loses the connection goes on when it is back', async ({ page, expected }) => {
  expected.push(/Failed to (load|fetch)/)
  const code = /log-in.*(js|css)/
  await page.route(code, (route) => route.abort())
  // Not awaited here, since the start cannot finish until the route is lifted; waiting now would
  // hang.
  const started = startApp(page, '/')
  await expect(page.locator('.toast')).toHaveText('页面加载失败，请重试')
  await page.unroute(code)
  await started
  await page.locator(logInPage).waitFor()
  await expect(page.locator('link[rel=stylesheet][href*=log-in]')).toBeAttached()
})

for (const kind of ['js', 'css'])
  test(`a start whose own ${kind} was lost brings it when the line is back`, async ({ page, expected }) => {
    expected.push(/Failed to load/)
    const own = new RegExp(`/start-.*${kind}$`)
    // the file, the first try to fetch it, and the file once more: by then the app may be running without its styles
    const lost = [1, 2, 4]
    let count = 0
    // Requests 1, 2 and 4 fail; 3 and those from 5 on pass.
    await page.route(own, (route) => (lost.includes(++count) ? route.abort() : route.continue()))
    await startApp(page, '/')
    await page.locator(logInPage).waitFor()
    const looks = () => getComputedStyle(document.documentElement).getPropertyValue('--accent')
    await expect.poll(() => page.evaluate(looks), { timeout: 20_000 }).not.toBe('')
  })

test('a start that the browser has saved itself is not begun again', async ({ page, expected }) => {
  expected.push(/Failed to load/)
  const shared = /\/rolldown-runtime-.*js$/
  await page.route(shared, (route) => route.abort(), { times: 1 })
  // Collects navigations of the main frame, not of frames inside it. The start itself is one; a
  // second would be a reload.
  const begun: string[] = []
  page.on(
    'request',
    (request) => request.isNavigationRequest() && !request.frame().parentFrame() && begun.push(request.url()),
  )
  // By its type 'fetch' this is a request made from code, not the browser loading a script.
  const cameAgain = page.waitForResponse(
    (answer) => shared.test(answer.url()) && answer.request().resourceType() === 'fetch',
  )
  await startApp(page, '/')
  await (await cameAgain).finished()
  // Leaves time for a needless reload to begin; counting at once would miss it.
  await page.waitForTimeout(300)
  expect(begun).toHaveLength(1)
})

test('a page whose code came cut short asks for a restart, which no further try can replace', async ({
  phone,
  page,
}) => {
  phone.expectError(/SyntaxError|Unexpected/)
  await phone.signIn(owner)
  const code = /\/settings-.*js$/
  // Arrives with success but does not parse, unlike an aborted file: the fault shows when the
  // module is loaded, not when the file is fetched.
  await page.route(code, (route) => route.fulfill({ contentType: 'text/javascript', body: 'const {' }))
  const open = () => page.evaluate(() => window.__pages.open('/v2/pages/settings/index'))
  expect(await open()).toBe(false)
  await expect(phone.toast).toHaveText('页面加载失败，请重新打开应用')
  await page.unroute(code)
  // Lifting the route is not enough: the browser keeps the failed module for the life of the
  // document, so the reload below is what helps.
  expect(await open()).toBe(false)
  await expect(phone.toast).toHaveText('页面加载失败，请重新打开应用')
  await page.reload()
  await phone.still()
  await phone.open('/v2/pages/settings/index')
})

test('pages whose code was lost open when the line is back, for nothing has been imported in vain', async ({
  phone,
  page,
}) => {
  phone.expectError(/Failed to (load|fetch)/)
  // older browsers never ask again for a script that has failed, and today's hides that
  const inVain: string[] = []
  page.on('requestfailed', (request) => request.resourceType() === 'script' && inVain.push(request.url()))
  // Lets the consent and home pages through and fails the other scripts.
  const code = /\/assets\/(?!consent|home-page).*\.js$/
  await page.route(code, (route) => route.abort())
  // of the last page that is fetched ahead
  const last = page.waitForEvent('requestfailed', (request) => /\/report-.*js$/.test(request.url()))
  await phone.signIn(owner)
  await last
  const trade = phone.top.locator('.trade').first()
  await trade.tap()
  await expect(phone.toast).toHaveText('页面加载失败，请重试')

  await page.unroute(code)
  await go(phone, trade)
  await phone.open('/v2/pages/mine/mineMerchant/changeAccount/SQSTemplate')
  // what draws the picture needs no other file
  const painter = /\/dist-.*\.js$/
  await page.route(painter, (route) => route.abort())
  // The first tap on 保存 fails for want of the picture's code; the second must ask for it again.
  const failed = page.waitForEvent('console', (line) => line.text().startsWith('not saved'))
  await phone.top.getByText('保存').tap()
  await failed
  await page.unroute(painter)
  await phone.top.getByText('保存').tap()
  await expect(phone.toast).toHaveText('保存成功')
  expect(inVain).toEqual([])
})

test('a scanner whose code was lost says so', async ({ phone, page }) => {
  phone.expectError(/Failed to load/)
  await phone.signIn('13800000002')
  await phone.open('/pages/workbenches/pay/index')
  await key(phone, '1')
  await page.route(/\/CodeScanner-.*js$/, (route) => route.abort())
  await button(phone, '收款').tap()
  await expect(phone.toast).toHaveText('加载失败，请重试')
})

test('when the main address is down, the next call goes to the other one', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  await sandbox.fail({ path: '/auth/loadAppMenuTree', kind: 'network' })
  // The first round runs into the failure; the second makes sure that calls follow it, whose
  // address the log names.
  for (let i = 0; i < 2; i++) {
    await phone.page.evaluate(() => window.__pages.relaunch('/v2/pages/home/index'))
    await phone.still()
  }
  await expect.poll(async () => (await sandbox.log()).at(-1)?.base).toBe('backup')
})

test('a tapped notification gets no answer: the collection goes on; the next one opens above the browser', async ({
  phone,
  sandbox,
}) => {
  const tapNotification = () =>
    phone.page.evaluate(() => window.__phone.tapNotification!({ TYPE: '16', custId: '826440358020001' }))
  await phone.signIn('13800000002')
  await phone.open('/pages/workbenches/pay/index')
  await sandbox.hold('620003')
  await key(phone, '612')
  await holdUp(phone, '2800000000000001')
  await button(phone, '收款').tap()
  // The collection is still held here. The notification fails at refreshToken, and the answer
  // released afterwards must reach the page as if nothing had happened.
  await sandbox.fail({ path: '/login/refreshToken', kind: 'network' })
  await tapNotification()
  await expect(phone.toast).toContainText('您尚未连接网络哦')
  await sandbox.release('620003')
  await expect(phone.top).toContainText('收款成功')
  await sandbox.fail({ path: '/login/refreshToken', kind: 'empty' })
  await tapNotification()
  await expect(phone.toast).toHaveText('网络连接异常，请检查网络')

  await phone.open('/v2/pages/mine/index')
  await row(phone, '智能客服').tap()
  await phone.page.locator('.native iframe').waitFor()
  // This one meets no failure, so it opens its page, and the browser on top of the app has to
  // close.
  await tapNotification()
  await arrive(phone, 'authentication/pages/index')
  await expect(phone.page.locator('.native')).toHaveCount(0)
})

test('a notification during a write opens its page, which stays when the form below has been saved and leaves', async ({
  phone,
  sandbox,
}) => {
  // Holds the write at path, lets the notification put its page on top of the form, then releases.
  // The form must vanish from below without taking the upper page with it, which is why arrive is
  // called a second time. The back at the end lands on what lay under the form.
  async function saveMeanwhile(path: string, save: string, form: string) {
    await sandbox.hold(path)
    await button(phone, save).tap()
    await phone.page.evaluate(() => window.__phone.tapNotification!({ TYPE: '16', custId: '826440358010001' }))
    await arrive(phone, 'authentication/pages/index')
    await sandbox.release(path)
    await expect(phone.page.locator(`[data-route$=${form}]`)).toHaveCount(0)
    await arrive(phone, 'authentication/pages/index')
    await phone.back()
  }
  await openMerchant(phone, '拾光咖啡后海店')
  await go(phone, '基本资料', '商户简称')
  await phone.top.getByPlaceholder('请输入商户简称').fill('拾光咖啡生活馆')
  await saveMeanwhile('/mhtmanger/updateMerChantName', '保存修改', 'changeMerName')
  await expect(row(phone, '商户简称')).toContainText('拾光咖啡生活馆')

  await phone.back()
  await go(phone, '门店信息', '主店', '解绑门店')
  await phone.top.getByRole('checkbox').tap()
  await saveMeanwhile('/merchantStore/bindings', '确认', 'storeDetail')
  await arrive(phone, 'storeInfoList')
})

test('a notification opens its page once the user is signed in, and says why when he no longer is', async ({
  page,
  sandbox,
  address,
}) => {
  await startApp(page, address)
  await signIn(page, owner)
  await sandbox.hold('/systemCode/multiSubLists')
  await page.reload()
  // The start is now stuck at the held request, before the home page; a tap any earlier would not
  // test the wait.
  await expect.poll(async () => (await sandbox.log()).at(-1)?.path).toBe('/systemCode/multiSubLists')
  const tapNotification = () =>
    page.evaluate(() => window.__phone.tapNotification!({ TYPE: '16', custId: '826440358010001' }))
  await tapNotification()
  await sandbox.release('/systemCode/multiSubLists')
  await still(page)
  await expect(page.locator('.page[data-top] h1')).toHaveText('微信认证')
  await page.locator('.page[data-top]').getByRole('button', { name: '返回' }).tap()
  await expect(page.locator(home)).toBeVisible()

  // Ends the session behind the app's back: the tap can open nothing and must lead to the log-in
  // page with a reason.
  await sandbox.end(owner)
  await tapNotification()
  await expect(page.locator('.toast')).toContainText('登录已过期')
  await page.locator(logInPage).waitFor()
})
