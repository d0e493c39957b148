/*
 * Runs the paged list and what is built on it against loads that most tests answer by hand, so
 * that answers can come late, in any order or not at all. A load is noted when it is asked; the
 * test answers or fails it by its index, lets the promises run on a faked clock, then looks at
 * rows and flags. The indexes count requests, not pages. Runs and ends of lists are checked by
 * tables.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { computed } from 'vue'
import type { V2Answer } from '@/core/api'
import { formatAmount } from '@/core/money'
import { feedback } from '@/platform/feedback'
import { figuresOf } from '../reading'
import { byPages, byRows, byTotal, gathered, markRuns, usePagedList, useSearch, type PageOf } from '.'

interface Row {
  id: number
}
const rows = (...ids: number[]): Row[] => ids.map((id) => ({ id }))
const ids = (list: { rows: Row[] }) => list.rows.map((row) => row.id)

/** Loads that are answered by hand, in any order. */
function asked() {
  // In the order of asking: dropped and repeated requests take an index too.
  const loads: { page: number; answer: (page: PageOf<Row>) => void; fail: () => void }[] = []
  const load = (page: number) =>
    new Promise<PageOf<Row>>((answer, reject) => loads.push({ page, answer, fail: () => reject(new Error('lost')) }))
  return { loads, load }
}
/**
 * No time passes, but promise callbacks and timers that are due get to run; before that the list
 * still shows its state from before the answer.
 */
const settled = () => vi.advanceTimersByTimeAsync(0)

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test.each([
  ['AAB', '123'],
  ['AABB-C', '121233'],
  ['AAAA', '1002'],
  ['-A--A', '33333'],
  ['', ''],
])('the runs of %s are %s', (keys, marks) => {
  // A dash stands for a row without a key. Empty keys join no neighbours, so the two dashes inside
  // -A--A give 3 and 3, not 1 and 2.
  const key = (row: string) => (row === '-' ? '' : row)
  expect(markRuns([...keys], key).join('')).toBe(marks)
})

const answer = (count: number, pager?: object) => ({ data: rows(...Array(count).keys()), pager }) as V2Answer<Row[]>
// The last column tells whether page 1, of size 2, ends the list. An empty pager makes NaN of the
// page count, and as 1 < NaN is false, the list ends.
test.each([
  ['pages left', byPages<Row>(), answer(2, { totalPages: 2, totalSize: 4 }), false],
  ['the last page, though full', byPages<Row>(), answer(2, { totalPages: 1, totalSize: 2 }), true],
  ['an answer without its pager, full', byPages<Row>(), answer(2), false],
  ['a pager that says nothing', byPages<Row>(), answer(2, {}), true],
  ['rows left', byTotal<Row>(), answer(1, { totalSize: 3 }), false],
  ['all rows', byTotal<Row>(), answer(2, { totalSize: 2 }), true],
  ['fewer rows than promised', byTotal<Row>(), answer(0, { totalSize: 2 }), true],
  ['a full page', byRows<Row>(), answer(2), false],
  ['a short page', byRows<Row>(), answer(1), true],
  ['no data', byRows<Row>(), {} as V2Answer<Row[]>, true],
])('%s', async (_, toPage, got, last) => {
  const list = usePagedList(() => toPage(got), { size: 2 })
  await settled()
  expect(list.last).toBe(last)
})

test('pages follow one another until the last', async () => {
  const { loads, load } = asked()
  const list = usePagedList(load, { size: 2 })
  void list.more()
  loads[0]!.answer({ rows: rows(1, 2) })
  await settled()
  void list.more()
  // Ignored: the call above has set `loading` before it returned.
  void list.more()
  loads[1]!.answer({ rows: rows(3) })
  await settled()
  void list.more()
  expect(loads.map(({ page }) => page)).toEqual([1, 2])
  expect(ids(list)).toEqual([1, 2, 3])
})

