/*
 * Covers the tools tab and what is reached from it or the home page: the menu granted by the
 * backend, the update notice, the assistant, signing in a PC by its code, and icons that failed to
 * load. Failures are set in the sandbox or by blocking a route, and the page is then left and
 * shown again, or pulled down, to see whether it asks anew. Some checks look at the whole page and
 * not only the top one, because the notice and the menu for scanning are searched there.
 */
import { expect, tapTwice, test } from './app'
import { still } from './phone'
import { pullDown } from './steps'

const owner = '13800000001'

test('the tools are those that the backend grants, and fresh whenever the tab shows', async ({ phone, sandbox }) => {
  await phone.signIn(owner)
  // Waiting for stillness after each tap matters, since the tests go back and forth between tabs
  // to make the tools page show again.
  const tab = async (name: string) => {
    await phone.top.getByRole('navigation').last().getByRole('button', { name }).tap()
    await phone.still()
  }
  await tab('经营工具')
  await expect(phone.top.getByRole('heading')).toHaveText([
    '经营工具',
    '资金管理',
    '店铺管理',
    '营销工具',
    '增值服务',
    '金融服务',
  ])

  // An empty menu is a valid answer and takes the tools away. It is used up by one call, so the
  // next time the tab shows the tools are back.
  await sandbox.fail({ path: '/auth/loadAppMenuTree', kind: 'empty' })
  await tab('消息')
  await tab('经营工具')
  await expect(phone.top).toContainText('暂无数据')
  await tab('消息')
  await tab('经营工具')
  await expect(phone.top.getByText('资金管理')).toBeVisible()

  // A failed call is treated otherwise than an empty one: a toast tells of it, and the tools
  // loaded before stay.
  await sandbox.fail({ path: '/auth/loadAppMenuTree', kind: 'status' })
  await tab('消息')
  await tab('经营工具')
  await expect(phone.toast).toBeVisible()
  await expect(phone.top.getByText('资金管理')).toBeVisible()
  await phone.top.getByRole('button', { name: '使用指南' }).tap()
  await expect(phone.page.frameLocator('iframe').getByText('/guide')).toBeVisible()
})

test('only an update that is forced shows beside the tools', async ({ phone, sandbox }) => {
  const openTools = async (isForce: string) => {
    await sandbox.set({ updateNotice: { isForce, showType: '1', outsizeVersion: '4.4.0', content: '新增云打印' } })
    // The notice is set first and the page relaunched after it, so that each round starts afresh
    // with the new value.
    await phone.page.evaluate(() => window.__pages.relaunch('/v2/pages/workbenches/workbenchIndex'))
    await still(phone.page)
  }
  await phone.signIn(owner)
  // The notice shows for isForce '0' and not for '1', so '0' is the value that forces here.
  await openTools('0')
  await expect(phone.page.getByText('新增云打印')).toBeVisible()
  await openTools('1')
  // The tools must be there before the notice is looked for; otherwise its absence could only mean
  // that the page had not loaded.
  await expect(phone.top.getByText('资金管理')).toBeVisible()
  await expect(phone.page.getByText('新增云打印')).toBeHidden()
})

test('the assistant opens from the tab bar, and closes itself', async ({ phone }) => {
  await phone.signIn(owner)
  await phone.open('/v2/pages/mine/index')
  await phone.top.getByRole('button', { name: '智能助手' }).tap()
  await phone.still()
  // The button lies inside the framed page, so the frame has to tell the page around it to close.
  await phone.page.frameLocator('iframe').getByRole('button', { name: '关闭' }).tap()
  await expect(phone.top.getByText('我的商户')).toBeVisible()
})

test('a PC is signed in by the code on its screen', async ({ phone, sandbox }) => {
  const scan = async (scanned: string) => {
    // The text is put in place of the camera's result before the scan is started, as the scan
    // returns whatever stands there.
    await phone.page.evaluate((text) => void (window.__phone.scanned = text), scanned)
    await phone.top.getByRole('button', { name: '更多', exact: true }).first().tap()
    await tapTwice(phone.page.getByText('扫码登录'))
  }
  await phone.signIn(owner)
  await scan('https://example.com')
  await expect(phone.toast).toHaveText('二维码无效或已过期，请刷新后重试')
  await scan('PC-1')
  // When the network fails, the PC may have been signed in or not. The page therefore says that no
  // result came and points to the computer, and stays open for another try.
  await sandbox.fail({ path: '910004tm', kind: 'network' })
  await phone.top.getByRole('button', { name: '确认登录' }).tap()
  await expect(phone.top.getByRole('dialog')).toContainText('未收到操作结果，请在电脑上查看登录状态')
  await phone.top.getByRole('button', { name: '确认', exact: true }).tap()
  await expect(phone.top.getByRole('dialog')).toBeHidden()
  await tapTwice(phone.top.getByRole('button', { name: '确认登录' }))
  await expect(phone.top.getByText('营业额').first()).toBeVisible()

  await scan('PC-2')
  await phone.top.getByRole('button', { name: '取消登录' }).tap()
  await expect(phone.top.getByText('营业额').first()).toBeVisible()
  const sent = (await sandbox.log()).filter(({ path }) => path.startsWith('9100'))
  // The order and number of calls are fixed: one 910003tm for each scan in spite of the double
  // taps, and a single 910004tm for PC-1 although its button was tapped three times. Even the text
  // that is no valid code is put to the backend.
  expect(sent.map(({ path, params }) => `${path} ${params.QRCODE_KEY}`)).toEqual([
    '910003tm https://example.com',
    '910003tm PC-1',
    '910004tm PC-1',
    '910003tm PC-2',
    '910006tm PC-2',
  ])
})

const icons = '**/images/icons/**'

test('icons that did not come are asked for again when the page is pulled down', async ({ phone, page }) => {
  phone.expectError(/Failed to load resource/)
  await page.route(icons, (route) => route.abort())
  await phone.signIn(owner)
  const failed = phone.top.locator('img[data-failed]')
  // At least one icon must have failed before the route is opened again; otherwise all of them
  // might load at the first try and nothing would be left to ask for.
  await expect(failed).not.toHaveCount(0)
  await page.unroute(icons)
  await pullDown(phone.top.getByText('实时流水'))
  await expect(failed).toHaveCount(0)
})

test('icons that did not come are asked for again when the page shows', async ({ phone, page }) => {
  phone.expectError(/Failed to load resource/)
  await page.route(icons, (route) => route.abort())
  await phone.signIn('13800000001')
  const tab = (name: string) => phone.top.locator('.tabs').getByText(name).tap()
  const failed = phone.top.locator('img[data-failed]')
  await tab('经营工具')
  await expect(failed).not.toHaveCount(0)
  await page.unroute(icons)
  // Leaving the tab and coming back is what makes the page show again; opening the route alone
  // brings no icon back.
  await tab('首页')
  await tab('经营工具')
  await expect(failed).toHaveCount(0)
})
