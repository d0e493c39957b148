import { computed, ref, shallowReactive, watch, type Ref } from 'vue'
import { useKeyValueStore } from '@/core/stores'
import { soughtText } from '@/core/texts'
import { ask } from '@/kit/dialogs/ask'
import { toast } from '@/platform/feedback'
import { usePagedList } from '../lists'
import { counted } from './counted'
import type { Picked, PickList } from './pickList'
import { useChoice, type ChoiceMode } from './useChoice'

/** the one chain of a list that `namesAll` */
const everyRow = '*'

/** One of the lists, as the user searches it and chooses from it. */
function usePart<Row extends object>(list: PickList<Row>, mode: ChoiceMode) {
  async function load(page: number, size: number) {
    const { search } = part
    const got = await list.load(page, size, search)
    if (!search) part.total = got.total ?? 0
    return got
  }
  const paged = usePagedList(load, { manual: true, size: list.size, keyOf: list.idOf })
  const groupOf = list.namesAll ? () => everyRow : list.groupOf
  const choice = useChoice({ ...list, groupOf, mode }, () => paged.rows)
  const listed = computed(() => paged.rows.map(list.idOf))
  /** What counts: of one, a row that a search has hidden is no choice; of several it stays. */
  const chosen = () => choice.selectedArray.filter((row) => mode === 'group' || listed.value.includes(list.idOf(row)))
  const buttonText = (text: string) =>
    choice.isAllChecked ? text : counted(text, chosen().map(list.idOf), listed.value)
  /** The next page may bring more rows of this chain. */
  function goesOn(chain: string) {
    const lowest = paged.rows.at(-1)
    return !!lowest && !paged.last && groupOf?.(lowest) === chain
  }
  /** A whole chain is chosen, and its end is still to come. */
  const lacksRest = () => !part.search && choice.selectedChainArray.some(goesOn)
  const isCut = () => lacksRest() && !paged.failed
  /** False: the choice is less than it looks, so the user cannot go on with it. What has failed is asked for again. */
  function isWhole() {
    if (!lacksRest()) return true
    if (paged.failed) void paged.retry()
    return false
  }

  const hasEveryRow = () => paged.last && paged.rows.every((row) => choice.isChecked(list.idOf(row)))
  const isAll = () => (list.namesAll ? choice.isChainChecked(everyRow) || hasEveryRow() : choice.isAllChecked)
  function checkAll() {
    if (list.allStays && isAll()) return
    if (!list.namesAll) choice.checkAll()
    else if (isAll()) choice.start()
    else choice.setChainChecked(everyRow)
  }

  const part = shallowReactive({
    list,
    paged,
    choice,
    chosen,
    buttonText,
    goesOn,
    isCut,
    isWhole,
    isAll,
    checkAll,
    typed: '',
    search: '',
    total: 0,
  })
  watch(
    () => isCut() && !paged.loading,
    (isWaiting) => isWaiting && paged.more(),
  )
  return part
}
export type Part<Row extends object> = ReturnType<typeof usePart<Row>>

interface Options<Row> {
  mode: ChoiceMode
  /** the list that is shown first */
  first: number
  /** everything is chosen at first */
  all: boolean
  /** what the owner holds */
  held: Ref<Row[]>
  /** the page that asks for the choice; its user is told once that another list begins anew */
  route: string
  /** another list begins without that question */
  switchesAtOnce?: boolean
}

export function usePicker<Row extends object>(lists: PickList<Row>[], o: Options<Row>) {
  const { mode, first, all, held, route } = o
  const parts = lists.map((list) => usePart(list, mode))
  const tab = ref(first)
  const part = computed(() => parts[tab.value]!)
  const count = computed(() => {
    const { choice, chosen, total } = part.value
    return choice.isAllChecked ? total : chosen().length
  })
  const idsOf = (rows: readonly Row[]) => rows.map(part.value.list.idOf).join()
  let confirmed = { tab: first, ids: idsOf(held.value), chains: [] as readonly string[], all }

  /** The first page for a text; without one, for what stands in the field. */
  function search(text = part.value.typed) {
    Object.assign(part.value, { typed: text, search: soughtText(text) })
    return part.value.paged.reload()
  }

  watch(
    () => part.value.typed,
    (typed, _, onCleanup) => {
      if (!part.value.list.whileTyping) return
      const resting = setTimeout(() => soughtText(typed) !== part.value.search && search(), 500)
      onCleanup(() => clearTimeout(resting))
    },
  )

  /**
   * Begins with what the owner holds, on the list that it is from: when it was confirmed here, also with its chains.
   * False: no rows came.
   */
  async function open(all = false) {
    tab.value = confirmed.tab
    const { list, paged, choice, typed } = part.value
    const isSame = confirmed.ids === idsOf(held.value)
    choice.start(held.value, isSame ? confirmed.chains : [], all || (isSame && confirmed.all))
    await search(list.keepsSearch ? typed : '')
    return !paged.loading && !paged.failed
  }

  function reset() {
    part.value.choice.start()
    void search('')
  }

  async function choose(next: number) {
    if (next === tab.value) return
    const { getStore, setStore } = useKeyValueStore()
    const toldKey = `selectMer${route}`
    if (!o.switchesAtOnce && !getStore(toldKey)) {
      setStore(toldKey, 'true')
      const content = '切换后，已选择的内容将被清空，请确认'
      if ((await ask({ title: '温馨提示', content, confirmText: '继续切换' })) !== 'confirm') return
    }
    tab.value = next
    reset()
  }

  /** Undefined: the user has been told what is wrong with the choice. */
  function confirm(): Picked<Row> | undefined {
    const { list, choice, isWhole } = part.value
    const { selectedChainArray, isAllChecked } = choice
    const rows = part.value.chosen()
    const refusal = list.refusal ?? (list.noun && `请选择${list.noun}`)
    const isMissing = !!refusal && !isAllChecked && !count.value
    const isTooMuch = !!list.limit && !isAllChecked && count.value > list.limit.count
    if (isMissing || isTooMuch) {
      toast(isMissing ? refusal : list.limit!.text)
      return
    }
    if (!isWhole()) return
    held.value = [...rows]
    confirmed = { tab: tab.value, ids: idsOf(rows), chains: selectedChainArray, all: isAllChecked }
    return {
      list,
      rows: [...rows],
      isAllChecked,
      chains: [...selectedChainArray],
      outside: rows.filter((row) => !selectedChainArray.includes(list.groupOf?.(row) ?? '')),
      count: count.value,
    }
  }

  return { tab, part, count, open, search, reset, choose, confirm }
}
