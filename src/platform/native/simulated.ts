/*
 * Plays the native shell's plugins in a browser. The methods take their answers from the shared
 * `phone` state or ask the person at the screen through `ask` and `present`, then reply by
 * callback, return value or promise, as the method's signature has it. They read `phone` when
 * called, so a change to it shows in the next call. Loading the module installs the plugins and
 * puts `phone` on `window`.
 */
import { sm2 } from 'sm-crypto-v2'
import type { OldNativeCache } from '../device'
import type { PermissionInfo } from '../permissionTips'
import type { PushIds } from '../push'
import { scanInBrowser, type ScanOptions } from '../scanner'
import { ask, checkPermission, failure, openSettings, permission, requestPermissions, success } from './askPermission'
import { present } from './host'
import { phone, places, type Place } from './phone'
import { installPlugins, type Answer } from './plugins'

/**
 * A preset `next` is returned without a dialog. Otherwise accepting gives 'login' and refusing
 * gives 'failed'.
 */
async function checkBiometrics(title: string) {
  const { next } = phone.biometrics
  return next ?? ((await ask({ title, refuse: '验证失败', accept: '验证通过' })) ? 'login' : 'failed')
}

const face = {
  init() {},
  // The component is loaded only when a check starts. An empty result, as when no picture was
  // taken, becomes a failure.
  async startFaceAuthAsyncResult(_: object, answer: Answer) {
    const imageBase64 = await present<string>(() => import('./FaceCapture.vue'), { passes: phone.face })
    answer(imageBase64 ? { ...success, imageBase64 } : failure('人脸识别未通过'))
  },
}

function position() {
  const { address, longitude, latitude, district, area } = phone.place ?? places[0]!
  // Fixed for every place: only address, coordinates, district and area code vary, so a place
  // outside this city would get a contradictory answer.
  const [province, city, cityCode] = ['广东省', '深圳市', '440300']
  return {
    ...success,
    address,
    longitude,
    latitude,
    province,
    city,
    cityCode,
    district,
    // the same once more, as the home's dialogs read it
    PRO_NAME: province,
    CTIY_NAME: city,
    AREA_NAME: district,
    PRO_CODE: '440000',
    CITY_CODE: cityCode,
    AREA_CODE: area,
    LONGITUDE: longitude,
    LATITUDE: latitude,
  }
}

export const simulated = {
  /** what belongs to the phone itself */
  system: {
    permission,
    requestPermissions,
    openSettings,
    openApp: (text: string) => ask({ title: '将打开其他应用', text, refuse: '应用未安装', accept: '打开' }),
    // A preset scan result is delivered at once, without opening the scanner.
    scanCode: (o: ScanOptions) =>
      phone.scanned ? o.success?.({ result: phone.scanned }) : void scanInBrowser(o, true),
  },
  'qv-nativeMethod': {
    getIpv4Address: () => '192.168.1.23',
    getUserOldCacheData: (answer: (cache?: OldNativeCache) => void) => answer(phone.oldCache),
    // Inside the arrow the name means the imported function, so this does not call itself; the
    // answer comes once its promise resolves.
    checkPermission: (info: PermissionInfo, answer: Answer) => void checkPermission(info).then(answer),
    gotoSystemSetting: openSettings,
    // The flag arrives as text: 'true' disables recording, and anything else allows it again.
    disableRecording: ({ disable }: { disable: string }) => void (phone.recordingDisabled = disable === 'true'),
    getBiometricType: () => phone.biometrics.type,
    hasSystemPermission: () => true,
    isUsableTypeSuccess: () => phone.biometrics.usable,
    beginBiometricBefore: () => phone.biometrics.usable,
    // Any outcome but 'login' counts as a failure here, including other preset ones.
    async switchBiometric(_: { CUST_LOGIN: string }, answer: Answer) {
      const isOpen = (await checkBiometrics('开启指纹/人脸登录')) === 'login'
      answer(isOpen ? { ...success, action: 'open' } : failure('验证失败'))
    },
    async verifyBiometric(answer: Answer) {
      const outcome = await checkBiometrics('指纹/人脸登录')
      if (outcome === 'login') answer({ ...success, action: 'login' })
      else answer({ ...failure('验证失败'), action: outcome === 'failed' ? 'login' : outcome })
    },
  },
  'qv-speakerBoxLink': {
    getSSID: (_: object, answer: Answer) => answer({ ...success, ssid: phone.wifi.ssid }),
    getWifiList: (_: object, answer: Answer) => answer({ ...success, wifiList: phone.wifi.list }),
    connectActionWithCongfig: (_: { wifiName: string; wifiPwd: string }, answer: Answer) =>
      answer(phone.wifi.joins ? success : failure('配网失败')),
  },
  'qv-encrypt': {
    // Mode 1 orders the parts C1C3C2, and `asn1` wraps them in DER. SM2 draws a random number each
    // time, so the same text never gives a comparable result twice.
    qv_sm2encryptWithParamDic: ({ text, key }: { text: string; key: string }) =>
      sm2.doEncrypt(new TextEncoder().encode(text), key, 1, { asn1: true }),
  },
  'qv-facevertify': face,
  'qv-facevertifyJY': face,
  'qv-location': {
    init() {},
    requestLocation: (answer: Answer) => answer(phone.place ? position() : failure('定位失败')),
    async requestLocationMap(answer: Answer) {
      const place = await present<Place>(() => import('./PlacePicker.vue'))
      // Stored before `position` reads it, and kept, so a later `requestLocation` succeeds too.
      // Closing the picker without a choice leaves the earlier place.
      if (place) phone.place = place
      answer(place ? position() : failure('未选择位置'))
    },
  },
  'qv-wx': {
    async jumpToApplets({ userName, path }: { userName: string; path: string; [field: string]: unknown }) {
      // A missing path is dropped, so the dialog shows no empty second line.
      const text = [userName, path].filter(Boolean).join('\n')
      const isOpen = await ask({ title: '将打开微信小程序', text, refuse: '打开失败', accept: '打开' })
      return isOpen ? success : failure('未安装微信')
    },
  },
  'JG-JPush': {
    initJPushService() {},
    setCollectionAuth(_: boolean) {},
    setLoggerEnable(_: boolean) {},
    /** the connection stands a moment after the start */
    addConnectEventListener: (heard: (state: { connectEnable: boolean }) => void) =>
      void setTimeout(() => heard({ connectEnable: true })),
    addNotificationListener(_: (message: unknown) => void) {},
    addCustomMessageListener(_: (message: unknown) => void) {},
    addInMessageListener(_: (message: unknown) => void) {},
    addLocalNotificationListener(_: (message: unknown) => void) {},
    // Success is the number 0 here, not the text 'success' of the other plugins.
    getRegistrationID: (answer: (ids: PushIds & { code: number }) => void) => answer({ code: 0, ...phone.push }),
    // Only keeps the listener: calling `phone.tapNotification` later plays the tap. A second
    // registration replaces the first.
    clickJPushMsg: (tapped: (tap: Record<string, unknown>) => void) =>
      void (phone.tapNotification = (message) => tapped({ event: 'clickJPushMsg', ...message })),
  },
}

declare global {
  interface Window {
    __phone: Partial<typeof phone>
  }
}

installPlugins(simulated)
// Values set on `window.__phone` before loading are merged into `phone`, and the same object is
// put back, so later edits take effect. The merge is shallow: a preset `wifi` or `biometrics` must
// be complete.
window.__phone = Object.assign(phone, window.__phone)
