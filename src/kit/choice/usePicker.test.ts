/*
 * Drives `usePicker` through whole visits: open, tick, search or switch lists, confirm, and open
 * again. Two small fake lists stand in for the backend, while the toast and the question dialog
 * are mocked so that their calls can be counted. `held` plays the owner's value: `confirm` writes
 * it, and a test that sets it by hand acts as an owner who has changed the choice. What the next
 * opening shows depends on whether `held` still matches the last confirmation.
 */
import { expect, test, vi } from 'vitest'
import { nextTick, ref } from 'vue'
import { ask } from '@/kit/dialogs/ask'
import * as feedback from '@/platform/feedback'
import type { PickList } from './pickList'
import type { ChoiceMode } from './useChoice'
import { usePicker } from './usePicker'

const toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})
// Vitest lifts this above the imports, so the picker already gets the fake `ask`.
vi.mock('@/kit/dialogs/ask', () => ({ ask: vi.fn() }))

interface Shop {
  id: string
  name?: string
}
/** two pages of shops; the first letter is the chain */
const pagesOf = { shops: ['a1 a2 b1', 'b2 c1'], desks: ['d1 d2', 'd3'] }
const list = (noun: keyof typeof pagesOf, more: Partial<PickList<Shop>> = {}): PickList<Shop> => ({
  title: noun,
  noun,
  hint: '',
  idOf: (shop) => shop.id,
  nameOf: (shop) => shop.id,
  groupOf: (shop) => shop.id[0],
  load: async (page, _size, search) => {
    const rows = pagesOf[noun][page - 1]!.split(' ').map((id) => ({ id, name: `shop ${id}` }))
    // A search reports a total of 1, unlike the 5 of the full list, so a count that wrongly took
    // the total of a search would show.
    return { rows: rows.filter(({ id }) => id.includes(search)), last: page === 2, total: search ? 1 : 5 }
  },
  ...more,
})

/**
 * The picker remembers by route that its user was asked about switching; a new route for each
 * picker keeps the tests apart.
 */
let routes = 0
function picker({ all = false, rules = {} as Partial<PickList<Shop>>, mode = 'group' as ChoiceMode } = {}) {
  const held = ref<Shop[]>([])
  const lists = [list('shops', rules), list('desks')]
  const it = usePicker<Shop>(lists, { mode, first: 0, all, held, route: `page${++routes}` })
  // The choice as one string, chosen ids before chosen chains: `a2 b1 b2 b` is three shops and the
  // chain `b`.
  const said = () => {
    const { selectedArray, selectedChainArray, isAllChecked } = it.part.value.choice
    return isAllChecked ? 'all' : [...selectedArray.map(({ id }) => id), ...selectedChainArray].join(' ')
  }
  // The extra tick lets watchers of the rows run before a test looks at the choice.
  const more = () => it.part.value.paged.more().then(() => nextTick())
  return { ...it, held, said, more }
}

test('each opening begins with what the owner holds, and not with what was ticked and left', async () => {
  const { open, part, held, said, more, confirm } = picker()
  await open()
  part.value.choice.setChainChecked('a')
  await open()
  expect(said()).toBe('')
  held.value = [{ id: 'c1' }]
  part.value.choice.checkAll()
  await open()
  expect(said()).toBe('c1')
  await more()
  // `held` had only the id, as `c1` is on the second page; once that page is there, the loaded row
  // with its name takes its place.
  expect(confirm()?.rows).toEqual([{ id: 'c1', name: 'shop c1' }])
})

test('a chosen chain is loaded to its end, and returns unless the owner has changed the choice since', async () => {
  const { open, part, held, said, confirm } = picker()
  await open()
  part.value.choice.setChainChecked('a')
  // The first page ends with `b1`, so chain `a` is known to be complete, while `b` may go on and
  // has the next page loaded by itself.
  expect(part.value.isCut()).toBe(false)
  part.value.choice.setChainChecked('b')
  await vi.waitUntil(() => !part.value.isCut())
  // Without a second argument this unticks `a1`, which breaks up chain `a`: `a2` remains as a
  // single row outside the chains.
  part.value.choice.setChecked({ id: 'a1' })
  expect(confirm()).toMatchObject({
    rows: [{ id: 'a2' }, { id: 'b1' }, { id: 'b2' }],
    chains: ['b'],
    outside: [{ id: 'a2' }],
    count: 3,
  })
  await open()
  await vi.waitUntil(() => !part.value.isCut())
  // The ids in `held` equal those confirmed, so chain `b` is handed to the choice again. Emptying
  // `held` below ends that match, and the chain goes with it.
  expect(said()).toBe('a2 b1 b2 b')
  held.value = []
  await open()
  expect(said()).toBe('')
})

