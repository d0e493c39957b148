// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../../handlers.ts'
import { openSandbox } from '../../phone.ts'

const phone = await openSandbox({ account: '13800000001' })
const { data } = phone

/**
 * The page size stands before `...p`, so a test can override it, as the ledger test does. It has
 * to be large, because sums over a first page only would not match the totals.
 */
const settle = (name: string, p: object) => data(`/core/appSettle/${name}`, { pageSize: 1000, ...p })
const manage = (name: string, p: object) => data(`/risk/mhtD0Manage/${name}`, p)
/**
 * Each row is rounded to whole fen before adding, since products such as 1.1 * 100 are not exact
 * in floating point. Counts are scaled by 100 as well, which does no harm as both sides of a
 * comparison are.
 */
const fen = (rows: Fields[], field: string) => rows.reduce((sum, row) => sum + Math.round(row[field] * 100), 0)

/**
 * Takes the first merchant the keyword finds, so a name must be specific enough to bring the
 * intended one first. The row is fetched anew at each call and shows the current balance.
 */
async function shop(name: string): Promise<Fields> {
  const [{ custId }] = await data('/mhtmanger/queryAppMerchantList', { keyword: name })
  return (await settle('getWithdrawList', { custIdList: [custId] }))[0]
}

test.each([
  [{ custIdList: [] }],
  [{ custIdList: [''], settleStatusList: ['2', '13'] }],
  [{ custIdList: ['826440358010001', '826440358010014'], settleWayList: ['1', '8'], settleStatusList: [] }],
])('totals, merchant sums, day sums and records agree: %j', async (filter) => {
  const p = { ...filter, actDatBegin: '2026-03-10', actDatEnd: '2026-03-16' }
  const totals = await settle('settleTotal', p)
  const records = await settle('getSettleList', p)
  // Keeps the comparison from passing on empty results, where all sums would agree at zero.
  expect(records.length).toBeGreaterThan(3)
  expect([fen(records, 'txAmt'), records.length]).toEqual([fen([totals], 'totalTxAmt'), +totals.totalCount])
  for (const list of ['getPeriodEachMrchSettleSumList', 'getDailyEachMrchSettleSumList']) {
    const rows = await settle(list, p)
    for (const sum of Object.keys(totals)) expect(fen(rows, sum), `${list} ${sum}`).toBe(fen([totals], sum))
  }
})

// The two fees stand for the two ways of charging: 0.10 percent of 1000.00 is 1.00, and the flat
// rate of 300 fen is 3.00.
test.each([
  ['拾光咖啡南山店', '1.00'],
  ['金源珠宝', '3.00'],
])('a withdrawal of %s lowers the one balance, and stands in records and ledger', async (name, fee) => {
  const { custId, cashAcBal } = await shop(name)
  const estimate = await manage('expectWithDrawFee', { custId, txAmt: '1000' })
  expect(estimate).toEqual({ fee, netMoney: (1000 - +fee).toFixed(2) })
  // Spreading the estimate sends its `netMoney` back, which the withdrawal compares with its own
  // calculation.
  expect((await data('/pay/billing/withdraw', { custId, txAmt: '1000', ...estimate })).rspCod).toBe('000000')

  // The balance falls by the full 1000, because the fee is taken out of the amount and not added
  // to it.
  const left = (cashAcBal - 1000).toFixed(2)
  expect((await settle('getWithdrawDetail', { custId })).cashAcBal).toBe(left)
  expect((await data('/pay/billing/balanceQuery', { custId })).cashAmt).toBe(left)
  const [entry] = await settle('getAccountList', { custId })
  expect(entry).toMatchObject({ tag: '10', orderStatus: '01', txAmt: '-1000.00' })
  // A function, because the record is read twice with only the clock moved in between: at 18:30 it
  // is still under way, at 18:32 it has succeeded. The dates are needed since the detail is looked
  // up within the filter.
  const record = () =>
    settle('geSettleDetail', { casOrderNo: entry.orderNo, actDatBegin: '2026-03-16', actDatEnd: '2026-03-16' })
  await phone.control('clock', { now: '2026-03-16T18:30:00+08:00' })
  expect(await record()).toMatchObject({ settleStatus: '0', netrAmt: estimate.netMoney, tFee: fee })
  await phone.control('clock', { now: '2026-03-16T18:32:00+08:00' })
  expect((await record()).settleStatus).toBe('1')
})

test.each(['新桥五金', '小满书屋'])("%s's ledger leads from its opening amount to its balance", async (name) => {
  const { custId, cashAcBal } = await shop(name)
  const entries: Fields[] = await settle('getAccountList', { custId, pageSize: 10_000 })
  // "12" marks a failed withdrawal, whose money never left the account. The rest must lead from
  // 500000 fen, that is 5000.00, to the balance.
  const notFailed = entries.filter(({ orderStatus }) => orderStatus !== '12')
  expect(500_000 + fen(notFailed, 'txAmt')).toBe(Math.round(cashAcBal * 100))
})

test('no withdrawal of too much, without the function, or from a stranger', async () => {
  const withdraw = ({ custId }: Fields) => phone.call('/pay/billing/withdraw', { custId, txAmt: '1', netMoney: '1.00' })
  const empty = await shop('小满书屋')
  expect(empty.cashAcBal).toBe('0.00')
  // Seven digits directly before the point: large balances carry no thousands separators.
  expect((await shop('金源珠宝')).cashAcBal).toMatch(/^\d{7}\./)
  // Too little balance is told inside a successful answer, so the message is read from `data`; the
  // two refusals below are codes of the answer itself.
  expect((await withdraw(empty)).data.rspMsg).toBe('可提现余额不足')
  expect((await withdraw(await shop('后海店'))).code).toBe('150510')
  expect((await withdraw({ custId: '826440358020001' })).code).toBe('150001')
})

test('only a face that has passed opens withdrawal, in list and settings alike', async () => {
  const { custId } = await shop('后海店')
  const { termId } = await data('/mhtmanger/getFaceAuthUrl', { custId })
  // Tried before the check has passed, which must neither open anything nor spoil the same
  // `termId` for the second try.
  expect((await manage('faceOpenD0', { custId, termNo: termId })).authResult).toBe('0')
  await phone.control('faceCheck', { termId, passed: true })
  expect((await manage('faceOpenD0', { custId, termNo: termId })).authResult).toBe('1')
  expect((await manage('faceOpenD0PreCheck', { custId })).authResult).toBe('1')
  expect((await shop('后海店')).t0D0).toBe('0')
  expect(await manage('queryMhtSettleCfg', { custId })).toMatchObject({ t0d0: '0', txType: '01' })
})

test('an application of a code-plate merchant is kept, and taken once', async () => {
  const { custId } = await shop('阿芳花艺')
  const apply = async () => (await phone.call('/risk/mhtD0Manage/codePlateMhtD0Apply', { custId })).code
  expect((await manage('applyD0', { custId })).orApply).toBe('1')
  // The second application meets the first one in status "01"; only a rejected one may be
  // repeated.
  expect([await apply(), await apply()]).toEqual(['000000', '150523'])
  expect((await manage('applyD0', { custId })).orApply).toBe('2')
  expect((await manage('queryCodePlateMhtD0Apply', { custId })).status).toBe('01')
})