test('the answer to an older question is dropped, also when it comes last', async () => {
  const { loads, load } = asked()
  const list = usePagedList(load)
  void list.reload()
  loads[1]!.answer({ rows: rows(2) })
  await settled()
  // Load 0 is older than the reload, so its row 1 must not replace row 2.
  loads[0]!.answer({ rows: rows(1) })
  await settled()
  expect(ids(list)).toEqual([2])

  void list.reload()
  loads[2]!.fail()
  // Asked before the failure is handled, which then meets a list that already waits for load 3 and
  // must not mark it as failed.
  void list.reload()
  await settled()
  expect(list).toMatchObject({ rows: [], failed: false, loading: true })
})

test('a failure keeps the rows, stops the scroll from asking again, and can be repeated', async () => {
  const { loads, load } = asked()
  const list = usePagedList(load, { size: 1 })
  loads[0]!.answer({ rows: rows(1) })
  await settled()
  void list.more()
  loads[1]!.fail()
  await settled()
  // Does nothing while `failed` is set; `retry` is what asks for page 2 again.
  void list.more()
  expect(list).toMatchObject({ rows: rows(1), failed: true, loading: false })
  void list.retry()
  loads[2]!.answer({ rows: rows(2) })
  await settled()
  expect(loads.map(({ page }) => page)).toEqual([1, 2, 2])
  expect(ids(list)).toEqual([1, 2])
})

test('pulled down, the rows stay until the fresh ones are there; another question clears them', async () => {
  const { loads, load } = asked()
  const list = usePagedList(load)
  loads[0]!.answer({ rows: rows(1) })
  await settled()
  void list.refresh()
  expect(ids(list)).toEqual([1])
  loads[1]!.answer({ rows: rows(2) })
  await settled()
  expect(ids(list)).toEqual([2])
  void list.reload()
  expect(ids(list)).toEqual([])
})

test('a change outdates the pages that are on their way, and its row stays the same', async () => {
  const { loads, load } = asked()
  const list = usePagedList(load, { size: 2, keyOf: (row) => String(row.id) })
  const answer = (n: number, ...got: number[]) => (loads[n]!.answer({ rows: rows(...got) }), settled())
  await answer(0, 1, 2)
  // Round i asks with load 2i + 1, which the change outdates; the list then asks again by itself
  // with load 2i + 2.
  for (const [i, ask] of [list.refresh, list.renew, list.more].entries()) {
    void ask()
    const first = list.idOf(list.rows[0]!)
    // Copies are new objects, so their ids can only be handed on through `keyOf`.
    const changed = list.rows.map((row) => ({ ...row }))
    list.setNewer(changed)
    expect(list.idOf(changed[0]!)).toBe(first)
    await answer(i * 2 + 1, 1, 2)
    expect([list.rows === changed, list.loading]).toEqual([true, true])
    // In the last round these rows come as page 2 and are dropped as shown already, yet the list
    // gets a new array.
    await answer(i * 2 + 2, 1, 2)
    expect([list.rows === changed, list.loading]).toEqual([false, false])
  }
  expect(loads.map(({ page }) => page)).toEqual([1, 1, 1, 1, 1, 2, 2])
})

test('what has become another question by itself clears the rows of the one before; further pages keep theirs', async () => {
  const { loads, load } = asked()
  const questions: string[] = []
  let day = 'Monday'
  const list = usePagedList<Row, unknown, string>((page, _, question) => (questions.push(question), load(page)), {
    question: () => day,
    size: 1,
  })
  loads[0]!.answer({ rows: rows(1) })
  await settled()
  day = 'Tuesday'
  // Page 2 has to continue what page 1 began, so it still asks for Monday; the question is read
  // anew only when the list begins again.
  void list.more()
  loads[1]!.answer({ rows: rows(2) })
  await settled()
  expect([ids(list), list.question]).toEqual([[1, 2], 'Monday'])
  void list.refresh()
  expect([ids(list), list.question]).toEqual([[], 'Tuesday'])
  loads[2]!.answer({ rows: rows(3) })
  await settled()
  void list.refresh()
  expect([ids(list), questions]).toEqual([[3], ['Monday', 'Monday', 'Tuesday', 'Tuesday']])
})

