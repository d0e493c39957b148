import { Api } from '@/core/api'
import { useGMCollectOrderQuery } from '@/core/old-api'
import { refusalOf } from '@/core/refusal'
import type { TradeDetail } from '@/features/transactions/tradeDetail'
import { statusOf, unlessPaying, verdictOn, type Payment } from './payment'

/** Asks what has become of an order that its payer was still confirming; rejects when nobody can tell. */
export function useOrderQuery() {
  const { runAsync: query } = useGMCollectOrderQuery()
  const { runAsync: readTrade } = Api.request.getWaterDetail<TradeDetail | undefined>({ hideToast: true })

  return async (order: { CUST_ID?: string; ORDER_NO?: string; TAG?: string }): Promise<Payment> => {
    try {
      return { payStatus: statusOf(await query(order).catch(unlessPaying)) }
    } catch (failure) {
      const refusal = refusalOf(failure)
      if (!refusal) throw failure
      // it may be about anything, and who takes it for the order's failure lets the payer pay twice
      const { data } = await readTrade({ orderNo: order.ORDER_NO, tag: order.TAG })
      const payStatus = verdictOn(data)
      if (!payStatus) throw new Error('The order is undecided')
      return { payStatus, RSPMSG: refusal.reason }
    }
  }
}
