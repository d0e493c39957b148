import { decimal } from '@/core/money'
import { signedAmount } from '@/features/transactions/transactions'
import { codeInfo, codeText, type CodeTable } from '@/kit/rows'
import { nameOf } from '../merchant'
import type { RecordTexts } from '../records/source'

/** Money that came to the merchant's account, or left it. */
export interface LedgerEntry {
  orderNo?: string
  orderTime?: string
  /** its kind; not quite the pay channel of a trade */
  tag?: string
  /** only of a pre-authorisation */
  payType?: string
  /** only of a withdrawal */
  orderStatus?: string
  txAmt?: string
  accType?: string
  refName?: string
  busName?: string
}

const channels = { 1: '支付宝', 2: '微信', 3: '银行卡', 4: '银行卡', 9: '银联' }
const settlePayTypeName = { ...channels, 5: '银行卡', 10: '手动提现', 11: '实时提现', 12: '批次结算' }
const preAuthTypeName = { 13: '预授权完成', 14: '预授权完成撤销', 15: '预授权完成', 16: '预授权完成撤销' }
const withdrawals = { 8: '交接班结算到银行卡', 10: '手动提现', 11: '提现', 12: '交接班结算到银行卡' }

export const isWithdrawal = ({ tag }: LedgerEntry) => !!codeText(withdrawals, tag)

/** The time of the newest of these entries, by the backend's clock: the phone's may be wrong. */
export const newestTime = (entries: LedgerEntry[]) =>
  entries.reduce((newest, { orderTime = '' }) => (orderTime > newest ? orderTime : newest), '')

/** Whether this amount was withdrawn by hand after that time, and has not come back. */
export const showsWithdrawal = (entries: LedgerEntry[], amount: string, since: string) =>
  entries.some(
    ({ tag, txAmt, orderStatus, orderTime = '' }) =>
      tag === '10' && orderTime > since && orderStatus !== '12' && decimal(txAmt).abs().eq(amount),
  )

function titleOf({ tag, payType, txAmt }: LedgerEntry) {
  if (payType) {
    const step = codeText(preAuthTypeName, payType)
    return step && (['15', '16'].includes(payType) ? '银行卡' : codeText(settlePayTypeName, tag, '未知')) + step
  }
  const channel = codeText(channels, tag)
  if (channel) return channel + (decimal(txAmt).lt(0) ? '退款' : '收款')
  return tag === '5' ? '银行卡撤销' : codeText(withdrawals, tag)
}

function statusOf({ tag, orderStatus }: LedgerEntry) {
  const waits = [tag === '12' ? '处理中' : '提现处理中', 'wait'] as const
  const states: CodeTable = {
    '00': waits,
    '01': waits,
    12: ['提现失败', 'bad'],
    13: ['存在冻结', 'bad'],
    99: ['超时', 'bad'],
  }
  return codeInfo(states, orderStatus)
}

export const ledgerTexts = (entry: LedgerEntry): RecordTexts => ({
  title: titleOf(entry),
  tag: entry.accType,
  amount: signedAmount(entry),
  merchantName: nameOf(entry),
  time: entry.orderTime ?? '',
  status: !entry.payType && isWithdrawal(entry) ? statusOf(entry) : undefined,
})
