import { total } from '../../data/trades.ts'
import type { Db } from '../../data/types.ts'
import { isSuccessful, yuan } from '../../ledger.ts'
import { settlements } from '../../settlements.ts'
import { dayOf, type Moment } from '../../time.ts'

/** What one merchant was charged on one day, "20260301". Amounts are in fen. */
export interface DayFees {
  custId: string
  day: string
  transaction: number
  withdrawal: number
  terminal: number
}

export const keyOf = ({ custId, day }: Pick<DayFees, 'custId' | 'day'>) => `${custId} ${day}`

/** Of every day on which these merchants were charged. */
export function chargedDays(db: Db, custIds: string[]) {
  const named = new Set(custIds)
  const days = new Map<string, DayFees>()
  function at(custId: string, time: number) {
    const none = { custId, day: dayOf(time).replaceAll('-', ''), transaction: 0, withdrawal: 0, terminal: 0 }
    if (!days.has(keyOf(none))) days.set(keyOf(none), none)
    return days.get(keyOf(none))!
  }
  for (const { custId, time, fee, termFee } of db.trades.filter((t) => named.has(t.custId) && isSuccessful(t))) {
    const day = at(custId, time)
    day.transaction += fee - termFee
    day.terminal += termFee
  }
  for (const { custId, time, fee, outcome } of settlements(db))
    if (named.has(custId) && fee && outcome !== '2') at(custId, time).withdrawal += fee
  return [...days.values()]
}

/** "1" by months, "0" by days */
export type DateType = '0' | '1'

/** The days by their month, "202603", or each by itself; the newest first. */
export function periodsOf(days: DayFees[], dateType: DateType) {
  const periods = new Map<string, DayFees[]>()
  for (const fees of days) {
    const period = dateType === '1' ? fees.day.slice(0, 6) : fees.day
    periods.set(period, [...(periods.get(period) ?? []), fees])
  }
  return [...periods].sort(([a], [b]) => b.localeCompare(a))
}

/** A day can be invoiced once it is over, a month from 15:00 on the second day of the next. */
export const latestPeriod = (dateType: DateType, now: Moment) =>
  dateType === '1'
    ? now
        .subtract(24 + 15, 'hour')
        .subtract(1, 'month')
        .format('YYYYMM')
    : now.subtract(1, 'day').format('YYYYMMDD')

export function sumsOf(days: DayFees[]) {
  const sum = (...kinds: ('transaction' | 'withdrawal' | 'terminal')[]) =>
    yuan(total(days.flatMap((fees) => kinds.map((kind) => fees[kind]))))
  return {
    invoiceAmount: sum('transaction', 'withdrawal', 'terminal'),
    totalFee: sum('transaction', 'withdrawal'),
    transactionFee: sum('transaction'),
    withdrawalFee: sum('withdrawal'),
    terminalNetworkServiceFee: sum('terminal'),
  }
}
