import { shallowReactive } from 'vue'
import { quietly } from '@/platform/feedback'
import { failedRead } from '../reading/failedRead'
import { useRecord } from '../reading/useRecord'

/** What a load brings. The list ends by the first of these that is given; without any, with a page that is not full. */
export interface PageOf<Row, Totals = unknown> {
  rows: Row[]
  /** the figures beside the list, where they come with its rows; no end is told from them */
  totals?: Totals
  last?: boolean
  /** how many pages there are */
  pages?: number
  /** how many rows there are on all pages */
  total?: number
}

export interface PagedList<Row, Totals = unknown> {
  /** of all pages so far; to change them, assign a new list */
  rows: Row[]
  total?: number
  /** of this question, never of the one before: undefined until they are there, which `figuresOf` shows as "--" */
  readonly totals?: Totals
  loading: boolean
  /** the newest load; the rows from before are still there */
  failed: boolean
  /** why it has failed, for the user */
  reason: string
  last: boolean
  /** another question: the old rows go at once */
  reload: () => Promise<void>
  /** the same question again: the old rows stay until the answer */
  refresh: () => Promise<void>
  /** the next page, if there is one */
  more: () => Promise<void>
  /** once more what has failed */
  retry: () => Promise<void>
  /** as before the first load; an answer on its way is dropped */
  clear: () => void
}

interface Options<Row, Totals> {
  size?: number
  /** nothing is asked before `reload` */
  manual?: boolean
  /** A row that is new at the top pushes an old one onto the next page: one whose key is shown already is dropped. */
  keyOf?: (row: Row) => string | undefined
  /** where the figures beside the list have a request of their own; its failure leaves the rows alone */
  totals?: () => Promise<Totals | undefined>
}

function isLast<Row>({ rows, last, pages, total }: PageOf<Row>, page: number, size: number, shown: number) {
  if (last !== undefined) return last
  if (pages !== undefined) return !(page < pages)
  if (total !== undefined) return !rows.length || !(shown < total)
  return rows.length < size
}

/** Rows that come page by page. A newer load supersedes an older one, whose answer is dropped. */
export function usePagedList<Row extends object, Totals = unknown>(
  load: (page: number, size: number) => PageOf<Row, Totals> | Promise<PageOf<Row, Totals>>,
  { size = 20, manual = false, keyOf, totals }: Options<Row, Totals> = {},
): PagedList<Row, Totals> {
  /** the page that was asked for last */
  let asked = 0
  let newest = 0
  /** rows that came twice: the backend's total counts them */
  let dropped = 0
  const beside = useRecord(() => totals?.(), { manual: true })

  function start(page: number) {
    if (totals && (page === 1 || beside.failed)) void beside.refresh()
    return load(page, size)
  }

  function unseen(rows: Row[]) {
    if (!keyOf) return rows
    const shown = new Set(list.rows.map(keyOf).filter(Boolean))
    return rows.filter((row) => !shown.has(keyOf(row)))
  }

  async function ask(page: number) {
    const mine = ++newest
    asked = page
    Object.assign(list, { loading: true, failed: false })
    try {
      // the user reads on while further pages come
      const got = await (page > 1 ? quietly(() => start(page)) : start(page))
      if (mine !== newest) return
      const rows = page === 1 ? got.rows : [...list.rows, ...unseen(got.rows)]
      dropped = page === 1 ? 0 : dropped + list.rows.length + got.rows.length - rows.length
      if (got.totals) beside.data = got.totals
      const last = isLast(got, page, size, rows.length + dropped)
      Object.assign(list, { rows, total: got.total, last, loading: false })
    } catch (failure) {
      const reason = failedRead(failure)
      if (mine === newest) Object.assign(list, { failed: true, reason, loading: false })
    }
  }

  const list: PagedList<Row, Totals> = shallowReactive<PagedList<Row, Totals>>({
    rows: [],
    total: undefined,
    get totals() {
      return beside.data
    },
    loading: false,
    failed: false,
    reason: '',
    last: false,
    reload() {
      list.clear()
      return ask(1)
    },
    refresh: () => ask(1),
    more: async () => {
      if (asked && !list.loading && !list.failed && !list.last) await ask(asked + 1)
    },
    retry: () => ask(asked),
    clear() {
      newest++
      asked = 0
      beside.clear()
      Object.assign(list, { rows: [], total: undefined, loading: false, failed: false, last: false })
    },
  })
  if (!manual) void ask(1)
  return list
}
