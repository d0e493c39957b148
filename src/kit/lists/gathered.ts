import { watch } from 'vue'

type Rows<Row> = { readonly rows: Row[]; setNewer(rows: Row[]): void }

/** Keeps the rows of a list that have the same key together, where the first of them stood, whichever page brings them. */
export function gathered<Row, List extends Rows<Row>>(
  list: List & Rows<Row>,
  keyOf: (row: Row) => string | undefined,
): List {
  function gather(rows: Row[]) {
    const groups = new Map<unknown, Row[]>()
    for (const row of rows) groups.set(keyOf(row) || row, [...(groups.get(keyOf(row)) ?? []), row])
    const ordered = [...groups.values()].flat()
    if (ordered.some((row, i) => row !== rows[i])) list.setNewer(ordered)
  }
  watch(() => list.rows, gather, { flush: 'sync' })
  return list
}
