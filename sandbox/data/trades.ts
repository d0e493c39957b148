import { isCard } from './payWays.ts'
import type { Db, Trade } from './types.ts'

/** What most trades have in common. */
export const plain = {
  orderNo: '',
  originNo: '',
  storeId: '',
  orderStatus: '1',
  fee: 0,
  termFee: 0,
  voucher: 0,
  equipSn: '',
  cashId: '',
  cashier: '',
  payer: '',
  customerId: '',
  remark: '',
  goods: [],
  operator: '',
}

export const isSuccessful = (trade: Trade) => ['1', '4', '5', '7', '98', 'e', 'f', 'g'].includes(trade.orderStatus)

/** A pre-authorisation or a guarantee holds money, and its cancellation lets it go: nothing is taken. */
export const isHold = (trade: Trade) => ['07', '09', '11', '13'].includes(trade.payWay)

export const total = (numbers: number[]) => numbers.reduce((sum, n) => sum + n, 0)
export const takings = (trades: Trade[]) => total(trades.map((trade) => (isHold(trade) ? 0 : trade.amount)))

/** Digital currency ("12") goes to the merchant's wallet instead. */
export const movesAccount = (trade: Trade) => isSuccessful(trade) && !isHold(trade) && trade.tag !== '12'

/** What these trades bring to the merchant's account, less their fees. */
export const netOf = (trades: Trade[]) => total(trades.filter(movesAccount).map(({ amount, fee }) => amount - fee))

/** Enters a trade in the ledger, under the next order number. */
export function enterTrade(trades: Trade[], trade: Trade) {
  trade.orderNo = `10850${String(trades.length + 1).padStart(11, '0')}`
  trades.push(trade)
  return trade
}

/** Changed trades take the place of the old ones, which the next reset deals again. */
export function changeTrades(db: Db, fits: (trade: Trade) => boolean, to: Partial<Trade>) {
  db.trades = db.trades.map((trade) => (fits(trade) ? { ...trade, ...to } : trade))
}

/** A refund is an order of its own, with a negative amount and its share of the fee. */
export function enterRefund(trades: Trade[], origin: Trade, amount: number, time: number, operator = '') {
  const card = isCard(origin.tag)
  return enterTrade(trades, {
    ...origin,
    ...(card ? { payWay: '02', payWayName: '退货' } : { payWayName: '退款' }),
    originNo: origin.orderNo,
    orderStatus: origin.orderStatus === 'e' ? 'f' : card ? '5' : '4',
    time,
    amount: -amount,
    fee: -Math.round((origin.fee * amount) / origin.amount),
    termFee: 0,
    voucher: 0,
    remark: '',
    goods: [],
    operator,
  })
}
