import { onScopeDispose, shallowReactive, watch } from 'vue'
import { currentPage, type LivePage } from './page'

/** The dialogs, sheets and menus that lie open on their pages, the newest last. */
export const layers = shallowReactive<{ page: LivePage; close: () => void }[]>([])

/** While this lies open on its page, the phone's back key closes it, and the page stays. */
export function closeOnBackKey(isOpen: () => boolean, close: () => void) {
  const layer = { page: currentPage(), close }
  const remove = () => layers.includes(layer) && layers.splice(layers.indexOf(layer), 1)
  watch(isOpen, (open) => (open ? layers.push(layer) : remove()), { immediate: true, flush: 'sync' })
  onScopeDispose(remove)
}

/** False: nothing lies open on this page. */
export function closeLayer(page: LivePage): boolean {
  const layer = layers.findLast((one) => one.page === page)
  layer?.close()
  return !!layer
}
