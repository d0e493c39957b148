/*
 * Covers the choice by account, the paging of the older list and the titles of scopes without a
 * backend. The API factory is mocked, and account fields are written straight into the shared
 * `userStore`.
 */
import { expect, test, vi } from 'vitest'
import { gmApiByCode } from '@/core/old-api'
import { StoreUtils } from '@/core/stores'
import { oldMerchantList } from './oldMerchantList'
import { isAllId, scopeOf } from './scope'
import { defaultSelectType } from './scopeKinds'

// Vitest hoists this above the imports, so `oldMerchantList` gets the mock.
vi.mock('@/core/old-api', () => ({ gmApiByCode: vi.fn() }))

test.each([
  ['00', '3', 'all'],
  ['02', '1', 'all'],
  ['00', '0', 'merchant'],
  ['02', '', 'merchant'],
  ['01', '3', 'merchant'],
  ['07', '0', 'store'],
])('account type %s with stores "%s" chooses from %s', (adminType, storeNum, kind) => {
  // The store keeps these values between cases, so each case sets both fields.
  Object.assign(StoreUtils.userStore, { adminType, storeNum })
  expect(defaultSelectType()).toBe(kind)
})

// `COUNTCUST` wins over `ALLPAGENUM`: 45 rows at 20 a page are 2.25 pages, so page 3 is the first
// that ends the list, not 9.
test.each([
  [{ COUNTCUST: '45', ALLPAGENUM: '9' }, 3],
  [{ COUNTCUST: '40' }, 2],
  [{ ALLPAGENUM: '2' }, 2],
  [{}, 1],
])('the older list with %o ends with page %i', async (answer, last) => {
  const request = vi.fn(async () => ({ DATA: [{ CUST_ID: '1' }], ...answer }))
  vi.mocked(gmApiByCode).mockReturnValue({ request } as never)
  const { load } = oldMerchantList({ apiMethod: '680005', apiType: '6' })
  const ends = []
  for (const page of [1, 2, 3]) ends.push((await load(page, 20, 'abc')).last)
  expect(ends.indexOf(true) + 1).toBe(last)
  // One matching call is enough, here that of page 2; code 680005 sends `apiType` as `TYPE`.
  expect(request).toHaveBeenCalledWith({ QUERY_VALUE: 'abc', PAGENUM: '2', G_NUMPERPAG: '20', TYPE: '6' })
})

test('the title of a scope', () => {
  const rows = [
    { custId: '1', refName: '拾光咖啡', storeId: 'A', storeName: '露台' },
    { custId: '2', refName: '阿芳花艺', storeId: 'B', storeName: '主店' },
  ]
  expect(scopeOf(rows, false, false)).toEqual({ kind: 'merchant', ids: ['1', '2'], title: '部分商户' })
  expect(scopeOf(rows.slice(1), false, true)).toEqual({ kind: 'store', ids: ['B'], title: '主店' })
  expect(scopeOf(rows, true, true)).toEqual({ kind: 'store', ids: [], title: '全部门店' })
  expect(['', undefined, 'all', 'ALL', 'ALL1'].map(isAllId)).toEqual([true, true, true, true, false])
})
