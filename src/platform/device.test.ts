/*
 * Checks what callers of `deviceUtils` hear through their callbacks: on a phone without plugins,
 * when the in-app browser closes, and when a picture is read. `heard` turns the pair of callbacks
 * into one promise, so a test can await both the name and the value. If neither callback ran, the
 * test would time out.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { deviceUtils } from './device'
import { views } from './native/host'
// otherwise loaded on first use, for which a busy machine needs longer than the test waits
import './native/InAppBrowser.vue'
import { system } from './system'

/** what the caller hears: the name of the callback and its value */
const heard = <T>(run: (o: { success: (value: T) => void; fail: (why: unknown) => void }) => unknown) =>
  new Promise<[string, unknown]>((resolve) =>
    run({ success: (value) => resolve(['success', value]), fail: (why) => resolve(['fail', why]) }),
  )

// The platform is state shared by all tests here; left on android, it would carry over into the
// next one.
afterEach(() => void (system.platform = 'web'))

test('a phone without plugins', async () => {
  // On the web `checkPermission` answers `true` without looking for a plugin, so the missing one
  // shows only on a phone.
  system.platform = 'android'
  const fingerLoginInfo = { CUST_LOGIN: '13800000001' }
  expect(await heard((o) => deviceUtils.checkPermission({ permissionInfo: { type: 'CAMERA' }, ...o }))).toEqual([
    'fail',
    'module is not found',
  ])
  expect(await heard((o) => deviceUtils.verifyBiometric(o))).toEqual(['fail', 'module is not found'])
  expect(await heard((o) => deviceUtils.switchBiometric({ fingerLoginInfo, ...o }))).toEqual([
    'fail',
    'module is not found',
  ])
  expect(await heard((o) => deviceUtils.getUserOldCacheData(o))).toEqual(['fail', {}])
  expect(await deviceUtils.getIPaddress()).toBe('')
  expect(await deviceUtils.getBiometricType()).toBe('0')
  expect(await deviceUtils.isUsableTypeSuccess()).toBe(false)
})

// Codes on the list of good ones pass the whole result to `success`; others give `fail` the
// message alone. Closing without a result counts as a plain success.
test.each([
  [{ code: 'success-agree', msg: '' }, ['success', { code: 'success-agree', msg: '' }]],
  [{ code: 'broken', msg: '页面无法打开' }, ['fail', '页面无法打开']],
  [undefined, ['success', { code: 'success', msg: '' }]],
])('the in-app browser closes with %j', async (result, expected) => {
  const outcome = heard((o) => deviceUtils.openInternalWeb('https://example.com', '', o))
  // The browser opens asynchronously, so its view must be there before it can be closed.
  await vi.waitUntil(() => views.length)
  views[0]!.done(result)
  expect(await outcome).toEqual(expected)
})

test('a picture without a path', async () => {
  expect(await heard((o) => deviceUtils.tempFileToBase64(o))).toEqual(['fail', { errMsg: 'tempFilePath is required' }])
})

test('the Base64 text of a picture has no header', async () => {
  const tempFilePath = 'data:image/svg+xml;base64,PHN2Zy8+'
  expect(await heard((o) => deviceUtils.tempFileToBase64({ tempFilePath, ...o }))).toEqual(['success', 'PHN2Zy8+'])
})
