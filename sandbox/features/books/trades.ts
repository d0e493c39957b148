/*
 * Answers the account books: trades summed up by merchant, store, desk or member of staff. Each
 * call takes its trades from `tradesFor`, builds the list of possible rows and lets `bookOf` join
 * the two. Totals and rows start from the same trades, so a total equals the sum of its rows.
 * Paging comes last, once rows without trades are gone.
 */
import { isStoreLevel, tradersOf, tradingStoresOf, within } from '../../data/scope.ts'
import type { Trade } from '../../data/types.ts'
import { api, page, type SignedIn } from '../../handlers.ts'
import { cutText, sumOf, takings, tradesFor, yuan } from '../../ledger.ts'
import { staffOf } from '../staff/records.ts'

/** A book lists those that had trades, in the order of their list. Its amounts are net of the refunds. */
function bookOf<Row extends object>(rows: Row[], trades: Trade[], took: (row: Row, trade: Trade) => boolean) {
  return rows.flatMap((row) => {
    const own = trades.filter((trade) => took(row, trade))
    // Refunds are the trades with a negative amount; the sign is turned so that the book shows
    // them as a positive sum.
    const totalRefundAmt = yuan(-takings(own.filter(({ amount }) => amount < 0)))
    // An empty list makes `flatMap` leave the row out.
    return own.length ? { ...row, ...sumOf(own), totalRefundAmt } : []
  })
}

api('/core/appAccountBook/getMercTradeSum', ({ db, user, p }) => sumOf(tradesFor(db, user, p).trades))

api('/core/appAccountBook/getMercTradeSumRecord', ({ db, user, p }) => {
  // `searchType` may come as a number or as text. `stores` is false for a book by merchant, and
  // that also decides the shape and the matching of the rows below.
  const stores = String(p.searchType) === '2' && tradingStoresOf(db, user)
  const rows = tradersOf(db, user).flatMap(({ custId, refName, chainCustId, scTime, isBind }) => {
    const cut = { isScCust: scTime === '00' ? '1' : '0', scTime: cutText(Number(scTime)) }
    // The flag is turned round: `isBind` "1" becomes `isUnbind` "0".
    const merchant = { custId, refName, chainCustId, storeId: '', isUnbind: isBind === '1' ? '0' : '1', ...cut }
    if (!stores) return merchant
    // One row for each store of the merchant, with the store's own status in place of the
    // merchant's flag, so a store given up with status "1" shows as unbound.
    return stores
      .filter((store) => store.custId === custId)
      .map(({ storeId, storeName, storeStatus }) => ({ ...merchant, storeId, storeName, isUnbind: storeStatus }))
  })
  const { trades } = tradesFor(db, user, p)
  return page(
    bookOf(rows, trades, (row, trade) => (stores ? row.storeId === trade.storeId : row.custId === trade.custId)),
    p,
  )
})

/** The desks that took some of the trades asked for, and those trades. */
function deskBook({ db, user, p }: SignedIn) {
  const desks = within(db, user, db.desks).map(({ cashId, cashName }) => ({ cashNo: cashId, cashName }))
  const numbers = new Set(desks.map(({ cashNo }) => cashNo))
  // Trades taken at no desk, or at one out of the user's reach, drop out here, so the total covers
  // the same trades as the rows.
  const trades = tradesFor(db, user, p).trades.filter(({ cashId }) => numbers.has(cashId))
  return { trades, rows: bookOf(desks, trades, (desk, trade) => desk.cashNo === trade.cashId) }
}

api('/core/appAccountBook/getCashTradeSum', (context) => {
  const { trades, rows } = deskBook(context)
  // Counts the desks that had trades, not all that the user can see.
  return { ...sumOf(trades), cashCount: rows.length }
})
api('/core/appAccountBook/getCashTradeSumRecord', (context) => page(deskBook(context).rows, context.p))

/** `waiterType` "1" is the staff of stores. One who took trades at merchants with different cuts has none. */
api('/core/appAccountBook/getWaiterTradeSumRecord', ({ db, user, p }) => {
  // The book's ids of staff are login names, so the list is handed on under the name that the
  // trade search uses.
  const { trades } = tradesFor(db, user, { ...p, waiterLoginList: p.waiterIdList })
  const cutOf = (loginName: string) => {
    const custIds = new Set(trades.filter(({ cashier }) => cashier === loginName).map(({ custId }) => custId))
    const cuts = new Set(db.merchants.filter(({ custId }) => custIds.has(custId)).map(({ scTime }) => Number(scTime)))
    // Trades at merchants with cuts "04" and "04" give 4; with "04" and "00" the set has two
    // members and 0 is used.
    return cutText(cuts.size === 1 ? [...cuts][0]! : 0)
  }
  const staff = staffOf(db, user)
    .filter((one) => isStoreLevel(one) === (p.waiterType === '1'))
    .map(({ loginName, userName, adminType }) => ({ waiterId: loginName, waiterName: userName, roleType: adminType }))
  const rows = bookOf(staff, trades, (one, trade) => one.waiterId === trade.cashier)
  return page(
    rows.map((row) => ({ ...row, SC_TIME: cutOf(row.waiterId) })),
    p,
  )
})
