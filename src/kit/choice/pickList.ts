import type { PageOf } from '../lists'
import type { ChoiceRules } from './useChoice'

/** A list that the user picks from, and how its rows read. */
export interface PickList<Row> extends ChoiceRules<Row> {
  /** tells the lists of a picker apart */
  kind?: 'merchant' | 'store'
  title: string
  /** the title on a tab of a page */
  tab?: string
  /** what its rows are: something must be chosen then, and the button counts */
  noun?: string
  /** what can be searched for */
  hint: string
  load: (page: number, size: number, search: string) => Promise<PageOf<Row>>
  /** over the id */
  nameOf: (row: Row) => string | undefined
  /** stands above the rows of a chain, which then are a card; without it the chains of one long card are linked */
  headOf?: (row: Row) => { tag: string; text?: string }
  /** also above a row that stands alone, and in a search */
  headAlways?: boolean
  /** marks a row that stands alone */
  loneTag?: string
  /** a first row that stands for all; without it the mark for all is beside the search field */
  allRow?: string
}

export interface Picked<Row> {
  list: PickList<Row>
  rows: Row[]
  isAllChecked: boolean
  /** the chains that were chosen as a whole, and the rows that none of them holds */
  chains: string[]
  outside: Row[]
  /** what the button counts */
  count: number
}
