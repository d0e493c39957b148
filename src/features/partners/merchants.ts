import { useUserStore } from '@/core/stores'
import { isAllId, type MrchRow } from '@/kit/choice'

/** The merchant that the user works with now; none stands for all. */
export function currentMerchant(): MrchRow | undefined {
  const { id, name } = useUserStore().currentMerchant
  return isAllId(id) ? undefined : { custId: id, refName: name }
}
