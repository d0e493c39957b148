// @vitest-environment node
import { expect, test } from 'vitest'
import type { Fields } from '../answers.ts'
import { openSandbox } from '../phone.ts'

const phone = await openSandbox({ account: '13800000001' })
/**
 * `data` gives just the data of an answer, which is undefined when the call was refused;
 * `phone.gm` gives the fields of the other API, with the refusal in RSPCOD.
 */
const { data } = phone

/**
 * `more` comes last, so a caller can ask for the receipt or replace a default.
 */
const detail = (orderNo: string, more = {}) => data('/appTrade/getWaterDetail', { orderNo, tag: '11', ...more })
/**
 * Rounding each amount to whole fen before adding keeps the sums exact.
 */
const fen = (rows: Fields[], field: string) => rows.reduce((sum, row) => sum + Math.round(row[field] * 100), 0)

/**
 * All trades of five calendar days for whoever is signed in at the time, on one page large enough
 * to hold them.
 */
function march(): Promise<Fields[]> {
  const window = { orderTimeBegin: '2026-03-12 00:00:00', orderTimeEnd: '2026-03-16 23:59:59' }
  return data('/appTrade/getTradeWaterList', { searchType: '1', ...window, pageSize: 9999 })
}

test('terminals print every kind of name, and some receipts are signed', async () => {
  // Only trades with a terminal number and one of these two ways of payment are taken, as the test
  // looks at what terminals print.
  const byCard = (await march()).filter(({ payWay, terNo }) => terNo && ['01', '04'].includes(payWay))
  // A map by terminal keeps the last listed trade of each, so that many different terminals are
  // covered by at most sixteen requests.
  const oneEach = [...new Map(byCard.map((row) => [row.terNo, row])).values()].slice(0, 16)
  const receipts = await Promise.all(oneEach.map(({ orderNo }) => detail(orderNo, { receiptFlag: '1' })))
  expect(new Set(receipts.map(({ posNamType }) => posNamType))).toEqual(new Set(['01', '02', '03', '04']))
  // Comparing sets means that receipts without a signature and receipts with one must both occur
  // among those sampled.
  expect(new Set(receipts.map(({ signPic }) => signPic.slice(0, 4)))).toEqual(new Set(['', '/9j/']))
})

test('an order is found by its owner only, on either API', async () => {
  // The number is read while its owner is signed in; the second account then asks for the very
  // same order.
  const [{ orderNo }] = (await march()) as [Fields]
  expect(await phone.gm('631002', { ORDER_NO: orderNo })).toMatchObject({ TXAMT: (await detail(orderNo)).txAmt })
  // This account stays signed in, so the test below works on its trades.
  await phone.signIn('13800000002')
  expect(await detail(orderNo)).toBeUndefined()
  expect((await phone.gm('631002', { ORDER_NO: orderNo })).RSPCOD).toBe('150301')
})

test("a customer's count and sum are those of the list behind them, on either API", async () => {
  const { orderNo } = (await march()).find(({ customerName }) => customerName === '林女士')!
  // The fields taken out here make up the request for the list; `told` keeps the rest, with the
  // count and sum to be checked.
  const { custId, storeId, openId, startDate, endDate, ...told } = await detail(orderNo)
  const days = { orderTimeBegin: startDate.slice(0, 10), orderTimeEnd: endDate.slice(0, 10) }
  const rows: Fields[] = await data('/appTrade/customerWaterList', { custId, storeId, openId, ...days, pageSize: 999 })
  // The list is added up anew from its rows, so the count and sum in the detail must cover exactly
  // these trades.
  expect([rows.length, fen(rows, 'txAmt')]).toEqual([told.customerTotalCount, fen([told], 'customerTotalTxAmt')])
  const borders = [20, 40, 60].filter((at) => at < rows.length)
  // At least one border must fall inside a day, for example between rows 19 and 20 of the same
  // date. Otherwise the data would never show a day that is split there.
  expect(borders.some((at) => rows[at]!.orderDate === rows[at - 1]!.orderDate)).toBe(true)

  const { CUST_ID, OPEN_ID, STARTDATEM, ENDDATE, ...old } = await phone.gm('631002', { ORDER_NO: orderNo })
  // These dates have no time, so the first minute of the first day and the last minute of the last
  // are added to take in both days whole.
  const period = { ORDER_TIME_S: `${STARTDATEM}0000`, ORDER_TIME_E: `${ENDDATE}2359` }
  const { DATA, TOTLEAMT } = await phone.gm('632011', { CUST_ID, OPEN_ID, ...period, PAGENUM: 1, G_NumPerPag: 999 })
  // This API gives its count as text, hence the length is turned into text before comparing.
  expect([`${DATA.length}`, TOTLEAMT]).toEqual([old.CUSTOMER_SUM, old.CUSTOMER_AMT])
  expect(fen(DATA, 'TXAMT')).toBe(Math.round(TOTLEAMT * 100))
})
