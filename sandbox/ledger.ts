import { listOf, type Fields } from './answers.ts'
import { formerMerchantsOf, formerStoresOf, tradersOf, tradingStoresOf, within } from './data/scope.ts'
import { channelOf, stateOf, typeOf } from './data/tradeCodes.ts'
import { isSuccessful, netOf, takings, total } from './data/trades.ts'
import type { Db, Trade, User } from './data/types.ts'
import { openingOf, paidOut, settlements } from './settlements.ts'
import { dayOf, spanOf } from './time.ts'

export { isSuccessful, takings, tradersOf }

/** "12.50" */
export const yuan = (fen: number) => (fen / 100).toFixed(2)

/** What every sum of successful trades says. */
export const sumOf = (trades: Trade[]) => ({
  totalTxAmt: yuan(takings(trades)),
  totalCount: trades.length,
  totalFee: yuan(total(trades.map((trade) => trade.fee))),
})

/** What is on a merchant's account, in fen: for withdrawals and for refunds. */
export function balanceOf(db: Db, custId: string) {
  const isOwn = (row: { custId: string }) => row.custId === custId
  return openingOf(db, custId) + netOf(db.trades.filter(isOwn)) - paidOut(settlements(db).filter(isOwn))
}

/** All trades that the user may see. */
export const tradesOf = (db: Db, user: User) =>
  within(db, user, db.trades).concat(
    formerMerchantsOf(db, user).flatMap(({ custId }) => db.trades.filter((trade) => trade.custId === custId)),
    formerStoresOf(db, user).flatMap(({ storeId }) => db.trades.filter((trade) => trade.storeId === storeId)),
  )

/**
 * The trades of the merchants or stores that a request names, or of all that the user works for: the successful ones,
 * and `all`. Their business day begins at `cutHour`: where merchants differ, the calendar day counts.
 */
export function ledgerOf(db: Db, user: User, { searchType, custIdList, storeIdList }: Fields) {
  const byStore = String(searchType ?? (listOf(storeIdList).length ? 2 : 1)) === '2'
  const named = listOf(byStore ? storeIdList : custIdList)
  const idOf = (at: { custId: string; storeId?: string }) => (byStore ? at.storeId : at.custId) ?? ''
  const own = byStore ? tradingStoresOf(db, user) : tradersOf(db, user)
  const places = own.filter((place) => !named.length || named.includes(idOf(place)))

  const ids = new Set(places.map(idOf))
  const custIds = new Set(places.map((place) => place.custId))
  const cuts = new Set(db.merchants.filter((m) => custIds.has(m.custId)).map((m) => Number(m.scTime)))
  const all = tradesOf(db, user).filter((trade) => ids.has(idOf(trade)))
  return { all, trades: all.filter(isSuccessful), cutHour: cuts.size === 1 ? [...cuts][0]! : 0 }
}

/**
 * The one filter of trades: those of the scope that fit all that a request asks; without a state, the successful ones.
 * Its bare days are calendar days, unless `byBusinessDay`.
 */
export function tradesFor(db: Db, user: User, p: Fields, { byBusinessDay = false } = {}) {
  const { all, cutHour } = ledgerOf(db, user, p)
  const { first, last } = spanOf(p.orderTimeBegin, p.orderTimeEnd, byBusinessDay ? cutHour : 0)
  const named = db.customers.filter(({ customerName }) => customerName.includes(p.customerName))
  // "1" is any, "2" those whose day has an hour of its own, "3" the others
  const ofScType = db.merchants.filter(({ scTime }) => (scTime === '00' ? '3' : '2') === p.scType)

  const among = (asked: unknown, codeOf: (trade: Trade) => string) => {
    const codes = listOf(asked)
    return (trade: Trade) => !codes.length || codes.includes(codeOf(trade))
  }
  const tests: ((trade: Trade) => boolean)[] = [
    ({ time }) => time >= first && time <= last,
    among(listOf(p.orderStatusList).length ? p.orderStatusList : '1', stateOf),
    among(p.payChannelList, channelOf),
    among(p.tranTypeList, typeOf),
    among(p.cashNoList, (trade) => trade.cashId),
    among(p.waiterLoginList, (trade) => trade.cashier),
    among(p.equipmentCodeList, (trade) => trade.equipSn),
    among(p.isTermFee, (trade) => (trade.termFee ? '1' : '0')),
    ({ storeId }) => p.includeStore !== '0' || !storeId,
    (trade) => !p.customerName || named.some(({ customerId }) => customerId === trade.customerId),
    (trade) => !['2', '3'].includes(p.scType) || ofScType.some(({ custId }) => custId === trade.custId),
  ]
  return { trades: all.filter((trade) => tests.every((fits) => fits(trade))), cutHour }
}

/** "05", or "" for the calendar day */
export const cutText = (cutHour: number) => (cutHour ? String(cutHour).padStart(2, '0') : '')

/** The sums of each business day that had trades, the newest first. */
export function daySums(trades: Trade[], cutHour: number) {
  const days = new Map<string, Trade[]>()
  for (const trade of trades) {
    const day = dayOf(trade.time, cutHour)
    const ofDay = days.get(day)
    if (ofDay) ofDay.push(trade)
    else days.set(day, [trade])
  }
  return [...days]
    .map(([orderDate, ofDay]) => ({ orderDate, ...sumOf(ofDay) }))
    .sort((a, b) => (a.orderDate < b.orderDate ? 1 : -1))
}

export const newestFirst = (trades: Trade[]) => [...trades].sort((a, b) => b.time - a.time)

/** What may still be refunded of a payment; holds and what has been cancelled are none. */
export function leftOf(db: Db, { orderNo, amount, orderStatus, payWay }: Trade) {
  if (amount < 0 || !['1', 'e'].includes(orderStatus) || ['07', '08', '11', '12'].includes(payWay)) return 0
  return amount + total(db.trades.filter((t) => t.originNo === orderNo && isSuccessful(t)).map((t) => t.amount))
}
