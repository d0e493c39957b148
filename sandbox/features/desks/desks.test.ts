// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../../handlers.ts'
import { openSandbox } from '../../phone.ts'

/**
 * The tests count on each starting anew from here: the last one signs nobody in and expects a time
 * of 18:3x, though the tests before it sign in others and set the clock to 18:40.
 */
const phone = await openSandbox({ account: '13800000001' })
const { call, data, gm } = phone

const coffee = '826440358010001'
const hardware = '826440358010014'

const desks = (p: Fields): Promise<Fields[]> => data('/equipMerc/getEquipCashDeviceList', p)
const records = (p: Fields): Promise<Fields[]> => data('/core/app/cash/change/record', p)
/**
 * Sums are compared as whole numbers. Rounding is needed because 0.29 * 100 gives
 * 28.999999999999996.
 */
const fen = (yuan: string) => Math.round(Number(yuan) * 100)

test('the kinds of a receipt add up to its totals, and the flow of its window shows the same but for holds', async () => {
  const [record] = await records({ custId: hardware })
  // The two totals must be taken out by name: they end in Sum and Count as well and would
  // otherwise be added to their own parts.
  const { allTxnSum, allCount, cashNo, startTime, changeTime, ...kinds } = record!
  const valuesOf = (ending: string) => Object.keys(kinds).flatMap((key) => (key.endsWith(ending) ? kinds[key] : []))
  // One sum for each kind that sumsOf knows. The ending matches both spellings, such as tTxnSum
  // and eSum.
  expect(valuesOf('Sum')).toHaveLength(12)
  expect(valuesOf('Sum').reduce((sum, yuan) => sum + fen(yuan), 0)).toBe(fen(allTxnSum))
  expect(valuesOf('Count').reduce((sum, count) => sum + Number(count), 0)).toBe(Number(allCount))
  expect(kinds).toMatchObject({
    preTxnSum: '480.00',
    preBackTxnSum: '-480.00',
    dbCount: '1',
    dbBackCount: '1',
    cancelCount: '2',
  })

  // The receipt's own desk and times, so that both answers look at the same stretch of trades.
  const window = { custIdList: [hardware], cashNoList: [cashNo], orderTimeBegin: startTime, orderTimeEnd: changeTime }
  // The flow also counts holds, which a receipt leaves out. They raise the count by 6 and leave
  // the sum alone.
  expect(await data('/appTrade/tradeTotal', window)).toMatchObject({
    totalTxAmt: allTxnSum,
    totalCount: Number(allCount) + 6,
  })
})

test('a shift is paid out once, and the next begins a second after it', async () => {
  await phone.signIn('13800000002')
  const { custId, cashId: cashNo } = (await desks({}))[0]!
  const balance = async () => fen((await data('/core/appSettle/getWithdrawDetail', { custId })).cashAcBal)
  // Read before the first hand-over, since that one already lowers the balance.
  const before = await balance()

  const { batchId } = await data('/pay/cashChange/save', { custId, cashNo, isCheck: '1' })
  const { startTime, changeTime } = (await records({ custId, cashNo, batchId }))[0]!
  const sums = await data('/appTrade/tradeTotal', {
    cashNoList: [cashNo],
    orderTimeBegin: startTime,
    orderTimeEnd: changeTime,
  })
  // What is paid out is the net: the shift's sum less its fees.
  const paid = fen(sums.totalTxAmt) - fen(sums.totalFee)
  // Without this check a shift that took nothing would let the last comparison pass and prove
  // little.
  expect(paid).toBeGreaterThan(0)
  // changeTime is the shift's last second, so the next one starts 1000 milliseconds later.
  expect(Date.parse((await desks({ cashNo }))[0]!.startTime) - Date.parse(changeTime)).toBe(1000)

  await data('/pay/cashChange/save', { custId, cashNo, isCheck: '1' })
  // The second hand-over closes a shift without takings. The balance has therefore fallen by the
  // first amount only.
  expect(await balance()).toBe(before - paid)
})

