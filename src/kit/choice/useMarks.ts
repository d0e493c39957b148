import { shallowReactive } from 'vue'

/** Ids, in the order of the taps. */
export interface Changes {
  added: string[]
  removed: string[]
}

/**
 * The ticks of a list whose rows say themselves whether they are ticked, and what the user has changed of that. They
 * outlast paging and searching. A backend that is sent the changes may count them into what its rows say.
 */
export function useMarks<Row>(isStored: (row: Row) => boolean, idOf: (row: Row) => string, from?: Partial<Changes>) {
  /** of every row that was ever changed; one that is changed back stays, since it may have loaded in between */
  const known = shallowReactive(new Map<string, { stored: boolean; marked: boolean }>())

  function note(id: string, stored: boolean, marked: boolean) {
    known.delete(id)
    known.set(id, { stored, marked })
  }
  const isMarked = (row: Row) => known.get(idOf(row))?.marked ?? isStored(row)
  function set(row: Row, marked: boolean) {
    if (marked !== isMarked(row)) note(idOf(row), known.get(idOf(row))?.stored ?? !marked, marked)
  }
  const changedTo = (to: boolean) =>
    [...known].filter(([, { stored, marked }]) => marked === to && stored !== to).map(([id]) => id)

  /** These changes in place of its own: what another page hands over or back. */
  function start({ added = [], removed = [] }: Partial<Changes> = {}) {
    for (const [id, { stored }] of [...known]) note(id, stored, stored)
    for (const id of added) note(id, false, true)
    for (const id of removed) note(id, true, false)
  }
  start(from)

  /** For rows that tell only what is stored: the changes count against what these now say, also after a lost answer. */
  function recount(rows: readonly Row[]) {
    for (const row of rows) {
      const [id, stored] = [idOf(row), isStored(row)]
      const change = known.get(id)
      if (change?.marked === stored) known.delete(id)
      else if (change) known.set(id, { ...change, stored })
    }
  }

  return {
    isMarked,
    set,
    toggle: (row: Row) => set(row, !isMarked(row)),
    /** for the `TickMark` that stands for these rows */
    tickOf: (rows: readonly Row[]) => ({ on: !!rows.length && rows.every(isMarked), partial: rows.some(isMarked) }),
    changes: (): Changes => ({ added: changedTo(true), removed: changedTo(false) }),
    start,
    recount,
  }
}

export type Marks<Row> = ReturnType<typeof useMarks<Row>>
