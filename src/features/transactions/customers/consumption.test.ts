/*
 * Checks how a customer's trades are worded, signed, grouped by day, paged and summed up. The
 * cases are plain rows handed to pure functions, so no request is involved.
 */
import { expect, test } from 'vitest'
import { amountText, dayTitle, deviceName, purchaseDays, purchasePage, spentFigures, typeText } from './consumption'

// Pay ways 07 and 13 lose their sign, while 15 keeps its minus. Pay ways 10 and 61 are named after
// the code and not the terminal.
test.each([
  ['3', '01', '12.00', '交易类型：普通刷卡(普通刷卡)', '+12.00', '终端'],
  ['5', '02', '-12.00', '交易类型：退货(退货)', '-12.00', '终端'],
  ['4', '07', '12.00', '交易类型：预授权', '12.00', '终端'],
  ['4', '13', '-12.00', '交易类型：担保撤销', '12.00', '终端'],
  ['4', '15', '-12.00', '交易类型：预授权完成撤销', '-12.00', '终端'],
  ['4', '99', '1.00', '', '+1.00', '终端'],
  ['2', '2', '1.00', '交易类型：收款功能微信支付', '+1.00', '终端'],
  ['2', '10', '1.00', '交易类型：卡券核销', '+1.00', '码牌'],
  ['12', '61', '1.00', '交易类型: 数字人民币支付(扫码牌)', '+1.00', '码牌'],
])('channel %s, pay way %s, %s', (TAG, PAY_WAY, TXAMT, ...texts) => {
  const row = { TAG, PAY_WAY, TXAMT, TER_NAME: '终端', CODE_NAME: '码牌' }
  expect([typeText(row), amountText(row), deviceName(row)]).toEqual(texts)
})

// Rows of a day need not be neighbours: order 3 joins order 1 across order 2. Days stand in the
// order in which they first appear, and 0315 keeps the sum of order 2 although order 5 comes a
// page later.
test('a day that crosses a page is one day, with the sums of its first row', () => {
  const row = (ORDER_NO: string, LSTDATE: string) => ({ ORDER_NO, LSTDATE, AMTSUM: `${ORDER_NO}.00` })
  const pages = [
    [row('1', '0316'), row('2', '0315'), row('3', '0316'), row('4', '0315')],
    [row('5', '0315'), row('6', '0314')],
  ]
  const days = purchaseDays(pages.flat())
  expect(days.map(({ day, sums, rows }) => `${day} ${sums.amount} ${rows.map((one) => one.ORDER_NO)}`)).toEqual([
    '0316 1.00 1,3',
    '0315 2.00 2,4,5',
    '0314 6.00 6',
  ])
})

// A short page is the last one even when 2 pages are told. With 0 pages, page 1 lies beyond the
// end and loses its rows. NaN makes both comparisons of pages false, so the row count alone
// decides.
test.each([
  [2, 1, 2, 2, false],
  [2, 2, 2, 2, true],
  [1, 1, 2, 1, true],
  [2, 1, 0, 0, true],
  [2, 1, NaN, 2, false],
])('%i of 2 rows on page %i of %d', (count, page, pages, shown, last) =>
  expect(purchasePage(Array(count).fill({}), {}, page, 2, pages)).toMatchObject({ rows: { length: shown }, last }),
)

// A network fee of zero is left out, whereas a handling fee of "0" is shown as 0.00; a fee that is
// absent is not shown at all.
test.each([
  [{ termFee: '5.00', fee: '5.20' }, true, '网络服务费(元) 5.00,手续费(元) 5.20'],
  [{ termFee: '5.00', fee: '5.20' }, false, '网络服务费(元) 5.00'],
  [{ termFee: '0.00', fee: '0' }, true, '手续费(元) 0.00'],
  [{}, true, ''],
])('the fees %j, switched on: %s', (fees, showsFee, told) => {
  const figures = spentFigures({ amount: '9.00', ...fees }, 'period', showsFee).map((f) => `${f.label} ${f.value}`)
  expect(figures.slice(0, 2)).toEqual(['交易总金额(元) 9.00', '交易总笔数 0'])
  expect(figures.slice(2).join()).toBe(told)
})

// The stamps are cut to 12 digits and compared as text, which works because both sides have the
// same width. 202602150500 lies before the period and gives way to 202602160000.
test.each([
  ['20260310', '2026-03-10'],
  ['20260310050000-20260311045959', '202603100500 ~ 202603110459'],
  ['20260215050000-20260216045959', '202602160000 ~ 202602160459'],
  ['20260316050000-20260317045959', '202603160500 ~ 202603162359'],
])('the day %s is titled %s', (day, title) =>
  expect(dayTitle(day, { starTime: '202602160000', endTime: '202603162359' })).toBe(title),
)
