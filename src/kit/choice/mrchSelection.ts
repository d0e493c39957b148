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
  const type = ['all', 'merchant', 'store'].includes(selectType ?? '') ? selectType : defaultSelectType()
  const lists = []
  if (type !== 'store') lists.push(merchantList(o))
  if (type !== 'merchant') lists.push(storeList(o))
  return {
    lists,
    first: type === 'all' && chooseStore ? 1 : 0,
    mode,
    canAll: enableAllChecked,
    all: enableAllChecked && isAllChecked,
  }
}
