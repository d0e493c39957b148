export interface RowBlock<Row> {
  key: number
  /** the place of its first row in the list */
  from: number
  rows: Row[]
  /** It came above older rows, and is never skipped: a guess at its height would move the user's place. */
  isInserted?: boolean
}

/**
 * Cuts a list into blocks, which the browser skips while they are out of sight; row by row that costs more than it saves.
 * A row stays in its block when others come or go, and so keeps its element.
 */
export function rowBlocks<Row extends object>(size = 25) {
  let homes = new Map<unknown, number>()
  let count = 0
  return (rows: readonly Row[], idOf = (row: Row): unknown => row) => {
    const before = homes
    homes = new Map()
    const blocks: RowBlock<Row>[] = []
    for (const [from, row] of rows.entries()) {
      const home = before.get(idOf(row))
      const last = blocks.at(-1)
      const isAhead = home !== undefined && home !== last?.key && !blocks.some(({ key }) => key === home)
      if (isAhead) blocks.push({ key: home, from, rows: [] })
      else if (!last || (home !== last.key && last.rows.length >= size)) blocks.push({ key: ++count, from, rows: [] })
      const block = blocks.at(-1)!
      block.rows.push(row)
      homes.set(idOf(row), block.key)
    }
    // keys are given in the order of coming
    let oldestBelow = Infinity
    for (const block of [...blocks].reverse()) {
      block.isInserted = block.key > oldestBelow
      oldestBelow = Math.min(oldestBelow, block.key)
    }
    return blocks
  }
}
