import { StoreUtils } from '@/core/stores'
import { emit } from '@/platform/pages'
import { loadUserContext } from '@/shell/userContext'

/** What the pages of a merchant are told: each makes the page that it names read again. */
export const refreshList = 'refresh_list'
export const refreshDetail = 'refresh_detail'
export const refreshBaseInfo = 'refresh_base_info'

/**
 * For a write's `changed`. The session holds the counts of merchants and stores and the name of the one that the user
 * works in, which may be the one that has gone: it is read again too.
 */
export const announce =
  (...events: string[]) =>
  () => {
    for (const event of events) emit(event)
    return loadUserContext()
  }

/** After a merchant or store has been unbound: whoever works in it works elsewhere now, and only his details tell where. */
export function leaveWorkplace(id: string) {
  const { userStore } = StoreUtils
  if ([userStore.currentCustId, userStore.currentStoreId].includes(id)) userStore.isWorkplaceSure = false
}
