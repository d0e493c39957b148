/*
 * Checks which merchant or store `usePageMerchant` settles on, and when it tells the page. Each
 * test first writes the workplace into the shared user store, then calls the composable with fake
 * lists and flushes promises, since the search for a merchant is asynchronous. The fake lists
 * answer with fixed rows, whatever page or text is asked for.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { StoreUtils } from '@/core/stores'
import type { MrchRow } from './merchantLists'
import type { PickList } from './pickList'
import { usePageMerchant } from './usePageMerchant'

const listOf = (kind: 'merchant' | 'store', ...rows: MrchRow[]) =>
  ({ kind, load: vi.fn(async () => ({ rows })) }) as unknown as PickList<MrchRow>
const merchants = listOf('merchant', { custId: 'first' }, { custId: 'second' })
const stores = listOf('store', { custId: 'owner', storeId: 'firstStore' })

/**
 * A store id, even `all`, sets `switchFlag` to `1`, which makes the fallback prefer the list of
 * stores over the first list.
 */
const workWith = (currentCustId: string, currentStoreId = '') =>
  Object.assign(StoreUtils.userStore, { currentCustId, currentStoreId, switchFlag: currentStoreId ? '1' : '0' })

// A store counts only if a list of stores is given: `M1` with `S1` yields `S1` with both lists,
// but `M1` with merchants alone.
test.each([
  ['M1', '', [merchants, stores], 'M1'],
  ['all', '', [merchants, stores], 'first'],
  ['M1', 'S1', [merchants, stores], 'S1'],
  ['M1', 'S1', [merchants], 'M1'],
  ['', 'all', [merchants, stores], 'firstStore'],
  ['', 'all', [merchants], 'first'],
])('with merchant "%s" and store "%s" (case %#)', async (custId, storeId, lists, id) => {
  workWith(custId, storeId)
  const chosen: string[] = []
  usePageMerchant({ lists, onChoice: (row) => chosen.push(row.storeId ?? row.custId) })
  expect(chosen).toEqual([])
  await flushPromises()
  expect(chosen).toEqual([id])
})

test('a failed list is not an empty one, and neither gives the page a merchant', async () => {
  workWith('all')
  const [list, onChoice] = [listOf('merchant'), vi.fn()]
  vi.mocked(list.load).mockRejectedValueOnce({ code: '999999' })
  const merchant = usePageMerchant({ lists: [list], onChoice })
  await flushPromises()
  expect(merchant).toMatchObject({ failed: true, data: undefined })
  // Only the first load was made to fail; this one brings no rows, so `data` turns from undefined
  // to null.
  await merchant.refresh()
  expect(merchant).toMatchObject({ failed: false, data: null })
  expect(onChoice).not.toHaveBeenCalled()
})

test("the user's choice wins over a first merchant that comes late", async () => {
  workWith('all')
  const onChoice = vi.fn()
  const merchant = usePageMerchant({ lists: [merchants], onChoice })
  merchant.choose({ custId: 'second' })
  await flushPromises()
  expect(merchant.data).toEqual({ custId: 'second' })
  // A second call would mean that the late `first` had also been taken.
  expect(onChoice).toHaveBeenCalledOnce()
})
