import { settings } from '@/settings'
import { present } from './native/host'
import { nativePlugin, type NativeCallResult } from './native/plugins'

/** How a page looks in the in-app browser. */
export interface InAppPage {
  title?: string
  /**
   * "policy" asks for consent; "faceAuth" and "doubleFaceAuth" end when the page reports it; "typePDFUrl" shows a PDF
   * document
   */
  type?: string
  /** false: the page brings its own header */
  showHeader?: boolean
}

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
 * The one gate to the outside, for web addresses and for those of other apps ("weixin:", "alipays:").
 * With `inApp` a web page opens in the in-app browser, and the answer comes when that closes.
 */
export async function openLink(url: string, o: { inApp?: InAppPage } = {}): Promise<NativeCallResult> {
  const failed = { code: 'fail', msg: '无法打开该链接' }
  const address = outsideAddress(url)
  if (!address) return failed
  const { href } = address
  if (!isWeb(address)) {
    // as it was written: Android tells capitals apart
    const opened = await (nativePlugin('system')?.openApp(url.trim()) ?? location.assign(href))
    return opened === false ? failed : { code: 'success', msg: '' }
  }
  if (o.inApp) {
    const answer = present<NativeCallResult>(() => import('./native/InAppBrowser.vue'), { url: href, ...o.inApp })
    return answer.then(
      (result) => result ?? { code: 'success', msg: '' },
      () => failed,
    )
  }
  const page = window.open(href, '_blank')
  if (!page) return failed
  page.opener = null
  return { code: 'success', msg: '' }
}
