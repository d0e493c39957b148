import { toast } from './feedback'
import type { BoxAnswer, Wifi } from './native/contract'
import { answerTo, missing, nativePlugin, type Answers } from './native/plugins'
import { requestAndroidPermissions } from './permissions'
import { isAndroid } from './system'

type Failed = Answers<never, unknown>['fail']

const wifi = () => nativePlugin('qv-speakerBoxLink')

/** Android tells nothing of the networks around unless the app may know where it is. */
async function isAllowed(fail: Failed) {
  if (!isAndroid()) return true
  try {
    if ((await requestAndroidPermissions(['android.permission.ACCESS_FINE_LOCATION'])) === 1) return true
    toast('权限被拒绝')
    fail?.('权限被拒绝')
  } catch (e) {
    console.error(e)
    fail?.(e)
  }
  return false
}

const networks =
  <T>(method: 'getSSID' | 'getWifiList', field: string) =>
  async (o: Answers<T, unknown>) => {
    if (!(await isAllowed(o.fail))) return
    const plugin = wifi()
    if (plugin) plugin[method]({}, answerTo(o, field))
    else o.fail?.(missing)
  }

/** The Wi-Fi part of the bridge: for sound boxes that are to join the shop's network. */
export const wifiUtils = {
  /** a browser reaches no sound box */
  canReachSpeakBox: () => !!wifi(),
  /** Asks a sound box by its own access point; undefined: nothing has come back. */
  askSpeakBox: (url: string) =>
    new Promise<BoxAnswer | undefined>((resolve) => {
      const plugin = wifi()
      if (plugin) plugin.askSpeakerBox({ url }, answerTo({ success: resolve, fail: () => resolve(undefined) }))
      else resolve(undefined)
    }),
  getSSID: networks<string>('getSSID', 'ssid'),
  getWifiList: networks<Wifi[]>('getWifiList', 'wifiList'),
  connectSpeakBoxActionWithCongfig(o: Answers<void, void> & { wifiName: string; pwd: string }) {
    const plugin = wifi()
    if (!plugin) return o.fail?.()
    plugin.connectActionWithCongfig({ wifiName: o.wifiName, wifiPwd: o.pwd }, ({ code }) =>
      code === 'success' ? o.success?.() : o.fail?.(),
    )
  },
}
