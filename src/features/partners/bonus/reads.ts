/*
 * Wraps the backend's bonus requests: the balance, and for both grants and withdrawals a sum and a
 * paged list. Each hook sets up its requests once and returns plain async functions that take the
 * merchant and the days. The list requests hide the loading sign, the sums do not.
 */
import { Api } from '@/core/api'
import { formatDate } from '@/core/dates'
import type { DateRange } from '@/kit/dates'
import { byPages } from '@/kit/lists'
import type { Grant, Withdrawal } from './bonus'

/**
 * The requests take days without separators: 5 March 2026 is sent as "20260305".
 */
const day = (date: Date) => formatDate(date, 'YYYYMMDD')

/** Undefined for an answer that names none: that is not a balance of 0. */
export function useBalance() {
  const { runAsync } = Api.request.getBonusBalance<{ balance?: string } | undefined>()
  return async (merId: string) => (await runAsync({ merId })).data?.balance
}

export function useGrants() {
  const { runAsync: sum } = Api.request.getBonusSum<{ rechargeAmtSum?: string } | undefined>()
  const { runAsync: list } = Api.request.getBonusList<Grant[]>({ hideLoading: true })
  // Sum and page share these fields, so the total above a list covers the same merchant and days
  // as its rows.
  const fields = (merId: string, { start, end }: DateRange) => ({
    merId,
    rechargeTimeBg: day(start),
    rechargeTimeEnd: day(end),
  })
  return {
    // An answer without a sum counts as "0", unlike the balance above, which stays undefined.
    sum: async (merId: string, days: DateRange) => (await sum(fields(merId, days))).data?.rechargeAmtSum ?? '0',
    page: (merId: string, days: DateRange, currentPage: number, pageSize: number) =>
      list({ ...fields(merId, days), currentPage, pageSize }).then(byPages()),
  }
}

export function useWithdrawals() {
  const { runAsync: sum } = Api.request.bonusTxRecSum<{ totalTxAmount?: string } | undefined>()
  const { runAsync: list } = Api.request.bonusTxRec<Withdrawal[]>({ hideLoading: true })
  // The same role as in the grants, but this request names its two ends differently.
  const fields = (merId: string, { start, end }: DateRange) => ({ merId, startTime: day(start), endTime: day(end) })
  return {
    sum: async (merId: string, days: DateRange) => (await sum(fields(merId, days))).data?.totalTxAmount ?? '0',
    page: (merId: string, days: DateRange, currentPage: number, pageSize: number) =>
      list({ ...fields(merId, days), currentPage, pageSize }).then(byPages()),
  }
}
