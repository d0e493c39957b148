/** 1 the first row of a run, 2 its last, 3 a row alone, 0 a row inside */
export type RunMark = 0 | 1 | 2 | 3

/**
 * Marks neighbours with the same key; a row without one stands alone. Over all rows of a list a run goes on from page to
 * page; over those of one answer it ends with them.
 */
export function markRuns<Row>(rows: readonly Row[], keyOf: (row: Row) => string | undefined): RunMark[] {
  const same = (one?: Row, other?: Row) => !!one && !!other && !!keyOf(one) && keyOf(one) === keyOf(other)
  return rows.map((row, i) => ((same(rows[i - 1], row) ? 0 : 1) + (same(row, rows[i + 1]) ? 0 : 2)) as RunMark)
}
