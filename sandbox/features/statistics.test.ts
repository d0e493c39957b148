// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../answers.ts'
import { openSandbox } from '../phone.ts'

/**
 * The tests share this one session, so an account signed in by one of them stays for those below
 * it. The last test changes the account, which is why it stands at the end.
 */
const phone = await openSandbox({ account: '13800000001', onlyReads: true })

const week = { searchType: '1', orderTimeBegin: '2026-03-10', orderTimeEnd: '2026-03-16', pageSize: 100 }
const ask = async (name: string, p: object) => (await phone.call(`/appTrade/${name}`, { ...week, ...p })).data
const total = async (p: object) => added([await ask('getPeriodMultiMrchTradeSumList', p)])
/**
 * Each field is added up in whole hundredths, so that float fractions can't upset an equality. The
 * count is scaled too, which does no harm because both sides of each comparison pass through here.
 */
const added = (rows: Fields[]) =>
  ['totalTxAmt', 'totalCount', 'totalFee'].map((key) => rows.reduce((sum, row) => sum + Math.round(row[key] * 100), 0))

test.each(['1', '2'])(
  'a period of scope %s is the sum of its days, today too, and of its shops',
  async (searchType) => {
    const days = await ask('getDailyMultiMrchTradeSumList', { searchType })
    // Days come newest first, and both ends of the window belong to it.
    expect(days.map((day: Fields) => day.orderDate.slice(-2)).join()).toBe('16,15,14,13,12,11,10')
    expect(added(days)).toEqual(await total({ searchType }))
    expect(added(await ask('getPeriodEachMrchTradeSumList', { searchType }))).toEqual(added(days))
  },
)

test('the kinds of reconciliation part the merchants, and hours part a period', async () => {
  const kinds = await Promise.all(['2', '3'].map((scType) => ask('getPeriodEachMrchTradeSumList', { scType })))
  expect(kinds.map((rows) => [...new Set(rows.map((row: Fields) => row.isScCust))])).toEqual([['0'], ['1']])
  expect(added(kinds.flat())).toEqual(await total({ scType: '1' }))

  // An end given to the hour takes in that whole hour: `early` runs to the close of hour 14 and
  // `late` starts at 15, so no trade is missed or counted twice. The two windows also cover both
  // ways of writing a time.
  const early = await total({ orderTimeBegin: '2026-03-10 00', orderTimeEnd: '2026-03-12 14' })
  const late = await total({ orderTimeBegin: '2026031215', orderTimeEnd: '20260316' })
  expect(early.map((n, i) => n + late[i]!)).toEqual(await total({}))
})

test('an unbound merchant that keeps its trades is marked, and counts', async () => {
  await phone.signIn('13800012001')
  const rows = await ask('getPeriodEachMrchTradeSumList', {})
  expect(rows.map((row: Fields) => row.isUnBind)).toEqual(['0', '1'])
  expect(added(rows)).toEqual(await total({}))
  // The larger page size replaces the 100 of `week`, as the list must come whole for its length to
  // equal the count.
  expect(await ask('getTradeWaterList', { custIdList: [rows[1].custId], pageSize: 5000 })).toHaveLength(
    rows[1].totalCount,
  )
})
