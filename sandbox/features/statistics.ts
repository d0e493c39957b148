/*
 * Adds up trades by calendar day, over a whole period, and for each merchant or store in it. The
 * three answers all take their trades from `tradesFor` with the request's own filter, so for the
 * same request their totals agree. The seeds give one owner a bound merchant and an unbound one
 * that keeps its trades, so that both values of `isUnBind` occur.
 */
import { tradingStoresOf } from '../data/scope.ts'
import { seeds } from '../data/seeds.ts'
import { api, page } from '../handlers.ts'
import { daySums, sumOf, tradersOf, tradesFor } from '../ledger.ts'

seeds(12, ({ add }) => {
  const owner = add.user(1, '顾南风', '00')
  const kept = add.merchant(owner, '南风面馆')
  const givenUp = add.merchant(owner, '南风面馆老街店', { isBind: '0', keepsTrades: true })
  for (const merchant of [kept, givenUp]) {
    add.device(merchant, 'plate')
    add.trades(merchant, 7)
  }
})

/** Statistics count calendar days, whatever a merchant's own day is. */
api('/appTrade/getDailyMultiMrchTradeSumList', ({ db, user, p }) =>
  daySums(tradesFor(db, user, p).trades, 0).map((day) => ({ ...day, LSTDATE: day.orderDate })),
)

api('/appTrade/getPeriodMultiMrchTradeSumList', ({ db, user, p }) => sumOf(tradesFor(db, user, p).trades))

/** The merchants, or the stores, that had trades, chain by chain. */
api('/appTrade/getPeriodEachMrchTradeSumList', ({ db, user, p }) => {
  const { trades } = tradesFor(db, user, p)
  // This is false unless stores are asked for, and then the rows are per merchant. `String` lets
  // the scope come as a number or as text.
  const stores = String(p.searchType) === '2' && tradingStoresOf(db, user)
  const rows = tradersOf(db, user).flatMap(({ custId, busName, chainCustId, scTime, isBind }) => {
    const merchant = { custId, busName, chainCustId, isScCust: scTime === '00' ? '1' : '0' }
    const own = trades.filter((trade) => trade.custId === custId)
    // `isBind` and `isUnBind` run opposite ways, so the value is turned round here. A store's
    // `storeStatus` already has "0" for bound and is passed on as it is.
    if (!stores) return { ...merchant, isUnBind: isBind === '1' ? '0' : '1', ...sumOf(own) }
    // Every merchant is paired with every trading store, also those of other merchants. Such pairs
    // find no trades and fall out by their zero count below.
    return stores.map(({ storeId, storeName, storeStatus }) => {
      const sums = sumOf(own.filter((trade) => trade.storeId === storeId))
      return { ...merchant, storeId, storeName, isUnBind: storeStatus, ...sums }
    })
  })
  // Rows without trades go before paging, so that they take up no places on a page.
  return page(
    rows.filter((row) => row.totalCount),
    p,
  )
})
