// @vitest-environment node
import { expect, test } from 'vitest'
import { openSandbox } from '../phone.ts'
import { des } from '../protocols/ciphers.ts'

/**
 * One sandbox serves the whole file. `data` yields an answer's contents, while `phone.call` and
 * `phone.gm` leave the code in view, so the tests use those where they expect a refusal.
 */
const phone = await openSandbox({ account: '13800000001' })
const { data } = phone

const coffee = '826440358010001'
const scope = { searchType: '1', custIdList: [coffee] }

const detail = (orderNo: string) => data('/appTrade/getWaterDetail', { orderNo, tag: '11' })

/**
 * The right password is the default. The answer comes back whole, so a test can also look at the
 * code of a refusal.
 */
const checkPassword = (password = '123456') =>
  phone.call('/pay/billing/validatePassWord', { password: des.encrypt(password) })
/**
 * The 635001 handler reads the merchant from the trade itself, not from `CUST_ID`.
 */
const refund = (orderNo: string, amount: string) =>
  phone.gm('635001', { ORDER_NO: orderNo, TAG: '2', REFUND_AMT: amount, AMT_FLAG: '', CUST_ID: coffee, STORE_ID: '' })

/** A payment of last month, larger than what the tests refund of it. */
async function oldPayment(): Promise<string> {
  const window = { orderTimeBegin: '2026-02-01 05:00:00', orderTimeEnd: '2026-02-28 23:59:59' }
  const february = await data('/appTrade/getTradeWaterList', { ...scope, ...window, pageSize: 100 })
  // More than 20 yuan leaves room for the refunds of 5.00, and it passes over refunds, whose
  // amounts are negative.
  return february.find((row: { txAmt: string }) => +row.txAmt > 20).orderNo
}

test('a refund is an order of its own and lowers all that it touches', async () => {
  const orderNo = await oldPayment()
  // Reads the same six amounts before and after a refund, in a fixed order, so that they can be
  // subtracted by index. They are rounded to fen because the answers give yuan with decimals.
  const look = async () => {
    const { todayTotalTxAmt, monthTotalAmt, todayTotalCount } = (await data('/core/appTrade/getHomeTradeUnity', scope))
      .tradeSum
    const funds = await data('/pay/billing/balanceQuery', { custId: coffee })
    const { lastRefund } = await detail(orderNo)
    const { remainRefundAmt, remainRefundAmtMonth, cashAmt } = funds
    const amounts = [todayTotalTxAmt, monthTotalAmt, remainRefundAmt, remainRefundAmtMonth, lastRefund, cashAmt]
    return { fen: amounts.map((amount) => Math.round(amount * 100)), todayTotalCount }
  }
  const before = await look()
  await checkPassword()
  const { ORDER_FLOW_NO, ...answer } = await refund(orderNo, '5.00')
  expect(answer).toMatchObject({ RSPCOD: '000000', ORDER_TIME: expect.stringMatching(/^2026-03-16 18:30/) })

  const after = await look()
  expect(after.todayTotalCount).toBe(before.todayTotalCount + 1)
  // A fall comes out positive: 5.00 yuan less is 500. For the account, the precision of -1 accepts
  // anything less than 5 fen away from 498.
  const lower = before.fen.map((fen, i) => fen - after.fen[i]!)
  // the account gets the fee back
  expect(lower).toEqual([500, 500, 500, 500, 500, expect.closeTo(498, -1)])
  expect(await detail(ORDER_FLOW_NO)).toMatchObject({ txAmt: '-5.00', oldOrderNo: orderNo, canRefund: '0' })
  // An empty `orderDate` means today, and an empty store list lets `custId` decide. The record
  // shows 5.00 where the detail shows -5.00, because the record list turns the sign round.
  const records = await data('/pay/billing/refundRecordQuery', { orderDate: '', custId: [coffee], storeIdList: [] })
  expect(records[0]).toMatchObject({ orderNo: ORDER_FLOW_NO, txAmt: '5.00' })
  // The first refund has used up the password check, so the second stops before its amount is
  // looked at.
  expect((await refund(orderNo, '5.00')).RSPMSG).toBe('请先验证管理密码')
})

test('no refund of what is no amount, of nothing, or of too much', async () => {
  const orderNo = await oldPayment()
  const { lastRefund } = await detail(orderNo)
  await checkPassword()
  // '0' and '0.00' are well formed but come to nothing; '1e1' would be 10 to `Number`, yet the
  // pattern refuses it. Only the last amount, one fen over what is left, gets 150406.
  for (const amount of ['', 'abc', '0', '0.00', '-1', '1e1', '1.234', String(+lastRefund + 0.01)]) {
    expect((await refund(orderNo, amount)).RSPCOD, amount).toMatch(/^15040[56]$/)
  }
  expect(await detail(orderNo)).toMatchObject({ lastRefund })
  // The single password check above still holds here, since a refused refund does not use it up.
  expect((await refund(orderNo, lastRefund)).RSPCOD).toBe('000000')
  expect(await detail(orderNo)).toMatchObject({ lastRefund: '0.00', canRefund: '0' })
})

test('no refund without the password, the power or the quota', async () => {
  const orderNo = await oldPayment()
  expect((await checkPassword('654321')).code).toBe('150402')
  expect((await refund(orderNo, '5')).RSPCOD).toBe('150404')
  // Quotas are in fen: 499 is one short of the 500 that 5 yuan makes.
  await phone.control('set', { refundQuota: { day: 499, month: 50_000 } })
  await checkPassword()
  expect((await refund(orderNo, '5')).RSPMSG).toBe('退款额度不足')

  await phone.signIn('13800000004')
  await checkPassword()
  expect((await refund(orderNo, '4')).RSPCOD).toBe('150003')
  await phone.control('change', { table: 'users', where: { loginName: '13800000004' }, to: { roleIds: ['A05'] } })
  // The payment is not of today, so without the refund power even the estimate is refused, though
  // it asks for neither password nor quota.
  expect((await phone.call('/pay/billing/amountEstimate', { orderNo })).code).toBe('150403')
})

test('the older API takes the same password, for one refund', async () => {
  const orderNo = await oldPayment()
  expect((await phone.gm('660094', { MPWD: '654321' })).RSPCOD).toBe('150402')
  await phone.gm('660094', { MPWD: '123456' })
  // The entries are awaited one after the other, so the first refund has spent the approval before
  // the second is sent.
  expect([(await refund(orderNo, '1')).RSPCOD, (await refund(orderNo, '1')).RSPCOD]).toEqual(['000000', '150404'])
})
