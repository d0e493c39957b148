import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import type { MrchRow } from './merchantLists'

/** Some rows name their merchant as `id` and `name`. */
type Row = Partial<MrchRow> & { id?: string; name?: string }

/** For a user who works with all stores, or with all merchants: the first of them. */
export async function firstBound(): Promise<MrchRow | undefined> {
  const { useReqQueryMerchantList, useReqQueryStoreList } = Api.request
  const first = { currentPage: 1, pageSize: 10, keyword: '' }
  const { data } = await (StoreUtils.userStore.switchFlag === '1'
    ? useReqQueryStoreList<Row[] | undefined>().runAsync({ ...first, storeStatus: '0' })
    : useReqQueryMerchantList<Row[] | undefined>().runAsync({ ...first, isBind: '1' }))
  const row = data?.[0]
  return row && { ...row, custId: row.custId || row.id || '', refName: row.refName || row.name }
}
