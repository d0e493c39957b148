/*
 * Holds the start of the app to a budget: how much compressed code arrives, in how many files, and
 * what is fetched early enough to work without a connection. scales has to set its route before
 * the first navigation, or files would slip by unweighed; the function it returns is called once
 * the awaited page stands.
 */
import { gzipSync } from 'node:zlib'
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { signIn, startApp } from './phone'

const code = /\.(js|css)$/

/** Weighs the code that comes, compressed. What is only fetched `ahead` never comes: the step must do without it. */
async function scales(page: Page, ahead: RegExp) {
  // By path, so a file that is asked for twice counts once; 2048 bytes after gzip are 2 KB.
  const files = new Map<string, number>()
  await page.route(code, async (route) => {
    const { pathname } = new URL(route.request().url())
    if (ahead.test(pathname)) return
    const response = await route.fetch()
    // Noted before the answer is passed on, so what the page can already use is in the sum.
    files.set(pathname, gzipSync(await response.body()).length / 1024)
    await route.fulfill({ response })
  })
  return (step: string, most: { KB: number; files: number }) => {
    const total = [...files.values()].reduce((sum, size) => sum + size, 0)
    const list = [...files].map(([path, size]) => `${path} ${size.toFixed(1)}`).join('\n')
    console.info(`${step}: ${total.toFixed(0)} KB of ${most.KB}`)
    expect(total, list).toBeLessThan(most.KB)
    expect(files.size, list).toBeLessThanOrEqual(most.files)
  }
}

test('a first visit loads little until the consent dialog stands', async ({ page }) => {
  const weigh = await scales(page, /\/log-in-/)
  await page.goto('/', { waitUntil: 'commit' })
  await expect(page.getByRole('button', { name: '阅读并同意' })).toBeVisible()
  weigh('first visit', { KB: 120, files: 4 })
})

test('the way to the home page needs few files, and none of other pages', async ({ page }) => {
  const weigh = await scales(page, /\/(common|transactions)-/)
  await startApp(page, '/')
  await signIn(page, '13800000001')
  weigh('until the home page', { KB: 175, files: 10 })
})

test('once the home page stands, a trade opens without the line', async ({ phone }) => {
  const { page } = phone
  // fetched after the trades' code
  const tools = page.waitForResponse(/\/workbench-.*js/)
  await phone.signIn('13800000001')
  await (await tools).finished()
  // the shortcuts' code may still be on its way
  phone.expectError(/Failed to load resource/)
  // From here on no script or style arrives; the trade page must open from what is already loaded.
  await page.route(code, (route) => route.abort())
  await phone.top.locator('.trade').first().tap()
  await expect(phone.top).toHaveAttribute('data-route', 'v2/pages/workbenches/tran/TransactionDetail')
})
