import { StoreUtils, useUserStore } from '@/core/stores'
import { statusBarHeightPx } from '@/kit/chrome/layout'
import { isFaceType, isTrusted } from '@/platform/links'
import { platFormCode } from '@/theme'
import { appendQuery, encodePairs, webHandoffEncrypt } from './handOff'
import { openInAppBrowser, openWebPage } from './webPages'

/** What a web link says in its own query about how it wants to be opened. */
type LinkOptions = Record<string, string | undefined>

/** Of the query behind the last "?"; one that cannot be decoded says nothing. */
export function parseUrlToQVWebViewOption(url: string): LinkOptions {
  const query = url.includes('?') ? url.slice(url.lastIndexOf('?') + 1) : ''
  const pairs = query.split('&').map((piece) => piece.split('='))
  try {
    return Object.fromEntries(
      pairs
        .filter(([key]) => key)
        .map(([key, value = '']) => [key, key === 'scheme' ? value : decodeURIComponent(value)]),
    )
  } catch {
    return {}
  }
}

/** Leaves out what is empty. */
export const appendQueryParams = (url: string, params: object) =>
  appendQuery(url, encodePairs(Object.entries(params).filter(([, value]) => String(value ?? ''))))

function askedUserData(options: LinkOptions) {
  const { userStore } = StoreUtils
  const asks = (flag: string) => options[flag] === '1'
  return {
    ...(asks('isNeedToken') && {
      webToken: userStore.token,
      webRefreshToken: userStore.longToken,
      webTokenExpireTime: userStore.tokenExpireTime,
      webRefreshTokenExpireTime: userStore.longTokenExpireTime,
    }),
    ...(asks('isNeedUserId') && { webUserId: userStore.userId }),
    ...(asks('isAddAIContent') && { product: 'tmr', data: webHandoffEncrypt(`uid=${useUserStore().CUST_LOGIN}`) }),
    ...(asks('isAddUserLogin') && { CUST_LOGIN: userStore.account }),
    ...(asks('isNeedCurrentCustId') && { currentCustId: userStore.currentCustId }),
  }
}

/** Opens a web link with what it asks for, in the app's own web page or in the phone's in-app browser. */
export function openWebView({ url, webTitle }: { url: string; webTitle?: string }) {
  const options = parseUrlToQVWebViewOption(url)
  const title = webTitle || options.webTitle || ''
  if (options.scheme) return openThirdUrl(url, title, options)

  const address = appendQueryParams(url, {
    statusBarHeight: options.isNewNeedStatusBarHeight === '1' ? statusBarHeightPx() : 0,
    ...(isTrusted(url) && askedUserData(options)),
    platFormCode,
  })
  const showHeader = options.isShowNav !== '0' && options.isNewShowNav !== '0' && !bringsHeader(address)
  if (options.webViewType === '0')
    return openWebPage({ url: address, pageArgs: { title, showNavbar: String(showHeader) } })
  // a stranger's link must not hand itself the camera
  if (isFaceType(options.type) && !isTrusted(url)) delete options.type
  openInAppBrowser(address, title, { showHeader, type: options.type, otherDic: options })
}

const bringsHeader = (address: string) =>
  StoreUtils.multiSubListsStore
    .getModelList('HIDE_NAV_LIST')
    .some(({ valueOne }) => valueOne !== undefined && address.startsWith(valueOne))

/** An outside party's page: nothing is added to its address. */
export const openThirdUrl = (url: string, title: string, { isShowNav }: LinkOptions) =>
  openWebPage({ url, pageArgs: { title, showNavbar: String(isShowNav === '1') } })
