import { onUnmounted, watch } from 'vue'
import { feedback } from '../feedback'
import { views } from '../native/host'
import { nativePlugin } from '../native/plugins'
import { isAndroid } from '../system'
import { pressBack, pressEscape } from './back'
import { layers } from './layers'
import { stack, step } from './stack'

/**
 * The browser's back button and back gesture are the phone's back key.
 *
 * The browser's list of entries is kept at least as long as there are presses for the app to answer. Too many entries do
 * no harm, so the app's own steps back never touch the list; too few are made good by stepping forward onto entries that
 * are still there. A new one is written only for what a touch has brought: browsers skip the others.
 */
const most = 30
let at = 0
let last = 0
/** the app itself is stepping back: that is no key */
let isRewinding = false

/** How many presses the app answers before one leaves it. */
function depth() {
  const [bottom, ...above] = stack.value
  const isHeard = !!bottom && (!!bottom.handlers.blocked || bottom.handlers.backKey.size > 0)
  const open = Number(isHeard) + above.length + layers.length + views.length
  const swallowsOne = feedback.$showLoadingIcon && navigator.userActivation?.hasBeenActive !== false
  return Math.min(open || Number(swallowsOne), most)
}

function write(how: 'pushState' | 'replaceState') {
  const route = stack.value.at(-1)?.route ?? ''
  history[how]({ at }, '', `${location.pathname}${location.search}#/${route}`)
}

function fit() {
  if (isRewinding) return
  const need = depth()
  if (at >= need) return write('replaceState')
  if (at < last) return history.go(Math.min(need, last) - at)
  last = ++at
  write('pushState')
  fit()
}

/** Gives up the entries above this one. `history.go` would count those of a frame too, whose number nobody knows. */
function rewind(to: number) {
  last = at
  // an older browser has no other way, and keeps them
  const here = window.navigation?.currentEntry
  const goal = here && at > to && navigation.entries()[here.index - (at - to)]
  if (!goal) return
  isRewinding = true
  navigation.traverseTo(goal.key).committed?.catch(() => {
    isRewinding = false
    fit()
  })
}

let frames = 0
let belowFrames = 0

/**
 * For whatever shows a web page in a frame. A link that is followed there writes an entry into the browser's list. While
 * the frame lives, the back key leads back through these; once it is gone, each would swallow a press.
 */
export function useFrameHistory() {
  if (!frames++) belowFrames = Math.max(0, depth() - 1)
  // its first link drops the entries ahead
  last = at
  onUnmounted(() => --frames || rewind(belowFrames))
}

function leaveApp() {
  const phone = nativePlugin('system')
  if (phone && isAndroid()) return phone.quit()
  history.go(-at - 1)
  // still here: nothing lies before the app, and the next press closes it
  setTimeout(() => at && history.go(-at), 300)
}

export function followBrowser() {
  const entry = (state: unknown) => (state as { at?: number } | null)?.at
  last = at = entry(history.state) ?? 0
  write('replaceState')
  watch([stack, depth], fit, { flush: 'sync' })
  const moved = (event: PopStateEvent) => {
    event.stopImmediatePropagation() // Vant closes its dialogs on this event, on every page
    const before = at
    at = entry(event.state) ?? before + 1
    const isKey = at < before && !isRewinding
    last = isRewinding ? at : Math.max(last, at)
    isRewinding = false
    if (!isKey)
      fit() // the app's own step, forward, or an address typed by hand: there is nothing to go to
    else if (pressBack(event.hasUAVisualTransition)) void step(fit)
    else leaveApp()
  }
  window.addEventListener('popstate', moved, { capture: true })
  window.addEventListener('keydown', ({ key, repeat, isComposing }) => {
    if (key === 'Escape' && !repeat && !isComposing) pressEscape()
  })
}
