import { markRaw, ref, shallowReactive, type Component } from 'vue'
import { nativePlugin } from './plugins'

interface View {
  id: number
  component: Component
  props: object
  done: (answer?: unknown) => void
}

/** What the phone itself shows above all pages, the newest on top. */
export const views = shallowReactive<View[]>([])
/** how many still load: until they are there no page can be tapped, so that a double tap shows one */
export const loading = ref(0)
let count = 0
let closings = 0

/** Shows a view until it reports its answer with `done`; undefined: it was closed without one. */
export async function present<T>(load: () => Promise<{ default: Component }>, props: object = {}) {
  const before = closings
  loading.value++
  const component = markRaw((await load().finally(() => loading.value--)).default)
  if (before !== closings) return undefined
  return new Promise<T | undefined>((resolve) => {
    const view: View = { id: ++count, component, props, done }
    function done(answer?: unknown) {
      const at = views.indexOf(view)
      if (at >= 0) views.splice(at, 1)
      resolve(answer as T | undefined)
    }
    views.push(view)
  })
}

/** Before a page that must not lie under any of them: the log-in page when a session ends, or that of a notification. */
export function closeViews() {
  closings++
  for (const view of [...views].reverse()) view.done()
  nativePlugin('qv-browser')?.closeInternalWeb?.()
}

/** What the back key does first; false: it is the pages' turn. */
export function closeTopView(): boolean {
  const top = views.at(-1)
  top?.done()
  return !!top
}
