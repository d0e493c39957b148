/*
 * Fetches a customer's trades from the older API. The request is set up once with the customer and
 * the period, and the function returned asks for one page at a time.
 */
import { useGMCustomerOrderList } from '@/core/old-api'
import type { Query } from '@/platform/pages'
import { purchasePage, type Purchase } from '../customers/consumption'

interface Answer {
  DATA?: Purchase[]
  ALLPAGENUM?: string
  TOTLEAMT?: string
  TOTLESUM?: string
  TOTLE_TERM_FEE?: string
  FEE?: string
}

/** A customer's trades, page by page, with the sums of the period. */
export function useCustomerOrders({ custID = '', openID = '', customerName = '', starTime = '', endTime = '' }: Query) {
  const { runAsync } = useGMCustomerOrderList<Answer>()
  return async (page: number, size: number) => {
    const answer = await runAsync({
      CUST_ID: custID,
      ORDER_TIME_S: starTime,
      ORDER_TIME_E: endTime,
      CUSTOMER_NAME: customerName,
      APP_V_TYPE: '1',
      OPEN_ID: openID,
      PAGENUM: page,
      G_NumPerPag: size,
      SOURCE: '01',
    })
    const { TOTLEAMT: amount, TOTLESUM: count, TOTLE_TERM_FEE: termFee, FEE: fee } = answer
    // A missing DATA gives an empty page, but a missing ALLPAGENUM becomes NaN, which purchasePage
    // then receives.
    return purchasePage(answer.DATA ?? [], { amount, count, termFee, fee }, page, size, Number(answer.ALLPAGENUM))
  }
}
