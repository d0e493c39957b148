/*
 * Turns an old order into the sections of a payment: the trade, its amounts, then goods and
 * customer, and last whatever `payer` adds. PAY_WAY and TAG decide the rows. One that does not
 * apply is either left out by spreading an empty array or kept with `show` false. Amounts made by
 * `raw` keep the backend's digits, so "1200.00" gets no thousands comma, while those made by
 * `yuan` are formatted.
 */
import { formatDateOr } from '@/core/dates'
import { parseRecord } from '@/core/json'
import { decimal } from '@/core/money'
import type { Info } from '@/kit/rows'
import { coupon, known, moment, receiptCode, yuan } from '../detail/detailRows'
import type { DetailActions, Item, Section } from '../detail/sections'
import { discountFlagText, legacyCardTypeText } from '../orderTexts'
import { isOneOf } from '../tradeDetail'
import type { OldOrder } from './oldOrder'
import { bars, channel, copied, customer, desk, head, isByCard, ownNumber, payer, terminal } from './orderRows'

/** What is told about a payment. */
export const buildPaymentSections = (order: OldOrder, actions: DetailActions): Section[] => [
  tradeItems(order),
  amountItems(order),
  moreItems(order, actions),
  ...payer(order, actions),
]

/**
 * Goes by channel, whereas the receipt check below goes by pay way, so an order may pass one and
 * fail the other. It governs the card type, voucher and reference rows.
 */
const hasCardType = ({ TAG }: OldOrder) => isOneOf(TAG, '3', '4', '5', '6')
/** its code stands in place of the bars */
const hasReceipt = ({ PAY_WAY }: OldOrder) => isOneOf(PAY_WAY, '01', '04')

/** An amount as the backend has written it. */
const raw = (label: string, amount?: string, show = true): Info => ({ label, value: `${amount || '0.00'}元`, show })

function tradeItems(order: OldOrder): Item[] {
  // One number serves both the copied row and the bars: T_PAY_NO "42" in the plate test, ORDER_NO
  // "77" for the hold that has no T_PAY_NO.
  const { label, text } = ownNumber(order)
  // Spreading '01234567' gives the single digits "0" to "7", so a two-digit way such as "01" does
  // not match and its plate row stays hidden.
  return [
    ...head(order),
    moment('交易时间', order.TXNTIM),
    copied(label, text),
    ...(hasReceipt(order) ? [] : bars(text)),
    known('官方订单号', order.T_ORDER_NO),
    copied('交易单号', order.ORDER_NO),
    ...channel(order),
    { label: '交易码牌/终端', value: order.CODE_NO, show: isOneOf(order.PAY_WAY, ...'01234567', '51') },
    ...terminal(order, isByCard(order)),
    known('支付方式', order.PAY_BANK),
    { label: '付款人ID', value: order.OPEN_ID, show: isOneOf(order.PAY_WAY, '1', '2', '13') },
    { label: '消费卡类型', value: legacyCardTypeText(order), show: hasCardType(order) },
  ]
}

/**
 * Way 60 brings its own paid and discount fields; other ways have the paid amount worked out as
 * REALAMT less CODE_AMT, 10.00 - 2.5 = 7.50. Within the fee, the network part appears for any
 * non-empty text, "0.00" included, and the withdrawal part only for platform type "C".
 */
const amountItems = (order: OldOrder): Item[] => [
  raw('消费金额', order.TXAMT),
  ...(order.PAY_WAY === '60'
    ? [yuan('实付金额', order.REALAMT), yuan('优惠金额', order.GFSHCZ_MONEY)]
    : reductions(order)),
  {
    ...raw('手续费', order.FEE),
    parts: [
      raw('应收手续费', order.OLD_FEE),
      raw('补贴手续费', order.DISCOUNT_FEE),
      { label: '补贴类型', value: discountFlagText(order) },
      raw('网络服务手续费', order.TERM_FEE, !!order.TERM_FEE),
      raw('分期手续费', order.SPLIT_FEE),
      raw('提现手续费', order.TX_FEE, order.CUST_PLAT_TYPE === 'C'),
    ],
  },
  raw('实际到账', order.NETR_AMT),
  { label: '凭证号', value: order.CSEQNO, show: hasCardType(order) },
  { label: '参考号', value: order.TXNLOGID, show: hasCardType(order) },
  ...desk(order),
]

/** What the payer has paid, and what they had off. */
const reductions = (order: OldOrder): Info[] => [
  raw('实付金额', decimal(order.REALAMT).minus(decimal(order.CODE_AMT)).toFixed(2)),
  coupon('微信代金券', order.T_ALL_AMT, order.T_AGE_AMT, order.T_CUST_AMT),
  coupon('平台券', order.CODE_ALL_AMT, order.CODE_AGE_AMT, order.CODE_CUST_AMT, yuan('购券金额', order.CODE_BUY_AMT)),
  yuan('会员折扣', order.DIS_TXAMT),
]

function moreItems(order: OldOrder, actions: DetailActions): Item[] {
  // Broken JSON such as "[" ends up with length 0 and reads 无, while "[{},{}]" reads 2件.
  const goods = parseRecord<unknown[]>(order.ORDER_DETIAL).length
  const time = formatDateOr(order.TXNTIM, 'YYYY-MM-DD HH:mm:ss')
  // The receipt code comes only for ways "01" and "04", the same two for which `tradeItems` leaves
  // out the bars.
  return [
    { label: '交易商品明细', value: goods ? `${goods}件` : '无', end: 'next' },
    ...customer(order, actions),
    ...(hasReceipt(order) ? [receiptCode(order.CSEQNO, order.TXNLOGID, time)] : []),
  ]
}
