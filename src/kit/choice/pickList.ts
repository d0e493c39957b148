import type { PageOf } from '../lists'
import type { Line } from '../rows'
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
  /** in place of `noun`: what the user is told when nothing is chosen, by a button that does not count */
  refusal?: string
  /** what can be searched for; empty: there is no search */
  hint: string
  /** what stands in the search field is searched for again at the next opening */
  keepsSearch?: boolean
  /** it is searched when the typing rests, not only by the search key */
  whileTyping?: boolean
  /** rows a page */
  size?: number
  load: (page: number, size: number, search: string) => Promise<PageOf<Row>>
  nameOf: (row: Row) => string | undefined
  /** under the name, in place of the id */
  linesOf?: (row: Row) => Line[]
  /** stands above the rows of a chain, which then are a card; without it the chains of one long card are linked */
  headOf?: (row: Row) => { tag: string; text?: string; line?: string }
  /** also above a row that stands alone, and in a search */
  headAlways?: boolean
  /** the head above a row that stands alone has no mark: the row's own is enough */
  oneMark?: boolean
  /** marks a row that stands alone */
  loneTag?: string
  /** a first row that stands for all; without it the mark for all is beside the search field */
  allRow?: string
  /** a second tap on that row leaves everything chosen */
  allStays?: boolean
  /** "all" is no mark of its own but every row, one by one: the rest is loaded and chosen too, as that of a chain is */
  namesAll?: boolean
  /** on its button, in place of "确认" */
  confirmText?: string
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
