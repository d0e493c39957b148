/*
 * Answers the home page's figures and remembers which merchant or store the user has switched to.
 * The figures come from one ledger, whose cut hour decides the business day of each trade. The
 * switches write their choice onto the user, after checking that it is within the user's scope.
 */
import { merchantsOf, storesOf } from '../data/scope.ts'
import { tradeRow } from '../data/tradeDetail.ts'
import { api, refuse } from '../handlers.ts'
import { cutText, daySums, ledgerOf, newestFirst, sumOf } from '../ledger.ts'
import { dayOf, startOf, timeText } from '../time.ts'

/** Today's takings, the month's day by day, and the latest trades; "today" is a business day. */
api('/core/appTrade/getHomeTradeUnity', ({ user, p, db, now }) => {
  const { trades, cutHour } = ledgerOf(db, user, p)
  const today = dayOf(now.valueOf(), cutHour)
  const ofToday = trades.filter(({ time }) => dayOf(time, cutHour) === today)
  // Matches on the year and month of the business day, such as "2026-03", so a trade made before
  // the cut hour on the 1st still counts to the month before.
  const ofMonth = trades.filter(({ time }) => dayOf(time, cutHour).startsWith(today.slice(0, 7)))
  // The end shown is 86,399 seconds later, the last second before the next business day.
  const begin = startOf(today, cutHour)
  const { totalTxAmt, totalCount } = sumOf(ofToday)
  return {
    tradeSum: {
      scTime: cutText(cutHour),
      orderTimeBegin: timeText(begin),
      orderTimeEnd: timeText(begin + 86_399_000),
      todayTotalTxAmt: totalTxAmt,
      todayTotalCount: totalCount,
      monthTotalAmt: sumOf(ofMonth).totalTxAmt,
      mrchHomePageDaySumVoList: daySums(ofMonth, cutHour),
    },
    tradeList: newestFirst(ofToday)
      .slice(0, 10)
      .map((trade) => tradeRow(db, trade))
      .map((row) => ({ ...row, busName: row.mercRefName, termNo: row.terNo, orderTime: row.orderTime.slice(11) })),
  }
})

/** An empty id is all of them. */
api('/auth/switchMerchant', ({ user, p, db }) => {
  if (p.custId && !merchantsOf(db, user).some(({ custId }) => custId === p.custId)) throw refuse('150001', '商户不存在')
  // Choosing a merchant clears the store, which might belong to another one.
  Object.assign(user, { switchFlag: '0', currentCustId: p.custId, currentStoreId: '' })
})

api('/auth/switchStore', ({ user, p, db }) => {
  const store = storesOf(db, user).find(({ storeId }) => storeId === p.storeId)
  if (p.storeId && !store) throw refuse('150002', '门店不存在')
  // With an empty id no store is found, and the merchant becomes empty too.
  Object.assign(user, { switchFlag: '1', currentCustId: store?.custId ?? '', currentStoreId: p.storeId })
})
