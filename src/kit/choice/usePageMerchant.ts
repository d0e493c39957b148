import { StoreUtils } from '@/core/stores'
import { unknownWorkplace } from '@/core/userDetail'
import { useRecord } from '../reading'
import { plainMerchantList, type MrchRow } from './merchantLists'
import type { PickList } from './pickList'
import { isAllId } from './scope'

interface Options {
  /** what the user chooses from: the bound merchants, unless given. With a list of stores it can be a store. */
  lists?: PickList<MrchRow>[]
  /** in place of the current one: whom the opener has named */
  start?: MrchRow
  /** where the first is not simply that of the list */
  first?: () => Promise<MrchRow | undefined>
  /** once it is known, never before the page's setup has ended, and after every choice */
  onChoice?: (merchant: MrchRow) => unknown
}

/** The one merchant, or with `canStore` the one store, that the user works with now; none for all. */
export function currentRow(canStore = false): MrchRow | undefined {
  const { currentCustId, currentCustName, currentStoreId, currentStoreName } = StoreUtils.userStore
  const merchant = { custId: currentCustId, refName: currentCustName }
  if (canStore && !isAllId(currentStoreId)) return { ...merchant, storeId: currentStoreId, storeName: currentStoreName }
  return isAllId(currentCustId) ? undefined : merchant
}

export const nameOfRow = (row?: MrchRow | null) => row?.storeName || row?.refName || row?.busName

/**
 * The one merchant that a page is about: the current one, else the first of a list. It is a record for `<LoadState>`,
 * whose `data` is null when the user has none. `<MerchantTitle>` names it and lets the user choose another.
 */
export function usePageMerchant({ lists = [plainMerchantList()], start, first, onChoice }: Options = {}) {
  const stores = lists.find((list) => list.kind === 'store')

  async function firstOfList() {
    const list = (StoreUtils.userStore.switchFlag === '1' && stores) || lists[0]!
    return (await list.load(1, 5, '')).rows[0]
  }
  async function find() {
    if (start) return start
    const unknown = unknownWorkplace()
    // where it is known, the list is asked for at once: `quietly` reaches no further
    if (unknown) await unknown
    return currentRow(!!stores) ?? (await (first ?? firstOfList)()) ?? null
  }
  const merchant = useRecord(find, { fill: (row) => row && take(row) })

  /** what `onChoice` starts finds the merchant in place */
  function take(row: MrchRow) {
    merchant.setNewer(row)
    onChoice?.(row)
  }
  function choose(row: MrchRow) {
    merchant.clear()
    take(row)
  }
  return Object.assign(merchant, { lists, choose })
}
export type PageMerchant = ReturnType<typeof usePageMerchant>
