import { navigation, pages } from './usePage'

/** Navigation for browser tests, screenshots and the developer's console. */
const handles = { ...navigation<string>(), pages }

declare global {
  interface Window {
    __pages: typeof handles
  }
}

window.__pages = handles
