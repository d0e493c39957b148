// @vitest-environment node
import { expect, test } from 'vitest'
import { total } from '../data/trades.ts'
import { openSandbox } from '../phone.ts'

const { call, data } = await openSandbox({ account: '13800000001', onlyReads: true })

/**
 * Yuan texts become whole fen, so that sums can be compared exactly.
 */
const fen = ({ totalTxAmt }: { totalTxAmt: string }) => Math.round(+totalTxAmt * 100)
const ask = (path: string, query: object) => data(`/core/appReport/${path}`, query)

test.each([[[]], [['826440358010001']]])('sums, channels, trend, table and the home agree for %j', async (ids) => {
  const scope = { searchType: '1', custIdList: ids }
  // `reportDs` has to name the last period of the span, which here is the only one.
  const month = { ...scope, reportType: 'M', orderTimeBegin: '20260301', orderTimeEnd: '20260331', reportDs: '202603' }
  const sums = await ask('getMercReportSum', month)
  const trends = await ask('getMercTradeReport', month)
  // The same month asked for by day gives 31 rows, the latest first, so index 15 is the 16th.
  const days = await ask('getMercTradeSumRecod', { ...month, reportType: 'D', reportDs: '20260331' })
  const { tradeSum } = await data('/core/appTrade/getHomeTradeUnity', scope)

  expect(sums.totalTxAmt).toBe(tradeSum.monthTotalAmt)
  const others = [sums.payTypeReportVoList, trends.revenueReportVoList.slice(-1), days]
  // The shares by channel, the last month of the trend and the daily rows each have to add up to
  // the month's own total.
  expect(others.map((rows) => total(rows.map(fen)))).toEqual(Array(3).fill(fen(sums)))
  expect(days[15]).toMatchObject({ reportTime: '20260316', totalTxAmt: tradeSum.todayTotalTxAmt })
  const { totalCustomerCount, newCustomerCount } = trends.customerReportVoList.at(-1)
  expect(newCustomerCount).toBeGreaterThan(totalCustomerCount / 20)
})

test.each([
  ['2025071', '000000'],
  ['2025072', '000000'],
  ['2025073', '250001'],
])('the week of Monday the 7th, asked for as %s: %s', async (reportDs, code) => {
  // Monday the 7th gives floor(7 / 7) + 1 = 2 and floor(6 / 7) + 1 = 1, so weeks 2 and 1 of July
  // are both accepted, and 3 is not.
  const week = { reportType: 'W', orderTimeBegin: '2025-07-07', orderTimeEnd: '2025-07-13', reportDs }
  expect((await call('/core/appReport/getMercReportSum', week)).code).toBe(code)
})
