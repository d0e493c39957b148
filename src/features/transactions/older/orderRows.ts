/*
 * Builds the rows for trades told by the older API, whose fields are upper-case texts. Each
 * function gives a piece of a page, mostly a list to be spread into a section, and a piece with
 * nothing to say is empty or hidden. Two helpers are shared with the newer detail rows, so a
 * change there shows here too.
 */
import { useUserStore } from '@/core/stores'
import type { Info } from '@/kit/rows'
import { known, lastMonth } from '../detail/detailRows'
import type { DetailActions, Item, Section } from '../detail/sections'
import {
  isCardPayWay,
  isScanPayWay,
  legacyOrderStatusText,
  legacyPayChannelText,
  legacyPayWayName,
} from '../orderTexts'
import { maskCard } from '../receipt/receipt'
import { isOneOf } from '../tradeDetail'
import type { OldOrder } from './oldOrder'

/**
 * The amount is shown as it came, without formatting.
 */
export const head = ({ TXAMT = '', ORDER_STATUS, MERCNAME }: OldOrder): Item[] => [
  {
    amount: TXAMT,
    value: legacyOrderStatusText(ORDER_STATUS),
    tone: isOneOf(ORDER_STATUS, '3', '4', '5') ? 'bad' : 'quiet',
  },
  { label: '商户', value: MERCNAME },
]

/**
 * This only marks the row with 'copy' and, unlike number in the newer rows, brings no tap of its
 * own.
 */
export const copied = (label: string, value?: string): Info => ({ label, value, end: 'copy' })

/** A scanned payment goes by the merchant's own number, any other by ours. */
export const ownNumber = (order: OldOrder) =>
  isScanPayWay(order)
    ? { label: '商家单号', text: order.T_PAY_NO || order.ORDER_NO }
    : { label: '交易单号', text: order.ORDER_NO }

/**
 * No number gives an empty list, so the result can be spread without a check.
 */
export const bars = (barCode?: string): Item[] => (barCode ? [{ barCode }] : [])

export const channel = (order: OldOrder, hasKind = true): Info[] => [
  { label: '付款方式', value: legacyPayChannelText(order) },
  { label: '是否分期码交易', value: '是', show: order.ORD_SOURCE === '01' },
  { label: '交易类型', value: legacyPayWayName(order), show: hasKind },
]

/**
 * '09' and '15' count as card trades here although isCardPayWay is asked first.
 */
export const isByCard = (order: OldOrder) => isCardPayWay(order) || isOneOf(order.PAY_WAY, '09', '15')

/**
 * The flag rules the terminal number alone; bank and card number depend on isByCard.
 */
export const terminal = (order: OldOrder, show: boolean): Info[] => [
  { label: '交易终端号', value: order.TERNO, show },
  { label: '消费银行', value: order.BANK_NAME, show: isByCard(order) },
  { label: '消费卡号', value: maskCard(order.CARD_NO, 4), show: isByCard(order) },
]

export const desk = ({ CASH_ID, CASHIER_NAME }: OldOrder): Info[] => [
  known('收银台ID', CASH_ID),
  known('收款人员', CASHIER_NAME),
]

/** Only the owner names a customer. */
export function customer(order: OldOrder, { setCustomerInfo }: DetailActions): Info[] {
  // The value '0' marks the owner; anyone else sees the name without a tap.
  const isOwner = useUserStore().isClerkOrStoreManagerLogin === '0'
  return [
    { label: '备注', value: order.REMARK || '暂无备注' },
    {
      label: '顾客信息',
      value: order.CUSTOMER_NAME,
      placeholder: isOwner ? '去设置' : '未设置',
      tap: isOwner ? setCustomerInfo : undefined,
      show: order.PAY_WAY !== '60',
    },
  ]
}

/** Who has paid, and what they have paid here in the last month. */
export function payer(order: OldOrder, { seeCustomerTran }: DetailActions): Section[] {
  const { OPEN_ID, CUSTOMER_NAME, STARTDATEM = '', ENDDATE = '' } = order
  if (!OPEN_ID) return []
  // Month and day are cut from places 4 to 8, so if either stamp is shorter, both are dropped and
  // the period stays empty.
  const stamps = STARTDATEM.length < 8 || ENDDATE.length < 8 ? [] : [STARTDATEM, ENDDATE]
  // A stamp of '20261231' gives '12.31'.
  const days = stamps.map((stamp) => `${stamp.slice(4, 6)}.${stamp.slice(6, 8)}`)
  return [
    [
      { label: CUSTOMER_NAME ? '顾客姓名' : 'OPENID', value: CUSTOMER_NAME || OPEN_ID, end: 'next' },
      ...lastMonth(days, order.CUSTOMER_SUM, order.CUSTOMER_AMT, seeCustomerTran),
    ],
  ]
}
