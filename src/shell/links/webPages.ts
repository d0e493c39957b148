import { navigateWithQuery, urlWithQuery } from '@/kit/navigation'
import { deviceUtils } from '@/platform/device'
import { toast } from '@/platform/feedback'

interface WebPage {
  url: string
  /** go into the address of the web page */
  args?: object
  /** how the page is shown */
  pageArgs?: { title?: string; showNavbar?: string; type?: string }
}

/** In the phone's in-app browser; a link that cannot be opened says so. */
export const openInAppBrowser = (url: string, title = '', o: Parameters<typeof deviceUtils.openInternalWeb>[2] = {}) =>
  deviceUtils.openInternalWeb(url, title, { ...o, fail: toast })

export const openInternalWebPage = ({ url, args, pageArgs }: WebPage) =>
  openInAppBrowser(urlWithQuery(url, args), pageArgs?.title)

/** In the app's own web page. */
export const openWebPage = ({ url, args, pageArgs }: WebPage) =>
  navigateWithQuery({ url: 'pages/web/index', args: { url: urlWithQuery(url, args), ...pageArgs } })
