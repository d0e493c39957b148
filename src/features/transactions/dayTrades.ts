import { Api } from '@/core/api'
import { formatDate } from '@/core/dates'
import type { DateRange } from '@/kit/dates'
import { byPages } from '@/kit/lists'
import { navigateWithQuery } from '@/kit/navigation'
import type { TradeQuery } from './tradeQuery'
import type { Transaction } from './transactions'

/** The `load` of a day: the trades of a query between two moments. */
export function useDayTrades(query: () => TradeQuery, window: () => DateRange, o?: { hideLoading: boolean }) {
  const { runAsync } = Api.request.getTradeWaterList<Transaction[]>(o)
  return (page: number, size: number) =>
    runAsync({
      ...query(),
      orderTimeBegin: formatDate(window().start, 'YYYY-MM-DD HH:mm:ss'),
      orderTimeEnd: formatDate(window().end, 'YYYY-MM-DD HH:mm:ss'),
      currentPage: String(page),
      pageSize: String(size),
    }).then(byPages())
}

/** Its detail, which is looked for between these days. */
export const openTrade = ({ orderNo, tag, orderTime }: Transaction, orderTimeBegin: string, orderTimeEnd: string) =>
  navigateWithQuery({
    url: 'v2/pages/workbenches/tran/TransactionDetail',
    args: { orderId: orderNo, orderTag: tag, orderTime, orderTimeBegin, orderTimeEnd },
  })
