import { formatDateText } from '@/core/dates'
import { decimal, formatAmount, isAmount } from '@/core/money'
import type { GmAnswer } from '@/core/old-api'
import { refusalOf, stillProcessing } from '@/core/refusal'
import type { TradeDetail } from '@/features/transactions/tradeDetail'
import { codeText, type Info, type ResultState } from '@/kit/rows'

/** "loading": the payer is still confirming. "unknown": no answer came, and he may well have paid. */
export type PayStatus = 'success' | 'loading' | 'error' | 'unknown'

export interface Order {
  ORDER_NO?: string
  /** "1": there is a notice to fetch */
  TIMEPAYFLAG?: string
  ORDER_TIME?: string
  PAYMENTCHANNEL?: string
  /** fen in an answer, yuan on the result page */
  TXAMT?: string
}

/** What the result page is opened with. */
export interface Payment extends Order {
  merchantId?: string
  payStatus?: PayStatus
  RSPMSG?: string
}

/** The keyed amounts added up, as they are sent; undefined: that is no amount above zero. */
export function sumOf(keyed: string) {
  const terms = keyed.split('+')
  const sum = terms.reduce((sum, term) => sum.plus(decimal(term)), decimal(0))
  return terms.every(isAmount) && sum.gt(0) ? sum.toFixed(2) : undefined
}

/** For `catch`: that the payer is still confirming comes as a refusal, but is an answer like a success. */
export function unlessPaying<Fields>(failure: unknown) {
  if (refusalOf(failure)?.code !== stillProcessing) throw failure
  return failure as GmAnswer<Fields>
}

export const statusOf = ({ RSPCOD }: GmAnswer): PayStatus => (RSPCOD === stillProcessing ? 'loading' : 'success')

/**
 * What a trade's own record says about its payer. Money that could not go back has been paid; once nothing of it is
 * left, the goods must not go. Undefined: he has not decided.
 */
export function verdictOn({ orderStatus = '', lastRefund }: TradeDetail = {}): PayStatus | undefined {
  if (['0', '7', '98'].includes(orderStatus)) return 'error'
  if (['1', '3', '8', 'e'].includes(orderStatus)) return 'success'
  if (['4', '5', 'f', 'g'].includes(orderStatus)) return lastRefund && !decimal(lastRefund).gt(0) ? 'error' : 'success'
}

/** `asked` stands in for an amount that the answer does not name. */
export function paymentOf(answer: GmAnswer<Order>, asked: string): Payment {
  const { ORDER_NO, TIMEPAYFLAG, ORDER_TIME, PAYMENTCHANNEL, RSPMSG } = answer
  const TXAMT = isAmount(answer.TXAMT) ? decimal(answer.TXAMT).div(100).toFixed(2) : asked
  return { payStatus: statusOf(answer), ORDER_NO, TIMEPAYFLAG, ORDER_TIME, PAYMENTCHANNEL, RSPMSG, TXAMT }
}

const channels = { 1: '支付宝', 2: '微信', 9: '银联', 12: '数字人民币' }

const rowsOf = (order: Order): Info[] => [
  { label: '收款金额', value: order.TXAMT && formatAmount(order.TXAMT) },
  { label: '收款方式', value: codeText(channels, order.PAYMENTCHANNEL, '其他') },
  { label: '交易时间', value: formatDateText(order.ORDER_TIME, 'YYYY-MM-DD HH:mm:ss') },
  { label: '交易单号', value: order.ORDER_NO },
]

export const checkFirst = '请先在实时流水中确认是否到账，避免重复收款'

interface View {
  state: ResultState
  title: string
  text?: string
  rows?: Info[]
  button: string
}

export function viewOf({ payStatus = 'loading', RSPMSG = '', ...order }: Payment): View {
  const views: Record<PayStatus, View> = {
    success: { state: 'done', title: '收款成功', rows: rowsOf(order), button: '完成' },
    loading: { state: 'wait', title: '收款中', rows: rowsOf(order), button: '查询订单状态' },
    error: { state: 'failed', title: '收款失败', text: RSPMSG && `失败原因：${RSPMSG}`, button: '重新收款' },
    unknown: {
      state: 'wait',
      title: '收款结果未知',
      text: checkFirst,
      button: '返回',
    },
  }
  return views[payStatus]
}
