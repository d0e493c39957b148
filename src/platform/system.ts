import { settings } from '@/settings'

export type Platform = 'android' | 'ios' | 'web'

/** In `mock`, "?os=android" or "?os=ios" makes this browser tab such a phone, until it is closed or "?os=web" comes. */
function platformOfTab(): Platform {
  if (!settings.mock) return 'web'
  const asked = new URLSearchParams(location.search).get('os')
  if (asked) sessionStorage.setItem('os', asked)
  const os = sessionStorage.getItem('os')
  return os === 'android' || os === 'ios' ? os : 'web'
}

const browser = navigator.userAgent
const devices = {
  android: { model: 'Android Phone', osName: 'Android', osVersion: '14' },
  ios: { model: 'iPhone', osName: 'iOS', osVersion: '17.5' },
  web: {
    model: /iPhone|iPad|Android|Macintosh|Windows|Linux/.exec(browser)?.[0] ?? '',
    osName: 'Web',
    osVersion: /(?:Android|OS X|OS|NT) ([\d._]+)/.exec(browser)?.[1]?.replaceAll('_', '.') ?? '',
  },
}
const platform = platformOfTab()

export const system = {
  platform,
  ...devices[platform],
  appVersion: '4.3.17',
  appVersionCode: '4317',
  /** the phone may show its splash advert at the next start */
  splashAdvert: false,
}

export const isAndroid = () => system.platform === 'android'
export const isIos = () => system.platform === 'ios'
