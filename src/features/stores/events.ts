/** What the pages of stores tell each other: each makes the page that it names read again. */
export const refreshStoreList = 'refresh_store_list'
/** with `{ storeName }`, which the store's detail shows from then on */
export const refreshStoreDetail = 'refresh_store_detail'
