// @vitest-environment node
import { expect, test } from 'vitest'
import { openSandbox } from '../phone.ts'

const { gm, data } = await openSandbox({ account: '13800000001' })

const CUST_ID = '826440358010001'
/**
 * Each call needs a fresh code, as one that was taken is refused the next time.
 */
const collect = (DATA: string, more = {}) => gm('620003', { CUST_ID, STORE_ID: '', TXAMT: '15.50', DATA, ...more })

async function takenToday() {
  const { tradeSum } = await data('/core/appTrade/getHomeTradeUnity', { searchType: '1', custIdList: [CUST_ID] })
  // Rounded to whole fen, to match the 1550 that "15.50" becomes.
  return Math.round(tradeSum.todayTotalTxAmt * 100)
}

test.each([
  ['8', '000000', 1550],
  ['9', '631102', 0],
  ['5', '631102', 0],
  ['4', '631102', 0],
])('a code that ends in %s counts only once it has paid', async (end, code, taken) => {
  const before = await takenToday()
  const { RSPCOD, ORDER_NO, TXAMT } = await collect(`130000000${end}`)
  expect([RSPCOD, TXAMT]).toEqual(['222222', '1550'])
  const query = async () => (await gm('631003', { CUST_ID, ORDER_NO })).RSPCOD
  // The first query leaves the order waiting and the takings unchanged; the second decides it. For
  // a code ending in "4" the refund then cancels out the trade, so nothing is added.
  expect([await query(), await takenToday()]).toEqual(['222222', before])
  expect([await query(), await takenToday()]).toEqual([code, before + taken])
})

test('what is refused takes nothing', async () => {
  // Ends in "1" and is paid at once, so its second use below is refused. The other code can be
  // tried three times because a refusal does not use it up.
  await collect('1300000001')
  const before = await takenToday()
  const refused = [
    await collect('1300000001'),
    await collect('1300000002', { TXAMT: '0.00' }),
    await collect('1300000002', { CUST_ID: 'another' }),
    await collect('1300000002', { STORE_ID: 'another' }),
  ]
  expect(refused.map(({ RSPCOD }) => RSPCOD)).toEqual(['620106', '620101', '620102', '620104'])
  expect(await takenToday()).toBe(before)
})
