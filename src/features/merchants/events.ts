import { emit } from '@/platform/pages'
import { loadUserContext } from '@/shell/userContext'

/** What the pages of merchants and stores tell each other: each makes the page that it names read again. */
export const refreshList = 'refresh_list'
export const refreshDetail = 'refresh_detail'
export const refreshBaseInfo = 'refresh_base_info'
export const refreshStoreList = 'refresh_store_list'
/** with `{ storeName }`, which the store's detail shows from then on */
export const refreshStoreDetail = 'refresh_store_detail'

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
