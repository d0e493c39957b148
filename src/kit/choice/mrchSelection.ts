import { merchantList, storeList, type ListOptions } from './merchantLists'
import { kindsOf } from './scopeKinds'
import type { ChoiceMode } from './useChoice'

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
