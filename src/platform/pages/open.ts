import { shallowReactive, type Component } from 'vue'
import { hideLoading, showLoading, toast } from '../feedback'
import { NeedsRestart } from '../loadCode'
import { readAddress } from './address'
import { createPage, type LivePage } from './page'
import { arrange, endOf, load, loaded, stack, step, topPage, unload } from './stack'

export interface Route {
  /** no leading "/" */
  path: string
  load: () => Promise<{ default: Component }>
  /** properties of the component */
  preset?: object
  tab?: boolean
}
export interface OpenOptions {
  /** written into the address: short texts and numbers, never a secret */
  query?: object
  /** handed over as they are */
  args?: unknown
  onResult?: (value: never) => unknown
  /** nobody on the page below has asked for it: it stays when that one leaves, as after a write that was under way */
  isGuest?: boolean
}

const routes = new Map<string, Route>()
export const addRoutes = (table: readonly Route[]) => table.forEach((route) => routes.set(route.path, route))
export const findRoute = (url: string) => routes.get(readAddress(url).route)

type Way = 'open' | 'redirect' | 'relaunch' | 'switchTab'
interface Opening {
  way: Way
  stop: AbortController
}
/** Pages on their way to the screen, in the order of asking. */
export const openings = shallowReactive(new Set<Opening>())
let lastOpening: Promise<unknown> = Promise.resolve()
let relaunching = false

/** Resolves once the page is on screen; with false when it does not come, and then nothing has changed. */
export async function go(from: LivePage | undefined, how: Way, url: string, o: OpenOptions = {}): Promise<boolean> {
  if (relaunching || from?.gone) return false
  const address = readAddress(url, o.query, (from ?? topPage())?.route)
  const route = routes.get(address.route)
  // a message or a web page names a tab page like any other
  const way = route?.tab && how !== 'relaunch' ? 'switchTab' : how
  if (!route || (way === 'switchTab' && !route.tab)) {
    toast('功能建设中，敬请期待')
    return false
  }
  const opening = { way, stop: new AbortController() }
  const bring = async () => {
    const component = await fetchCode(route, opening)
    if (!component) return false
    const { preset, tab = false } = route
    const { args, onResult, isGuest } = o
    const create = () => load(createPage({ ...address, component, preset, tab, args, onResult, isGuest }))
    return step(async () => {
      if (opening.stop.signal.aborted) return false
      if (way === 'redirect') await redirect(create, from ?? topPage())
      else if (way === 'relaunch') await relaunch(create, opening)
      else if (way === 'switchTab') await switchTab(create, route.path)
      else await arrange([...stack.value, create()], 'open')
      return true
    })
  }
  openings.add(opening)
  const brought = bring().finally(() => openings.delete(opening))
  lastOpening = brought
  return brought
}

/** The page's code when its turn has come; nothing when it cannot be loaded or is given up. */
async function fetchCode(route: Route, { way, stop: { signal } }: Opening) {
  const turn = way === 'relaunch' ? undefined : lastOpening
  const givenUp = new Promise<never>((_, reject) => signal.addEventListener('abort', reject))
  let slow = false
  const patience = setTimeout(() => {
    slow = true
    showLoading()
  }, 200)
  try {
    const [code] = await Promise.race([Promise.all([route.load(), turn]), givenUp])
    return code.default
  } catch (fault) {
    if (signal.aborted) return
    console.error(fault)
    toast(`页面加载失败，请${fault instanceof NeedsRestart ? '重新打开应用' : '重试'}`)
  } finally {
    clearTimeout(patience)
    if (slow) hideLoading()
  }
}

/** False: nothing was on its way. A relaunch cannot be given up: the session it leaves may have ended. */
export function giveUpOpenings(): boolean {
  for (const { way, stop } of openings) if (way !== 'relaunch') stop.abort()
  return openings.size > 0
}

function redirect(create: () => LivePage, from: LivePage | undefined) {
  const pages = stack.value
  // a covered page leaves with what lies above it, one that has gone meanwhile with nothing
  const [place, end] = from && pages.includes(from) ? [pages.indexOf(from), endOf(from)] : [pages.length, pages.length]
  unload(pages.slice(place, end))
  return arrange([...pages.slice(0, place), create(), ...pages.slice(end)], 'none')
}

function relaunch(create: () => LivePage, opening: Opening) {
  for (const earlier of openings) {
    if (earlier === opening) break
    earlier.stop.abort()
  }
  relaunching = true
  unload(stack.value)
  unload(loaded)
  relaunching = false
  return arrange([create()], 'none')
}

function switchTab(create: () => LivePage, route: string) {
  const [bottom, ...above] = stack.value
  unload(bottom?.tab ? above : stack.value)
  return arrange([loaded.find((page) => page.tab && page.route === route) ?? create()], 'none')
}
