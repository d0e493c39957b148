import { quietly } from '@/platform/feedback'
import { onShow, pages, useAppEvent, usePage } from '@/platform/pages'

/** For a page below a write: after this event it reads again, once, as soon as it is on screen. */
export function useReloadAfter(event: string, reload: () => unknown) {
  const { id } = usePage()
  let isStale = false
  function catchUp() {
    if (!isStale) return
    isStale = false
    // the page shows by itself that it loads, and the back key can go on through it
    return quietly(reload)
  }
  useAppEvent(event, () => {
    isStale = true
    if (pages().at(-1)?.id === id) return catchUp()
  })
  onShow(catchUp)
}
