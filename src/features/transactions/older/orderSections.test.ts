/*
 * Checks which rows an old order is given as a payment and as a refund, and how the order carried
 * by a link is read. The cases lay a few fields over one shared order, so each names only what
 * sets it apart. Payments go through `compare` with the texts expected under each label, while
 * refunds are checked by the order of their visible labels.
 */
import { afterEach, expect, test } from 'vitest'
import { useUserStore } from '@/core/stores'
import { compare } from '../detail/testSections'
import { linkedOrder, type OldOrder } from './oldOrder'
import { buildPaymentSections } from './paymentSections'
import { buildRefundSections } from './refundSections'

const actions = { setCustomerInfo() {}, seeCustomerTran() {} }
// The staff test writes LOGIN_TYPE into the store, and without this reset later tests would run as
// staff too.
afterEach(() => useUserStore().$reset())

const none = undefined
const order = { ORDER_NO: '77', TXAMT: '1200.00', TXNTIM: '20260316183000', CARD_NO: '6222021234564471' }
const time = '2026-03-16 18:30:00'

// The net amount is 10.00 - 2.5 = 7.50. ORDER_DETIAL "[" is broken JSON and counts as no goods.
// Way 60 formats "1200" as 1,200.00, while the plain amount row keeps "1200.00" without a comma.
// `none` also covers rows that are never built, as 平台券 for way 60.
test.each<[string, OldOrder, object]>([
  [
    'by a plate',
    { PAY_WAY: '4', T_PAY_NO: '42', CODE_NO: 'MP1', REALAMT: '10.00', CODE_AMT: '2.5', ORDER_DETIAL: '[{},{}]' },
    {
      codes: ['42'],
      copied: ['商家单号', '交易单号'],
      '交易码牌/终端': 'MP1',
      消费卡号: none,
      消费金额: '1200.00元',
      实付金额: '7.50元',
      交易商品明细: '2件',
      顾客信息: '去设置',
      近一个月消费情况: none,
    },
  ],
  [
    'by card',
    { PAY_WAY: '01', TAG: '3', CSEQNO: '1', TXNLOGID: '2', CARD_TYPE: '02', ORDER_DETIAL: '[' },
    {
      codes: [`小票凭证号：1；小票参考号：2；交易时间：${time}`],
      商家单号: none,
      消费卡号: '622202****4471',
      消费卡类型: '贷记卡',
      参考号: '2',
      交易商品明细: '无',
    },
  ],
  ['held on a card', { PAY_WAY: '07', TERNO: 'T1' }, { codes: ['77'], 交易终端号: 'T1', '交易码牌/终端': none }],
  [
    'in digital currency',
    { PAY_WAY: '60', REALAMT: '1200', GFSHCZ_MONEY: '3' },
    { 实付金额: '1,200.00元', 优惠金额: '3.00元', 平台券: none, 顾客信息: none, 交易终端号: none },
  ],
  [
    'of a regular',
    { PAY_WAY: '2', OPEN_ID: 'o1', CUSTOMER_NAME: '林', STARTDATEM: '20260216000000', ENDDATE: '20260316' },
    { 付款人ID: 'o1', 顾客姓名: '林', OPENID: none, 近一个月消费情况: '02.16-03.16' },
  ],
  [
    'without a period',
    { OPEN_ID: 'o1', STARTDATEM: '2026', ENDDATE: '20260316' },
    { OPENID: 'o1', 近一个月消费情况: '' },
  ],
])('a payment %s', (_, fields, told) => compare(buildPaymentSections({ ...order, ...fields }, actions), told))

const card = '交易类型 交易终端号 消费银行 消费卡号'
// The time row needs a finished state or a hold: "07" in state 3 has it as a hold, "02" in state g
// because g reads as 4, and "03" in state 3 has neither.
test.each([
  ['07', '3', `退款时间 付款方式 ${card} 退款单号 原交易单号`],
  ['15', '7', `撤销时间 付款方式 ${card} 退款单号 原交易单号`],
  ['13', '0', '撤销时间 付款方式 交易类型 交易终端号 退款单号 原交易单号'],
  ['02', 'g', `退款时间 付款方式 ${card} 退款单号 原交易单号`],
  ['03', '3', `付款方式 ${card} 退款单号 原交易单号`],
  ['4', '4', '退款时间 付款方式 退款单号 原商家单号'],
  ['61', '3', '付款方式 退款单号 原交易单号'],
])('a refund by pay way %s in state %s', (PAY_WAY, ORDER_STATUS, labels) => {
  const [, items] = buildRefundSections({ ...order, PAY_WAY, ORDER_STATUS, T_SALE_NAME: '王' }, actions)
  // Entries may be plain strings or lack a label, and an unset `show` counts as visible.
  const shown = [...items!].flatMap((item) =>
    typeof item !== 'string' && 'label' in item && item.show !== false ? item.label : [],
  )
  expect(shown.join(' ')).toBe(`操作员 ${labels}`)
})

// The row stays for staff, but without a tap and with another placeholder.
test('staff cannot name a customer', () => {
  useUserStore().LOGIN_TYPE = '1'
  const row = expect.objectContaining({ label: '顾客信息', placeholder: '未设置', tap: undefined })
  expect(buildRefundSections(order, actions).flat()).toContainEqual(row)
})

// Numbers become texts, arrays go back to JSON and null is dropped. 9785000000000003 exceeds
// Number.MAX_SAFE_INTEGER and reads as empty; JSON that breaks off gives an empty order.
test.each([
  ['{"TAG":"3","TXAMT":4.5,"STARTDATEM":20260216}', { TAG: '3', TXAMT: '4.5', STARTDATEM: '20260216' }],
  ['{"ORDER_DETIAL":[{}],"REMARK":null}', { ORDER_DETIAL: '[{}]' }],
  ['{"ORDER_NO":9785000000000003}', { ORDER_NO: '' }],
  ['{"ORDER_NO"', {}],
])('the order of a link is all texts: %s', (data, expected) => {
  expect(linkedOrder(data)).toEqual(expected)
})
