import { StoreUtils } from '@/core/stores'
import type { MrchRow } from './merchantLists'

/** In the scope of a query, all of these mean everything. */
export const isAllId = (id?: string) => !id || id.toUpperCase() === 'ALL'

/** Whose figures a page shows. */
export interface Scope {
  kind: 'merchant' | 'store'
  /** none: all */
  ids: string[]
  title: string
}

const words = { merchant: '商户', store: '门店' }

/** `several` begins the title of more than one. */
export function scopeOf(rows: readonly MrchRow[], isAll: boolean, isStore: boolean, several = '部分'): Scope {
  const kind = isStore ? 'store' : 'merchant'
  if (isAll) return { kind, ids: [], title: `全部${words[kind]}` }
  const ids = rows.map((row) => (isStore ? row.storeId : row.custId) ?? '')
  const [one] = rows
  // of one that its list has not shown yet only the number is known
  const name = (isStore ? one?.storeName : one?.refName || one?.busName) ?? ids[0] ?? ''
  return { kind, ids, title: rows.length > 1 ? `${several}${words[kind]}` : name }
}

/** What the user works with now. */
export function currentScope(): Scope {
  const { switchFlag, currentCustId, currentCustName, currentStoreId, currentStoreName } = StoreUtils.userStore
  const isStore = switchFlag === '1'
  const row = { custId: currentCustId, refName: currentCustName, storeId: currentStoreId, storeName: currentStoreName }
  return scopeOf([row], isAllId(isStore ? currentStoreId : currentCustId), isStore)
}

/** Another text is another merchant or store. Its name tells nothing: two answers may spell it differently. */
export function currentScopeId() {
  const { kind, ids } = currentScope()
  return [kind, ...ids].join(' ')
}

/** As rows that a picker can begin with. */
export const rowsOfScope = ({ kind, ids }: Omit<Scope, 'title'>, name?: string) =>
  ids.map((id): MrchRow =>
    kind === 'store' ? { custId: '', storeId: id, storeName: name } : { custId: id, refName: name },
  )
