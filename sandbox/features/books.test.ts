// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../answers.ts'
import { openSandbox } from '../phone.ts'

/**
 * All tests share this phone. The later ones sign in with other accounts and stay there, so those
 * that need this account have to come first.
 */
const phone = await openSandbox({ account: '13800000001', onlyReads: true })

const week = { orderTimeBegin: '20260310', orderTimeEnd: '20260316', pageSize: 5000 }
const ask = async (path: string, p: object) => (await phone.call(path, { ...week, ...p })).data
const book = (name: string, p: object = {}) => ask(`/core/appAccountBook/${name}`, p)
/**
 * Sums in whole hundredths, since adding amounts as decimals could leave tiny differences. Counts
 * are multiplied by 100 as well, which does no harm as both sides of a comparison are treated
 * alike.
 */
const fen = (rows: Fields[], key: string) => rows.reduce((sum, row) => sum + Math.round(row[key] * 100), 0)
const added = (rows: Fields[]) => ['totalTxAmt', 'totalCount', 'totalFee'].map((key) => fen(rows, key))

test.each([
  ['getMercTradeSum', { searchType: 1 }],
  ['getMercTradeSum', { searchType: 2 }],
  ['getMercTradeSum', { searchType: 1, scType: '2', orderTimeBegin: '20260310080000', orderTimeEnd: '20260312205959' }],
  ['getCashTradeSum', {}],
])('%s of %j is the sum of its rows', async (name, p) => {
  const rows = await book(`${name}Record`, p)
  // With a single row the sum would prove little.
  expect(rows.length).toBeGreaterThan(1)
  // The total is asked for with a page of one, so a total that was taken from a page instead of
  // all trades would fail here.
  expect(added(rows)).toEqual(added([await book(name, { ...p, pageSize: 1 })]))
})

test.each([
  ['getMercTradeSumRecord', { searchType: 1 }, (row: Fields) => ({ searchType: '1', custIdList: [row.custId] })],
  ['getMercTradeSumRecord', { searchType: 2 }, (row: Fields) => ({ searchType: '2', storeIdList: [row.storeId] })],
  ['getCashTradeSumRecord', {}, (row: Fields) => ({ cashNoList: [row.cashNo] })],
  ['getWaiterTradeSumRecord', { waiterType: '0' }, (row: Fields) => ({ waiterLoginList: [row.waiterId] })],
  ['getWaiterTradeSumRecord', { waiterType: '1' }, (row: Fields) => ({ waiterLoginList: [row.waiterId] })],
])('a row of %s %j is the sum of its days, and of its trades', async (name, p, subjectOf) => {
  // A row with refunds is chosen; otherwise the comparison of refunds at the end could be zero
  // with zero.
  const row = (await book(name, p)).find((one: Fields) => Number(one.totalRefundAmt))
  const found = await ask('/core/appTrade/getDailyTradeWaterSumList', subjectOf(row))
  expect(added(found.multiMrchTradeDaySumVoList)).toEqual(added([row]))

  const trades = await ask('/appTrade/getTradeWaterList', subjectOf(row))
  expect(trades).toHaveLength(row.totalCount)
  // a hold that is let go is no refund
  const refunds = trades.filter((trade: Fields) => trade.txAmt < 0 && !['09', '13'].includes(trade.payWay))
  // Refunds are negative among the trades but positive in the book, hence the sign.
  expect(-fen(refunds, 'txAmt')).toBe(fen([row], 'totalRefundAmt'))
})

test('over a month a chain crosses the border of the first page', async () => {
  // `week` asks for 5000 rows, so both sides of the border arrive in one answer: index 19 is the
  // last of the first twenty, index 20 the next one.
  const rows = await book('getMercTradeSumRecord', { searchType: 1, orderTimeBegin: '20260215' })
  expect(rows[19].chainCustId).toBeTruthy()
  expect(rows[20].chainCustId).toBe(rows[19].chainCustId)
})

/**
 * The same week as above, in the older API's field names.
 */
const days = { ORDER_TIME_S: '20260310', ORDER_TIME_E: '20260316', CUST_ID: 'ALL', PAGENUM: '1', G_NumPerPag: '5000' }

test.each(['13800000001', '13800012001'])("the old withdrawals of %s are settlement's", async (account) => {
  await phone.signIn(account)
  const { totalTxAmt } = await ask('/core/appSettle/settleTotal', {
    actDatBegin: '2026-03-10',
    actDatEnd: '2026-03-16',
  })
  const { DATA: rows, TOTLE_TXAMT } = await phone.gm('632005', days)
  // Both APIs answer amounts as text, so the sum of the rows is brought back to two decimals
  // before it is compared.
  expect([TOTLE_TXAMT, (fen(rows, 'AMTSUM') / 100).toFixed(2)]).toEqual([totalTxAmt, totalTxAmt])

  const last = rows.at(-1)
  // "1" marks a merchant that is no longer bound; only the second account has one at the end of
  // its list.
  expect(last.YL_J_COST).toBe(account === '13800012001' ? '1' : '0')
  const records = await phone.gm('632014', { ...days, CUST_ID: `${last.CUST_ID},` })
  expect(fen(records.DATA, 'TXAMT')).toBe(fen([last], 'AMTSUM'))
  // An id that matches nothing has to give no rows, not the rows of all merchants.
  expect((await phone.gm('632005', { ...days, CUST_ID: 'nobody,' })).DATA).toEqual([])
})

test('an unbound store keeps its earlier trades', async () => {
  await phone.signIn('13800023001')
  const rows = await book('getMercTradeSumRecord', { searchType: 2 })
  expect(rows.map((row: Fields) => row.isUnbind)).toEqual(['0', '1'])
  expect(added(rows)).toEqual(added([await book('getMercTradeSum', { searchType: 1 })]))
  // The seeds move the given-up store's trades back by three days, so from the 14th to the 16th
  // only the kept store has any.
  const lately = await book('getMercTradeSumRecord', { searchType: 2, orderTimeBegin: '20260314' })
  expect(lately.map((row: Fields) => row.isUnbind)).toEqual(['0'])
})
