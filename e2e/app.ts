import { expect, test as base, type Page } from '@playwright/test'
import { testStart } from '../sandbox/time'
import { open, pressBack, signIn, startApp, startServer, still, waitBeforeTaps } from './phone'
import { watchRequests } from './requests'
import { sandboxAt, type Sandbox } from './sandbox'

export { expect }
export { placeOf, tapTwice } from './phone'

/** The merchant's phone, with the app open. */
const phoneOf = (page: Page, expected: RegExp[]) => ({
  page,
  /** the page on top: look and tap only there, for covered pages keep their texts */
  top: page.locator('.page[data-top]'),
  toast: page.locator('.toast'),
  still: () => still(page),
  signIn: (account: string, password?: string) => signIn(page, account, password),
  open: (url: string) => open(page, url),
  back: () => pressBack(page),
  /** an error that the journey provokes */
  expectError: (error: RegExp) => void expected.push(error),
})

export type Phone = ReturnType<typeof phoneOf>

/** The app once more, in another tab of the same browser. */
export async function otherWindow({ page }: Phone) {
  const other = await page.context().newPage()
  await startApp(other, '/')
  return phoneOf(other, [])
}

interface Journey {
  /** pages and sheets slide as long as they do for a user */
  motion: boolean
  expected: RegExp[]
  sandbox: Sandbox
  phone: Phone
}

export const test = base.extend<Journey, { address: string }>({
  address: [
    async ({}, use) => {
      const server = await startServer('--built')
      await use(server.address)
      server.stop()
    },
    { scope: 'worker' },
  ],
  baseURL: ({ address }, use) => use(address),
  expected: ({}, use) => use([]),
  motion: [false, { option: true }],

  sandbox: async ({ address, expected, context }, use) => {
    const requests = watchRequests(context)
    const sandbox = sandboxAt(address, requests.answered)
    await sandbox.reset()
    await use({
      ...sandbox,
      fail(failure) {
        expected.push(/Failed to load resource/)
        return sandbox.fail(failure).then(() => failure.kind === 'timeout' && requests.mayHang(failure.path))
      },
      hold: (path) => sandbox.hold(path).then(() => requests.mayHang(path)),
      holdAnswer: (path) => sandbox.holdAnswer(path).then(() => requests.mayHang(path)),
    })
  },

  page: async ({ page, sandbox: _, expected, motion }, use) => {
    // the phone's clock too: the app goes by it until the sandbox's first answer
    await page.context().addInitScript(
      (ahead) => {
        const { now } = Date
        Date.now = () => now() + ahead
      },
      Date.parse(testStart) - Date.now(),
    )
    if (!motion)
      await page.addInitScript(() => {
        const sheet = new CSSStyleSheet()
        sheet.replaceSync(':root { --fade: 1ms !important; --slide: 1ms !important } * { animation: none !important }')
        document.adoptedStyleSheets = [sheet]
      })
    waitBeforeTaps(page)
    // listened for from the start: a chooser that opens before the browser has been told to hand it over is lost
    page.on('filechooser', () => {})
    const errors: string[] = []
    page.on('pageerror', (error) => errors.push(String(error.stack ?? error)))
    page.on('console', (line) => line.type() === 'error' && errors.push(`${line.text()} ${line.location().url}`))
    await use(page)
    expect(errors.filter((error) => !expected.some((e) => e.test(error)))).toEqual([])
  },

  phone: async ({ page, expected }, use) => {
    await startApp(page, '/')
    await use(phoneOf(page, expected))
  },
})
