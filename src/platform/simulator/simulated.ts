/*
 * Answers the app's plugin calls in a browser, from the state in phone and from views on the
 * screen. Where phone holds a preset, such as a scanned text or the next biometric outcome, that
 * is used; otherwise a view asks. A place picked on the map is written back to phone, so later
 * location requests give the same one. Results go to the answer callback or come back as a
 * promise, depending on the method.
 */
import { sm2 } from 'sm-crypto-v2'
import { http } from '../http'
import { leaveByBrowser, showInBrowser, webAddress } from '../links'
import type { FacePlugin, Plugins } from '../native/contract'
import { present } from '../native/host'
import { failure, success } from '../native/plugins'
import { scanInBrowser } from '../scanner'
import { closeInBrowser } from '../system'
import { ask, checkPermission, openSettings, permission, requestPermissions } from './askPermission'
import { phone, places, type Place } from './phone'

/**
 * An address that webAddress does not accept opens nothing: the dialog lets the user play whether
 * the other app is installed.
 */
const openUrl = async (url: string) =>
  webAddress(url)
    ? leaveByBrowser(url)
    : ask({ title: '将打开其他应用', text: url, refuse: '应用未安装', accept: '打开' })

async function checkBiometrics(title: string) {
  // A preset outcome stays set for later checks too. The dialog ends only in login or failed, so
  // change and error come from the preset alone.
  const { next } = phone.biometrics
  return next ?? ((await ask({ title, refuse: '验证失败', accept: '验证通过' })) ? 'login' : 'failed')
}

const face: FacePlugin = {
  init() {},
  async startFaceAuthAsyncResult(_, answer) {
    const imageBase64 = await present<string>(() => import('./FaceCapture.vue'), { passes: phone.face })
    // Without a picture the check has failed, and an empty text is no picture.
    answer(imageBase64 ? { ...success, imageBase64 } : failure('人脸识别未通过'))
  },
}

