import { formatDateOr } from '@/core/dates'
import type { Amount } from '@/core/money'
import { StoreUtils } from '@/core/stores'
import { payTypeText } from '@/core/texts'
import { copyText } from '@/kit/controls'
import type { Info } from '@/kit/rows'
import { yuanAmountText } from '../orderTexts'
import { isCard, isDigital, isOneOf, type TradeDetail } from '../tradeDetail'
import type { DetailActions, Item, Section } from './sections'

/** A row that is there only when it has something to say. */
export const known = (label: string, value?: string): Info => ({ label, value, show: !!value })

export const yuan = (label: string, amount: Amount, show = true): Info => ({
  label,
  value: yuanAmountText(amount),
  show,
})

/** What a coupon was worth, and folded under it who has borne that. */
export const coupon = (label: string, worth: Amount, agent: Amount, merchant: Amount, ...first: Info[]): Info => ({
  ...yuan(label, worth),
  parts: [...first, yuan('机构补贴', agent), yuan('商家让利', merchant)],
})

export const moment = (label: string, time?: string): Info => ({
  label,
  value: formatDateOr(time, 'YYYY-MM-DD HH:mm:ss'),
})

/** An order's number; where it may be copied a tap does so. */
export const number = (label: string, value = '', isCopied: boolean): Info => ({
  label,
  value,
  ...(isCopied && {
    end: 'copy',
    tap: () => copyText(value, { title: `${label}复制成功`, duration: 2000 }),
  }),
})

export const place = ({ refName, storeName, storeId }: TradeDetail): Info[] => [
  { label: '商户', value: refName },
  known('交易门店', storeName),
  known('门店编号', storeId),
]

export const channel = ({ tag = '', ordSource, accType, payWayName }: TradeDetail, hasKind = true): Info[] => [
  { label: '付款方式', value: payTypeText(tag) },
  { label: '是否分期码交易', value: '是', show: ordSource === '01' },
  { label: accType ? `交易类型(${accType})` : '交易类型', value: payWayName, show: hasKind },
]

export const bank = (detail: TradeDetail, cardNo?: string): Info[] => {
  const show = isCard(detail) || isOneOf(detail.payWay, '09', '15')
  return [
    { label: '消费银行', value: detail.bankName, show },
    { label: '消费卡号', value: cardNo, show },
  ]
}

export const desk = ({ cashId, cashierName }: TradeDetail): Info[] => [
  known('收银台ID', cashId),
  { label: '收款人员', value: cashierName, show: !!cashId },
]

/** What the payer has noted, who they are, and what they have paid here in the last month. */
export function customer(detail: TradeDetail, isInvited: boolean, actions: DetailActions): Item[] {
  const rows: Info[] = [
    { label: '备注', value: detail.remark || '暂无备注' },
    {
      label: '顾客信息',
      value: detail.customerName,
      placeholder: isInvited ? '去设置' : '未设置',
      end: isInvited ? 'next' : 'none',
      tap: StoreUtils.userStore.CUSTOMER_POWER === '1' ? actions.setCustomerInfo : undefined,
      show: !isDigital(detail),
    },
  ]
  if (!detail.openId) return rows
  const days = [detail.startDate, detail.endDate].map((day) => formatDateOr(day, 'MM.DD'))
  const { customerTotalCount, customerTotalTxAmt } = detail
  return [...rows, ...lastMonth(days, customerTotalCount, customerTotalTxAmt, actions.seeCustomerTran)]
}

/** The first and the last day, and what the payer has paid between them; a tap on any of it leads to the trades. */
export const lastMonth = (days: string[], count = '', amount = '', tap: () => void): Item[] => [
  { label: '近一个月消费情况', value: days.join('-'), tap },
  {
    figures: [
      { label: '交易笔数(笔)', value: count },
      { label: '交易金额(元)', value: amount },
    ],
    tap,
  },
]

/** What a scanner reads off a card's receipt. */
export const receiptCode = (voucher = '', reference = '', time = ''): Item => ({
  qrCode: `小票凭证号：${voucher}；小票参考号：${reference}；交易时间：${time}`,
})

export const notes = (detail: TradeDetail): Section[] =>
  isDigital(detail) ? ['注意！数字人民币交易结算金额不进入账户余额'] : []
