import { settings } from '@/settings'
import type { BrowserRequest, InAppPage, NativeCallResult } from './native/contract'
import { present } from './native/host'
import { answerOf, failure, nativePlugin, success } from './native/plugins'
import { isIos } from './system'
import { askForTap, isTapOver } from './taps'

/** A page of such a type gets camera and microphone. */
export const isFaceType = (type?: string) => type === 'faceAuth' || type === 'doubleFaceAuth'

const refused = /^(javascript|vbscript|data|blob|file|filesystem|content|about|view-source|jar|resource|chrome):/i

/** The address as a browser reads it; undefined when its scheme runs or reads something here, or it is no address. */
export function outsideAddress(url: string): URL | undefined {
  // browsers skip blanks and control characters in a scheme, some anywhere
  if (refused.test(url.replace(/[\s\p{C}]/gu, ''))) return
  try {
    return new URL(url, url.trim().startsWith('/') ? location.origin : undefined)
  } catch {
    return undefined
  }
}

const isWeb = ({ protocol }: URL) => protocol === 'http:' || protocol === 'https:'

/** The address of a web page, and of nothing else. */
export function webAddress(url: string): URL | undefined {
  const address = outsideAddress(url)
  return address && isWeb(address) ? address : undefined
}

/** Our own web pages may learn who is signed in, and lead through the app. */
export function isTrusted(url: string): boolean {
  const address = webAddress(url)
  const isSafe = address?.protocol === 'https:' || settings.mock
  return !!address && isSafe && settings.trustedHosts.includes(address.host)
}

/**
 * Whether a web page can be reached at all. A stranger's server may refuse such a question, so of his page it is only
 * known whether there is a connection.
 */
export async function isReachable(url: string) {
  const patience = new AbortController()
  setTimeout(() => patience.abort(), 20_000)
  const asked = isTrusted(url) ? url.replace(/[?#].*/, '') : document.baseURI
  const answer = fetch(asked, { method: 'HEAD', mode: 'no-cors', cache: 'no-store', signal: patience.signal })
  return answer.then(
    () => true,
    () => false,
  )
}

const failed = failure('无法打开该链接')

/** The in-app browser of a phone without one of its own. */
export const showInBrowser = (page: BrowserRequest): Promise<NativeCallResult> =>
  present<NativeCallResult>(() => import('./native/InAppBrowser.vue'), page).then(
    (result) => result ?? success,
    () => failed,
  )

/** False: the browser has let nothing open. Of another app's address it does not tell. */
function leave(url: string) {
  if (!webAddress(url)) {
    location.assign(url)
    return true
  }
  const page = window.open(url, '_blank')
  if (page) page.opener = null
  return !!page
}

/** How a browser leaves the app: for a web page to a new tab, which has no way back. */
export async function leaveByBrowser(url: string): Promise<boolean> {
  // after a request Safari opens nothing, although it says that the tap still counts
  if (!isTapOver() && leave(url)) return true
  // whoever declines knows that nothing has opened
  return !(await askForTap('打开链接')) || leave(url)
}

function openInApp(url: string, page: InAppPage) {
  const faceReturnUrl = isFaceType(page.type) ? settings.faceAuthReturnUrl : undefined
  const request = { ...page, url, otherDic: page.otherDic ?? {}, faceReturnUrl }
  const browser = nativePlugin('qv-browser')
  return browser ? answerOf((answer) => browser.openInternalWeb(request, answer)) : showInBrowser(request)
}

async function openOutside(url: string, label?: string) {
  const browser = nativePlugin('qv-browser')
  const type = label ?? (isIos() ? '跳转AppStore' : undefined)
  if (browser && type !== undefined) return answerOf((answer) => browser.openOutsideWeb({ url, type }, answer))
  return (await (nativePlugin('system')?.openUrl(url) ?? leaveByBrowser(url))) ? success : failed
}

/**
 * The one gate to the outside, for web addresses and for those of other apps ("weixin:", "alipays:").
 * With `inApp` a web page opens in the in-app browser, and the answer comes when that closes. With a `label`, and always
 * on an iPhone, the browser plugin hands the address over.
 */
export async function openLink(url: string, o: { inApp?: InAppPage; label?: string } = {}): Promise<NativeCallResult> {
  const address = outsideAddress(url)
  if (!address) return failed
  // another app's address stays as it was written: Android tells capitals apart
  if (!isWeb(address)) return openOutside(url.trim(), o.label)
  return o.inApp ? openInApp(address.href, o.inApp) : openOutside(address.href, o.label)
}
