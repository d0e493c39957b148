/*
 * Runs both scope rules over one table of merchant and store ids, so each row shows where they
 * agree and where they part.
 */
import { expect, test } from 'vitest'
import { listScope, olderListScope } from './firstScope'

const merchant = { custId: 'M1', refName: '茶舍', storeId: '', storeName: '' }
const store = { ...merchant, storeId: 'S1', storeName: '一楼' }
/**
 * No owner at all; toEqual treats a key that holds undefined like a missing one.
 */
const all = undefined

test.each([
  // works by, merchant, store; then whose desks the older list shows, and whose the list
  ['merchant', 'M1', '', merchant, merchant],
  ['merchant', 'all', 'all', all, all],
  ['merchant', '', '', all, all],
  ['merchant', 'M1', 'S1', store, merchant],
  ['store', 'M1', 'S1', store, store],
  ['store', 'M1', 'all', merchant, all],
  ['store', 'ALL', 'ALL', all, all],
])('by %s, at "%s" and "%s"', (kind, currentCustId, currentStoreId, narrowest, listed) => {
  // The names stay filled even where the ids mean all, so the scope must follow the ids.
  const names = { currentCustName: '茶舍', currentStoreName: '一楼' }
  const at = { switchFlag: kind === 'store' ? '1' : '0', currentCustId, currentStoreId, ...names }
  expect(olderListScope(at)).toEqual({ kind, owner: narrowest })
  expect(listScope(at)).toEqual({ kind, owner: listed })
})
