/*
 * Answers the older API's query for one order. The trade is sought among those of the signed-in
 * user, turned into the older field names, and then completed according to its payer: a known card
 * adds number and bank, no payer adds nothing, and any other payer is taken as an open id with the
 * sum of his purchases over the last month.
 */
import { cards } from '../data/payWays.ts'
import { lastMonth, purchasesOf, tradeDetail } from '../data/tradeDetail.ts'
import { gm, refuse } from '../handlers.ts'
import { sumOf, tradesOf } from '../ledger.ts'
import { toOld } from '../oldRows.ts'
import { stampOf } from '../time.ts'

/**
 * Older name on the left, field of the trade's detail on the right. `TXNTIM` is missing here
 * because it is computed from the trade's time.
 */
const names = {
  ORDER_NO: 'orderNo',
  ORDER_STATUS: 'orderStatus',
  TAG: 'tag',
  PAY_WAY: 'payWay',
  CUST_ID: 'custId',
  MERCNAME: 'refName',
  T_PAY_NO: 'tPayNo',
  TERNO: 'terNo',
  CASH_ID: 'cashId',
  CASHIER_NAME: 'cashierName',
  T_SALE_NAME: 'tSaleName',
  TXAMT: 'txAmt',
  OLD_TXAMT: 'oldTxAmt',
  INTAMT: 'intAmt',
  FEE: 'fee',
  REMARK: 'remark',
  CUSTOMER_ID: 'customerId',
  CUSTOMER_NAME: 'customerName',
} as const

/** A refund in the older API's words. It knows no stores: its payer's last month is that of the whole merchant. */
gm('631002', ({ db, user, p, now }) => {
  const trades = tradesOf(db, user)
  const trade = trades.find(({ orderNo }) => orderNo === p.ORDER_NO)
  if (!trade) throw refuse('150301', '未查询到该笔交易，请核对订单号')
  const order = { ...toOld(tradeDetail(db, trade, now), names), TXNTIM: stampOf(trade.time) }
  const card = cards.find(({ cardNo }) => cardNo === trade.payer)
  if (card) return { ...order, CARD_NO: card.cardNo, BANK_NAME: card.bankName }
  if (!trade.payer) return order

  const days = lastMonth(now)
  // The sum below needs the days as they are, the answer wants them without dashes: 2024-05-01
  // becomes 20240501.
  const [STARTDATEM, ENDDATE] = days.map((day) => day.replaceAll('-', ''))
  const { totalCount, totalTxAmt } = sumOf(purchasesOf(trades, { ...trade, storeId: '' }, days))
  return {
    ...order,
    OPEN_ID: trade.payer,
    STARTDATEM,
    ENDDATE,
    CUSTOMER_SUM: `${totalCount}`,
    CUSTOMER_AMT: totalTxAmt,
  }
})
