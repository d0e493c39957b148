import type { TradeDetail } from './tradeDetail'

/** The days among which the backend looks for a trade: "YYYY-MM-DD", or empty. */
export interface Days {
  orderTimeBegin: string
  orderTimeEnd: string
}

/** A trade as the refund and customer pages know it: under the older names too. */
export const orderRecord = (detail: TradeDetail, days: Days) => ({
  ...detail,
  ...days,
  CUST_ID: detail.custId,
  ORDER_NO: detail.orderNo,
  TAG: detail.tag,
  PAY_WAY: detail.payWay,
  T_PAY_NO: detail.tPayNo,
  TXAMT: detail.txAmt,
  LAST_REFUND: detail.lastRefund,
  TXNTIME: detail.orderSubTime,
  LSTDate: detail.orderDate,
  REMARK: detail.remark,
  CUSTOMER_NAME: detail.customerName,
  CUSTOMER_ID: detail.customerId,
  OPEN_ID: detail.openId,
})
export type OrderRecord = ReturnType<typeof orderRecord>
