import { ref, watch } from 'vue'
import { navigateWithQuery, urlWithQuery } from '@/kit/navigation'
import { deviceUtils } from '@/platform/device'
import { toast } from '@/platform/feedback'
import { currentPage, onHide, onShow } from '@/platform/pages/page'

interface WebPage {
  url: string
  /** go into the address of the web page */
  args?: object
  /** how the page is shown */
  pageArgs?: { title?: string; showNavbar?: string; type?: string }
}

const openBrowsers = ref(0)

/** In the phone's in-app browser; `success` comes when that closes. A link that cannot be opened says so. */
export function openInAppBrowser(url: string, title = '', o: Parameters<typeof deviceUtils.openInternalWeb>[2] = {}) {
  openBrowsers.value++
  deviceUtils.openInternalWeb(url, title, {
    ...o,
    success(result) {
      openBrowsers.value--
      o.success?.(result)
    },
    fail(why) {
      openBrowsers.value--
      toast(why)
      o.fail?.(why)
    },
  })
}

/**
 * In place of `onShow`, for a page that waits for what its user does in the in-app browser, which neither hides nor
 * shows it: called when the browser above it closes, and at a `show` while none is open.
 */
export function onUncovered(handler: () => unknown) {
  const isShown = ref(currentPage().shown)
  onShow(() => (isShown.value = true))
  onHide(() => (isShown.value = false))
  watch(
    () => isShown.value && !openBrowsers.value,
    (isSeen) => isSeen && handler(),
    { flush: 'sync' },
  )
}

export const openInternalWebPage = ({ url, args, pageArgs }: WebPage) =>
  openInAppBrowser(urlWithQuery(url, args), pageArgs?.title)

/** In the app's own web page. */
export const openWebPage = ({ url, args, pageArgs }: WebPage) =>
  navigateWithQuery({ url: 'pages/web/index', args: { url: urlWithQuery(url, args), ...pageArgs } })
