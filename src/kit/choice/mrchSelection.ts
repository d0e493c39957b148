import { StoreUtils } from '@/core/stores'
import { merchantList, storeList, type ListOptions } from './merchantLists'
import type { Picked } from './pickList'

/** What a user chooses from: merchants, stores, or either. */
export function defaultSelectType() {
  const { adminType, storeNum } = StoreUtils.userStore
  if (adminType === '01') return 'merchant'
  if (!['00', '02'].includes(adminType)) return 'store'
  return Number(storeNum) > 0 ? 'all' : 'merchant'
}

/** What the pickers of merchants and stores can be told. */
export interface MrchPickerProps extends ListOptions {
  /** "single": one row */
  mode?: string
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
export function mrchPicker(props: MrchPickerProps) {
  const kinds = ['all', 'merchant', 'store']
  const type = kinds.includes(props.selectType ?? '') ? props.selectType : defaultSelectType()
  const lists = []
  if (type !== 'store') lists.push(merchantList(props))
  if (type !== 'merchant') lists.push(storeList(props))
  return {
    lists,
    first: type === 'all' && props.chooseStore ? 1 : 0,
    mode: props.mode === 'single' ? ('one' as const) : ('many' as const),
    canAll: props.enableAllChecked,
    all: props.enableAllChecked && props.isAllChecked,
  }
}

/** The chosen rows that no chosen chain holds. */
export const outsideChains = <Row>({ rows, chains }: Picked<Row>, chainOf: (row: Row) => string | undefined) =>
  rows.filter((row) => !chains.includes(chainOf(row) ?? ''))