test('renewed, all pages change at one moment or not at all, and a row that comes back is the same', async () => {
  const { loads, load } = asked()
  const list = usePagedList(load, { size: 2, keyOf: (row) => String(row.id) })
  const answer = (n: number, ...got: number[]) => (loads[n]!.answer({ rows: rows(...got) }), settled())
  await answer(0, 1, 2)
  void list.more()
  await answer(1, 3, 4)
  const first = list.idOf(list.rows[0]!)

  // Asks for both shown pages together, as loads 2 and 3; when one fails, the answer of the other
  // is not shown either.
  void list.renew()
  await answer(2, 9, 1)
  loads[3]!.fail()
  await settled()
  expect([ids(list), list.isStale, list.renewals]).toEqual([[1, 2, 3, 4], true, 0])

  void list.retry()
  // Answered in reverse, the pages are still joined by their number: 9, 1, then 2, 3.
  await answer(5, 2, 3)
  await answer(4, 9, 1)
  expect([ids(list), list.isStale, list.renewals]).toEqual([[9, 1, 2, 3], false, 1])
  expect(list.rows.map((row) => list.idOf(row) === first)).toEqual([false, true, false, false])
  void list.more()
  expect(loads.map(({ page }) => page)).toEqual([1, 2, 1, 2, 1, 2, 3])

  // This also forgets what could be repeated, so `renew` adds no eighth request.
  list.clear()
  await list.renew()
  expect(loads).toHaveLength(7)
})

test('a row that a newcomer has pushed onto the next page stands once, and the list still ends', async () => {
  const pages = [
    { rows: rows(4, 3), total: 4 },
    { rows: rows(3, 2), total: 5 },
    { rows: rows(1), total: 5 },
  ]
  // Row 3 comes twice: 2 + 2 + 1 = 5 rows came, which meets the total of 5. Counting the four
  // shown would leave the list open for ever.
  const list = usePagedList((page) => pages[page - 1]!, { size: 2, keyOf: (row) => String(row.id) })
  await settled()
  await list.more()
  await list.more()
  expect(list).toMatchObject({ rows: rows(4, 3, 2, 1), last: true })
  // Beginning again resets that count, so 2 of 4 is not the end.
  await list.refresh()
  expect(list).toMatchObject({ rows: rows(4, 3), last: false })
})

const shownSum = (totals?: { sum: string }) =>
  figuresOf(totals, ({ sum }) => [{ label: '金额', value: formatAmount(sum) }])[0]!.value

test('totals belong to their question: "--" until they are there, and asked for again when they failed', async () => {
  const asks: { answer: (totals: { sum: string }) => void; fail: (failure: Error) => void }[] = []
  const totals = () => new Promise<{ sum: string }>((answer, fail) => asks.push({ answer, fail }))
  const list = usePagedList((page) => ({ rows: rows(page) }), { size: 1, totals })
  const shown = computed(() => shownSum(list.totals))
  expect(shown.value).toBe('--')
  asks[0]!.answer({ sum: '1' })
  await settled()
  // Page 2 asks for no totals while the first ones stand; the refresh does, and the old sum stays
  // until its answer.
  await list.more()
  await list.refresh()
  expect([shown.value, asks.length]).toEqual(['1.00', 2])

  await list.reload()
  // This request is from before the reload, so its sum must not appear; the failure of the next
  // one leaves the rows alone.
  asks[1]!.answer({ sum: '2' })
  asks[2]!.fail(new Error('lost'))
  await settled()
  expect([shown.value, list.failed]).toEqual(['--', false])
  // Totals that have failed are asked for again along with the next page.
  await list.more()
  asks[3]!.answer({ sum: '0' })
  await settled()
  expect(shown.value).toBe('0.00')

  await list.refresh()
  asks[4]!.fail(new Error('lost'))
  await settled()
  expect(shown.value).toBe('--')
  void list.retryTotals!()
  expect(shown.value).toBe('--')
  asks[5]!.answer({ sum: '3' })
  await settled()
  expect(shown.value).toBe('3.00')
})