test('where all means every row, the rest is loaded, and no choice is handed back without it', async () => {
  const { load } = list('shops')
  let failures = 1
  // The count is read before it is lowered, so the first request for page 2 fails and the next one
  // passes.
  const { open, part, confirm } = picker({
    rules: { namesAll: true, load: (n, ...o) => (n === 2 && failures-- ? Promise.reject(new Error()) : load(n, ...o)) },
  })
  const chosen = () => confirm()?.rows.map(({ id }) => id)
  await open()
  part.value.checkAll()
  await vi.waitUntil(() => part.value.paged.failed)
  // This call does two things: it refuses the incomplete choice, and it asks again for the page
  // that failed. Without it the wait below would not end.
  expect(chosen()).toBeUndefined()
  await vi.waitUntil(() => part.value.paged.last)
  expect(chosen()).toEqual(['a1', 'a2', 'b1', 'b2', 'c1'])

  part.value.choice.setChecked({ id: 'b1' })
  expect([part.value.isAll(), chosen()]).toEqual([false, ['a1', 'a2', 'b2', 'c1']])
  part.value.choice.setChecked({ id: 'b1' }, true)
  // With the last page loaded, ticking each row by hand amounts to all, so the next `checkAll`
  // clears the choice.
  expect(part.value.isAll()).toBe(true)
  part.value.checkAll()
  expect(part.value.choice.selectedArray).toEqual([])
})

test('all stay chosen until the owner or the user says otherwise, and all are counted, also in a search', async () => {
  const { open, search, held, said, confirm } = picker({ all: true })
  await open()
  expect(said()).toBe('all')
  await search('c')
  // The total is taken only from loads without a search, so it is still 5 here.
  expect(confirm()).toMatchObject({ isAllChecked: true, count: 5 })
  await open()
  expect(said()).toBe('all')
  held.value = [{ id: 'a1' }]
  await open()
  expect(said()).toBe('a1')
})

test('another list begins anew; the user is asked once a page, and only a confirmation keeps it', async () => {
  const { open, choose, confirm, tab, part, held, said } = picker()
  held.value = [{ id: 'a1' }]
  await open()
  vi.mocked(ask).mockResolvedValueOnce('cancel')
  await choose(1)
  expect([tab.value, said()]).toEqual([0, 'a1'])
  // No second question comes, because the route is noted before the user answers; even a cancelled
  // switch counts as asked.
  await choose(1)
  expect([part.value.list.title, said()]).toEqual(['desks', ''])
  expect(ask).toHaveBeenCalledTimes(1)

  await open()
  // The switch to `desks` was not confirmed, so the opening goes back to the confirmed tab and to
  // the rows in `held`.
  expect([tab.value, said()], 'it was left').toEqual([0, 'a1'])
  await choose(1)
  part.value.choice.setChecked({ id: 'd1' }, true)
  confirm()
  await choose(0)
  await open()
  expect([tab.value, said()]).toEqual([1, 'd1'])
})

test('nothing chosen, or too much, is refused', async () => {
  const { open, part, confirm, held } = picker({ rules: { limit: { count: 1, text: '不能超过1家' } } })
  await open()
  expect(confirm()).toBeUndefined()
  part.value.choice.setChecked({ id: 'a1' })
  part.value.choice.setChecked({ id: 'b1' })
  expect(confirm()).toBeUndefined()
  // Two ticks exceed the limit of 1. Both refusals return before `held` is written.
  expect(toast.mock.calls).toEqual([['请选择shops'], ['不能超过1家']])
  expect(held.value).toEqual([])
})

test('a list without a noun refuses an empty choice only if it has a text for that', async () => {
  expect(picker({ rules: { noun: undefined } }).confirm()).toMatchObject({ rows: [] })
  expect(picker({ rules: { noun: undefined, refusal: '至少选择一个商户' } }).confirm()).toBeUndefined()
  expect(toast).toHaveBeenLastCalledWith('至少选择一个商户')
})

// The search for `b` hides `a1`. A single choice then counts as empty and is refused; in a group
// it stays, and the button shows the number.
test.each([
  ['single', undefined, ''],
  ['group', 'a1', 'a1'],
] as const)('what a search has hidden is chosen only among several: %s', async (mode, confirmed, held) => {
  const it = picker({ mode })
  await it.open()
  it.part.value.choice.setChecked({ id: 'a1' }, true)
  expect(it.part.value.buttonText('确认')).toBe('确认')
  await it.search('b')
  expect(it.part.value.buttonText('确认')).toBe(mode === 'group' ? '确认(1)' : '确认')
  expect(
    it
      .confirm()
      ?.rows.map(({ id }) => id)
      .join(),
  ).toBe(confirmed)
  expect(it.held.value.map(({ id }) => id).join()).toBe(held)
  await it.search('')
  // The tick itself outlasted the search in both modes, so it counts again once the row is listed.
  expect(it.confirm()?.rows).toMatchObject([{ id: 'a1' }])
})

test.each([
  [true, '前台'],
  [false, ''],
])('keepsSearch %s: the next opening searches for "%s", and a reset for nothing', async (keepsSearch, kept) => {
  const load = vi.fn(async () => ({ rows: [] }))
  const { open, reset, part } = picker({ rules: { keepsSearch, size: 30, load } })
  // Typed before the opening, since `open` reads this field to decide what to search for.
  part.value.typed = '前台'
  await open()
  expect(load).toHaveBeenLastCalledWith(1, 30, kept)
  expect(part.value.typed).toBe(kept)
  reset()
  await open()
  expect(load).toHaveBeenLastCalledWith(1, 30, '')
})

test('a list that cannot be loaded does not open', async () => {
  const { open } = picker({ rules: { load: () => Promise.reject(new Error('no connection')) } })
  // The failed load does not reject `open`; it is told by the result alone.
  expect(await open()).toBe(false)
})
