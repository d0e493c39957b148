import type { Page } from '@playwright/test'
import type { WebViewRequest } from '../src/platform/native/contract'
import { expect, test } from './app'
import { open, signIn, startApp, still } from './phone'

/** what the shell's web view was asked for, and where it lies */
type Seen = WebViewRequest & { box?: { left: number; top: number; width: number; height: number }; isClosed?: boolean }
declare global {
  interface Window {
    seen: Seen
  }
}

/**
 * Runs in the browser, not in the test process, so it can use nothing from this module except
 * types.
 */
function shellWithWebView() {
  function create(request: WebViewRequest) {
    // The returned handle writes to this same object, which is how the test sees what place, hide
    // and close did. A further create would replace it in window.seen.
    const seen: Seen = (window.seen = { ...request })
    return {
      place: (box: Seen['box']) => void (seen.box = box),
      hide: () => void (seen.box = undefined),
      close: () => void (seen.isClosed = true),
    }
  }
  window.nativeShell = { platform: 'android', device: {}, plugins: { webView: { create } } }
}

async function openWebPage(page: Page, address: string) {
  // Must precede startApp, since an init script applies to documents loaded after it was added.
  await page.addInitScript(shellWithWebView)
  await startApp(page, address)
  await signIn(page, '13800000001')
  await open(page, `/pages/web/index?url=${encodeURIComponent(`${address}/sandbox/pages/privacy`)}`)
  // the home page's requests: their indicator swallows the back key
  await expect(page.locator('.mask[role=status]')).toHaveCount(0)
  // Reads the box anew on each call, as expect.poll needs. It is undefined while the view is
  // hidden.
  return () => page.evaluate(() => window.seen.box)
}

test.use({ motion: true })

test("a shell's web view lies under the header, and what it refuses is answered", async ({ page, address }) => {
  const box = await openWebPage(page, address)
  const top = page.locator('.page[data-top]')
  const header = Math.round((await top.locator('.web > .header').boundingBox())!.height)
  // The view fills a 390 by 844 screen below the header: a header of 44 would give top 44 and
  // height 800.
  await expect.poll(box).toEqual({ left: 0, top: header, width: 390, height: 844 - header })
  await expect(page.locator('iframe')).toHaveCount(0)
  const { urlMatch, scripts } = await page.evaluate(() => window.seen)
  // The pattern handed to the shell has to cover the app's own intent addresses.
  expect('intent://quorel_wpq/close_action').toMatch(new RegExp(urlMatch))
  expect(scripts).toEqual([`${address}/hybrid/html/js/webView.js`])

  await page.evaluate(() => window.seen.onLoaded('活动规则'))
  await expect(top.getByRole('heading', { name: '活动规则' })).toBeVisible()

  // it would cover the in-app browser
  await page.evaluate((url) => window.seen.onRefused(`intent://quorel/webview?url=${url}/closed.html`), address)
  await expect.poll(box).toBeUndefined()
  // Leaving the in-app browser gives the web view a box again, so it was hidden and not closed.
  await page.goBack()
  await expect.poll(box).toBeDefined()

  await page.evaluate(() => window.seen.onRefused('intent://quorel_wpq/close_action'))
  await expect(top).toHaveAttribute('data-route', 'v2/pages/home/index')
  expect(await page.evaluate(() => window.seen.isClosed)).toBe(true)
})

test("in a shell's web view only our own page leads through the app", async ({ page, address }) => {
  const box = await openWebPage(page, address)
  const top = page.locator('.page[data-top]')
  // A page of another origin asks to go back and must be ignored. Had it been obeyed, the web page
  // would be gone and the last goBack could not return to it.
  await page.evaluate(() => window.seen.onMessage('action=navigateBack', 'https://stranger.example.com'))

  // the script as a shell injects it
  const script = await (await page.request.get('/hybrid/html/js/webView.js')).text()
  // Passes location.origin, the app's own, so this message is followed where the stranger's was
  // not.
  await page.evaluate('window.nativeWebView = { postMessage: (text) => seen.onMessage(text, location.origin) }')
  await page.evaluate(`${script}; webView.go('navigateTo', '/pages/index/test?show=Links')`)
  await expect(top).toHaveAttribute('data-route', 'pages/index/test')
  await still(page)
  await expect.poll(box).toBeUndefined()

  await page.goBack()
  await expect(top).toHaveAttribute('data-route', 'pages/web/index')
  await expect.poll(box).toMatchObject({ left: 0, width: 390 })
})
