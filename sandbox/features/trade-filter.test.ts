// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../answers.ts'
import { openSandbox } from '../phone.ts'

const phone = await openSandbox({ account: '13800000001', onlyReads: true })
const { data } = phone

const [coffee, hardware] = ['826440358010001', '826440358010014']
/**
 * The window begins and ends at the merchant's cut hour, 05, so it holds whole business days.
 */
const month = { orderTimeBegin: '2026-02-15 05:00:00', orderTimeEnd: '2026-03-17 04:59:59' }
/**
 * The case is spread last, so it can replace a default, or clear one by giving undefined.
 */
const found = (p: object) =>
  data('/core/appTrade/getDailyTradeWaterSumList', { searchType: '1', custIdList: [coffee], ...month, ...p })
/**
 * The page is large enough to hold the month, since the tests compare whole lists.
 */
const trades = (p: object): Promise<Fields[]> =>
  data('/appTrade/getTradeWaterList', { searchType: '1', custIdList: [coffee], ...month, pageSize: 5000, ...p })
/**
 * Amounts are rounded to whole fen one by one, so the sums can be compared exactly.
 */
const fen = (rows: Fields[], field: string) => rows.reduce((sum, row) => sum + Math.round(row[field] * 100), 0)

// Each filter stands beside a test on the finished row that must pick the same trades. The two
// need not look alike: channel "3" covers the tags 3, 4 and 5, a cashier's code stands for a
// store, and the scope may be a number.
test.each<[object, (row: Fields) => boolean]>([
  [{ payChannelList: ['3', '12'] }, (row) => ['3', '4', '5', '12'].includes(row.tag)],
  [{ tranTypeList: ['3'] }, (row) => row.txAmt < 0],
  [{ cashNoList: ['SY000002'] }, (row) => row.storeName === '二楼包间' && row.terName],
  [{ equipmentCodeList: ['MP20260417'] }, (row) => row.codeNo === 'MP20260417'],
  [{ customerName: '林' }, (row) => row.customerName?.includes('林')],
  [{ isTermFee: '1' }, (row) => row.isTermFee === '1'],
  [{ isTermFee: '0' }, (row) => row.isTermFee === '0'],
  [{ searchType: 2, storeIdList: ['MD2601001'] }, (row) => row.storeId === 'MD2601001'],
  [{ orderTimeBegin: '20260310120000' }, (row) => row.orderTime >= '2026-03-10 12'],
])('%j finds just its trades, which add up to its days and its totals', async (p, fits) => {
  const [all, rows, sums] = await Promise.all([trades({}), trades(p), found(p)])
  // The expected rows come from the unfiltered list, so this checks their order as well.
  expect(rows).toEqual(all.filter(fits))
  // These two bounds catch a filter that finds nothing, and one that is ignored, which would
  // return the whole month.
  expect(rows.length).toBeGreaterThan(0)
  expect(rows.length).toBeLessThan(all.length)
  expect(sums.totalCount).toBe(rows.length)
  expect(fen([sums], 'totalTxAmt')).toBe(fen(rows, 'txAmt'))
  // The days must add up to the same amount as the trades, so none is lost when they are grouped.
  expect(fen(sums.multiMrchTradeDaySumVoList, 'totalTxAmt')).toBe(fen(rows, 'txAmt'))
})

test.each([
  [{ orderStatusList: ['2'] }, '普通刷卡 撤销 退款'],
  [{ orderStatusList: ['4'] }, '扫码牌微信支付'],
  [{ tranTypeList: ['2'] }, '撤销'],
  [{ tranTypeList: ['4'] }, '担保 预授权'],
  [{ tranTypeList: ['5'] }, '担保撤销 预授权撤销'],
  [{ tranTypeList: ['6'] }, '担保完成 预授权完成'],
  [{ tranTypeList: ['7'] }, '担保完成撤销 预授权完成撤销'],
])('of the rare trades, %j finds %s', async (p, names) => {
  const rows = await trades({ custIdList: [hardware], ...p })
  // As sets, the names must match both ways: each one has to occur, and no other may.
  expect(new Set(rows.map((row) => row.payWayName))).toEqual(new Set(names.split(' ')))
})

test('a cashier is found without a scope; without its stores a merchant may have nothing', async () => {
  const all = await found({})
  // The undefined values clear the default scope and merchants, so that only the cashier narrows
  // the search.
  const ofClerk = await found({ searchType: undefined, custIdList: undefined, waiterLoginList: ['13800000004'] })
  expect(ofClerk.totalCount).toBeGreaterThan(0)
  expect(ofClerk.totalCount).toBeLessThan(all.totalCount)
  expect(all).toMatchObject({ isScSum: '0', scTime: '05' })
  // With nothing found the totals are still given, as zeros.
  expect(await found({ includeStore: '0' })).toMatchObject({ totalCount: 0, totalTxAmt: '0.00' })
})

test('both pickers of staff list the same people, with all their merchants', async () => {
  const rows: Fields[] = await data('/merchantStaff/staffList', { custIds: [coffee], typeFlag: '0', pageSize: 100 })
  const { WAITER_GRP } = await phone.gm('637002', { QUERY_CUST_IDS: coffee, PageNum: '1', G_NumPerPag: '100' })
  // The arrays must agree in length and order too, not just in the people they hold.
  expect(WAITER_GRP).toMatchObject(rows.map((row) => ({ WAITER_LOGIN: row.loginName, CUST_INFO: row.busName })))
  // Only one merchant was asked for, yet all five are named: the filter picks the people but does
  // not shorten their merchants.
  expect(rows.find((row) => row.loginName === '13800000003')!.busName.split('、')).toHaveLength(5)
})
