import { receiptOf } from '../data/receipt.ts'
import { tradeDetail, tradeRow } from '../data/tradeDetail.ts'
import { api, done, gm, page, refuse } from '../handlers.ts'
import { cutText, daySums, newestFirst, sumOf, tradesFor, tradesOf } from '../ledger.ts'
import { dayOf } from '../time.ts'

/** The business days of a window that had trades. */
api('/core/appTrade/getNewDailyMultiMrchTradeSumList', ({ user, p, db }) => {
  const { trades, cutHour } = tradesFor(db, user, p, { byBusinessDay: true })
  return daySums(trades, cutHour).map((day) => ({ ...day, LSTDATE: day.orderDate, scTime: cutText(cutHour) }))
})

/** The trades that fit a filter, the newest first. */
api('/appTrade/getTradeWaterList', ({ user, p, db }) => {
  const { trades } = tradesFor(db, user, p)
  return page(
    newestFirst(trades).map((trade) => tradeRow(db, trade)),
    p,
  )
})

api('/appTrade/tradeTotal', ({ user, p, db }) => sumOf(tradesFor(db, user, p).trades))

/** Found by its calendar day, its business day, or its number alone. */
api('/appTrade/getWaterDetail', ({ user, p, db, now }) => {
  const trade = tradesOf(db, user).find(({ orderNo }) => orderNo === p.orderNo)
  const cutHour = Number(db.merchants.find(({ custId }) => custId === trade?.custId)?.scTime)
  const isThen = (day: string) => day >= p.orderTimeBegin && day <= p.orderTimeEnd
  if (!trade || (p.orderTimeBegin && !isThen(dayOf(trade.time)) && !isThen(dayOf(trade.time, cutHour)))) {
    throw refuse('150301', '未查询到该笔交易，请核对订单号')
  }
  return { ...tradeDetail(db, trade, now), ...(p.receiptFlag === '1' && receiptOf(db, trade)) }
})

/** The terminal prints the receipt once more. */
gm('646005', ({ user, p, db }) => {
  const trade = tradesOf(db, user).find(({ orderNo }) => orderNo === p.ORDER_NO)
  if (!trade || tradeRow(db, trade).terNo === '') throw refuse('150302', '该交易不支持重打印')
  return done('已发送至终端打印')
})
