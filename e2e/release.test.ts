/*
 * Builds the app as for release and runs its tests on the result. The folder is made once per
 * worker and removed after its last use; the server behind address depends on it, so the journeys
 * open the built files. Two tests start the app in surroundings made by init scripts, one with a
 * minimal Android shell and one with storage that throws. The other two look at the built files
 * and at what a build says when settings are lacking.
 */
import { spawnSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { loadEnv } from 'vite'
import type { NativeShell } from '../src/platform/native/contract'
import { expect, test as journey } from './app'
import { fillInLogin, logInPage, startServer } from './phone'

/** The app as it is shipped, but with the sandbox's addresses and keys for its settings. */
const build = (folder: string, changes = {}) =>
  spawnSync('npm', ['run', 'build', '--', 'prod_and', folder], {
    env: { ...process.env, ...loadEnv('mock', '.'), ...changes },
    encoding: 'utf8',
  })

/**
 * Worker scope keeps the slow build to one per worker, with three minutes allowed for it. Because
 * address asks for shipped, the folder is complete before the server starts and is removed only
 * after the server has stopped.
 */
const test = journey.extend<object, { shipped: string }>({
  shipped: [
    async ({}, use) => {
      // mkdtempSync does not create parent folders, so .cache has to exist first.
      mkdirSync('.cache', { recursive: true })
      const folder = mkdtempSync('.cache/release-')
      const { status, stderr } = build(folder)
      // The build's error output is the message, so a failed build shows its reason in the test
      // report.
      expect(status, stderr).toBe(0)
      await use(folder)
      rmSync(folder, { recursive: true })
    },
    { scope: 'worker', timeout: 180_000 },
  ],
  address: [
    async ({ shipped }, use) => {
      // this worker runs no other file's journeys
      process.env.DIST = shipped
      const server = await startServer('--built')
      await use(server.address)
      server.stop()
    },
    { scope: 'worker' },
  ],
})
// one worker, and so one build
test.describe.configure({ mode: 'default' })

/** The least that a shell can be; it tells the test what it was asked to open. */
function androidShell() {
  const nothing = () => {}
  const shell: NativeShell = {
    platform: 'android',
    device: { model: 'Till One', osName: 'Android', osVersion: '13', appVersion: '4.3.2', appVersionCode: '4302' },
    plugins: {
      system: {
        async openUrl(url) {
          // Session storage outlives a reload and can be read from the test, which a variable in
          // this function could not offer.
          sessionStorage.setItem('opened', url)
          return true
        },
        permission: () => -1,
        // Grants nothing: each permission that is asked for comes back as denied.
        requestPermissions: async (names) => ({ granted: [], deniedPresent: names, deniedAlways: [] }),
        openSettings: nothing,
        openNotificationSettings: nothing,
        quit: nothing,
        setSplashAdvert: nothing,
        onEvent: nothing,
      },
    },
  }
  window.nativeShell = shell
}

/**
 * The version offered is above the 4.3.2 that the shell reports.
 */
const forced = { isForce: '0', outsizeVersion: '4.4.0', content: '修复已知问题' }

test('in a shell the app signs in as an Android phone, and a forced update leads to the store', async ({
  page,
  sandbox,
}) => {
  // An init script runs before the page's own scripts and again on each load, so the shell is
  // there after the reload too.
  await page.addInitScript(androidShell)
  await page.goto('/')
  await page.getByRole('button', { name: '阅读并同意' }).tap()
  await fillInLogin(page, '13800000001')
  await page.locator(logInPage).getByRole('button', { name: '登录', exact: true }).tap()
  await page.locator('.page[data-top][data-route="v2/pages/home/index"]').waitFor()

  // Set after the sign-in, so that the notice does not stand in the way of it; the reload makes
  // the app ask again.
  await sandbox.set({ updateNotice: { ...forced, jumpUrl: 'market://details?id=app' } })
  await page.reload()
  await page.getByRole('button', { name: '立即更新' }).tap()
  await expect.poll(() => page.evaluate(() => sessionStorage.getItem('opened'))).toBe('market://details?id=app')
  const check = (await sandbox.log()).findLast(({ path }) => path === '/login/apkVersionPopup')
  // The version sent is the shell's appVersionCode, not its appVersion.
  expect(check?.params).toMatchObject({ clientType: '1', version: '4302' })
})

/** as a browser does whose user allows no cookies */
function closeStorage() {
  const get = () => {
    throw new DOMException('Access is denied', 'SecurityError')
  }
  // The getter throws as soon as the name is touched, before any item is read or written.
  for (const name of ['localStorage', 'sessionStorage']) Object.defineProperty(window, name, { get })
}

test('without a shell it is a browser, whatever the address says; without storage it runs until it is closed', async ({
  page,
  sandbox,
  address,
}) => {
  await page.addInitScript(closeStorage)
  async function start() {
    await page.goto('/?os=android')
    await page.getByRole('button', { name: '阅读并同意' }).tap()
    await page.getByRole('button', { name: '同意', exact: true }).tap()
  }
  await start()
  await fillInLogin(page, '13800000002')
  await page.locator(logInPage).getByRole('button', { name: '登录', exact: true }).tap()
  await expect(page.locator('.page[data-top] .trade').first()).toBeVisible()

  const jumpUrl = `${address}/closed.html`
  await sandbox.set({ updateNotice: { ...forced, jumpUrl } })
  // Nothing could be stored, so a second start asks for consent again and the same taps fit.
  await start()
  // Listening starts before the tap and is awaited after it, else the new page could open
  // unnoticed.
  const store = page.context().waitForEvent('page')
  await page.getByRole('button', { name: '立即更新' }).tap()
  await expect(await store).toHaveURL(jumpUrl)
  expect((await sandbox.log()).at(-1)?.params).toMatchObject({ clientType: '3' })
})

test('nothing of the workshop is shipped', ({ shipped }) => {
  const files = readdirSync(shipped, { recursive: true, encoding: 'utf8' }).filter((name) => /\.(js|html)$/.test(name))
  const holding = (text: RegExp) => files.filter((name) => text.test(readFileSync(`${shipped}/${name}`, 'utf8')))
  // Shows that the search does find text in the built files; without it the empty result below
  // would prove little.
  expect(holding(/nativeShell/)).not.toEqual([])
  expect(holding(/__pages|__signIn|__phone|DeveloperPage|gallery\/|ali-push-0001/)).toEqual([])
})

test('a build names the settings that it lacks, and stops', ({ shipped }) => {
  // The changes are spread last in build, so they override the settings loaded for mock.
  const { status, stderr } = build(`${shipped}/lacking`, { VITE_API: '', VITE_DES_KEY: '' })
  expect(status).toBe(1)
  // Each setting is named once, in the build's own order and not in that of the object above.
  expect(stderr.match(/VITE_\w+/g)).toEqual(['VITE_DES_KEY', 'VITE_API'])
  // The build must stop before it writes its folder.
  expect(readdirSync(shipped)).not.toContain('lacking')
})