test('totals that come with the rows go with them', async () => {
  const load = vi.fn<() => Promise<PageOf<Row, { sum: string }>>>()
  load.mockResolvedValueOnce({ rows: rows(1), totals: { sum: '1' } }).mockRejectedValue(new Error('lost'))
  const list = usePagedList(load)
  await settled()
  expect(shownSum(list.totals)).toBe('1.00')
  await list.reload()
  expect(shownSum(list.totals)).toBe('--')
})

test('while typing, only the last text is searched for, and none finds nothing', async () => {
  const { loads, load } = asked()
  const texts: string[] = []
  const search = useSearch<Row>((text, page) => (texts.push(text), load(page)), { whileTyping: true })
  search.type('南')
  // One millisecond short of the wait, which the second text starts anew.
  await vi.advanceTimersByTimeAsync(499)
  search.type('南山')
  await vi.advanceTimersByTimeAsync(500)
  expect(texts).toEqual(['南山'])

  search.type('')
  await vi.advanceTimersByTimeAsync(500)
  // The search for the text before is still open; its row must not turn up under an emptied field.
  loads[0]!.answer({ rows: rows(1) })
  await settled()
  expect(texts).toEqual(['南山'])
  expect(search.found).toMatchObject({ rows: [], loading: false, last: false })
})

test.each([
  ['nothing', [], ''],
  ['none', [], ''],
  ['all', [''], ''],
  ['请输入搜索内容', [], '请输入搜索内容'],
])('an empty text, empty "%s"', (empty, expected, said) => {
  feedback.$toastText = ''
  const texts: string[] = []
  const search = useSearch<Row>((text) => (texts.push(text), { rows: [] }), { empty })
  search.type('只是输入')
  search.submit('')
  expect(texts).toEqual(expected)
  expect(feedback.$toastText).toBe(said)
})

test('all at first and no delay: changes of one moment are one search, and an empty text lists all again', async () => {
  const texts: string[] = []
  const options = { whileTyping: true, delay: 0, allAtFirst: true }
  const search = useSearch<Row>((text) => (texts.push(text), { rows: [] }), options)
  search.type('前')
  search.type('前台')
  // Both texts come before the delay of 0 has run out, so only the second is searched for.
  await settled()
  search.type('')
  await settled()
  expect(texts).toEqual(['', '前台', ''])
})

test('rows that belong together are gathered where the first stood, also from a later page', async () => {
  // Name and chain of each row. B and D have an empty chain, which groups them with nothing; F on
  // page 2 shares K with A and C and moves up behind them.
  const pages = ['A:K B: C:K', 'D: E:L F:K'].map((page) => page.split(' ').map((row) => row.split(':')))
  const list = gathered(
    usePagedList((page) => ({ rows: pages[page - 1]!, pages: 2 }), { manual: true }),
    ([, chain]) => chain,
  )
  const names = () => list.rows.map(([name]) => name).join('')
  await list.reload()
  expect(names()).toBe('ACB')
  await list.more()
  expect(names()).toBe('ACFBDE')
})

test('rows from before a write stay stale until fresh ones have come, whatever else is tried', async () => {
  const { loads, load } = asked()
  const list = usePagedList(load)
  loads[0]!.answer({ rows: rows(1) })
  await settled()
  // The order matters: a refresh does not mark rows as stale, but it has to keep the mark that the
  // failed renewal left.
  for (const attempt of [list.renew, list.refresh]) {
    void attempt()
    loads.at(-1)!.fail()
    await settled()
    expect(list.isStale).toBe(true)
  }
})
