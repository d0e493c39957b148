import type { PageOf } from '@/kit/lists'
import type { Info, Line } from '@/kit/rows'
import type { Query, RoutePath } from '@/platform/pages'
import type { CashierDesk, DeskCashier, DeskCodePlate, DeskDevice, Owner } from '../desks'
import type { DeskScope, Working } from '../firstScope'
import type { Checks, DeskDraft, Offer } from './draft'

// Desks are set up over either API with the same screens. All that differs stands in `current/` and `older/`.

export interface DeskPort {
  desks: (scope: DeskScope, search: string, page: number, size: number) => Promise<PageOf<CashierDesk>>
  /** the desk that the edit page's query names; undefined: there is none */
  desk: (query: Query) => Promise<{ draft: DeskDraft; offer: Offer } | undefined>
  /** to a new desk; each by itself, so that one that fails leaves the other */
  offer: Record<'devices' | 'cashiers', (owner: Owner) => Promise<Offer>>
  plates: (device: DeskDevice) => Promise<DeskCodePlate[]>
  save: (draft: DeskDraft) => Promise<unknown>
}

export interface ListRules {
  firstScope: (at: Working) => DeskScope
  hint: string
  linesOf: (desk: CashierDesk) => Line[]
  /** the route and the query of the two forms */
  add: (owner: Owner) => [RoutePath, object]
  edit: (desk: CashierDesk, scopeOwner: Owner) => [RoutePath, object]
}

export interface FormRules extends Checks {
  /** of the add page's query */
  ownerIn: (query: Query) => Owner
  nameLimit?: number
  /** what the edit page tells of a desk, under its number */
  factsOf: (owner: Owner) => Info[]
  /** a save is told in words, and the form stays that long */
  tellsSaving?: boolean
  /** In a form's setup: the ways to its pickers, whose choices come back as changes of the draft. */
  usePickers: (
    change: (fields: Partial<DeskDraft>) => void,
  ) => Record<'devices' | 'cashiers', (draft: DeskDraft, offer: Offer) => unknown>
}

/** What a picker has chosen so far. */
export interface Held<Row> {
  /** in the order of choosing */
  rows: Row[]
  /** the last tap on "全选" chose all */
  isAll: boolean
  printerId: string
}

/** Where a picker's rows come from, and how its choice travels back. */
export interface Picking<Row> {
  /** reactive */
  held: Held<Row>
  find: (text: string) => Row[] | Promise<Row[]>
  /** false: the user has been told what is missing */
  handBack: (listed: Row[]) => boolean | void
  /** where the search is a page of its own: the way there, and the event that brings its choice */
  searchPage?: { open: () => unknown; event: string }
  /** after a tap on "全选" */
  toggledAll?: () => unknown
  /** of the desk that is set up, where its own rows do not name it */
  ownName?: string
}

export interface PageSet {
  port: DeskPort
  list: ListRules
  form: FormRules
  /** In a picker's setup. */
  useDevicePicking: (searching: boolean) => Picking<DeskDevice>
  useCashierPicking: (searching: boolean) => Picking<DeskCashier>
}
