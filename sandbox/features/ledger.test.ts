// @vitest-environment node
import { afterAll, beforeEach, expect, test } from 'vitest'
import { openSandbox } from '../phone.ts'
import { des } from '../protocols/ciphers.ts'

/**
 * One sandbox serves all tests of the file, so whatever a test changes stays until the next reset.
 */
const phone = await openSandbox()
beforeEach(async () => {
  // The dates written in the tests hang on this moment: today is 16 March, and February is last
  // month.
  await phone.control('reset', { now: '2026-03-16T18:30:00+08:00' })
  await phone.signIn('13800000001')
})
afterAll(phone.close)

const [coffee, hardware, nightShop] = ['826440358010001', '826440358010014', '826440358010034'] as const

const data = async (path: string, p: object) => (await phone.call(path, p)).data
const home = async (custIdList: string) =>
  (await data('/core/appTrade/getHomeTradeUnity', { searchType: '1', custIdList })).tradeSum
const detail = (orderNo: string, day = '') =>
  data('/appTrade/getWaterDetail', { orderNo, tag: '11', orderTimeBegin: day, orderTimeEnd: day })

/**
 * An empty number becomes an empty list, which asks for all of the user's merchants, not for a
 * merchant without a number.
 */
const scopeOf = (custId: string) => ({ searchType: '1', custIdList: custId ? [custId] : [] })
const daysOf = (custId: string, orderTimeBegin: string, orderTimeEnd: string) =>
  data('/core/appTrade/getNewDailyMultiMrchTradeSumList', { ...scopeOf(custId), orderTimeBegin, orderTimeEnd })

/** The trades from one day's cut hour to that of the next. */
async function tradesOf(custId: string, from: string, to: string) {
  // The page is this large so that one answer holds all the rows; a window with more trades would
  // make the sums below fall short.
  const window = { orderTimeBegin: from, orderTimeEnd: to }
  return data('/appTrade/getTradeWaterList', { ...scopeOf(custId), ...window, currentPage: 1, pageSize: 9999 })
}

const checkPassword = (password = '123456') =>
  phone.call('/pay/billing/validatePassWord', { password: des.encrypt(password) })
/**
 * The merchant is fixed, so the order must be one of the coffee shop's.
 */
const refund = (orderNo: string, amount: string) =>
  phone.gm('635001', { ORDER_NO: orderNo, TAG: '2', REFUND_AMT: amount, AMT_FLAG: '', CUST_ID: coffee, STORE_ID: '' })

// Begin and end are the merchant's cut hours. An empty end means that the day stops at midnight,
// so the window closes at 23:59:59 of the same date instead of running into the next.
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
  // Adds whole fen, because yuan as floating numbers drift: 19.99 * 100 gives 1998.9999999999998,
  // which rounds to 1999.
  const sum = counted.reduce((total: number, row: { txAmt: string }) => total + Math.round(+row.txAmt * 100), 0)
  // The count takes all rows, holds included, while the amount leaves the holds out.
  expect(day).toMatchObject({ totalTxAmt: (sum / 100).toFixed(2), totalCount: rows.length })
})

test('the home page and the list tell the same', async () => {
  const month = await daysOf(coffee, '2026-03-01', '2026-03-16')
  // Both ends count, so 1 to 16 March makes 16 days. The newest comes first, which is why month[0]
  // stands for today below.
  expect(month).toHaveLength(16)
  const sum = await home(coffee)
  expect(sum).toMatchObject({
    scTime: '05',
    orderTimeBegin: '2026-03-16 05:00:00',
    orderTimeEnd: '2026-03-17 04:59:59',
    todayTotalTxAmt: month[0].totalTxAmt,
    todayTotalCount: month[0].totalCount,
  })
  const total = month.reduce((fen: number, day: { totalTxAmt: string }) => fen + Math.round(+day.totalTxAmt * 100), 0)
  expect(sum.monthTotalAmt).toBe((total / 100).toFixed(2))
})

test('a trade at 03:00 belongs to the day before, and is found by either day', async () => {
  // The window is a single second, so the seeded trades must have one at exactly 03:00:00; without
  // it the destructuring throws.
  const [{ orderNo, orderTime }] = await tradesOf(nightShop, '2026-03-16 03:00:00', '2026-03-16 03:00:00')
  expect(orderTime).toBe('2026-03-16 03:00:00')
  // One minute before this merchant's cut hour of 06:00, so the home page must still count 15
  // March as today.
  await phone.control('clock', { now: '2026-03-16T05:59:00+08:00' })
  const [day] = await daysOf(nightShop, '2026-03-15', '2026-03-15')
  expect(await home(nightShop)).toMatchObject({
    orderTimeBegin: '2026-03-15 06:00:00',
    todayTotalCount: day.totalCount,
  })

  // The 15th is the day that the trade is counted in, the 16th the date on its clock, and an empty
  // day sets no bounds. The 14th is neither, so nothing is found.
  for (const day of ['', '2026-03-15', '2026-03-16']) expect(await detail(orderNo, day)).toMatchObject({ orderNo })
  expect(await detail(orderNo, '2026-03-14')).toBeUndefined()
})

/** A payment of last month, larger than what the tests refund of it. */
async function oldPayment(): Promise<string> {
  const february = await tradesOf(coffee, '2026-02-01 05:00:00', '2026-02-28 23:59:59')
  // More than 20 yuan leaves room for the refunds of 5.00. Being last month's, the payment is in
  // neither of the current totals, so a fall in them can only come from the refund.
  return february.find((row: { txAmt: string }) => +row.txAmt > 20).orderNo
}

