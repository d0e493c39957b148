import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { userChanged } from '@/core/userDetail'
import { useSubmit } from '@/kit/submitting'
import { quietly, toast } from '@/platform/feedback'
import { usePage } from '@/platform/pages'
import { backToStoreList, storesChanged } from './storeList'

type Counted = { storeNum?: number | string } | undefined

/** Binds stores (`status` "0") or unbinds them ("1"), and keeps the account's new count of stores. */
export async function setBound(custId: string, storeIdList: string[], status: '0' | '1') {
  const answer = await Api.request.useReqBindStore<Counted>().runAsync({ status, storeIdList, custId })
  if (answer.data?.storeNum !== undefined) StoreUtils.userStore.setStoreNum(answer.data.storeNum)
  userChanged()
}

/** The write of a page that binds stores. Without an answer its list is read again: what has been bound leaves it. */
export function useStoreBinding(list: { renew: () => Promise<void> }) {
  const page = usePage()
  return useSubmit((custId: string, storeIds: string[]) => setBound(custId, storeIds, '0'), {
    check: (_, storeIds) => !storeIds.length && '请至少选择一个门店',
    changed: storesChanged,
    done: () => toast('绑定成功'),
    wait: 1000,
    leave: () => backToStoreList(page),
    unknown: () => quietly(list.renew),
  })
}
