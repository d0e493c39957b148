import { spawn } from 'node:child_process'
import { existsSync } from 'node:fs'
import type { Locator, Page } from '@playwright/test'

/** Chromium without the web pages that it keeps ready behind its address bar: a third of a journey's work. */
const without = ['WebUIOmniboxPopup', 'WebUIOmniboxAimPopup', 'HttpsUpgrades', 'PaintHolding']
export const browser = {
  executablePath: process.env.CHROMIUM ?? ['/usr/bin/chromium-headless-shell', '/usr/bin/chromium'].find(existsSync),
  args: [`--disable-features=${without}`],
}

export const phone = (width = 390) => ({
  viewport: { width, height: 844 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
  locale: 'zh-CN',
  timezoneId: 'Asia/Shanghai',
})

/** App and sandbox on a free port; with `--built` the app comes from dist/. */
export async function startServer(...args: string[]) {
  const server = spawn(process.execPath, ['--import', 'tsx', 'sandbox/server.ts', ...args], {
    env: { ...process.env, PORT: '0' },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  const address = await new Promise<string>((resolve, reject) => {
    server.stdout.on('data', (text) => {
      const found = /http:\/\/localhost:\d+/.exec(String(text))
      if (found) resolve(found[0])
    })
    server.on('exit', (code) => reject(new Error(`The server ended with ${code}`)))
  })
  return { address, stop: () => server.kill() }
}

export const logInPage = '.page[data-top][data-route="v2/pages/login/index"]'

/** The app on a phone whose owner has agreed to the privacy policy before. */
export async function startApp(page: Page, address: string) {
  await page.addInitScript(() => {
    if (location.protocol === 'about:' || window !== parent) return
    window.__phone = { oldCache: { POLOCY: 'true' }, ...window.__phone }
    localStorage.setItem('privacyPrompt', 'accepted')
  })
  await page.addInitScript(watchBackKey)
  await page.addInitScript(watchDeletes)
  await page.goto(address)
  await still(page)
}

/** Until the app has started, and no page moves or loads any more. */
export async function still(page: Page) {
  await page.locator('.page[data-top]:not([data-route="v2/pages/index/index"])').waitFor()
  await page.locator('.shield').waitFor({ state: 'detached' })
}

const pagesAtRest = async () => {
  do await new Promise(requestAnimationFrame)
  while (document.querySelector('.shield') || performance.now() < window.__deleted + 500)
}

/**
 * A finger waits for the page that its last tap has opened; a browser would look for the button in the one before. And
 * it is back from a delete no sooner than a person's.
 */
export function waitBeforeTaps(page: Page) {
  const locators: Locator & { waits?: true } = Object.getPrototypeOf(page.locator('html'))
  if (locators.waits) return
  locators.waits = true
  const { tap } = locators
  locators.tap = async function (options) {
    await this.page()
      .evaluate(pagesAtRest)
      .catch(() => {})
    return tap.call(this, options)
  }
}

export async function signIn(page: Page, account: string, password = 'Abc12345') {
  await page.evaluate(([a, p]) => window.__signIn(a!, p!), [account, password])
  await still(page)
}

/** On the log-in page, as its user does; the tap on 登录 is the test's. */
export async function fillInLogin(page: Page, account: string, password = 'Abc12345') {
  const top = page.locator(logInPage)
  await top.getByPlaceholder('请输入登录账号').fill(account)
  await top.getByPlaceholder('请输入登录密码').fill(password)
  await top.getByRole('checkbox').check()
}

export async function open(page: Page, url: string) {
  const opened = await page.evaluate((u) => window.__pages.open(u), url)
  if (!opened) throw new Error(`${url} was refused`)
  await still(page)
}

/**
 * Where a finger meets it, for touches without a check of their own: they would fall on whatever still lies over a page
 * that has just come.
 */
export async function placeOf(target: Locator) {
  await target.tap({ trial: true })
  return (await target.boundingBox())!
}

/**
 * As a hurried hand does: a tap, and 250 ms later another on the same spot, whatever lies there by then. The page's own
 * timer makes the second, so it comes before any longer one of the app's, however busy the machine is. With `later`, an
 * impatient hand: the second comes so long after something else has taken the spot. With `then`, the second is aimed at
 * that, where it stood at the first.
 */
export async function tapTwice(
  target: Locator,
  { wait = 250, later = false, then }: { wait?: number; later?: boolean; then?: Locator } = {},
) {
  const next = await then?.elementHandle()
  const second = await target.evaluateHandle(
    (target, { wait, later, next }) => {
      // what the second tap meets depends on how things move: from here on they do so as on a phone
      document.adoptedStyleSheets = []
      const first = new Promise<MouseEvent>((heard) => addEventListener('click', heard, { capture: true, once: true }))
      const landed = first.then(async ({ clientX, clientY }) => {
        if (next) {
          const { x, y, width, height } = next.getBoundingClientRect()
          clientX = x + width / 2
          clientY = y + height / 2
        }
        while (later && target.contains(document.elementFromPoint(clientX, clientY)))
          await new Promise(requestAnimationFrame)
        await new Promise((goOn) => setTimeout(goOn, wait))
        const met = document.elementFromPoint(clientX, clientY)
        const touch = { clientX, clientY, pointerType: 'touch', bubbles: true, cancelable: true }
        for (const type of ['pointerdown', 'pointerup', 'click']) met?.dispatchEvent(new PointerEvent(type, touch))
      })
      return { landed }
    },
    { wait, later, next },
  )
  await target.tap()
  await second.evaluate(({ landed }) => landed)
}

declare global {
  interface Window {
    /** `isRefitting`: the app takes a step in the browser's history, and a step back now would get lost */
    __backKey: { isRefitting: boolean; isPressed: boolean; wasSwallowed: boolean }
    /** when a delete was tapped last */
    __deleted: number
  }
}

function watchDeletes() {
  window.__deleted = -Infinity
  addEventListener(
    'click',
    ({ target, timeStamp }) => {
      if ((target as Element).closest('[data-once]')) window.__deleted = timeStamp
    },
    { capture: true },
  )
}

/** Before the app starts, which lets nobody after it hear the key. */
function watchBackKey() {
  const key: Window['__backKey'] = { isRefitting: false, isPressed: false, wasSwallowed: false }
  window.__backKey = key
  history.go = (by = 0) => {
    key.isRefitting = by > 0
    History.prototype.go.call(history, by)
  }
  if (window.navigation)
    navigation.traverseTo = (goal) => {
      key.isRefitting = true
      return Navigation.prototype.traverseTo.call(navigation, goal)
    }
  addEventListener(
    'popstate',
    () => {
      // the app may answer the key with several steps of its own
      if (key.isPressed) key.wasSwallowed = !!document.querySelector('.mask[role=status]')
      key.isPressed = key.isRefitting = false
    },
    { capture: true },
  )
}

/** The phone's back key, when the app is at rest; once more if the loading indicator came just in time to swallow it. */
export async function pressBack(page: Page) {
  do {
    await page.waitForFunction(
      () => !window.__backKey.isRefitting && !document.querySelector('.mask[role=status], .shield'),
    )
    await page.evaluate(() => Object.assign(window.__backKey, { isPressed: true, wasSwallowed: false }))
    await page.goBack()
  } while (await page.evaluate(() => window.__backKey.wasSwallowed))
  await still(page)
}

export async function drag(page: Page, from: [number, number], to: [number, number]) {
  await page.waitForFunction(() => !document.querySelector('.shield, [role=dialog][aria-hidden]'))
  await page.locator('.mask').waitFor({ state: 'hidden' })
  const touch = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints })
  const at = (part: number) => ({ x: from[0] + (to[0] - from[0]) * part, y: from[1] + (to[1] - from[1]) * part })
  await send('touchStart', at(0))
  for (const part of [0.2, 0.4, 0.6, 0.8, 1]) {
    await page.waitForTimeout(30)
    await send('touchMove', at(part))
  }
  await send('touchEnd')
}
export const pullDown = (page: Page) => drag(page, [200, 200], [200, 420])
