import { shallowReactive, shallowRef } from 'vue'
import { quietly } from '@/platform/feedback'
import { changes } from '../reading/changes'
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

export interface PagedList<Row, Totals = unknown, Question = unknown> {
  /** what the rows answer: print this beside them, not what the page holds by now */
  question: Question
  /** of all pages so far */
  readonly rows: Row[]
  /** what the page knows better than any answer that is under way: that one is dropped, and asked for again */
  setNewer(rows: Row[]): void
  total?: number
  /** of this question, never of the one before: undefined until they are there, which `figuresOf` shows as "--" */
  readonly totals?: Totals
  /** asks for these alone, where nothing else has failed */
  readonly retryTotals?: () => Promise<void>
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
  /** After a write: every page so far again, in place. A row whose `keyOf` comes back keeps its element, a day stays open. */
  renew: () => Promise<void>
  /** while that runs, and after it has failed: the rows are those from before the write */
  isStale: boolean
  /** how often it was renewed */
  renewals: number
  /** the key to draw a row with */
  idOf: (row: object) => symbol
  /** the next page, if there is one */
  more: () => Promise<void>
  /** once more what has failed */
  retry: () => Promise<void>
  /** as before the first load; an answer on its way is dropped */
  clear: () => void
}

interface Options<Row, Totals, Question> {
  /**
   * What is asked, read each time that the list begins and handed to `load` and `totals`; further pages ask the same.
   * Where it has changed by itself, as today's date does, the old rows go at once.
   */
  question?: () => Question
  size?: number
  /** nothing is asked before `reload` */
  manual?: boolean
  /** A row that is new at the top pushes an old one onto the next page: one whose key is shown already is dropped. */
  keyOf?: (row: Row) => string | undefined
  /** where the figures beside the list have a request of their own; its failure leaves the rows alone */
  totals?: (question: Question) => Promise<Totals | undefined>
}

function isLast<Row>({ rows, last, pages, total }: PageOf<Row>, page: number, size: number, shown: number) {
  if (last !== undefined) return last
  if (pages !== undefined) return !(page < pages)
  if (total !== undefined) return !rows.length || !(shown < total)
  return rows.length < size
}

/** Rows that come page by page. A newer load supersedes an older one, whose answer is dropped. */
export function usePagedList<Row extends object, Totals = unknown, Question = unknown>(
  load: (page: number, size: number, question: Question) => PageOf<Row, Totals> | Promise<PageOf<Row, Totals>>,
  { question, size = 20, manual = false, keyOf, totals }: Options<Row, Totals, Question> = {},
): PagedList<Row, Totals, Question> {
  /** how many pages are shown */
  let pages = 0
  /** the newest load, for a retry */
  let again: (() => Promise<void>) | undefined
  let newest = 0
  /** rows that came, also those that came twice: the backend's total counts them */
  let came = 0
  const shown = shallowRef<Row[]>([])
  const changed = changes()
  const beside = useRecord(() => totals?.(list.question), { manual: true })
  /** those from before may not be of the rows that have come */
  const areTotalsLost = () => beside.failed && !list.failed

  const ids = new WeakMap<object, symbol>()
  const idOf = (row: object) => ids.get(row) ?? ids.set(row, Symbol()).get(row)!

  function start(page: number) {
    if (beside.failed) void beside.reload()
    else if (totals && page === 1) void beside.refresh()
    return load(page, size, list.question)
  }

  function pose() {
    const next = question?.() as Question
    if (JSON.stringify(next) === JSON.stringify(list.question)) return
    list.clear()
    list.question = next
  }

  function unseen(rows: Row[], before: Row[]) {
    if (!keyOf) return rows
    const known = new Set(before.map(keyOf).filter(Boolean))
    return rows.filter((row) => !known.has(keyOf(row)))
  }

  /** The pages from `first` on take the place of what was shown there. */
  function show(answers: PageOf<Row, Totals>[], first: number) {
    let rows = first === 1 ? [] : shown.value
    if (first === 1) came = 0
    for (const [i, got] of answers.entries()) {
      rows = [...rows, ...unseen(got.rows, rows)]
      came += got.rows.length
      pages = first + i
      if (got.totals) beside.setNewer(got.totals)
      Object.assign(list, { total: got.total, last: isLast(got, pages, size, came) })
      if (list.last) break
    }
    Object.assign(list, { loading: false, isStale: false })
    shown.value = rows
  }

  /** Rows that were changed or read anew are those that they replace. */
  function inherit(old: Row[]) {
    const known = new Map(keyOf && old.filter(keyOf).map((row) => [keyOf(row), idOf(row)]))
    for (const row of shown.value) ids.set(row, known.get(keyOf?.(row)) ?? idOf(row))
  }

  /** One page; `inPlace`: all that are shown, which change at one moment or not at all. */
  async function ask(first: number, inPlace = false) {
    if (first === 1) pose()
    const mine = ++newest
    again = () => ask(first, inPlace)
    Object.assign(list, { loading: true, failed: false, isStale: inPlace || list.isStale })
    try {
      const asked = Array.from({ length: inPlace ? pages || 1 : 1 }, (_, i) => first + i)
      // the user reads on while further pages come
      const askAll = () => Promise.all(asked.map((page) => (page > 1 ? quietly(() => start(page)) : start(page))))
      const answers = await changed.upToDate(askAll, () => mine === newest)
      if (mine !== newest) return
      const old = shown.value
      show(answers, first)
      if (!inPlace) return
      inherit(old)
      list.renewals++
    } catch (failure) {
      const reason = failedRead(failure)
      if (mine === newest) Object.assign(list, { failed: true, reason, loading: false })
    }
  }

  const list: PagedList<Row, Totals, Question> = shallowReactive<PagedList<Row, Totals, Question>>({
    question: question?.() as Question,
    get rows() {
      return shown.value
    },
    setNewer(rows) {
      const old = shown.value
      shown.value = rows
      inherit(old)
      changed.note()
    },
    total: undefined,
    get totals() {
      return areTotalsLost() ? undefined : beside.data
    },
    get retryTotals() {
      return areTotalsLost() ? beside.reload : undefined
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
    renew: async () => again && ask(1, true),
    isStale: false,
    renewals: 0,
    idOf,
    more: async () => {
      if (pages && !list.loading && !list.failed && !list.last) await ask(pages + 1)
    },
    retry: async () => again?.(),
    clear() {
      newest++
      pages = 0
      again = undefined
      beside.clear()
      shown.value = []
      Object.assign(list, { total: undefined, loading: false, failed: false, last: false, isStale: false })
    },
  })
  if (!manual) void ask(1)
  return list
}
