/*
 * Checks the texts made from an old order's codes, amounts and times, and that codes without a
 * name give an empty text. Names are compared character by character, blanks and colon widths
 * included.
 */
import { expect, test } from 'vitest'
import {
  discountFlagText,
  isCardPayWay,
  isScanPayWay,
  legacyOrderStatusText,
  legacyPayChannelText,
  legacyPayWayName,
  legacyStatusNumber,
  orderStatusText,
  payChannelText,
  payWayTypeText,
  tradeTimeText,
  yuanAmountText,
} from './orderTexts'

// An empty and an undefined TERNO both pick the first name, and "05" has no second name to switch
// to. The name for "5" ends in a blank that its list text drops.
test.each([
  ['0', 'T1', '交易类型：POS扫银联二维码', 'POS扫银联二维码'],
  ['0', '', '交易类型：收款功能银联二维码支付', '收款功能银联二维码支付'],
  ['1', 'T1', '交易类型：支付宝支付', 'POS扫支付宝支付'],
  ['1', '', '交易类型：收款功能支付宝支付', '收款功能支付宝支付'],
  ['5', '', '交易类型：扫码牌微信支付', '扫码牌微信支付 '],
  ['05', 'T1', '交易类型：闪付标准类', '闪付标准类'],
  ['60', 'T1', '交易类型: 数字人民币支付', '数字人民币支付'],
  ['60', undefined, '交易类型：收款功能数字人民币支付', '收款功能数字人民币支付'],
  ['61', 'T1', '交易类型: 数字人民币支付(扫码牌)', '数字人民币支付(扫码牌)'],
  ['99', '', '', ''],
])('pay way %s with terminal %j', (PAY_WAY, TERNO, listed, name) => {
  expect(payWayTypeText({ PAY_WAY, TERNO })).toBe(listed)
  expect(legacyPayWayName({ PAY_WAY, TERNO })).toBe(name)
})

// Texts are computed while the table is built, so one test serves many functions. `toBe` treats
// NaN as equal to itself. In the last row the day 31 comes from characters 6 to 8 of TXNTIM.
test.each([
  [payChannelText(), ''],
  [payChannelText({ TAG: '6' }), ''],
  [payChannelText({ TAG: '13' }), '刷脸'],
  [legacyPayChannelText({ TAG: '13' }), '支付宝'],
  [legacyPayChannelText({ TAG: '9' }), '银联二维码'],
  [orderStatusText({ ORDER_STATUS: 'g' }), '退款成功'],
  [orderStatusText({ ORDER_STATUS: '6' }), ''],
  [legacyOrderStatusText('1'), '交易成功'],
  [legacyOrderStatusText('g'), ''],
  [legacyStatusNumber('g'), 4],
  [legacyStatusNumber('98'), 98],
  [legacyStatusNumber(''), NaN],
  [discountFlagText({ DISCOUNT_FLAG: '0' }), '无'],
  [discountFlagText({}), ''],
  [yuanAmountText(''), '0.00元'],
  [yuanAmountText('1234.5'), '1,234.50元'],
  [tradeTimeText(), ''],
  [tradeTimeText({ TXNTIME: '093005' }), '09:30:05'],
  [tradeTimeText({ LSTDATE: '2026-12', TXNTIM: '20261231093005', TXNTIME: '0930' }), '31日 09:30'],
])('%j', (text, expected) => {
  expect(text).toBe(expected)
})

// "8" is scanned and "08" a card, but "9" and "09" are neither.
test('scanned payments and cards are told apart by the length of their codes', () => {
  const kinds = ['1', '01', '8', '08', '9', '09', '11', ''].map((PAY_WAY) => [
    isScanPayWay({ PAY_WAY }),
    isCardPayWay({ PAY_WAY }),
  ])
  const [scan, card, neither] = [
    [true, false],
    [false, true],
    [false, false],
  ]
  expect(kinds).toEqual([scan, card, scan, card, neither, neither, neither, neither])
})
