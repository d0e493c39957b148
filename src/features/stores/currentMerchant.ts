import { StoreUtils } from '@/core/stores'
import { isAllId, scopeOf } from '@/kit/choice'

/** The merchant that the user works with, or all of them; who works in a store is at its merchant. */
export function currentMerchantScope() {
  const { currentCustId: custId, currentCustName: refName } = StoreUtils.userStore
  return scopeOf([{ custId, refName }], isAllId(custId), false)
}
