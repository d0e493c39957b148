import { computed, shallowReactive, watch } from 'vue'
import { toast } from '@/platform/feedback'

export interface ChoiceRules<Row> {
  /** rows with the same id are one */
  idOf: (row: Row) => string
  /** the chain that a row belongs to: its rows can be chosen at one tap */
  groupOf?: (row: Row) => string | undefined
  /**
   * True: the row may not join the chosen ones, of which there are some. It tells the user why, and may offer to have
   * the row, or its chain, instead of them.
   */
  refuse?: (row: Row, chosen: readonly Row[], instead: () => void) => boolean
  /** more than this are refused, with the text */
  limit?: { count: number; text: string }
}

/** single: a tap replaces what is chosen; group: rows and whole chains are added and taken away */
export type ChoiceMode = 'single' | 'group'

/** What a user has chosen of a list that loads page by page, can be searched, and may be chosen as a whole. */
export function useChoice<Row>(
  rules: ChoiceRules<Row> & { mode?: ChoiceMode },
  /** the rows of the list so far */
  loaded: () => readonly Row[] = () => [],
) {
  const { idOf } = rules
  const groupOf = (row: Row) => rules.groupOf?.(row) || undefined
  const isSingle = rules.mode === 'single'
  const choice = shallowReactive({
    /** in the order of the taps */
    selectedArray: [] as readonly Row[],
    /** the chains that were chosen as a whole: their rows join as they load */
    selectedChainArray: [] as readonly string[],
    /** every row of the list, loaded or not; then `selectedArray` says nothing */
    isAllChecked: false,
  })
  const ids = computed(() => new Set(choice.selectedArray.map(idOf)))
  const isNew = (row: Row) => !ids.value.has(idOf(row))
  let toldLimit = false

  /** Begins anew, with what the owner holds. */
  function start(rows: readonly Row[] = [], chains: readonly string[] = [], all = false) {
    Object.assign(choice, { selectedArray: [...rows], selectedChainArray: chains, isAllChecked: all })
    toldLimit = false
  }

  const isRefused = (row: Row | undefined, tap: () => void) => {
    const chosen = choice.selectedArray
    const instead = () => {
      start()
      tap()
    }
    return !!row && !!chosen.length && isNew(row) && !!rules.refuse?.(row, chosen, instead)
  }

  /** A tap on a row. With `skip` its chain does not count as chosen, even if no other row of it is left. */
  function setChecked(row: Row, skip = false) {
    if (isSingle) return start([row])
    if (isRefused(row, () => setChecked(row, skip))) return
    if (choice.isAllChecked) start()
    const chain = groupOf(row)
    if (isNew(row)) {
      choice.selectedArray = [...choice.selectedArray, row]
      if (chain && !skip && !membersOf(chain).some(isNew))
        choice.selectedChainArray = [...choice.selectedChainArray, chain]
    } else {
      choice.selectedArray = choice.selectedArray.filter((one) => idOf(one) !== idOf(row))
      choice.selectedChainArray = choice.selectedChainArray.filter((one) => one !== chain)
    }
  }

  const membersOf = (chain: string) => loaded().filter((row) => groupOf(row) === chain)

  /** A tap on the mark of a chain. */
  function setChainChecked(chain: string) {
    const members = membersOf(chain)
    if (isSingle || isRefused(members.find(isNew), () => setChainChecked(chain))) return
    if (choice.selectedChainArray.includes(chain)) {
      const gone = new Set(members.map(idOf))
      choice.selectedChainArray = choice.selectedChainArray.filter((one) => one !== chain)
      // also those that a search has taken off the list
      choice.selectedArray = choice.selectedArray.filter((row) => groupOf(row) !== chain && !gone.has(idOf(row)))
    } else {
      choice.selectedChainArray = [...choice.selectedChainArray, chain]
      choice.selectedArray = [...choice.selectedArray, ...members.filter(isNew)]
    }
  }

  watch(loaded, (rows) => {
    const joining = rows.filter((row) => choice.selectedChainArray.includes(groupOf(row) ?? '') && isNew(row))
    const room = Math.max(0, (rules.limit?.count ?? Infinity) - choice.selectedArray.length)
    if (joining.length > room && !toldLimit) {
      toldLimit = true
      toast(rules.limit!.text)
    }
    // the owner may have held no more than ids
    const whole = new Map(rows.map((row) => [idOf(row), row]))
    const held = choice.selectedArray.map((row) => whole.get(idOf(row)) ?? row)
    choice.selectedArray = [...held, ...joining.slice(0, room)]
  })

  return Object.assign(choice, {
    start,
    setChecked,
    setChainChecked,
    /** everything, or nothing again */
    checkAll() {
      if (choice.isAllChecked) start()
      else choice.isAllChecked = true
    },
    isChecked: (id: string) => choice.isAllChecked || ids.value.has(id),
    isChainChecked: (chain: string) => !isSingle && (choice.isAllChecked || choice.selectedChainArray.includes(chain)),
  })
}

export type Choice<Row> = ReturnType<typeof useChoice<Row>>