test('a refund is an order of its own and lowers all that it touches', async () => {
  const orderNo = await oldPayment()
  const look = async () => {
    const { todayTotalTxAmt, monthTotalAmt, todayTotalCount } = await home(coffee)
    const funds = await data('/pay/billing/balanceQuery', { custId: coffee })
    const { lastRefund } = await detail(orderNo)
    const { remainRefundAmt, remainRefundAmtMonth, cashAmt } = funds
    // The order matters: the expected differences further down are matched by position.
    const amounts = [todayTotalTxAmt, monthTotalAmt, remainRefundAmt, remainRefundAmtMonth, lastRefund, cashAmt]
    return { fen: amounts.map((amount) => Math.round(amount * 100)), todayTotalCount }
  }
  const before = await look()
  // One check of the password pays for one refund: the second refund at the end of this test is
  // turned away for want of a new check.
  await checkPassword()
  const { ORDER_FLOW_NO, ...answer } = await refund(orderNo, '5.00')
  expect(answer).toMatchObject({ RSPCOD: '000000', ORDER_TIME: expect.stringMatching(/^2026-03-16 18:30/) })

  const after = await look()
  // The refund raises the count although it lowers the amount, since it is a trade itself.
  expect(after.todayTotalCount).toBe(before.todayTotalCount + 1)
  // In fen, 5.00 yuan is 500. The balance falls by about 498, and a precision of -1 allows a
  // difference below 5, so 494 to 502 pass.
  const lower = before.fen.map((fen, i) => fen - after.fen[i]!)
  // the account gets the fee back
  expect(lower).toEqual([500, 500, 500, 500, 500, expect.closeTo(498, -1)])
  // The same refund is negative among the trades and positive among the refund records.
  expect(await detail(ORDER_FLOW_NO)).toMatchObject({ txAmt: '-5.00', oldOrderNo: orderNo, canRefund: '0' })
  const records = await data('/pay/billing/refundRecordQuery', { orderDate: '', custId: [coffee], storeIdList: [] })
  expect(records[0]).toMatchObject({ orderNo: ORDER_FLOW_NO, txAmt: '5.00' })
  expect((await refund(orderNo, '5.00')).RSPMSG).toBe('请先验证管理密码')
})

test('no refund of what is no amount, of nothing, or of too much', async () => {
  const orderNo = await oldPayment()
  const { lastRefund } = await detail(orderNo)
  await checkPassword()
  // The last amount is one fen more than what is left to refund.
  for (const amount of ['', 'abc', '0', '0.00', '-1', '1e1', '1.234', String(+lastRefund + 0.01)]) {
    // Only 150405 and 150406 will do. A 150404 would mean that a refused amount had used up the
    // password check, which must last until the full refund below.
    expect((await refund(orderNo, amount)).RSPCOD, amount).toMatch(/^15040[56]$/)
  }
  expect(await detail(orderNo)).toMatchObject({ lastRefund })
  expect((await refund(orderNo, lastRefund)).RSPCOD).toBe('000000')
  expect(await detail(orderNo)).toMatchObject({ lastRefund: '0.00', canRefund: '0' })
})

test('no refund without the password, the power or the quota', async () => {
  const orderNo = await oldPayment()
  expect((await checkPassword('654321')).code).toBe('150402')
  expect((await refund(orderNo, '5')).RSPCOD).toBe('150404')
  // The quota is in fen: 499 is one short of the 5 yuan asked for.
  await phone.control('set', { refundQuota: { day: 499, month: 50_000 } })
  await checkPassword()
  expect((await refund(orderNo, '5')).RSPMSG).toBe('退款额度不足')

  await phone.signIn('13800000004')
  await checkPassword()
  // 4 yuan is 400 fen and fits the quota of 499, and the password has been checked, so only the
  // missing power can be the cause.
  expect((await refund(orderNo, '4')).RSPCOD).toBe('150403')
})

test('a name stands for one customer of a merchant', async () => {
  const rows = await tradesOf(coffee, '2026-03-16 05:00:00', '2026-03-16 23:59:59')
  // Needs two of today's trades that have no customer yet, so that both links are made by this
  // test.
  const [first, second] = rows.filter((row: { customerId: string; tag: string }) => !row.customerId && row.tag === '2')
  const save = (row: { orderNo: string }, isCheck: string, phoneNo: string) => {
    const customer = { CUSTOMER_NAME: '黄先生', PHONE: phoneNo, ADDR: '', REMARKS: '', IS_CHECK: isCheck }
    return phone.gm('631020', { CUST_ID: coffee, ORDER_NO: row.orderNo, TAG: '2', ...customer })
  }
  const { INFO_ID } = await save(first, '0', '1')
  // The same name with another phone is not saved unasked: the answer is 000001 and the trade
  // stays without a customer.
  expect((await save(second, '0', '2')).RSPCOD).toBe('000001')
  expect(await detail(second.orderNo)).toMatchObject({ customerName: null })
  // With IS_CHECK "1" the name is confirmed as the same customer, so the number stays and the
  // later phone "2" replaces "1".
  expect(await save(second, '1', '2')).toMatchObject({ INFO_ID })
  expect(await detail(second.orderNo)).toMatchObject({ customerName: '黄先生', customerId: INFO_ID })
  expect(await phone.gm('631022', { CUSTOMER_ID: INFO_ID, CUST_ID: coffee })).toMatchObject({ PHONE: '2' })
})
