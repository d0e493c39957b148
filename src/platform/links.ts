import { present } from './native/host'
import { nativePlugin, type NativeCallResult } from './native/plugins'

/** How a page looks in the in-app browser. */
export interface InAppPage {
  title?: string
  /** "policy" asks for consent; "faceAuth" and "doubleFaceAuth" end when the page reports it */
  type?: string
  /** false: the page brings its own header */
  showHeader?: boolean
}

const refused = /^(javascript|vbscript|data|blob|file|filesystem|content|about|view-source|jar|resource|chrome):/i

/** The address as a browser reads it; undefined when its scheme runs or reads something here, or it is no address. */
export function outsideAddress(url: string): URL | undefined {
  // browsers skip blanks and control characters in a scheme, some anywhere
  if (refused.test(url.replace(/[\s\p{C}]/gu, ''))) return
  const base = url.trim().startsWith('/') ? location.origin : undefined
  return URL.canParse(url, base) ? new URL(url, base) : undefined
}

/**
 * The one gate to the outside, for web addresses and for those of other apps ("weixin:", "alipays:").
 * With `inApp` a web page opens in the in-app browser, and the answer comes when that closes.
 */
export async function openLink(url: string, o: { inApp?: InAppPage } = {}): Promise<NativeCallResult> {
  const failed = { code: 'fail', msg: '无法打开该链接' }
  const address = outsideAddress(url)
  if (!address) return failed
  const { href, protocol } = address
  if (protocol !== 'http:' && protocol !== 'https:') {
    const opened = await (nativePlugin('system')?.openApp(href) ?? location.assign(href))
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
