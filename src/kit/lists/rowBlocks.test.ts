/*
 * Cuts one list, then a changed one, with the same cutter, since it remembers the block of each
 * row from the cut before.
 */
import { expect, test } from 'vitest'
import { rowBlocks } from './rowBlocks'

/**
 * The same objects serve both cuts: without an `idOf`, a row is known by its identity.
 */
const rows = Object.fromEntries([...'abcdefg'].map((name) => [name, { name }]))

// "+" marks a block that came above older rows
test.each([
  ['more rows fill the last block', 'abcdefg', '1:ab 2:cd 3:ef 4:g'],
  ['a row that goes moves no other', 'bcde', '1:b 2:cd 3:e'],
  ['nor does one that comes first', 'gabcde', '4+g 1:ab 2:cd 3:e'],
  ['another order has no block twice', 'acbde', '1:a 2:cbd 3:e'],
])('%s', (_, names, expected) => {
  const cut = rowBlocks<{ name: string }>(2)
  const blocksOf = (names: string) => cut([...names].map((name) => rows[name]!))
  // Gives 1:ab 2:cd 3:e, the blocks that the second cut starts from.
  blocksOf('abcde')
  const blocks = blocksOf(names)
  const told = blocks.map(
    ({ key, rows, isInserted }) => key + (isInserted ? '+' : ':') + rows.map(({ name }) => name).join(''),
  )
  expect(told.join(' ')).toBe(expected)
  for (const { from, rows } of blocks) expect(names[from]).toBe(rows[0]!.name)
})
