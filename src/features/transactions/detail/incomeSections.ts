/*
 * Turns a payment into the sections of its detail page: the trade itself, its amounts, then goods,
 * customer and receipt code, with a note for digital currency. Rows are mostly built every time
 * and hidden through their show flag, while bar codes and receipt codes are left out altogether.
 * The way to pay steers most choices, and the lists of codes differ from place to place on purpose
 * of each row, so a new code has to be weighed in each of them.
 */
import { decimal, formatAmount } from '@/core/money'
import { StoreUtils } from '@/core/stores'
import { cardTypeNames } from '@/core/texts'
import { codeInfo, codeText, type CodeTable, type Info } from '@/kit/rows'
import { discountFlagText, isScanPayWay } from '../orderTexts'
import { isCard, isDigital, isOneOf, type TradeDetail } from '../tradeDetail'
import {
  bank,
  channel,
  coupon,
  customer,
  desk,
  known,
  moment,
  notes,
  number,
  place,
  receiptCode,
  yuan,
} from './detailRows'
import type { DetailActions, Item, Section } from './sections'

/**
 * The keys are status codes and become texts, so '1' finds the entry 1. Refund statuses are not
 * among them.
 */
const states: CodeTable = {
  0: ['支付失败', 'bad'],
  1: ['交易成功', 'good'],
  2: ['支付中', 'wait'],
  7: ['撤销成功', 'good'],
  8: ['撤销失败', 'bad'],
  98: ['撤销成功', 'good'],
  e: ['交易成功', 'good'],
}

/** A pre-authorisation or a guarantee has succeeded whatever became of it. */
export const incomeStatusView = ({ orderStatus, payWay }: TradeDetail) =>
  codeInfo(states, isOneOf(payWay, '07', '08', '11', '12') ? '1' : orderStatus)

/**
 * A payWay of '12' may be copied whatever its status; any other trade must have status '1' or 'e'
 * and not be by card.
 */
export const copyAllowed = (detail: TradeDetail) =>
  (isOneOf(detail.orderStatus, '1', 'e') && !isCard(detail)) || detail.payWay === '12'

/**
 * For example 10.00 less a codeAmt of 2.00 gives 8.00. Digital currency keeps realAmt untouched.
 */
export const paidAmount = (detail: TradeDetail) =>
  isDigital(detail) ? detail.realAmt : decimal(detail.realAmt).minus(decimal(detail.codeAmt))

/** What is told about a payment. */
export const incomeSections = (detail: TradeDetail, actions: DetailActions): Section[] => [
  tradeItems(detail),
  amountItems(detail),
  moreItems(detail, actions),
  ...notes(detail),
]

const hasCardType = ({ tag }: TradeDetail) => isOneOf(tag, '3', '4', '5', '6')

function tradeItems(detail: TradeDetail): Item[] {
  const { payWay, txAmt, mercOrderNo, orderNo = '', tPayNo, tag, payBank } = detail
  // A txAmt of '10' reads '+10.00', but '10.00' for '07' and '11'. Zero gets no sign either.
  const isIncome = !isOneOf(payWay, '07', '11') && decimal(txAmt).gt(0)
  // This decides between two ways to hand over a number: a scanned payment shows a bar code, from
  // tPayNo or else orderNo, and its 交易单号 cannot be copied; any other has no bar code and may have
  // that number copied.
  const hasBarCode = isScanPayWay({ PAY_WAY: payWay })
  return [
    {
      amount: (isIncome ? '+' : '') + formatAmount(txAmt),
      ...incomeStatusView(detail),
      isReserve: detail.isReserve === '1',
    },
    ...place(detail),
    moment('交易发起时间', detail.orderTime),
    moment('交易完成时间', detail.sucOrderTime),
    { ...number('商家单号', mercOrderNo, copyAllowed(detail)), show: !!mercOrderNo },
    ...(hasBarCode ? [{ barCode: tPayNo || orderNo }] : []),
    number('交易单号', orderNo, !hasBarCode && copyAllowed(detail)),
    known('官方订单号', tPayNo),
    ...channel(detail),
    { label: '交易码牌/终端', value: detail.codeNo, show: isOneOf(payWay, ...'01234567', '51') },
    { label: '支付方式', value: payBank, show: !!payBank && detail.isScanPay === '1' },
    { label: '交易终端号', value: detail.terNo, show: isCard(detail) || isOneOf(payWay, '09', '13', '14', '15') },
    ...bank(detail, detail.cardNo),
    { label: '消费卡类型', value: codeText(cardTypeNames, detail.cardType, '未知'), show: hasCardType(detail) },
    { label: '付款人ID', value: detail.openId, show: isOneOf(tag, '1', '13', '2') },
    ...desk(detail),
  ]
}

function amountItems(detail: TradeDetail): Item[] {
  // This list has '09' and '13' besides the two that lose their plus sign above. It hides the paid
  // and the received amount, while 消费金额 stays.
  const isHold = isOneOf(detail.payWay, '07', '09', '11', '13')
  // For such a trade oldTxAmt appears twice, as 消费金额 and again next to the merchant's share.
  const isShared = detail.isOffMer === '1' && !isDigital(detail)
  return [
    yuan('消费金额', detail.oldTxAmt),
    yuan('实付金额', paidAmount(detail), !isHold),
    ...(isDigital(detail) ? [yuan('优惠金额', detail.disTxAmt)] : reductions(detail)),
    yuan('实际到账', detail.netrAmt, !isHold),
    yuan('原订单交易金额', detail.oldTxAmt, isShared),
    yuan('商户出资金额', detail.offMerMoney, isShared),
    { label: '凭证号', value: detail.cseqNo, show: hasCardType(detail) },
    { label: '参考号', value: detail.txnLogId, show: hasCardType(detail) },
  ]
}

/** What lies between the price and the money that arrives. */
const reductions = (detail: TradeDetail): Info[] => [
  coupon('代金券', detail.tAllAmt, detail.tWxAgeAmt, detail.tWxCustAmt),
  coupon('平台券', detail.codeAllAmt, detail.codeAgeAmt, detail.codeCusAmt, yuan('购券金额', detail.codeBuyAmt)),
  {
    ...yuan('手续费', detail.fee),
    parts: [
      yuan('应收手续费', detail.oldFee),
      yuan('补贴手续费', detail.discountFee),
      { label: '补贴类型', value: discountFlagText({ DISCOUNT_FLAG: detail.discountFlag }) || '无' },
      yuan('网络服务手续费', detail.termFee, !!detail.termFee),
      yuan('分期手续费', detail.splitFee),
      yuan('提现手续费', detail.txFee, detail.custPlatType === 'C'),
      yuan('营销服务费', detail.serviceAmt, !!detail.serviceAmt),
    ],
  },
  yuan('会员折扣', detail.disTxAmt),
]

function moreItems(detail: TradeDetail, actions: DetailActions): Item[] {
  const { productDetails, cseqNo, txnLogId, orderTime } = detail
  // Anything that is not a list counts as no goods. Two entries read '2件' and can be tapped; none
  // reads '无' and leads nowhere.
  const goods = Array.isArray(productDetails) ? productDetails.length : 0
  return [
    { label: '交易商品明细', value: goods ? `${goods}件` : '无', tap: goods ? actions.seeProductInfo : undefined },
    ...customer(detail, StoreUtils.userStore.CUSTOMER_POWER === '1', actions),
    ...(isOneOf(detail.payWay, '01', '04') ? [receiptCode(cseqNo, txnLogId, orderTime)] : []),
  ]
}
