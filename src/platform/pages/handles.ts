import { findRoute, type OpenOptions } from './open'
import { navigation, pages } from './usePage'

const app = navigation<string>()

/** Navigation for browser tests, screenshots and the developer's console. */
const handles = {
  ...app,
  pages,
  /** any route: a tab page by switching to it */
  open: (url: string, o?: OpenOptions) => (findRoute(url)?.tab ? app.switchTab(url) : app.open(url, o)),
}

declare global {
  interface Window {
    __pages: typeof handles
  }
}

window.__pages = handles
