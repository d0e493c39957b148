/*
 * Opens web pages inside the app from the gallery's links and checks what they may ask of it. A
 * framed page speaks to the app by posting messages, and the answer depends on which site is in
 * the frame at that moment and whether its page is on top. Other tests follow the ways in and out:
 * a lost connection, a refused menu, a partner's page, and a back key that must not be spent on
 * links followed inside the frame.
 */
import { expect, test, type Phone } from './app'

const owner = '13800000001'

async function openLinks(phone: Phone, name: string) {
  await phone.signIn(owner)
  await phone.open('/pages/index/test?show=Links')
  await phone.top.getByRole('button', { name, exact: true }).first().tap()
  await phone.still()
  // A frame locator looks for its frame when it is used, so it can be returned before there is
  // one, as when a merchant has to be chosen first.
  return phone.page.frameLocator('iframe')
}

test('a web page gives its title, hides the header, opens what is allowed and closes itself', async ({ phone }) => {
  const web = await openLinks(phone, '应用内页面')
  const header = phone.top.getByRole('heading', { name: '本地网页' })
  await expect(header).toBeVisible()
  await expect(phone.top.locator('.web > .wait')).toHaveCount(0)
  await web.getByRole('button', { name: 'hidden_title' }).tap()
  await expect(header).toBeHidden()
  await web.getByRole('button', { name: 'show_title' }).tap()
  await expect(header).toBeVisible()

  await web.getByRole('button', { name: 'taobao://' }).tap()
  // nor does it open as if it were a web page
  await web.locator('body').evaluate(() => parent.postMessage({ url: 'intent://quorel/webview?url=taobao://a' }, '*'))
  await web.getByRole('button', { name: 'quorel/webview' }).tap()
  await expect(phone.page.locator('iframe')).toHaveCount(2)
  await phone.back()
  // who has closed what a page opened has time to leave the page, too
  await web.getByRole('button', { name: 'quorel/webview' }).tap()
  // The press right after going back is ignored, so no second frame appears.
  await expect(phone.page.locator('iframe')).toHaveCount(1)
  const dialog = phone.page.locator('.native')
  // Presses are still ignored for a moment after the return, so the button is pressed again until
  // the dialog shows.
  await expect(async () => {
    await web.getByRole('button', { name: 'alipays://' }).tap()
    await expect(dialog).toContainText('alipays://platformapi/startapp', { timeout: 500 })
  }).toPass()
  await dialog.getByRole('button', { name: '应用未安装' }).tap()
  await expect(phone.toast).toHaveText('未安装支付宝，请安装支付宝后再试')

  // only the framed page is heard
  await phone.page.evaluate(() => window.postMessage({ url: 'intent://quorel_wpq/close' }, '*'))
  await web.getByRole('button', { name: 'open_scan' }).tap()
  // Still open, although a close was posted in the app's own window.
  await expect(header).toBeVisible()
  await web.getByRole('button', { name: 'quorel_wpq/close' }).tap()
  await expect(phone.page.locator('iframe')).toHaveCount(0)
})

test('a web page may ask for as much as the one in its frame at that moment', async ({ phone, page, address }) => {
  const [ours, others] = ['http://web.localhost:5173/', 'http://shop.example.com/']
  // The test itself answers for both sites, so the network is not needed. Later messages are
  // posted from the heading's document.
  for (const site of [ours, others])
    await page.route(`${site}**`, (route) => route.fulfill({ contentType: 'text/html', body: '<h1>网页</h1>' }))
  // The address is encoded because an & of its own would cut the parameter short.
  const show = (url: string) => phone.open(`/pages/web/index?title=活动&url=${encodeURIComponent(url)}`)
  const header = phone.top.getByRole('heading', { name: '活动' })
  // Tied to the route and not to the top page, so the frame can still be reached while another
  // page covers it.
  const web = page.frameLocator('.page[data-route="pages/web/index"] iframe')
  async function lead(url: string) {
    // The listener is set first and the move put off by a timer, so the call into the old document
    // can return before that document is gone.
    const led = page.waitForEvent('framenavigated', (frame) => frame.url().startsWith(url))
    await web.locator('body').evaluate((_, to) => void setTimeout(() => location.assign(to)), url)
    await led
  }
  // One call posts all the messages back to back from inside the frame, so the app sees the frame
  // as their source.
  const ask = (...messages: object[]) =>
    web.getByRole('heading').evaluate((_, all) => all.forEach((one) => parent.postMessage(one, '*')), messages)
  const open = { action: 'navigateTo', url: '/pages/index/test' }
  const close = { url: 'intent://quorel_wpq/close' }
  const browse = { url: 'intent://quorel/webview?url=https://shop.example.com/' }
  const hideHeader = { url: 'intent://quorel/hidden_title' }

  // our own page leads on, once, and says nothing from under another page
  await phone.signIn(owner)
  await show(ours)
  // The first message opens a page that covers the frame, so the second open and the browse after
  // it must come to nothing.
  await ask(open, open, browse)
  await expect(phone.top).toHaveAttribute('data-route', 'pages/index/test')
  await phone.still()
  await ask(close, browse, open)
  await phone.back()
  // Had the covered page been heard, one step back would not lead to it.
  await expect(header).toBeVisible()

  await lead(others)
  // The other site may hide the header but not open a page of the app. Had open worked, the frame
  // would lie covered, its close would go unheard, and the home page would not be reached.
  await ask(open, hideHeader)
  await expect(header).toBeHidden()
  await ask(close)
  await expect(phone.top).toHaveAttribute('data-route', 'v2/pages/home/index')

  // a page on the app's own server has no name, reads nothing of the app, and may only leave
  await show(`${address.replace('//', '//web.')}/sandbox/pages/shown`)
  await lead(`${address}/sandbox/pages/shown`)
  // A null origin keeps the document from the app's storage, though both come from the same
  // server.
  expect(await web.getByRole('heading').evaluate(() => origin)).toBe('null')
  await ask(open, browse, hideHeader, { url: 'intent://quorel_wpq/open_scan' })
  // Refused messages leave nothing to wait for, so the app gets time to settle before the header
  // is looked at.
  await phone.still()
  await expect(header).toBeVisible()
  await ask(close)
  await expect(phone.top).toHaveAttribute('data-route', 'v2/pages/home/index')
})

