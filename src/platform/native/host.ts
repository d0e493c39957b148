import { markRaw, shallowReactive, type Component } from 'vue'

interface View {
  id: number
  component: Component
  props: object
  done: (answer?: unknown) => void
}

/** What the phone itself shows above all pages, the newest on top. */
export const views = shallowReactive<View[]>([])
let count = 0

/** Shows a view until it reports its answer with `done`; undefined: it was closed without one. */
export async function present<T>(load: () => Promise<{ default: Component }>, props: object = {}) {
  const component = markRaw((await load()).default)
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

/** What the back key does first; false: it is the pages' turn. */
export function closeTopView(): boolean {
  const top = views.at(-1)
  top?.done()
  return !!top
}
