import { nextTick, watch, type InjectionKey, type Ref } from 'vue'

/** What a list tells the days in it. */
export const listAround: InjectionKey<{
  scroller: Readonly<Ref<HTMLElement | null>>
  renewals: () => number
  /** the user has scrolled to its end */
  isAtEnd: Ref<boolean>
}> = Symbol()

const topOf = (element: Element) => element.getBoundingClientRect().top

/** When rows are read anew, the first one in sight stays where it is, whatever comes above it: not every phone sees to that. */
export function useKeptPlace(renewals: () => number, scroller?: Readonly<Ref<HTMLElement | null>>) {
  watch(renewals, async () => {
    const list = scroller?.value
    if (!list?.scrollTop) return
    const edge = topOf(list)
    const row = [...list.querySelectorAll('.block > :not([hidden])')].find((one) => topOf(one) >= edge)
    if (!row) return
    const before = topOf(row)
    await nextTick()
    if (row.isConnected) list.scrollBy(0, topOf(row) - before)
  })
}
