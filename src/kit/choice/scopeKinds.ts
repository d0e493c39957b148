import { StoreUtils } from '@/core/stores'
import type { Scope } from './scope'

/** What a user chooses from: merchants, stores, or either. */
export function defaultSelectType() {
  const { adminType, storeNum } = StoreUtils.userStore
  if (adminType === '01') return 'merchant'
  if (!['00', '02'].includes(adminType)) return 'store'
  return Number(storeNum) > 0 ? 'all' : 'merchant'
}

/** The lists that a select type stands for; of one that is unknown, the user's account decides. */
export function kindsOf(selectType = ''): Scope['kind'][] {
  if (selectType === 'all') return ['merchant', 'store']
  return selectType === 'merchant' || selectType === 'store' ? [selectType] : kindsOf(defaultSelectType())
}

/** False: there is nothing to switch to, and a title has no arrow. */
export function offersSeveral(kinds = kindsOf()) {
  const { avaCustNum, storeNum } = StoreUtils.userStore
  const counts = { merchant: Number(avaCustNum), store: Number(storeNum) }
  return kinds.reduce((sum, kind) => sum + counts[kind], 0) > 1
}
