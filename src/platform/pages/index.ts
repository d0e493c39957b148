import type { Address } from './address'
import { followBrowser } from './backKey'
import { addRoutes, findRoute, type Route } from './open'
import { hide, show, topPage } from './stack'
import { watchFinger } from './underFinger'

export { unchecked, type Address } from './address'
export { emit, onAppEvent, useAppEvent } from './appEvents'
export { closeOnBackKey } from './layers'
export { attempt, onBackKey, onHide, onShow, onUnload } from './page'
export { onPageEvent, pageRouteTrail, pageStack } from './stack'
export { app, pages, usePage } from './usePage'
export type { OpenOptions, Route } from './open'
export type { RoutePath } from './routePaths'
export type { Page, Query, Stage } from './page'

/** Loads a page's code ahead, so that it opens at once, and without a connection too. False: it has not come. */
export async function preload(url: Address) {
  const code = findRoute(url)?.load()
  return !!(await code?.catch(() => undefined))
}

export function startPages(routes: readonly Route[]) {
  addRoutes(routes)
  followBrowser()
  watchFinger()
  // while the app is in the background, no page is on screen
  document.addEventListener('visibilitychange', () => (document.hidden ? hide : show)(topPage()))
}
export { pauseTaps } from './pauseTaps'
