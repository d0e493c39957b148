import { shallowReactive } from 'vue'

/** Ticks that live in the rows of a list: they go with a reload, and stay on the rows that `renew` brings back. */
export function useTicks<Row extends object>(list: { rows: Row[]; idOf: (row: Row) => symbol }) {
  const marked = shallowReactive(new Set<symbol>())
  const isMarked = (row: Row) => marked.has(list.idOf(row))
  return {
    isMarked,
    toggle: (row: Row) => void (marked.delete(list.idOf(row)) || marked.add(list.idOf(row))),
    /** in the order of the list */
    rows: () => list.rows.filter(isMarked),
  }
}