// Each row holds the words for the title, the account, the store named in the payment, and how
// many payments the desk should count.
test.each([
  ['a clerk of the merchant', '13800000004', '', 1],
  ['the administrator of its store', '13800000010', 'MD2601001', 1],
  ['a clerk in another store', '13800000004', 'MD2601002', 0],
  ['the owner', '13800000001', 'MD2601001', 0],
])('what %s collects in the app, on the receipt of a desk and in its flow', async (_, account, STORE_ID, count) => {
  await phone.signIn(account)
  const at = { custId: coffee, cashNo: 'SY000001' }
  // The save answers with a batchId. Spread into the query, it picks exactly the shift just
  // closed.
  const handOver = async () => (await records({ ...at, ...(await data('/pay/cashChange/save', at)) }))[0]!
  // Closes whatever the desk took earlier, so that the next receipt can hold nothing but the
  // payment below.
  await handOver()
  // A new shift starts one second after the hand-over. Without moving the clock, the payment could
  // fall before that start and be missed.
  await phone.control('clock', { now: '2026-03-16T18:40:00+08:00' })
  await gm('620003', { CUST_ID: coffee, STORE_ID, TXAMT: '12.50', DATA: '134567890123456780' })

  const { startTime: orderTimeBegin, changeTime: orderTimeEnd, storeId, ...receipt } = await handOver()
  // Zeros are expected as text too: '0.00' and '0' on the receipt, but the number 0 as the flow's
  // count.
  const [sum, n] = count ? ['12.50', '1'] : ['0.00', '0']
  expect(receipt).toMatchObject({ allTxnSum: sum, allCount: n, tTxnSum: sum, tCount: n })
  const flow = { custIdList: [coffee], storeIdList: [storeId], cashNoList: [at.cashNo], orderTimeBegin, orderTimeEnd }
  expect(await data('/appTrade/tradeTotal', flow)).toMatchObject({ totalTxAmt: sum, totalCount: count })
})

test('a disabled desk has no shift to hand over', async () => {
  await phone.signIn('13800024001')
  // Status '0' selects the disabled desks.
  const { custId, cashId } = (await desks({ status: '0' }))[0]!
  expect((await call('/pay/cashChange/save', { custId, cashNo: cashId })).code).toBe('152410')
})

test('a save moves devices and clerks from their desks, in both APIs; fixed cashiers are ignored', async () => {
  const [hall] = await desks({ custCodeList: [coffee] })
  const devices: Fields[] = await data('/equip/getEquipCashRelaDeviceList', { custId: coffee })
  const kitchen = devices.find(({ equipName }) => equipName === '后厨打印机')!
  // Names a device taken from the hall desk, a second printer, a clerk who can move and a person
  // who is not on offer for this desk.
  await gm('660121', {
    CUST_ID: coffee,
    STORE_ID: '',
    CASH_NAME: '总台',
    TER_IDS: `${hall!.printerId},${kitchen.equipSn}`,
    CASHIERS: '13800000004,13800000010',
  })
  const [added] = await desks({ searchValue: '总台' })
  // terNum counts plates along with devices: the hall's printer is 1, the kitchen printer with
  // three plates is 4, together 5.
  expect(added).toMatchObject({ storeId: '', terNum: '5', startTime: expect.stringContaining('2026-03-16 18:3') })
  const loginsAt = async (CASH_ID: string) =>
    (await gm('660123', { CASH_ID })).CASHIER_LIST.map((one: Fields) => one.WAITER_ID)
  // 13800000003 is listed without having been named, while 13800000010 was named and is still left
  // out.
  expect(await loginsAt(added!.cashId)).toEqual(expect.arrayContaining(['13800000003', '13800000004']))
  expect(await loginsAt(added!.cashId)).not.toContain('13800000010')
  expect(await loginsAt(hall!.cashId)).not.toContain('13800000004')
  // With its printer gone, the hall keeps one device and loses its default printer as well.
  expect(await desks({ cashNo: hall!.cashId })).toMatchObject([{ terNum: '1', printerId: '' }])

  // The kitchen printer now moves from the new desk to the hall, which goes from 1 to 1 + 4 = 5.
  await data('/equip/addCashierRelaDevice', { cashNo: hall!.cashId, printerEquipSn: kitchen.equipSn })
  expect(await desks({ cashNo: hall!.cashId })).toMatchObject([{ terNum: '5', printerId: kitchen.equipSn }])
})
