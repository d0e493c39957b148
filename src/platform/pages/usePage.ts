import { loading, views } from '../native/host'
import type { Address } from './address'
import { back, backTo } from './back'
import { go, openings, type OpenOptions } from './open'
import { currentPage, type LivePage, type Page, type Task } from './page'
import { openPages, topPage } from './stack'

export const navigation = <To extends string = Address>(from?: LivePage) => ({
  open: (url: To, o?: OpenOptions) => go(from, 'open', url, o),
  redirect: (url: To, o?: OpenOptions) => go(from, 'redirect', url, o),
  relaunch: (url: To, o?: OpenOptions) => go(from, 'relaunch', url, o),
  switchTab: (url: To) => go(from, 'switchTab', url),
  back: (pages = 1) => back(from, pages),
  backTo: (match: To | ((page: Page) => boolean)) => !from?.gone && backTo(match, from),
  /** The phone's back key calls the handler and the page stays; without a handler it goes back again. */
  blockBack(handler?: Task) {
    const page = from ?? topPage()
    if (page) page.handlers.blocked = handler
  },
})

/** Navigation for code that belongs to no page: it counts from the page on screen. */
export const app = navigation()

export const pages = (): readonly Page[] => openPages()

/** The page that a component belongs to. What it asks for once it is gone is dropped. */
export function usePage<Args = unknown>() {
  const page = currentPage()
  return {
    id: page.id,
    route: page.route,
    path: page.path,
    query: page.query,
    args: page.args as Args,
    sheets: page.sheets,
    get gone() {
      return page.gone
    },
    /** Nothing lies above it or is on its way there. What comes unasked, and late, shows only then. */
    get isOnTop() {
      return topPage() === page && !openings.size && !views.length && !loading.value
    },
    /** The last one goes to the opener when the page closes, unless it is empty, 0 or false. */
    setResult: (value: unknown) => void (page.result = value),
    ...navigation(page),
  }
}