function position() {
  const { address, longitude, latitude, district, area } = phone.place ?? places[0]!
  // Cut out by position: "广东省深圳市南山区…" gives "深圳市", and area "440305" gives "440300". A place must
  // therefore lie in 广东省 and have a city name of three characters.
  const [province, city, cityCode] = ['广东省', address.slice(3, 6), `${area.slice(0, 4)}00`]
  return {
    ...success,
    address,
    longitude,
    latitude,
    province,
    city,
    // a phone's locator names the district here
    cityCode: area,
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

/** Album, web view and compression are left to the browser. What can answer by a promise does so, as on an iPhone. */
export const simulated: Partial<Plugins> = {
  system: {
    permission: async (name) => permission(name),
    requestPermissions,
    openSettings,
    openNotificationSettings: openSettings,
    openUrl,
    quit: closeInBrowser,
    // Has to exist although it does nothing: the caller in system.ts guards against a missing
    // plugin, not a missing method.
    setSplashAdvert() {},
    onEvent() {},
  },
  adverts: {
    loadInterstitial() {},
    showInterstitial: (adpid) => void present(() => import('./InterstitialAdvert.vue'), { adpid }),
  },
  scanner: {
    // Calls scanInBrowser directly, because scanCode would find this plugin again and never end.
    scanCode: async (request, answer) =>
      answer(phone.scanned ? { ...success, result: phone.scanned } : await scanInBrowser({ ...request, typed: true })),
  },
  'qv-browser': {
    openInternalWeb: (page, answer) => void showInBrowser(page).then(answer),
    openOutsideWeb: async ({ url }, answer) => answer((await openUrl(url)) ? success : failure('无法打开该链接')),
  },
  'qv-nativeMethod': {
    quit: closeInBrowser,
    wxScheme: ({ wxScheme }) => void openUrl(wxScheme),
    openAli: ({ aliUrl }) => void openUrl(aliUrl),
    getIpv4Address: async () => '192.168.1.23',
    getUserOldCacheData: (answer) => answer(phone.oldCache),
    checkPermission: (info, answer) => void checkPermission(info).then(answer),
    gotoSystemSetting: openSettings,
    // The flag is a text, and "false" would count as true if it were not compared.
    disableRecording: ({ disable }) => void (phone.recordingDisabled = disable === 'true'),
    getBiometricType: async () => phone.biometrics.type,
    hasSystemPermission: async () => true,
    isUsableTypeSuccess: async () => phone.biometrics.usable,
    beginBiometricBefore: async () => phone.biometrics.usable,
    async switchBiometric(_, answer) {
      // Change and error count as a failure here, like failed.
      const isOpen = (await checkBiometrics('开启指纹/人脸登录')) === 'login'
      answer(isOpen ? { ...success, action: 'open' } : failure('验证失败'))
    },
    async verifyBiometric(answer) {
      const outcome = await checkBiometrics('指纹/人脸登录')
      // A failed check also carries the action login, so only the code tells it from a success. A
      // preset change gives a failure with the action change.
      if (outcome === 'login') answer({ ...success, action: 'login' })
      else answer({ ...failure('验证失败'), action: outcome === 'failed' ? 'login' : outcome })
    },
  },
  'qv-speakerBoxLink': {
    getSSID: (_, answer) => answer({ ...success, ssid: phone.wifi.ssid }),
    getWifiList: (_, answer) => answer({ ...success, wifiList: phone.wifi.list }),
    connectActionWithCongfig: (_, answer) => answer(phone.wifi.joins ? success : failure('配网失败')),
    // The failure handler is the second argument of then, so an error thrown while answering does
    // not cause a second answer.
    askSpeakerBox: ({ url }, answer) =>
      void http.get(url).then(
        ({ status, text }) => answer({ ...success, status, body: text }),
        () => answer(failure('无法连接音箱')),
      ),
  },
  'qv-encrypt': {
    // The text is encrypted as UTF-8 bytes and the result is ASN.1 encoded, which the receiver
    // must expect.
    qv_sm2encryptWithParamDic: async ({ text, key }) =>
      sm2.doEncrypt(new TextEncoder().encode(text), key, 1, { asn1: true }),
  },
  'qv-facevertify': face,
  'qv-facevertifyJY': face,
  'qv-location': {
    init() {},
    // Setting phone.place to undefined plays a phone that cannot be located.
    requestLocation: (answer) => answer(phone.place ? position() : failure('定位失败')),
    async requestLocationMap(answer) {
      const place = await present<Place>(() => import('./PlacePicker.vue'))
      // Stored first, because position reads it from phone. Without a choice the old place stays,
      // yet the answer is a failure.
      if (place) phone.place = place
      answer(place ? position() : failure('未选择位置'))
    },
  },
  'qv-wx': {
    async jumpToApplets({ userName, path }) {
      // An empty path is dropped, so the dialog shows no blank line.
      const text = [userName, path].filter(Boolean).join('\n')
      const isOpen = await ask({ title: '将打开微信小程序', text, refuse: '打开失败', accept: '打开' })
      return isOpen ? success : failure('未安装微信')
    },
  },
  'JG-JPush': {
    initJPushService() {},
    setCollectionAuth() {},
    setLoggerEnable() {},
    /** the connection stands a moment after the start */
    addConnectEventListener: (heard) => void setTimeout(() => heard({ connectEnable: true })),
    addNotificationListener() {},
    addCustomMessageListener() {},
    addInMessageListener() {},
    addLocalNotificationListener() {},
    getRegistrationID: (answer) => answer({ code: 0, ...phone.push }),
    // Registering puts the app's handler into phone, where a test or the console can call it. A
    // later registration replaces the earlier one.
    clickJPushMsg: (tapped) =>
      void (phone.tapNotification = (message) => tapped({ event: 'clickJPushMsg', ...message })),
  },
}
