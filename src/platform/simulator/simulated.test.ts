/*
 * Runs the app's platform functions against the simulated phone, which the last import installs. A
 * test sets the platform and permissions it needs, calls a function, and answers the dialogs
 * through the list of open views. Phone, system and views are shared by the tests, so the hooks
 * reset what a test may leave behind.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { deviceUtils } from '../device'
import { gotoFaceVertify } from '../face'
import { feedback } from '../feedback'
import { onAppEvent } from '../pages'
import { getPermissionInfo } from '../permissionTips'
import { EmitEvent, getRegistrationID, initJPush, onNotificationTap } from '../push'
import { system } from '../system'
import { closeTopView, views } from '../native/host'
import { phone } from './phone'
// otherwise loaded on first use, for which a busy machine needs longer than the test waits
import '../native/PhoneDialog.vue'
import './PhoneSettings.vue'
import '.'

const success = vi.fn()
const fail = vi.fn()
/**
 * Counts calls of either callback since the last clearing. A test that checks twice must clear in
 * between, or the earlier call would end the wait at once.
 */
const heard = () => vi.waitUntil(() => success.mock.calls.length + fail.mock.calls.length)

/** what the phone asks next, answered */
async function answer(title: string, value: unknown) {
  // A part of the title is enough, so "是否允许" finds the system's question whatever it asks for.
  const view = await vi.waitUntil(() => views.find((v) => (v.props as { title?: string }).title?.includes(title)))
  view.done(value)
}

beforeEach(() => {
  vi.clearAllMocks()
  feedback.$toastText = ''
  // Drops the granted notifications too, so everything counts as not asked yet.
  phone.permissions = {}
})
afterEach(() => {
  // A view left open could be taken for the next test's dialog.
  while (closeTopView());
  system.platform = 'web'
})

test('an iPhone asks beforehand for the location only', async () => {
  system.platform = 'ios'
  deviceUtils.checkPermission({ permissionInfo: getPermissionInfo('CAMERA'), success, fail })
  // No wait here: success has been called before checkPermission returns.
  expect(success).toHaveBeenCalledWith(true)

  deviceUtils.checkPermission({ permissionInfo: getPermissionInfo('LOCATION'), success, fail })
  await answer('位置信息', false)
  await answer('权限申请', false)
  await vi.waitUntil(() => fail.mock.calls.length)
  expect(fail).toHaveBeenCalledWith('权限被拒绝')
})

test('Android explains, asks, and after a refusal leads to the settings', async () => {
  system.platform = 'android'
  const check = () => deviceUtils.checkPermission({ permissionInfo: getPermissionInfo('CAMERA'), success, fail })
  check()
  await answer('需使用您的相机权限', true)
  await answer('是否允许', false)
  await answer('权限申请', true)
  // The settings are presented without a title, so any open view will do. The camera is granted
  // while they are open; closing them lets the check read it.
  await vi.waitUntil(() => views.length)
  phone.permissions.camera = 1
  closeTopView()
  await heard()
  expect(success).toHaveBeenCalledWith({ code: 'success', msg: '' })

  success.mockClear()
  check()
  await heard()
  expect(views).toHaveLength(0)
})

test('without the location, Android tells nothing of the networks around', async () => {
  system.platform = 'android'
  phone.permissions.location = 0
  // The stored 0 keeps the system from asking, so there is no dialog to answer.
  void deviceUtils.getWifiList({ success, fail })
  await heard()
  expect(fail).toHaveBeenCalledWith('权限被拒绝')
  expect(feedback.$toastText).toBe('权限被拒绝')
})

test('a refused camera ends the face capture with a toast alone', async () => {
  system.platform = 'android'
  phone.permissions.camera = 0
  gotoFaceVertify({ success, fail })
  await vi.waitUntil(() => feedback.$toastText)
  expect(feedback.$toastText).toBe('权限被拒绝')
  expect([...success.mock.calls, ...fail.mock.calls]).toEqual([])
})

test('push: the connection is reported, the ids are there, taps arrive', async () => {
  const connected = vi.fn()
  const stop = onAppEvent(EmitEvent.CONNECT_STATUS_CHANGE, connected)
  initJPush()
  // The simulated connection is reported by a timer, after the listener has been added.
  await vi.waitUntil(() => connected.mock.calls.length)
  stop()
  expect(connected).toHaveBeenCalledWith({ connectEnable: true })

  getRegistrationID({ success, fail })
  expect(success).toHaveBeenCalledWith(expect.objectContaining(phone.push))

  const tapped = vi.fn()
  onNotificationTap(tapped)
  // By now the app's handler has replaced the empty function that phone starts with.
  phone.tapNotification({ TYPE: '16', custId: '1' })
  expect(tapped).toHaveBeenCalledWith({ event: 'clickJPushMsg', TYPE: '16', custId: '1' })
})
