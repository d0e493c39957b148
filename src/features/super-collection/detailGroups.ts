import { codeInfo, codeText, type Info, type ResultState } from '@/kit/rows'
import type { Query } from '@/platform/pages'
import { states, types } from './orders'

export interface SupPosDetail {
  custId?: string
  operUser?: string
  codeNo?: string
  /** the payer's card: its number, holder and bank */
  openId?: string
  cardName?: string
  issnam?: string
  /** the same of the receiving card */
  bankPayAcNo?: string
  bankPayUserNm?: string
  acIssnam?: string
  txAmt?: string
  orderTime?: string
  casordno?: string
  netRecAmt?: string
  actdat?: string
  orderNo?: string
  realFee?: string
}

const yuan = (amount?: string) => amount && `${amount}元`

/** A state that is not known is not named: the picture of this page serves as a proof. */
function head(state?: string): { state?: ResultState; title?: string } {
  const { value, tone } = codeInfo(states, state)
  return value ? { state: tone === 'bad' ? 'failed' : 'done', title: String(value) } : {}
}

const payment = (detail: SupPosDetail): Info[] => [
  { label: '付款金额', value: detail.txAmt },
  { label: '付款时间', value: detail.orderTime },
  { label: '收款订单流水号', value: detail.casordno },
]
const collection = (detail: SupPosDetail): Info[] => [
  { label: '收款金额', value: yuan(detail.netRecAmt) },
  { label: '收款时间', value: detail.actdat },
  { label: '付款订单流水号', value: detail.orderNo },
]

/** What is told about an order; its state, type and merchant are those of its row in the list. */
export const buildSupPosDetailGroups = (detail: SupPosDetail, row: Query) => ({
  ...head(row.order_state),
  rows: [
    { label: '商户名称', value: row.cust_name },
    { label: '商户编号', value: detail.custId },
    { label: '操作员编号', value: detail.operUser },
    { label: '终端SN号', value: detail.codeNo },
    { label: '付款卡号', value: detail.openId },
    { label: '付款卡户名', value: detail.cardName || '无' },
    { label: '付款卡发卡行', value: detail.issnam },
    { label: '收款卡号', value: detail.bankPayAcNo },
    { label: '收款卡户名', value: detail.bankPayUserNm },
    { label: '收款卡发卡行', value: detail.acIssnam },
    { label: '收款类型', value: codeText(types, row.oper_type, types['03']) },
    ...(row.order_state === '0' || row.order_state === '1' ? payment(detail) : collection(detail)),
    { label: '应收手续费', value: yuan(detail.realFee) },
  ],
})
