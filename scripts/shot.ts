/*
 * Takes a picture of one page of the app in a Chromium window of a phone's size. The server and
 * the browser start side by side; then the app is opened, the account signed in and the route
 * visited, the last two only if they are given. The picture is taken once the network is quiet,
 * and its path is printed. Errors of the page go to the terminal, so a blank picture can be
 * explained.
 */
import { parseArgs } from 'node:util'
import { chromium, type Page } from '@playwright/test'
import { browser, open, phone, signIn, startApp, startServer } from '../e2e/phone.ts'
import { sandboxAt } from '../e2e/sandbox.ts'

/** npm run shot -- /v2/pages/home/index 13800000001 [--width 360] [--os android] [--fail /path] [--full] [--out x.png] */
const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: {
    width: { type: 'string', default: '390' },
    os: { type: 'string', default: 'web' },
    fail: { type: 'string' },
    full: { type: 'boolean' },
    out: { type: 'string', default: '.cache/shot.png' },
  },
})
const [route, account] = positionals

/** Makes the phone as tall as what scrolls in the page on top. */
async function unroll(page: Page) {
  const hidden = await page.locator('.page[data-top]').evaluate((top) => {
    const scrolling = [...top.querySelectorAll('*')].filter((e) => /auto|scroll/.test(getComputedStyle(e).overflowY))
    // The element that hides most decides: content of 1200 in a box of 700 makes the window 500
    // taller. The 0 covers a page where nothing scrolls.
    return Math.max(0, ...scrolling.map((e) => e.scrollHeight - e.clientHeight))
  })
  const { width, height } = page.viewportSize()!
  await page.setViewportSize({ width, height: height + hidden })
}

/** PORT names a server that runs already: quicker, and with its data. */
const running = process.env.PORT && { address: `http://localhost:${process.env.PORT}`, stop() {} }
const [server, chrome] = await Promise.all([running || startServer(), chromium.launch(browser)])
try {
  const context = await chrome.newContext(phone(Number(values.width)))
  const page = await context.newPage()
  page.on('pageerror', (error) => console.error(error))
  page.on('console', (line) => line.type() === 'error' && console.error(line.text()))
  await startApp(page, `${server.address}/?os=${values.os}`)
  if (account) await signIn(page, account)
  // After signing in, so that the failure cannot hit that, and before the route is opened, so that
  // the page meets it.
  if (values.fail) await sandboxAt(server.address).fail({ path: values.fail, kind: 'status', times: 9 })
  if (route) await open(page, route)
  await page.waitForLoadState('networkidle')
  if (values.full) await unroll(page)
  await page.screenshot({ path: values.out })
  console.info(values.out)
} finally {
  await chrome.close()
  server.stop()
}
