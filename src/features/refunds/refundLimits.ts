import { decimal, isAmount } from '@/core/money'
import { yuanAmountText } from '@/features/transactions/orderTexts'
import type { Info } from '@/kit/rows'

/** What a merchant may refund, and when: hours are "HHmm". */
export interface RefundLimits {
  remainRefundAmt?: string
  remainRefundAmtMonth?: string
  cashAmt?: string
  refundableAmt?: string
  businessTimeStart?: string
  businessTimeEnd?: string
}

const hour = (text: string) => (text.length === 4 ? `${text.slice(0, 2)}:${text.slice(2)}` : '')

export const refundHours = ({ businessTimeStart: start, businessTimeEnd: end }: RefundLimits) =>
  start && end ? `${hour(start)} ~ ${hour(end)}` : ''

/** `isHidden`: the user may not know what is on the account. */
export function limitRows(limits: RefundLimits, isHidden: boolean): Info[] {
  const account = (amount?: string) => (isHidden ? '--' : yuanAmountText(amount))
  return [
    { label: '剩余退款日额度', value: yuanAmountText(limits.remainRefundAmt) },
    { label: '剩余退款月额度', value: yuanAmountText(limits.remainRefundAmtMonth) },
    { label: '账户余额', value: account(limits.cashAmt) },
    { label: '可退款金额(未冻结)', value: account(limits.refundableAmt) },
    { label: '扫码退款时段', value: refundHours(limits) },
  ]
}

/** Whether what is left to refund has fallen by just this amount: any other change may be a colleague's refund. */
export const hasGoneBack = ({ amount, before }: { amount: string; before: string }, left?: string) =>
  isAmount(left) && decimal(amount).gt(0) && decimal(before).minus(decimal(amount)).eq(decimal(left))
