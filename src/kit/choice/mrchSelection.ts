import { StoreUtils } from '@/core/stores'
import { merchantList, storeList, type ListOptions } from './merchantLists'
import type { ChoiceMode } from './useChoice'

/** What a user chooses from: merchants, stores, or either. */
export function defaultSelectType() {
  const { adminType, storeNum } = StoreUtils.userStore
  if (adminType === '01') return 'merchant'
  if (!['00', '02'].includes(adminType)) return 'store'
  return Number(storeNum) > 0 ? 'all' : 'merchant'
}

/** The lists that a select type stands for; of one that is unknown, the user's account decides. */
export function kindsOf(selectType = ''): ('merchant' | 'store')[] {
  if (selectType === 'all') return ['merchant', 'store']
  return selectType === 'merchant' || selectType === 'store' ? [selectType] : kindsOf(defaultSelectType())
}

/** False: a title has nothing to switch to. */
export function offersSeveral(kinds = kindsOf()) {
  const { avaCustNum, storeNum } = StoreUtils.userStore
  const counts = { merchant: Number(avaCustNum), store: Number(storeNum) }
  return kinds.reduce((sum, kind) => sum + counts[kind], 0) > 1
}

/** What the pickers of merchants and stores can be told. */
export interface MrchPickerProps extends ListOptions {
  mode?: ChoiceMode
  /** everything can be chosen at once */
  enableAllChecked?: boolean
  /** then everything is chosen at first */
  isAllChecked?: boolean
  /** stores are shown first */
  chooseStore?: boolean
  /** "all", "merchant" or "store"; without it the user's account decides */
  selectType?: string
}

/** What `RowPicker` makes of it. */
export function mrchPicker({ mode, enableAllChecked, isAllChecked, chooseStore, selectType, ...o }: MrchPickerProps) {
  const lists = kindsOf(selectType).map((kind) => (kind === 'store' ? storeList(o) : merchantList(o)))
  return {
    lists,
    first: chooseStore ? lists.length - 1 : 0,
    mode,
    canAll: enableAllChecked,
    all: enableAllChecked && isAllChecked,
  }
}
