/*
 * Fetches a customer's trades page by page and brings them into the shape that consumption.ts
 * works with. `useCustomerTrades` takes the opener's query once and returns a loader; each call
 * requests a page, converts its rows with `asPurchase` and lets `purchasePage` decide whether it
 * was the last.
 */
import { Api, type V2Answer } from '@/core/api'
import { formatDateOrEmpty } from '@/core/dates'
import type { Query } from '@/platform/pages'
import { daysOf } from '../useTrade'
import { purchasePage, type Purchase } from './consumption'

/** The sums and fees are those of the row's day. */
type Row = Partial<
  Record<
    | 'totalTxAmt'
    | 'totalCount'
    | 'termFee'
    | 'fee'
    | 'orderNo'
    | 'orderDate'
    | 'orderSubTime'
    | 'orderStatus'
    | 'txAmt'
    | 'payWay'
    | 'tag'
    | 'tradeIconType'
    | 'busName'
    | 'codeNo'
    | 'codeName'
    | 'terNo'
    | 'terName'
    | 'remark',
    string
  >
>

/**
 * `LSTDATE` is what `purchaseDays` groups by, so its format must be the same for each row. The
 * customer's name is not part of a row and is passed in.
 */
const asPurchase = (row: Row, customerName?: string): Purchase => ({
  AMTSUM: row.totalTxAmt,
  LSTSUM: row.totalCount,
  TERM_FEE: row.termFee,
  FEE: row.fee,
  ORDER_NO: row.orderNo,
  LSTDATE: formatDateOrEmpty(row.orderDate, 'YYYYMMDD'),
  TXNTIME: row.orderSubTime,
  ORDER_STATUS: row.orderStatus,
  TXAMT: row.txAmt,
  PAY_WAY: row.payWay,
  TAG: row.tag,
  tradeIconType: row.tradeIconType,
  MERCNAME: row.busName,
  CUSTOMER_NAME: customerName,
  CODE_NO: row.codeNo,
  CODE_NAME: row.codeName,
  TERNO: row.terNo,
  TER_NAME: row.terName,
  REMARK: row.remark,
})

/** A customer's trades, page by page. The opener knows their count and sum; an answer may add the fees. */
export function useCustomerTrades(query: Query) {
  const { custID: custId = '', openID: openId = '', storeId = '', customerName } = query
  const { runAsync } = Api.request.getCustomerWaterList<Row[] | undefined>()
  return async (currentPage: number, pageSize: number) => {
    // The days are spread in last, so their fields would win over an equal name before them.
    const asked = { custId, openId, storeId, currentPage, pageSize, ...daysOf(query.starTime, query.endTime) }
    const answer: V2Answer<Row[] | undefined> & { TOTLE_TERM_FEE?: string; FEE?: string } = await runAsync(asked)
    const { data = [], pager, TOTLE_TERM_FEE: termFee, FEE: fee } = answer
    const totals = { amount: query.customerTotalTxAmt, count: query.customerTotalCount, termFee, fee }
    const rows = data.map((row) => asPurchase(row, customerName))
    // The page size told by the answer goes first: if 20 were asked for and 10 are given per page,
    // a full page of 10 would otherwise look short and end the list. A missing page count becomes
    // NaN, which leaves the end to the row count.
    return purchasePage(rows, totals, currentPage, Number(pager?.pageSize ?? pageSize), Number(pager?.totalPages))
  }
}
