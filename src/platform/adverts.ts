import { nativePlugin } from './native/plugins'

/** An advert of the phone's advertising service that covers the app, by the id of its position. It loads from now on. */
export function interstitial(adpid: string) {
  const service = nativePlugin('adverts')
  service?.loadInterstitial(adpid)
  return { show: () => service?.showInterstitial(adpid) }
}
