import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { useTicks } from '@/features/merchants/useTicks'
import { useSubmit } from '@/kit/submitting'
import { toast } from '@/platform/feedback'
import { backToStoreList, storesChanged, type StoreRow } from './storeList'

type Counted = { storeNum?: number | string } | undefined

/** Binds stores (`status` "0") or unbinds them ("1"), and keeps the account's new count of stores. */
export async function setBound(custId: string, storeIdList: string[], status: '0' | '1') {
  const answer = await Api.request.useReqBindStore<Counted>().runAsync({ status, storeIdList, custId })
  if (answer.data?.storeNum !== undefined) StoreUtils.userStore.setStoreNum(answer.data.storeNum)
}

/** The ticks of a page that binds stores, and its write. `recheck` follows a write without an answer. */
export function useStoreBinding(recheck: () => unknown) {
  const ticks = useTicks((row: StoreRow) => row.storeId)
  const { submit, busy } = useSubmit((custId: string, storeIds: string[]) => setBound(custId, storeIds, '0'), {
    check: (_, storeIds) => !storeIds.length && '请至少选择一个门店',
    changed: storesChanged,
    done: () => toast('绑定成功'),
    wait: 1000,
    leave: backToStoreList,
    unknown: recheck,
  })
  return { ticks, submit, busy }
}
export type StoreBinding = ReturnType<typeof useStoreBinding>
