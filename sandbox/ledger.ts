import type { Fields } from './answers.ts'
import { merchantsOf, storesOf, within } from './data/scope.ts'
import { isSuccessful, netOf, takings, total } from './data/trades.ts'
import type { Db, Trade, User } from './data/types.ts'
import { openingOf, paidOut, settlements } from './settlements.ts'
import { dayOf } from './time.ts'

export { isSuccessful, takings }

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
export const tradesOf = (db: Db, user: User) => within(db, user, db.trades)

/**
 * The trades of the merchants or stores that a request names, or of all that the user works for: the successful ones,
 * and `all`. Their business day begins at `cutHour`: where merchants differ, the calendar day counts.
 */
export function ledgerOf(db: Db, user: User, { searchType, custIdList, storeIdList }: Fields) {
  const byStore = searchType === '2'
  const named: string[] = [(byStore ? storeIdList : custIdList) ?? []].flat().filter(Boolean)
  const idOf = (at: { custId: string; storeId?: string }) => (byStore ? at.storeId : at.custId) ?? ''
  const own = byStore ? storesOf(db, user) : merchantsOf(db, user)
  const places = own.filter((place) => !named.length || named.includes(idOf(place)))

  const ids = new Set(places.map(idOf))
  const custIds = new Set(places.map((place) => place.custId))
  const cuts = new Set(db.merchants.filter((m) => custIds.has(m.custId)).map((m) => Number(m.scTime)))
  const all = tradesOf(db, user).filter((trade) => ids.has(idOf(trade)))
  return { all, trades: all.filter(isSuccessful), cutHour: cuts.size === 1 ? [...cuts][0]! : 0 }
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
