import { nextTick, shallowReactive, shallowRef } from 'vue'
import { attempt, type LivePage, type Page, type Stage } from './page'

/** The pages that lie on each other, the one on screen last. */
export const stack = shallowRef<readonly LivePage[]>([])
/** Every living page in the order of loading, tab pages that wait behind another included. */
export const loaded: LivePage[] = shallowReactive([])
/** How the last step moved the pages. */
export const motion = shallowRef<'open' | 'back' | 'none'>('none')

/** The full paths of `loaded`. */
export const pageStack: string[] = []
/** The routes of all pages ever loaded. */
export const pageRouteTrail: string[] = []

export const openPages = () => stack.value.filter((page) => !page.gone)
export const topPage = () => openPages().at(-1)

/** What leaves with this page: it, and those above up to the first guest. */
export function endOf(page: LivePage) {
  const pages = stack.value
  const guest = pages.findIndex(({ isGuest }, place) => isGuest && place > pages.indexOf(page))
  return guest < 0 ? pages.length : guest
}

const watchers = new Set<(stage: Stage, page: Page) => unknown>()
/** Tells of every page's load, show, hide and unload, before the page itself hears it. */
export const onPageEvent = (watcher: (stage: Stage, page: Page) => unknown) => void watchers.add(watcher)

function tell(stage: Stage, page: LivePage) {
  for (const watcher of watchers) attempt(watcher, stage, page)
  if (stage !== 'load') for (const handler of [...page.handlers[stage]]) attempt(handler)
}

export function load(page: LivePage) {
  loaded.push(page)
  pageStack.push(page.path)
  pageRouteTrail.push(page.route)
  tell('load', page)
  return page
}
export function show(page: LivePage | undefined) {
  if (!page || page.shown || page.gone || document.hidden) return
  page.shown = true
  tell('show', page)
}
export function hide(page: LivePage | undefined) {
  if (!page?.shown) return
  page.shown = false
  tell('hide', page)
}
/** From the top down; each page hands over its result before the next one closes. */
export function unload(pages: readonly LivePage[]) {
  for (const page of [...pages].reverse()) {
    tell('unload', page)
    page.gone = true
    page.shown = false
    const place = loaded.indexOf(page)
    loaded.splice(place, 1)
    pageStack.splice(place, 1)
    if (page.result) attempt(page.onResult as ((value: unknown) => unknown) | undefined, page.result)
  }
}

let lastStep: Promise<unknown> = Promise.resolve()
/** The stack changes in steps, one after another. */
export function step<T>(change: () => T | Promise<T>): Promise<T> {
  const mine = lastStep.then(change)
  lastStep = mine.catch(() => {})
  return mine
}

/** Ends a step: puts the pages on screen and, once a fresh one has mounted, shows the top. */
export async function arrange(pages: readonly LivePage[], how: typeof motion.value) {
  const before = stack.value.at(-1)
  const top = pages.at(-1)
  if (before !== top) {
    ;(document.activeElement as HTMLElement | null)?.blur() // the keyboard goes at once
    hide(before)
  }
  motion.value = how
  stack.value = pages
  await nextTick()
  show(top)
}
