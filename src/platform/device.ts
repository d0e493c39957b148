import { biometricUtils } from './biometrics'
import { showToast } from './feedback'
import type { ImageChoice, ImageFile, SavedImage } from './images'
import { openLink, type InAppPage } from './links'
import { answerTo, missing, nativePlugin, type Answers, type NativeCallResult } from './native/plugins'
import { app } from './pages'
import type { PermissionInfo } from './permissionTips'
import { onNotificationTap } from './push'
import { scanInBrowser, type ScanOptions } from './scanner'
import { isAndroid, isIos, system } from './system'
import { wifiUtils } from './wifi'

/** What the previous, fully native version of the app left behind; all but `POLOCY` may be enciphered. */
export interface OldNativeCache {
  CUST_LOGIN?: string
  LOGIN_TYPE?: string
  POLOCY?: string
  PolicyAgreeTime?: string
  FREE_LOGIN_TOKEN?: string
}
interface WebOptions extends Answers, Omit<InAppPage, 'title'> {
  /** the query of the link, for a browser that reads it */
  otherDic?: object
}

const nativeMethod = () => nativePlugin('qv-nativeMethod')
/** loaded when the first picture is taken or saved */
const images = () => import('./images')

/** The one way from the pages to the phone. */
export const deviceUtils = {
  ...wifiUtils,
  ...biometricUtils,

  scanCode: (o: ScanOptions) => void (nativePlugin('system')?.scanCode ?? scanInBrowser)(o),
  chooseImage: (o: ImageChoice) => void images().then((m) => m.chooseImage(o), o.fail),
  saveImageToPhotosAlbum: (o: SavedImage) => void images().then((m) => m.saveImageToPhotosAlbum(o), o.fail),
  tempFileToBase64: (o: ImageFile) => void images().then((m) => m.tempFileToBase64(o), o.fail),
  /** A picture that cannot be read comes back as it was. */
  async imageCompressWithBase64(picture: string, { success }: Answers<string>) {
    const smaller = images().then((m) => m.compress(picture))
    success?.(await smaller.catch(() => picture))
  },

  /** Answers when the browser is closed; `code` says what the user did there. */
  openInternalWeb(url: string, title = '', { type, showHeader, success, fail }: WebOptions = {}) {
    const good = ['success', 'success-agree', 'success-faceAuth', 'success-doubleFaceAuth']
    void openLink(url, { inApp: { title, type, showHeader } }).then((result) =>
      good.includes(result.code) ? success?.(result) : fail?.(result.msg),
    )
  },
  openOutsideWeb: (url: string, _label = '', o: Answers<string> = {}) => void openLink(url).then(answerTo(o, 'msg')),
  wxScheme: (link: string) => void openLink(link),
  openAli: (link: string) => void openLink(link),

  getAppVersion: () => system.appVersion,
  getAppVersionCode: () => system.appVersionCode,
  getIPaddress: () => nativeMethod()?.getIpv4Address() ?? '',
  navigateBack: () => app.back(),
  /** Nothing of the app goes on running: its icon is left, and a tap on that starts it again. */
  exitApp() {
    window.addEventListener('pageshow', (e) => e.persisted && location.reload())
    location.replace('closed.html')
  },

  /** `fail`: nothing was left, or nobody knows */
  getUserOldCacheData({ success, fail }: Answers<OldNativeCache, OldNativeCache>) {
    const plugin = nativeMethod()
    if (plugin) plugin.getUserOldCacheData((cache) => (cache ? success?.(cache) : fail?.({})))
    else fail?.({})
  },
  checkPermission(o: Answers<NativeCallResult | true> & { permissionInfo: PermissionInfo }) {
    const plugin = nativeMethod()
    // a browser asks by itself when the thing is used; so does iOS, but for the location
    if (!isAndroid() && !isIos()) o.success?.(true)
    else if (!plugin) o.fail?.(missing)
    else if (isIos() && o.permissionInfo.type !== 'LOCATION') o.success?.(true)
    else plugin.checkPermission(o.permissionInfo, answerTo(o))
  },
  gotoSystemSetting: () => void (isIos() && nativeMethod()?.gotoSystemSetting()),
  /** "true": the screen can be neither filmed nor photographed */
  disableRecording: (disable: string) => nativeMethod()?.disableRecording({ disable }),
  qv_sm2encryptWithParamDic: (o: { text: string; key: string }) =>
    nativePlugin('qv-encrypt')?.qv_sm2encryptWithParamDic(o) ?? '',

  nativeModuleMsg: onNotificationTap,
}

export const toastShort = (title: string) => showToast({ title, duration: 1000 })
