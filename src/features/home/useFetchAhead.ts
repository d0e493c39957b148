import { watch } from 'vue'
import type { MenuNode } from '@/core/stores'
import { preload, unchecked } from '@/platform/pages'

/** Once the home page stands, the code of where it leads is fetched: the trades first, then its shortcuts. */
export function useFetchAhead(stands: () => boolean, shortcuts: () => MenuNode[] | undefined) {
  watch([stands, shortcuts], async ([isStanding, menus = []]) => {
    if (!isStanding) return
    await preload('v2/pages/workbenches/tran/TransactionList')
    await preload('v2/pages/workbenches/workbenchIndex')
    // one after another: the line stays free for what the user asks
    for (const { component } of menus) await preload(unchecked(component ?? ''))
  })
}
