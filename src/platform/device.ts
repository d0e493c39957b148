import { biometricUtils } from './biometrics'
import { showToast } from './feedback'
import type { ImageChoice, ImageFile, SavedImage } from './images'
import { openLink, outsideAddress } from './links'
import type { InAppPage, NativeCallResult, OldNativeCache, PermissionInfo } from './native/contract'
import { answerOf, answerTo, missing, nativePlugin, type Answers } from './native/plugins'
import { app } from './pages'
import { onNotificationTap } from './push'
import { scanCode } from './scanner'
import { exitApp, isAndroid, isIos, system } from './system'
import { wifiUtils } from './wifi'

export type { OldNativeCache }
type WebOptions = Answers & Omit<InAppPage, 'title'>

const nativeMethod = () => nativePlugin('qv-nativeMethod')
/** loaded when the first picture is taken or saved */
const images = () => import('./images')

async function compress(picture: string) {
  const plugin = nativePlugin('qv-imageUtils')
  if (!plugin) return (await images()).compress(picture)
  const { code, imageBase64 } = await answerOf((answer) => plugin.imageCompressWithBase64(picture, answer))
  return code === 'success' && imageBase64 ? String(imageBase64) : picture
}

/** The plugin that opens WeChat and Alipay gets only what the gate to the outside lets through. */
const openerOf = (link: string) => (outsideAddress(link) ? nativeMethod() : undefined)

/** The one way from the pages to the phone. */
export const deviceUtils = {
  ...wifiUtils,
  ...biometricUtils,

  scanCode,
  chooseImage: (o: ImageChoice) => void images().then((m) => m.chooseImage(o), o.fail),
  saveImageToPhotosAlbum: (o: SavedImage) => void images().then((m) => m.saveImageToPhotosAlbum(o), o.fail),
  tempFileToBase64: (o: ImageFile) => void images().then((m) => m.tempFileToBase64(o), o.fail),
  /** A picture that cannot be read comes back as it was. */
  async imageCompressWithBase64(picture: string, { success }: Answers<string>) {
    success?.(await compress(picture).catch(() => picture))
  },

  /** Answers when the browser is closed; `code` says what the user did there. */
  openInternalWeb(url: string, title = '', { success, fail, ...page }: WebOptions = {}) {
    const good = ['success', 'success-agree', 'success-faceAuth', 'success-doubleFaceAuth']
    void openLink(url, { inApp: { title, ...page } }).then((result) =>
      good.includes(result.code) ? success?.(result) : fail?.(result.msg),
    )
  },
  openOutsideWeb: (url: string, label = '', o: Answers<string> = {}) =>
    void openLink(url, { label }).then(answerTo(o, 'msg')),
  wxScheme(wxScheme: string) {
    const plugin = openerOf(wxScheme)
    if (plugin) plugin.wxScheme({ wxScheme })
    else void openLink(wxScheme)
  },
  openAli(aliUrl: string) {
    const plugin = openerOf(aliUrl)
    if (plugin) plugin.openAli({ aliUrl })
    else void openLink(aliUrl)
  },

  getAppVersion: () => system.appVersion,
  getAppVersionCode: () => system.appVersionCode,
  getIPaddress: async () => (await nativeMethod()?.getIpv4Address()) ?? '',
  navigateBack: () => app.back(),
  exitApp,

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
  qv_sm2encryptWithParamDic: async (o: { text: string; key: string }) =>
    (await nativePlugin('qv-encrypt')?.qv_sm2encryptWithParamDic(o)) ?? '',

  nativeModuleMsg: onNotificationTap,
}

export const toastShort = (title: string) => showToast({ title, duration: 1000 })
