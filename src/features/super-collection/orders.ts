import { addDays, formatDate } from '@/core/dates'
import type { CodeTable, Figure } from '@/kit/rows'

/** A payment that is taken from one card at a terminal, and paid out to another. */
export interface SupPosOrder {
  ordno: string
  orderTime: string
  /** "00": the payer's card is shown */
  payType: string
  operType: string
  orderStatus: string
  busName?: string
  dayTime?: string
  hourTime?: string
  /** the payer's card, and the receiving one */
  openId?: string
  bankPayAcNo?: string
  txAmt?: string
}

export interface SupPosSum {
  totalNetrecamt?: string
  totalTxamt?: string
  totalTfee?: string
}

export const types = { '01': '同名收款', '02': '非同名收款', '03': '地产收款' }

export const states: CodeTable = {
  0: ['付款成功', 'good'],
  1: ['付款失败', 'bad'],
  2: ['收款成功', 'good'],
  3: ['撤销成功', 'good'],
}

export const sumFigures = ({ totalNetrecamt, totalTxamt, totalTfee }: SupPosSum): Figure[] => [
  { label: '付款金额(元)', value: totalNetrecamt || '0' },
  { label: '交易金额(元)', value: totalTxamt || '0' },
  { label: '手续费(元)', value: totalTfee || '0' },
]

/** Today and yesterday are told by a tag, in place of the date. */
export function timeLine({ dayTime = '', hourTime = '' }: Partial<SupPosOrder>, now: Date) {
  const tag = ['今天', '昨天'].find((_, ago) => dayTime === formatDate(addDays(now, -ago), 'YYYY-MM-DD'))
  return { tag, time: tag ? hourTime : `${dayTime} ${hourTime}` }
}

export const cardText = ({ payType, openId = '', bankPayAcNo = '' }: SupPosOrder) =>
  `储蓄卡(${payType === '00' ? openId : bankPayAcNo})`

export const amountText = ({ orderStatus, txAmt = '' }: SupPosOrder) => `${orderStatus === '2' ? '+' : '-'}${txAmt}元`
