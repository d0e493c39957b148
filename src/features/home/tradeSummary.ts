import { Api, type V2Answer } from '@/core/api'
import { formatDate, formatValidDate } from '@/core/dates'
import type { Amount } from '@/core/money'
import { unknownWorkplace } from '@/core/userDetail'
import { currentScope, currentScopeId } from '@/kit/choice/scope'
import type { Trade, TransactionData } from './takings'

/** Today's and this month's trades of one merchant or store, or of all. */
export interface TradeSummary {
  tradeSum?: {
    scTime?: string
    todayTotalTxAmt?: Amount
    todayTotalCount?: string | number
    monthTotalAmt?: Amount
    orderTimeBegin?: string
    orderTimeEnd?: string
    mrchHomePageDaySumVoList?: { orderDate: string; totalTxAmt: string | number }[]
  }
  /** the latest of today */
  tradeList?: Trade[]
}

/** Before the first answer, and where none has come. */
export const unknownTakings = (transactions?: null): TransactionData => ({
  amount: '--',
  transactionsNum: '--',
  monthAmount: '--',
  scTime: '',
  orderTimeBegin: '',
  orderTimeEnd: '',
  transactions,
  transactionsArray: [],
})

export function takingsOf({ tradeSum = {}, tradeList }: TradeSummary, now: Date): TransactionData {
  const days = tradeSum.mrchHomePageDaySumVoList ?? []
  const amounts = new Map(days.map((day) => [formatValidDate(day.orderDate, 'MM-DD'), Number(day.totalTxAmt) || 0]))
  const monthEnd = new Date(now.getFullYear(), now.getMonth() + 1, 0)
  return {
    amount: tradeSum.todayTotalTxAmt || '0.00',
    transactionsNum: tradeSum.todayTotalCount || 0,
    monthAmount: tradeSum.monthTotalAmt || '0.00',
    scTime: tradeSum.scTime ?? '',
    orderTimeBegin: tradeSum.orderTimeBegin ?? '',
    orderTimeEnd: tradeSum.orderTimeEnd ?? '',
    transactions: tradeList ?? [],
    transactionsArray: Array.from({ length: monthEnd.getDate() }, (_, i) => {
      const date = `${formatDate(now, 'MM')}-${String(i + 1).padStart(2, '0')}`
      return { date, amount: amounts.get(date) ?? 0 }
    }),
  }
}

/** Asks for the summary of what the user works with now. Whoever has asked gets the answer to the newest question. */
export function useTradeSummary() {
  const { runAsync } = Api.request.useGetHomeTradeUnity<TradeSummary | undefined>({ hideLoading: true })
  let newest: Promise<V2Answer<TradeSummary | undefined> | undefined>

  async function answered(): Promise<TradeSummary | undefined> {
    const asked = newest
    const answer = await asked
    // nothing taken yet is an answer too
    return asked === newest ? answer && (answer.data ?? {}) : answered()
  }
  async function ask(): ReturnType<typeof runAsync> {
    await unknownWorkplace()
    const asked = currentScopeId()
    const { kind, ids } = currentScope()
    const [id = ''] = ids
    const answer = await runAsync(
      kind === 'store' ? { storeIdList: id, searchType: '2' } : { custIdList: id, searchType: '1' },
    )
    // the user may work elsewhere by now
    return currentScopeId() === asked ? answer : ask()
  }
  return () => {
    newest = ask().catch(() => undefined)
    return answered()
  }
}
