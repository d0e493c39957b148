// @vitest-environment node
import { expect, test } from 'vitest'
import { openSandbox } from '../phone.ts'

const phone = await openSandbox({ account: '13800000001' })
const { data } = phone

/**
 * The three differ in their cut hour: 05 for `coffee`, 00 for `hardware` and 06 for `nightShop`.
 */
const [coffee, hardware, nightShop] = ['826440358010001', '826440358010014', '826440358010034'] as const

const home = async (custIdList: string) =>
  (await data('/core/appTrade/getHomeTradeUnity', { searchType: '1', custIdList })).tradeSum
/**
 * The same day serves as begin and end. Left empty, the order is looked up by its number alone.
 */
const detail = (orderNo: string, day = '') =>
  data('/appTrade/getWaterDetail', { orderNo, tag: '11', orderTimeBegin: day, orderTimeEnd: day })

/**
 * No merchant gives an empty list, which stands for all merchants of the user.
 */
const scopeOf = (custId: string) => ({ searchType: '1', custIdList: custId ? [custId] : [] })
const daysOf = (custId: string, orderTimeBegin: string, orderTimeEnd: string) =>
  data('/core/appTrade/getNewDailyMultiMrchTradeSumList', { ...scopeOf(custId), orderTimeBegin, orderTimeEnd })

/** The trades from one day's cut hour to that of the next. */
async function tradesOf(custId: string, from: string, to: string) {
  const window = { orderTimeBegin: from, orderTimeEnd: to }
  return data('/appTrade/getTradeWaterList', { ...scopeOf(custId), ...window, currentPage: 1, pageSize: 9999 })
}

// The last two columns are the business day in clock times: from the cut hour to one second before
// it on the next day. An empty end means that the day closes at midnight.
test.each([
  ['one merchant', coffee, '05:00:00', '04:59:59'],
  ['a merchant of the night', nightShop, '06:00:00', '05:59:59'],
  ['every state of a trade', hardware, '00:00:00', ''],
  ['all merchants', '', '00:00:00', ''],
])('the sum of a day is that of its trades: %s', async (_, custId, begin, end) => {
  const [day] = await daysOf(custId, '2026-03-15', '2026-03-15')
  const rows = await tradesOf(custId, `2026-03-15 ${begin}`, end ? `2026-03-16 ${end}` : '2026-03-15 23:59:59')
  // holds show their amount, but nothing has been taken
  const counted = rows.filter((row: { payWay: string }) => !['07', '09', '11', '13'].includes(row.payWay))
  // Amounts come as text and are added in whole fen, then turned back into text with two decimals.
  const sum = counted.reduce((total: number, row: { txAmt: string }) => total + Math.round(+row.txAmt * 100), 0)
  // Holds are left out of the amount but not out of the count, which is why the count is taken
  // from `rows` and the sum from `counted`.
  expect(day).toMatchObject({ totalTxAmt: (sum / 100).toFixed(2), totalCount: rows.length })
})

test('the home page and the list tell the same', async () => {
  // Days come newest first, so `month[0]` is the 16th, the same day that the home page calls
  // today.
  const month = await daysOf(coffee, '2026-03-01', '2026-03-16')
  expect(month).toHaveLength(16)
  const sum = await home(coffee)
  expect(sum).toMatchObject({
    scTime: '05',
    orderTimeBegin: '2026-03-16 05:00:00',
    orderTimeEnd: '2026-03-17 04:59:59',
    todayTotalTxAmt: month[0].totalTxAmt,
    todayTotalCount: month[0].totalCount,
  })
  // The month on the home page must equal its business days added up, today included.
  const total = month.reduce((fen: number, day: { totalTxAmt: string }) => fen + Math.round(+day.totalTxAmt * 100), 0)
  expect(sum.monthTotalAmt).toBe((total / 100).toFixed(2))
})

test('a trade at 03:00 belongs to the day before, and is found by either day', async () => {
  // The window is a single second with both ends counted, so it finds the trade at exactly
  // 03:00:00.
  const [{ orderNo, orderTime }] = await tradesOf(nightShop, '2026-03-16 03:00:00', '2026-03-16 03:00:00')
  expect(orderTime).toBe('2026-03-16 03:00:00')
  // One minute before the cut hour of 06 the shop's business day is still the 15th, so the home
  // page must show that day as today.
  await phone.control('clock', { now: '2026-03-16T05:59:00+08:00' })
  const [day] = await daysOf(nightShop, '2026-03-15', '2026-03-15')
  expect(await home(nightShop)).toMatchObject({
    orderTimeBegin: '2026-03-15 06:00:00',
    todayTotalCount: day.totalCount,
  })

  // Found without a day, by its business day (the 15th) and by its calendar day (the 16th). The
  // 14th is neither, so it finds nothing.
  for (const day of ['', '2026-03-15', '2026-03-16']) expect(await detail(orderNo, day)).toMatchObject({ orderNo })
  expect(await detail(orderNo, '2026-03-14')).toBeUndefined()
})

test('a name stands for one customer of a merchant', async () => {
  const rows = await tradesOf(coffee, '2026-03-16 05:00:00', '2026-03-16 23:59:59')
  // Two trades that have no customer yet are needed, so that a link seen later can only come from
  // the saves below.
  const [first, second] = rows.filter((row: { customerId: string; tag: string }) => !row.customerId && row.tag === '2')
  const save = (row: { orderNo: string }, isCheck: string, phoneNo: string) => {
    const customer = { CUSTOMER_NAME: '黄先生', PHONE: phoneNo, ADDR: '', REMARKS: '', IS_CHECK: isCheck }
    return phone.gm('631020', { CUST_ID: coffee, ORDER_NO: row.orderNo, TAG: '2', ...customer })
  }
  const { INFO_ID } = await save(first, '0', '1')
  // The name is already taken by the customer just saved, and the phone number differs. With
  // IS_CHECK "0" this is only reported, and the next line shows that the trade was left without a
  // customer.
  expect((await save(second, '0', '2')).RSPCOD).toBe('000001')
  expect(await detail(second.orderNo)).toMatchObject({ customerName: null })
  // With "1" the save goes through, but makes no second customer: the trade joins the first one,
  // under the same id.
  expect(await save(second, '1', '2')).toMatchObject({ INFO_ID })
  expect(await detail(second.orderNo)).toMatchObject({ customerName: '黄先生', customerId: INFO_ID })
  // The customer now has the phone number of the later save, so confirming also updates what was
  // stored.
  expect(await phone.gm('631022', { CUSTOMER_ID: INFO_ID, CUST_ID: coffee })).toMatchObject({ PHONE: '2' })
})
