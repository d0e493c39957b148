import { feedback } from '../feedback'
import { closeTopView } from '../native/host'
import { plainRoute } from './address'
import { closeLayer } from './layers'
import { giveUpOpenings } from './open'
import { attempt, type LivePage, type Page } from './page'
import { arrange, endOf, openPages, stack, step, topPage, unload } from './stack'

/** The pages that have asked to go back since the last step, and how far below themselves they want to arrive. */
const asked = new Map<LivePage, number>()
/** The browser has already moved the picture, as it does for a swipe on an iPhone. */
let swiped = false

export function back(from: LivePage | undefined, pages: number) {
  const page = from ?? topPage()
  if (!page || page.gone) return
  if (!asked.size) void step(closeAsked)
  asked.set(page, Math.max(pages, asked.get(page) ?? 0))
}

async function closeAsked() {
  const pages = stack.value
  const goals = () => [...asked].filter(([page]) => pages.includes(page)).map(([page, n]) => pages.indexOf(page) - n)
  const end = Math.max(...[...asked.keys()].map(endOf))
  let top = end - 1
  // read anew each time: a result may make the page below leave as well
  while (top > Math.max(0, Math.min(top, ...goals()))) unload([pages[top--]!])
  asked.clear()
  const guests = pages.slice(end)
  if (top < end - 1) await arrange([...pages.slice(0, top + 1), ...guests], swiped || guests.length ? 'none' : 'back')
  swiped = false
}

/** To the lowest page of that kind. False: there is none, and nothing happens. */
export function backTo(match: string | ((page: Page) => boolean), from?: LivePage): boolean {
  const pages = openPages()
  const place = pages.findIndex(typeof match === 'string' ? (page) => page.route === plainRoute(match) : match)
  if (place < 0) return false
  const asker = from && pages.indexOf(from) >= place ? from : pages.at(-1)!
  back(asker, pages.indexOf(asker) - place)
  return true
}

/** Escape closes what lies open, as the back key does, but never a page. */
export function pressEscape() {
  const page = topPage()
  if (!closeTopView() && page && !feedback.$showLoadingIcon) closeLayer(page)
}

/** The phone's back key or back gesture. False: the app itself is to be left. */
export function pressBack(swipe = false): boolean {
  if (closeTopView() || giveUpOpenings()) return true
  const page = topPage()
  if (!page) return false
  const handlers = [...page.handlers.backKey].reverse()
  if (page.handlers.blocked) attempt(page.handlers.blocked)
  else if (!feedback.$showLoadingIcon && !closeLayer(page) && !handlers.some((handler) => attempt(handler))) {
    if (stack.value.length === 1) return false
    back(page, 1)
    swiped = swipe
  }
  return true
}
