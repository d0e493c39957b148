import { shallowReactive } from 'vue'
import { quietly } from '@/platform/feedback'

/** What a load brings. The list ends by the first of these that is given; without any, with a page that is not full. */
export interface PageOf<Row> {
  rows: Row[]
  last?: boolean
  /** how many pages there are */
  pages?: number
  /** how many rows there are on all pages */
  total?: number
}

export interface PagedList<Row> {
  /** of all pages so far; to change them, assign a new list */
  rows: Row[]
  total?: number
  loading: boolean
  /** the newest load; the rows from before are still there */
  failed: boolean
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

function isLast<Row>({ rows, last, pages, total }: PageOf<Row>, page: number, size: number, shown: number) {
  if (last !== undefined) return last
  if (pages !== undefined) return !(page < pages)
  if (total !== undefined) return !rows.length || !(shown < total)
  return rows.length < size
}

/** Rows that come page by page. A newer load supersedes an older one, whose answer is dropped. */
export function usePagedList<Row extends object>(
  load: (page: number, size: number) => PageOf<Row> | Promise<PageOf<Row>>,
  { size = 20, manual = false } = {},
): PagedList<Row> {
  /** the page that was asked for last */
  let asked = 0
  let newest = 0

  async function ask(page: number) {
    const mine = ++newest
    asked = page
    Object.assign(list, { loading: true, failed: false })
    try {
      // the user reads on while further pages come
      const got = await (page > 1 ? quietly(() => load(page, size)) : load(page, size))
      if (mine !== newest) return
      const rows = page === 1 ? got.rows : [...list.rows, ...got.rows]
      Object.assign(list, { rows, total: got.total, last: isLast(got, page, size, rows.length), loading: false })
    } catch (failure) {
      // the request has told the user; a fault of the code is another matter
      if (failure instanceof TypeError) reportError(failure)
      if (mine === newest) Object.assign(list, { failed: true, loading: false })
    }
  }

  const list: PagedList<Row> = shallowReactive<PagedList<Row>>({
    rows: [],
    total: undefined,
    loading: false,
    failed: false,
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
      Object.assign(list, { rows: [], total: undefined, loading: false, failed: false, last: false })
    },
  })
  if (!manual) void ask(1)
  return list
}
