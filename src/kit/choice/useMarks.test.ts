/*
 * Checks the record of ticks that `useMarks` keeps beside a list. Rows are plain strings whose
 * lower-case form is their id, so `a` and `A` are one row as read before and after its stored
 * state changed. Taps go in through `toggle` or `set`, and `changes` tells what still differs from
 * what counts as stored.
 */
import { expect, test } from 'vitest'
import { useMarks, type Changes } from './useMarks'

/** a row in capitals says that it is ticked */
const marksOf = (from?: Partial<Changes>) =>
  useMarks<string>(
    (row) => row === row.toUpperCase(),
    (row) => row.toLowerCase(),
    from,
  )

// In `a c a a` the last tap notes `a` anew at the end, hence `ca`. In `a A` the second tap meets
// the remembered tick, not the capital, and undoes it.
test.each([
  ['a B', 'a', 'b'],
  ['a a B B', '', ''],
  ['a c a a', 'ca', ''],
  // between two taps the list has loaded again, and the backend has counted the change in
  ['a A', '', ''],
  ['B b', '', ''],
  ['a A A', 'a', ''],
])('taps on %s add "%s" and remove "%s"', (taps, added, removed) => {
  const marks = marksOf()
  taps.split(' ').forEach(marks.toggle)
  expect(marks.changes()).toEqual({ added: [...added], removed: [...removed] })
})

test('changes that were handed over show, whatever the rows say, and can be taken back', () => {
  const marks = marksOf({ added: ['a'], removed: ['b'] })
  expect(['a', 'A', 'b', 'B'].map(marks.isMarked)).toEqual([true, true, false, false])
  marks.toggle('A')
  marks.toggle('b')
  expect(['A', 'b'].map(marks.isMarked)).toEqual([false, true])
  expect(marks.changes()).toEqual({ added: [], removed: [] })
})

test('of rows that tell only what is stored, the last tap counts against what they say by now', () => {
  const marks = marksOf()
  for (const row of 'a B c c D D'.split(' ')) marks.toggle(row)
  expect(marks.changes()).toEqual({ added: ['a'], removed: ['b'] })
  // `a` and `b` now say what was chosen, so they are forgotten; `c` and `d`, tapped back to where
  // they began, now differ from their rows and become changes.
  marks.recount(['A', 'b', 'C', 'd'])
  expect(marks.changes()).toEqual({ added: ['d'], removed: ['c'] })
  marks.toggle('A')
  expect(marks.changes()).toEqual({ added: ['d'], removed: ['c', 'a'] })
})

test('what another page hands back replaces the changes, also on rows that loaded with them', () => {
  const marks = marksOf({ added: ['a'] })
  marks.start({ removed: ['b'] })
  // `A` stays unticked because `start` notes `a` as unchanged instead of forgetting it.
  expect(['A', 'B'].map(marks.isMarked)).toEqual([false, false])
  expect(marks.changes()).toEqual({ added: [], removed: ['b'] })
})

test('a group is ticked as a whole, in part or not at all; ticking it adds only what was not stored', () => {
  const marks = marksOf()
  const group = ['a', 'B']
  expect(marks.tickOf([])).toEqual({ on: false, partial: false })
  expect(marks.tickOf(group)).toEqual({ on: false, partial: true })
  for (const row of group) marks.set(row, true)
  expect(marks.tickOf(group).on).toBe(true)
  expect(marks.changes()).toEqual({ added: ['a'], removed: [] })
})
