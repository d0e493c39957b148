import type { Device, Platform } from './native/contract'
import { nativePlugin } from './native/plugins'

const browser = navigator.userAgent

/** The browser, until a native shell says otherwise. */
export const system: Device & { platform: Platform } = {
  platform: 'web',
  model: /iPhone|iPad|Android|Macintosh|Windows|Linux/.exec(browser)?.[0] ?? '',
  osName: 'Web',
  osVersion: /(?:Android|OS X|OS|NT) ([\d._]+)/.exec(browser)?.[1]?.replaceAll('_', '.') ?? '',
  appVersion: '4.3.17',
  appVersionCode: '4317',
}

/** The first step of the start: learns from the native shell, if there is one, what phone this is. */
export function meetShell() {
  if (!window.nativeShell) return
  const { platform, device } = window.nativeShell
  Object.assign(system, Object.fromEntries(Object.entries(device).filter(([, text]) => text)), { platform })
}

export const isAndroid = () => system.platform === 'android'
export const isIos = () => system.platform === 'ios'

/** All that a browser can do: nothing goes on running, the app's icon is left, and a tap on that starts it again. */
export function closeInBrowser() {
  window.addEventListener('pageshow', (e) => e.persisted && location.reload())
  location.replace('closed.html')
}

export function exitApp() {
  const plugin = nativePlugin(isIos() ? 'qv-nativeMethod' : 'system')
  if (plugin) plugin.quit()
  else closeInBrowser()
}

/** The phone may show its splash advert at the next start. */
export const setSplashAdvert = (isShown: boolean) => nativePlugin('system')?.setSplashAdvert(isShown)