test('a web page without its own header has a way out when there is no connection', async ({ phone, page }) => {
  // The browser reports the failed load as an error, which this test brings about on purpose.
  phone.expectError(/Failed to load resource/)
  await openLinks(phone, '无标题栏')
  await phone.back()
  await page.context().setOffline(true)
  await phone.top.getByRole('button', { name: '无标题栏' }).tap()
  await expect(phone.top.getByText('加载失败')).toBeVisible()
  await page.context().setOffline(false)
  await phone.top.getByRole('button', { name: '重新加载' }).tap()
  await expect(page.frameLocator('iframe').getByRole('heading', { name: '本地网页' })).toBeVisible()
  // The app's own button for going back is gone once the page has loaded.
  await expect(phone.top.getByRole('button', { name: '返回' })).toHaveCount(0)
})

test("a partner's page that ends its binding closes", async ({ phone }) => {
  const web = await openLinks(phone, '美团')
  // The button sits two frames deep, and ending the binding has to close the outer frame as well.
  await web.frameLocator('iframe').getByRole('button', { name: '解除绑定' }).tap()
  await expect(phone.page.locator('iframe')).toHaveCount(0)
})

test('a PDF document shows all its pages', async ({ phone }) => {
  const web = await openLinks(phone, 'PDF')
  // The document has two pages, each drawn on a canvas of its own.
  await expect(web.locator('canvas')).toHaveCount(2)
})

test('the customer service learns which merchant it is about', async ({ phone }) => {
  const chat = await openLinks(phone, '先选商户')
  await phone.top.getByRole('checkbox', { name: '阿芳花艺' }).tap()
  await phone.top.getByRole('button', { name: '确认' }).tap()
  await expect(chat.getByText('阿芳花艺')).toBeVisible()
})

test('a menu whose tap the backend refuses stays closed', async ({ phone, sandbox }) => {
  await sandbox.set({ refusedMenus: { TMR_JYGJ_ZJGL_CBJ: '该功能暂未对您开放，请联系客户经理' } })
  await openLinks(phone, '备用金')
  await expect(phone.toast).toContainText('该功能暂未对您开放')
  const asked = (await sandbox.log()).filter(({ path }) => path === '/common/checkClickMenu')
  // The arrays must match in length too: the backend was asked once, and for this menu.
  expect(asked).toMatchObject([{ params: { menuAccess: 'TMR_JYGJ_ZJGL_CBJ' } }])
})

/** Links inside the web page: to another document, and within it, as a page of one script follows them. */
async function followLinks({ page }: Phone) {
  const body = page.frameLocator('iframe').locator('body')
  await body.getByRole('heading').first().waitFor()
  const loaded = page.waitForEvent('framenavigated', (frame) => frame.url().endsWith('?second'))
  await body.evaluate(() => void setTimeout(() => location.assign('?second')))
  // The second document has to be loaded first, or pushState could still act on the one before it.
  await (await loaded).waitForLoadState()
  // Adds a step to the history without loading anything. With ?second that makes two steps on
  // which a back key could be spent.
  await body.evaluate(() => history.pushState(null, '', '?third'))
}

for (const [where, name, close] of [
  ['in the in-app browser', '网页', '关闭'],
  ['on a web page of the app', '应用内页面', '返回'],
  ['on one without a header', '无标题栏', '关闭'],
] as const)
  test(`links followed ${where} cost no press of the back key afterwards`, async ({ phone }) => {
    await openLinks(phone, name)
    await followLinks(phone)
    await phone.page.getByRole('button', { name: close }).last().tap()
    await expect(phone.page.locator('iframe')).toHaveCount(0)
    // what opens next has its step back too
    await phone.open('pages/index/test')
    await phone.back()
    await expect(phone.top.getByRole('button', { name, exact: true }).first()).toBeVisible()
    // Steps left over from the frame would use up these two presses, and the gallery page would
    // still be on top.
    await phone.back()
    await expect(phone.top).not.toHaveAttribute('data-route', 'pages/index/test')
  })
