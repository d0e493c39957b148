import { computed } from 'vue'
import { ask } from '@/kit/dialogs'
import type { Picking } from './pageSet'

/** Without a question there is nothing to refuse. */
export const agrees = async (content?: string) => !content || (await ask({ title: '温馨提示', content })) === 'confirm'

interface Rules<Row> {
  idOf: (row: Row) => string
  question: (row: Row, isChosen: boolean) => string | undefined
  isFixed?: (row: Row) => boolean
}

/** What is to be linked to a desk. Nothing moves before the desk is saved. */
export function useLinks<Row extends { cashName?: string }>(
  picking: Picking<Row>,
  { idOf, question, isFixed }: Rules<Row>,
) {
  const { held, ownName } = picking
  const ids = computed(() => new Set(held.rows.map(idOf)))
  const has = (row: Row) => ids.value.has(idOf(row))

  function set(row: Row, isChosen: boolean) {
    const others = held.rows.filter((one) => idOf(one) !== idOf(row))
    held.rows = isChosen ? [...others, row] : others
  }

  async function toggle(row: Row) {
    const wasChosen = has(row)
    if (await agrees(question(row, wasChosen))) set(row, !wasChosen)
  }

  /** Unasked, also what is at other desks. */
  function toggleAll(listed: Row[]) {
    held.isAll = !held.isAll
    held.rows = held.isAll ? listed.filter((row) => !isFixed?.(row)) : []
    picking.toggledAll?.()
  }

  /** the name of the desk that it is at now, where that is worth telling */
  const deskOf = ({ cashName }: Row) => (cashName === ownName ? '' : cashName)

  return { ...picking, has, set, toggle, toggleAll, deskOf }
}
export type Links<Row extends { cashName?: string }> = ReturnType<typeof useLinks<Row>>
