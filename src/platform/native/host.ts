import { markRaw, ref, shallowReactive, type Component } from 'vue'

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

/** Shows a view until it reports its answer with `done`; undefined: it was closed without one. */
export async function present<T>(load: () => Promise<{ default: Component }>, props: object = {}) {
  loading.value++
  const component = markRaw((await load().finally(() => loading.value--)).default)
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
