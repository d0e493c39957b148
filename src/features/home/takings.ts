import { toValidDate } from '@/core/dates'
import { decimal, formatAmount, formatTenThousand, type Amount } from '@/core/money'

export interface Trade {
  orderNo: string
  tag: string
  custId: string
  tradeIconType?: string
  storeName?: string
  busName?: string
  txAmt?: string
  customerName?: string
  /** number of the plate that was scanned */
  codeNo?: string
  termNo?: string
  terName?: string
  orderTime?: string
}

/** What the home page tells of today and of this month. */
export interface TransactionData {
  amount: Amount
  transactionsNum: string | number
  monthAmount: Amount
  /** the hour at which the merchant's day begins, "" for midnight */
  scTime: string
  orderTimeBegin: string
  orderTimeEnd: string
  /** today's latest; undefined before the first answer, null when none has come */
  transactions?: Trade[] | null
  transactionsArray: { date: string; amount: number }[]
}

const isLarge = (amount: Amount) => decimal(amount).gt(99999)

export const amountUnit = (amount: Amount) => (isLarge(amount) ? '万元' : '元')

/** in its unit */
export function amountText(amount: Amount, shown: boolean) {
  if (!shown) return '***'
  return isLarge(amount) ? formatTenThousand(amount) : formatAmount(amount)
}

/** "自20日5时起", for a day that does not begin at midnight */
export function sinceText({ scTime, orderTimeBegin }: Pick<TransactionData, 'scTime' | 'orderTimeBegin'>) {
  const begin = toValidDate(orderTimeBegin)
  return scTime && begin ? `自${begin.getDate()}日${parseInt(scTime)}时起` : ''
}
