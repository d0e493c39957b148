/*
 * Turns a merchant's bonus records into what the pages show: list texts for grants and
 * withdrawals, and a head with label rows for one withdrawal. The functions are pure and take the
 * record as it comes, with amounts as strings that are formatted only here. List and head read the
 * same code table, so one withdrawal has the same status word in both.
 */
import { formatDateOr } from '@/core/dates'
import { decimal, formatAmount } from '@/core/money'
import { codeInfo, type CodeTable, type Info, type ResultState } from '@/kit/rows'

/** A withdrawal has been sent, whatever has become of it. */
export const bonusChanged = 'bonusChanged'

export interface Grant {
  /** in words */
  payChannel?: string
  receiveAmount?: string
  receiveStatus?: string
  receiveTime?: string
}

export interface Withdrawal {
  /** what arrives at the bank */
  receiveAmount?: string
  txStatus?: string
  txTime?: string
  fee?: string
  txOrderNo?: string
  bankAccount?: string
}

/**
 * Word and tone belong together here. Codes 3 and 5 read as arrived, the other four as under way.
 */
const underWay = ['处理中', 'wait'] as const
const arrived = ['成功', 'quiet'] as const
const withdrawalStatusNew: CodeTable = { 1: underWay, 2: underWay, 3: arrived, 4: underWay, 5: arrived, 6: underWay }

export const grantTexts = ({ payChannel, receiveAmount, receiveStatus, receiveTime }: Grant) => ({
  title: payChannel,
  amount: `${receiveStatus === '1' ? '+' : ''}${formatAmount(receiveAmount)}`,
  lines: [formatDateOr(receiveTime, 'YYYY-MM-DD HH:mm:ss')],
})

/**
 * The plus follows the amount, not the status: "12" gets one, "0" does not.
 */
export const withdrawalTexts = ({ receiveAmount, txStatus, txTime }: Withdrawal) => ({
  title: '激励金提现',
  amount: `${decimal(receiveAmount).gt(0) ? '+' : ''}${formatAmount(receiveAmount)}`,
  lines: [txTime],
  status: codeInfo(withdrawalStatusNew, txStatus),
})

/** A state that we do not know has neither mark nor word. */
export function headOf({ receiveAmount, txStatus }: Withdrawal) {
  const { value, tone } = codeInfo(withdrawalStatusNew, txStatus)
  // Of the two tones in the table, "wait" gives the waiting mark and "quiet" the done one.
  const state: ResultState | undefined = tone && (tone === 'wait' ? 'wait' : 'done')
  return { state, title: String(value), amount: formatAmount(receiveAmount) }
}

export const withdrawalRows = (withdrawal: Withdrawal): Info[] => [
  { label: '到账金额', value: `${formatAmount(withdrawal.receiveAmount)}元` },
  { label: '手续费', value: `${formatAmount(withdrawal.fee)}元` },
  { label: '提现时间', value: withdrawal.txTime },
  { label: '提现订单号', value: withdrawal.txOrderNo },
  { label: '到账银行', value: withdrawal.bankAccount },
]
