/*
 * Checks what the detail page tells about payments and refunds. Each case builds sections from a
 * small trade, and compare looks only at the labels the case names, so other rows may change
 * freely. The user store is filled before each test with a user who has the customer power; the
 * last test replaces that user to see the customer row lose its tap.
 */
import { beforeEach, expect, test } from 'vitest'
import { StoreUtils } from '@/core/stores'
import type { Info } from '@/kit/rows'
import type { TradeDetail } from '../tradeDetail'
import { incomeSections } from './incomeSections'
import { refundSections } from './refundSections'
import { compare } from './testSections'

/**
 * These do nothing, as the tests look at the rows and tap none of them.
 */
const actions = { setCustomerInfo() {}, seeCustomerTran() {}, seeProductInfo() {} }
const powers = { currentAdminType: '00', userPower: { CUSTOMER_POWER: '1' } }
beforeEach(() => StoreUtils.userStore.setUserInfo(powers))

/**
 * A hidden row reads as undefined, whereas a row that shows without a value or placeholder reads
 * as ''. The cases rely on this difference, as with 退款时间.
 */
const none = undefined
/**
 * With 2.00 in codeAmt, 8.00 of the 10.00 is left as paid, except in digital currency, where
 * realAmt stands as it is.
 */
const sale = { orderNo: '77', txAmt: '10', oldTxAmt: '10', realAmt: '10.00', codeAmt: '2.00', orderStatus: '1' }

test.each<[string, TradeDetail, object]>([
  [
    'that has not arrived',
    {},
    {
      amount: '0.00',
      state: '',
      消费金额: '0.00元',
      交易商品明细: '无',
      备注: '暂无备注',
      官方订单号: none,
      codes: [],
    },
  ],
  [
    'by card',
    { ...sale, tag: '3', payWay: '01', cardType: '05', cseqNo: '1', txnLogId: '2', orderTime: '2026-12-31 18:41:20' },
    {
      amount: '+10.00',
      实付金额: '8.00元',
      消费卡类型: '未知',
      参考号: '2',
      copied: [],
      codes: ['小票凭证号：1；小票参考号：2；交易时间：2026-12-31 18:41:20'],
    },
  ],
  [
    'that was scanned',
    {
      ...sale,
      tag: '1',
      payWay: '3',
      mercOrderNo: '55',
      openId: 'o1',
      cashierName: '王小明',
      productDetails: [{}, {}],
    },
    { codes: ['77'], copied: ['商家单号'], 付款人ID: 'o1', 收款人员: none, 交易商品明细: '2件', 顾客信息: '去设置' },
  ],
  ['without a bar code', { ...sale, tag: '1', payWay: '9' }, { codes: [], copied: ['交易单号'] }],
  [
    'in digital currency',
    { ...sale, payWay: '60' },
    {
      实付金额: '10.00元',
      优惠金额: '0.00元',
      代金券: none,
      手续费: none,
      顾客信息: none,
      注意: '注意！数字人民币交易结算金额不进入账户余额',
    },
  ],
  [
    'that is only held',
    { ...sale, payWay: '07', orderStatus: '0' },
    { amount: '10.00', state: '交易成功', 实付金额: none, 实际到账: none },
  ],
])('a payment %s', (_, detail, expected) => {
  compare(incomeSections(detail, actions), expected)
})

test.each<[string, TradeDetail, object]>([
  [
    'a hold that was let go',
    { payWay: '09', txAmt: '-12.50', orderStatus: '7', orderNo: '77', cardNo: '6222021234564471' },
    {
      amount: '12.50',
      state: '撤销成功',
      撤销金额: '12.50元',
      撤销时间: '',
      消费卡号: '6222****34564471',
      copied: ['退款单号', '原交易单号'],
      codes: ['77'],
    },
  ],
  ['a completed guarantee taken back', { payWay: '14', txAmt: '-3' }, { amount: '-3.00', state: '撤销成功' }],
  [
    'a refund that failed',
    { orderStatus: '3', payWay: '1', tPayNo: '55', oldOrderNo: '66' },
    { state: '退款失败', 退款时间: none, 原商家单号: '55', 原交易单号: none },
  ],
  [
    'a refund out of the reserve fund',
    { orderStatus: 'g', payWay: '01', tPayNo: '55', oldOrderNo: '66' },
    { state: '退款成功', 退款时间: '', 原交易单号: '66', 原商家单号: none },
  ],
  ['a refund without a channel number', { orderStatus: '4', oldOrderNo: '66' }, { 原商家单号: '66' }],
])('%s', (_, detail, expected) => {
  compare(refundSections(detail, actions), expected)
})

test('only who has the power is led to the customer', () => {
  StoreUtils.userStore.setUserInfo({ currentAdminType: '01' })
  // The inner flat opens each section into its items. A section may also be a bare string, which
  // is why the filter asks for an object before it looks for a label.
  const rows = [incomeSections, refundSections].flatMap((sections) => sections({}, actions).flat())
  const customers = rows.filter(
    (row): row is Info => typeof row === 'object' && 'label' in row && row.label === '顾客信息',
  )
  // One customer row is expected from each of the two builders; toMatchObject also compares the
  // lengths, so a missing or an extra row fails.
  expect(customers).toMatchObject([1, 2].map(() => ({ placeholder: '未设置', end: 'none', tap: undefined })))
})
