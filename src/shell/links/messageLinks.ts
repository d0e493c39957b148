import { Api } from '@/core/api'
import { clock } from '@/core/clock'
import { formatDate } from '@/core/dates'
import { gmApiByCode } from '@/core/old-api'
import { useUserStore } from '@/core/stores'
import { navigateWithBigParams, navigateWithQuery } from '@/kit/navigation'
import { toastShort } from '@/platform/device'
import { isTrusted } from '@/platform/links'
import { unchecked, writeQuery } from '@/platform/pages/address'
import { appendQuery, appendUserData, encodePairs, webHandoffEncrypt } from './handOff'
import { openInAppBrowser } from './webPages'
import { openWebView } from './webView'

/** What the backend sends beside the link of a message, a notice or an advert. */
export interface MessageExtras {
  /** "true": a page of the app gets all extras as its arguments */
  bigPage?: string
  /** how a link is fetched: "TMR_ST" by a path of the current API, else by a code of the older one */
  type?: string
  /** JSON texts: what the fetch sends, and what is added to the link */
  requestParam?: string
  urlParam?: string
  /** the field of the answer that holds the link */
  urlKey?: string
  title?: string
  [field: string]: unknown
}

export const appendQueryObject = (url: string, values: object = {}) => appendQuery(url, writeQuery(values))

/** Signs the user in to our own web pages. */
export function appendSsoToken(url: string) {
  const { CUST_LOGIN, FREE_LOGIN_TOKEN } = useUserStore()
  const f = formatDate(clock.now(), 'YYYYMMDDHHmmss')
  const token = { a: 'mobz', b: 'ALL', c: CUST_LOGIN, d: '1', e: '1', f, g: FREE_LOGIN_TOKEN }
  return appendUserData(url, `token=${webHandoffEncrypt(JSON.stringify(token))}`)
}

/** Opens a page of the app ("intent://…"), a link that the backend is asked for ("net2url://…"), or a web page. */
export function openMessageLink(
  url: string,
  title = '',
  _flowId?: string,
  _code?: string,
  given?: MessageExtras | null,
) {
  if (!url) return
  const extras = given ?? {}
  if (title === 'AI营销助手') {
    const data = `?product=tmr&data=${webHandoffEncrypt(`uid=${useUserStore().CUST_LOGIN}`)}`
    return openInAppBrowser(isTrusted(url) ? url + data : url)
  }
  if (url.startsWith('intent://')) {
    const route = url.replace('intent:/', '')
    return extras.bigPage === 'true'
      ? navigateWithBigParams({ url: unchecked(route), args: extras })
      : navigateWithQuery({ url: unchecked(appendQueryObject(route, extras)) })
  }
  if (url.startsWith('net2url://')) return resolveNet2Url(extras.type || 'TMR_ST', url.slice(10), extras)
  return openWebView({ url: appendQueryObject(appendSsoToken(url), extras), webTitle: title })
}

interface LinkAnswer {
  data?: Record<string, unknown>
  [field: string]: unknown
}

async function fetchLink(kind: string, path: string, params: object): Promise<LinkAnswer> {
  if (kind !== 'TMR_ST') return { ...(await gmApiByCode(path).request(params)) }
  // whatever the path begins with, it counts from the API's address
  return { ...(await Api.request.reqMessagePushUrl<Record<string, unknown>>(path.replace(/^\/*/, '/'), params)) }
}

export async function resolveNet2Url(kind: string, path: string, extras: MessageExtras) {
  const { requestParam, urlParam, title } = extras
  const field = extras.urlKey || 'url'
  const failed = () => toastShort('跳转链接获取失败，请重试')
  try {
    const params = JSON.parse(requestParam || '{}')
    const added = JSON.parse(urlParam || '{}')
    const answer = await fetchLink(kind, path, params)
    const link = answer[field] || answer.data?.[field]
    if (!link) return failed()
    await openWebView({ url: appendQuery(String(link), encodePairs(Object.entries(added))), webTitle: title })
  } catch (failure) {
    // a refused request has told the user
    if (failure instanceof SyntaxError) failed()
  }
}
