/*
 * Checks which plugin method the wrappers reach and with what request. `shell` puts a recording
 * shell on `window` and runs `meetShell`; a test then acts through `deviceUtils` or `openLink`,
 * and the returned list shows what crossed the bridge. The window property and the shared `system`
 * object both change on the way, so they are put back after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { settings } from '@/settings'
import { deviceUtils } from '../device'
import { openLink } from '../links'
import { meetShell, system } from '../system'
import type { Answer, Platform, Plugins } from './contract'
import { success } from './plugins'

/**
 * Copied before a test installs a shell, and written back into the same object, since importers
 * share that one object.
 */
const browser = { ...system }
afterEach(() => {
  delete window.nativeShell
  Object.assign(system, browser)
})

/** A shell whose plugins have every method; it writes down each call, and answers as told. */
function shell(platform: Platform, result: object = {}) {
  const calls: unknown[][] = []
  const plugin = (name: string) =>
    new Proxy(
      {},
      {
        // Only a second argument counts as the callback. A method that takes its callback first
        // would have it recorded as the request and never called.
        get: (_, method: string) => (request: unknown, answer?: Answer) => {
          calls.push([`${name}.${method}`, request])
          // Answers before the call returns. `result` is spread last, so a `code: 'fail'` in it
          // replaces 'success'.
          answer?.({ ...success, ...result })
          return true
        },
      },
    )
  window.nativeShell = { platform, device: {}, plugins: new Proxy({} as Plugins, { get: (_, n: string) => plugin(n) }) }
  meetShell()
  return calls
}

const url = 'https://example.com/'
const page = { type: 'policy', showHeader: true, localPath: 'help.html', otherDic: { a: '1' } }
const inApp = 'qv-browser.openInternalWeb'
const outside = 'qv-browser.openOutsideWeb'

// The whole list of calls is compared, so a row also fails when a second plugin is called or none
// is.
test.each<[Platform, string, unknown, () => unknown]>([
  ['android', inApp, { url, title: 'A', ...page }, () => deviceUtils.openInternalWeb(url, 'A', page)],
  ['ios', inApp, { url, title: '', otherDic: {} }, () => deviceUtils.openInternalWeb(url)],
  [
    'ios',
    inApp,
    { url, title: '', type: 'faceAuth', otherDic: {}, faceReturnUrl: settings.faceAuthReturnUrl },
    () => deviceUtils.openInternalWeb(url, '', { type: 'faceAuth' }),
  ],
  ['android', outside, { url, type: '官网' }, () => deviceUtils.openOutsideWeb(url, '官网')],
  ['android', 'system.openUrl', 'openApp.jdMobile://a', () => openLink('openApp.jdMobile://a')],
  ['ios', outside, { url: 'taobao://a', type: '跳转AppStore' }, () => openLink('taobao://a')],
  ['ios', 'qv-nativeMethod.wxScheme', { wxScheme: 'weixin://a' }, () => deviceUtils.wxScheme('weixin://a')],
  ['android', 'qv-nativeMethod.openAli', { aliUrl: 'alipays://a' }, () => deviceUtils.openAli('alipays://a')],
  ['android', 'system.quit', undefined, deviceUtils.exitApp],
  ['ios', 'qv-nativeMethod.quit', undefined, deviceUtils.exitApp],
  ['ios', 'scanner.scanCode', { onlyFromCamera: true }, () => deviceUtils.scanCode({ onlyFromCamera: true })],
])('%s: %s gets %j', (platform, method, request, act) => {
  const calls = shell(platform)
  act()
  expect(calls).toEqual([[method, request]])
})

test('no plugin gets an address that runs or reads something here', () => {
  const calls = shell('android')
  const { openInternalWeb, openOutsideWeb, wxScheme, openAli } = deviceUtils
  // The shell answers to every plugin and method name, so an empty list means the address was
  // stopped before the bridge.
  for (const open of [openInternalWeb, openOutsideWeb, wxScheme, openAli]) open('file:///data/data/app/token')
  expect(calls).toEqual([])
})

// In the second row the failed answer still carries a picture; 'half' is ignored and the caller
// gets the original 'large'.
test.each([
  [{ imageBase64: 'small' }, 'small'],
  [{ code: 'fail', imageBase64: 'half' }, 'large'],
])('a picture whose compression ends with %j', async (result, expected) => {
  shell('android', result)
  const success = vi.fn()
  await deviceUtils.imageCompressWithBase64('large', { success })
  expect(success).toHaveBeenCalledWith(expected)
})

test('what a shell leaves out of its device stays as it was', () => {
  window.nativeShell = { platform: 'ios', device: { model: 'iPhone 15', appVersionCode: '' }, plugins: {} }
  meetShell()
  expect(system).toMatchObject({ platform: 'ios', model: 'iPhone 15', appVersionCode: '4317' })
})
