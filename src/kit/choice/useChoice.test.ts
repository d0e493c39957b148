/*
 * Drives `useChoice` with short texts: one lists the shops, one gives the taps, and `said` writes
 * the resulting choice in the same notation. Replacing the loaded rows stands for a further page
 * or a search.
 */
import { describe, expect, test, vi } from 'vitest'
import { nextTick, shallowRef } from 'vue'
import * as feedback from '@/platform/feedback'
import { useChoice, type ChoiceRules } from './useChoice'

/**
 * Keeps the real toast from running and records its calls for the limit test.
 */
const toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})

interface Shop {
  id: string
  chain?: string
}
/** "a1 a2 b1 c": two shops of chain a, one of chain b, one of none */
const shops = (text: string): Shop[] => text.split(' ').map((id) => ({ id, chain: id[1] && id[0] }))
/**
 * Makes a new object each time, so a tapped shop can match a listed one only by its id.
 */
const shop = (id: string) => shops(id)[0]!

function choiceOf(listed: string, rules: Partial<ChoiceRules<Shop>> & { mode?: 'single' } = {}) {
  const loaded = shallowRef(shops(listed))
  const choice = useChoice<Shop>({ idOf: (s) => s.id, groupOf: (s) => s.chain, ...rules }, () => loaded.value)
  return Object.assign(choice, {
    load(text: string) {
      loaded.value = shops(text)
      // The watcher on the loaded rows runs in Vue's next flush, so a test must await this before
      // it reads the choice.
      return nextTick()
    },
    /** "a1", a whole chain "a" in capitals, or "*" for all */
    tap(taps: string) {
      for (const tap of taps.split(' ')) {
        if (tap === '*') choice.checkAll()
        else if (/^[A-Z]$/.test(tap)) choice.setChainChecked(tap.toLowerCase())
        else choice.setChecked(shop(tap.replace('!', '')), tap.endsWith('!'))
      }
      return choice
    },
    said() {
      const rows = choice.selectedArray.map((row) => row.id)
      return [
        ...rows,
        ...choice.selectedChainArray.map((chain) => chain.toUpperCase()),
        ...(choice.isAllChecked ? ['*'] : []),
      ].join(' ')
    },
  })
}

// After "*", a tap on a row starts anew with that row alone: "a1 * a1" ends with a1 rather than
// removing it. A tap on a chain leaves the mark for all in place.
test.each([
  ['a1', 'a1'],
  ['a1 c a1', 'c'],
  ['a1 a2', 'a1 a2 A'],
  ['a1 a2!', 'a1 a2'],
  ['a2 A', 'a2 a1 A'],
  ['A a1', 'a2'],
  ['A c A', 'c'],
  ['*', '*'],
  ['c *', 'c *'],
  ['c * *', ''],
  ['* c', 'c'],
  ['a1 * a1', 'a1'],
  ['* A', 'a1 a2 A *'],
])('of a1 a2 b1 c, taps on %s choose: %s', (taps, said) => {
  const choice = choiceOf('a1 a2 b1 c')
  choice.tap(taps)
  expect(choice.said()).toBe(said)
})

test('where one can be chosen, a tap replaces it, and chains do nothing', () => {
  const choice = choiceOf('a1 a2 c', { mode: 'single' })
  // The steps share one choice, so each begins with what the last one left.
  for (const [taps, said] of [
    ['a1', 'a1'],
    ['a1', 'a1'],
    ['A', 'a1'],
    ['* c', 'c'],
  ] as const) {
    choice.tap(taps)
    expect(choice.said()).toBe(said)
  }
})

describe('as pages load', () => {
  test('the rows of a chosen chain join, and leave with it even when a search has taken them off the list', async () => {
    const choice = choiceOf('a1 a2 c')
    choice.tap('A')
    await choice.load('a1 a2 c a3 b1')
    expect(choice.said()).toBe('a1 a2 a3 A')
    expect(choice.isChecked('a3')).toBe(true)
    // Now only a1 is listed; a2 and a3 are still chosen and must be found by their chain.
    await choice.load('a1')
    choice.tap('A')
    expect(choice.said()).toBe('')
  })

  test('no more of them than allowed, which is told once', async () => {
    const choice = choiceOf('a1', { limit: { count: 2, text: '不能超过2家' } })
    choice.tap('A')
    // One place is left: a2 takes it, a3 stays out and the toast is shown. The next load has no
    // room either but stays silent.
    await choice.load('a1 a2 a3')
    await choice.load('a1 a2 a3 a4')
    expect(choice.said()).toBe('a1 a2 A')
    expect(toast.mock.calls).toEqual([['不能超过2家']])
  })
})

test('a refused row or chain changes nothing, unless it is taken instead', () => {
  let instead = () => {}
  const choice = choiceOf('a1 a2 b1 b2 c', {
    refuse(row, chosen, take) {
      instead = take
      // `chosen[0]` exists because `refuse` is only called when something is chosen.
      return row.chain !== chosen[0]!.chain
    },
  })
  choice.tap('a1 b1 B c')
  expect(choice.said()).toBe('a1')
  // a2 completes chain a, the tap on a1 removes that row and the mark, and A brings both back,
  // hence a2 first.
  choice.tap('a2 a1 A')
  expect(choice.said()).toBe('a2 a1 A')
  choice.tap('B')
  // Clears the choice and repeats the refused tap on B, which now meets no chosen rows.
  instead()
  expect(choice.said()).toBe('b1 b2 B')
})
