/*
 * Answers two calls, one by path and one by number, with a customer's purchases. Both narrow the
 * user's trades with purchasesOf and hand the result to rowsOf, which gives each trade its own
 * details and the sums of its day. The numbered call then renames the fields and adds sums over
 * the whole selection, which the other leaves out.
 */
import { purchasesOf, tradeRow } from '../data/tradeDetail.ts'
import { total } from '../data/trades.ts'
import type { Db, Trade } from '../data/types.ts'
import { api, gm, page } from '../handlers.ts'
import { newestFirst, sumOf, tradesOf, yuan } from '../ledger.ts'
import { oldPage, toOld } from '../oldRows.ts'
import { dayOf, stampOf } from '../time.ts'

const termFeeOf = (trades: Trade[]) => yuan(total(trades.map(({ termFee }) => termFee)))

/** A customer's trades, the newest first; each carries the sums of its calendar day. */
const rowsOf = (db: Db, trades: Trade[]) =>
  newestFirst(trades).map((trade) => {
    const row = tradeRow(db, trade)
    const orderDate = dayOf(trade.time)
    // Only trades of the selection count. If the period starts at noon, the sums of its first day
    // leave out the morning.
    const ofDay = trades.filter(({ time }) => dayOf(time) === orderDate)
    const { totalFee: fee, ...sums } = sumOf(ofDay)
    return {
      ...row,
      ...sums,
      fee,
      termFee: termFeeOf(ofDay),
      orderDate,
      orderSubTime: stampOf(trade.time).slice(8),
      orderStatus: trade.orderStatus,
      busName: row.mercRefName,
      codeName: row.codeNo && row.terName,
      remark: trade.remark,
    }
  })

/** It tells no sums of the period. */
api('/appTrade/customerWaterList', ({ db, user, p }) => {
  const at = { custId: p.custId, storeId: p.storeId, payer: p.openId }
  return page(rowsOf(db, purchasesOf(tradesOf(db, user), at, [p.orderTimeBegin, p.orderTimeEnd])), p)
})

/**
 * Old field name on the left, field of a row on the right. AMTSUM, LSTSUM, FEE and TERM_FEE are
 * sums of the day and repeat on each of its rows; TXAMT is the single trade's.
 */
const names = {
  AMTSUM: 'totalTxAmt',
  LSTSUM: 'totalCount',
  TERM_FEE: 'termFee',
  FEE: 'fee',
  TXNTIME: 'orderSubTime',
  TXAMT: 'txAmt',
  PAY_WAY: 'payWay',
  TAG: 'tag',
  MERCNAME: 'busName',
  ORDER_NO: 'orderNo',
  ORDER_STATUS: 'orderStatus',
  CODE_NO: 'codeNo',
  CODE_NAME: 'codeName',
  TERNO: 'terNo',
  TER_NAME: 'terName',
  REMARK: 'remark',
  CUSTOMER_NAME: 'customerName',
} as const

gm('632011', ({ db, user, p }) => {
  const at = { custId: p.CUST_ID, storeId: '', payer: p.OPEN_ID }
  const trades = purchasesOf(tradesOf(db, user), at, [p.ORDER_TIME_S, p.ORDER_TIME_E])
  const rows = rowsOf(db, trades).map((row) => {
    // '2026-03-16' becomes '20260316'. orderSubTime is the stamp without its first eight
    // characters, so TXNTIM joins date and time again.
    const LSTDATE = row.orderDate.replaceAll('-', '')
    return { ...toOld(row, names), LSTDATE, TXNTIM: LSTDATE + row.orderSubTime }
  })
  // Taken from all selected trades, not from the rows of one page. FEE here covers the whole
  // selection, while FEE in a row covers a day.
  const sums = toOld(sumOf(trades), { TOTLEAMT: 'totalTxAmt', TOTLESUM: 'totalCount', FEE: 'totalFee' })
  return { ...oldPage('DATA', rows, p), ...sums, TOTLE_TERM_FEE: termFeeOf(trades) }
})
