import { quietly } from '@/platform/feedback'
import { onShow } from '@/platform/pages'

/** For a list whose rows change unannounced: it reads again, in place, whenever its page is shown again. */
export function useRenewOnReturn(list: { renew: () => unknown }) {
  let wasShown = false
  onShow(() => {
    if (wasShown) void quietly(list.renew)
    wasShown = true
  })
}
