import { Api } from '@/core/api'
import { formatDateOrEmpty } from '@/core/dates'
import { useRecord } from '@/kit/reading'
import type { Days } from './orderRecord'
import type { TradeDetail } from './tradeDetail'

/** From dates in any form. */
export const daysOf = (first?: string, last?: string): Days => ({
  orderTimeBegin: formatDateOrEmpty(first, 'YYYY-MM-DD'),
  orderTimeEnd: formatDateOrEmpty(last, 'YYYY-MM-DD'),
})

/** One trade, for `<LoadState>`; with `receiptFlag` "1" also what its receipt says. */
export function useTrade<Trade extends TradeDetail>(
  asked: Days & { orderNo?: string; tag?: string; receiptFlag?: '1' },
) {
  const { runAsync } = Api.request.getWaterDetail<Trade | undefined>()
  return useRecord(async () => {
    const { data } = await runAsync(asked)
    return data?.orderNo ? data : undefined
  })
}
