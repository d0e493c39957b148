/*
 * Checks and enters refunds, and tells what may still be refunded. A refund takes two requests:
 * the manager password first leaves a time limit in the session, then 635001 finds the trade,
 * checks the amount against what is left of it, the quotas and the balance, and enters a new
 * trade. Amounts are whole fen inside and become yuan only in the answers. Refunds are stored as
 * negative amounts, so quotas and records turn the sign round.
 */
import { powersOf } from '../data/rights.ts'
import { merchantsOf } from '../data/scope.ts'
import { enterRefund } from '../data/trades.ts'
import { api, gm, page, refuse, type SignedIn } from '../handlers.ts'
import { balanceOf, isSuccessful, leftOf, ledgerOf, newestFirst, takings, tradesOf, yuan } from '../ledger.ts'
import { des } from '../protocols/ciphers.ts'
import { table } from '../tables.ts'
import { dayOf, timeText } from '../time.ts'

/** how much a merchant may refund in a day and in a month, in fen */
const refundQuota = table('refundQuota', () => ({ day: 500_000, month: 5_000_000 }))

const isRefund = ({ orderStatus }: { orderStatus: string }) => ['3', '4', '5', 'f', 'g'].includes(orderStatus)

/** In fen: what is left of the merchant's quotas for this day and month, and what is on its account. */
function fundsOf({ db, user, now }: SignedIn, custId: string) {
  // The search runs over the user's own merchants, so a merchant outside that scope is refused
  // just like one that does not exist.
  const merchant = merchantsOf(db, user).find((m) => m.custId === custId)
  if (!merchant) throw refuse('150001', '商户不存在')
  const trades = db.trades.filter((trade) => trade.custId === custId && isSuccessful(trade))
  const cutHour = Number(merchant.scTime)
  const today = dayOf(now.valueOf(), cutHour)
  // A period is the beginning of a date: "2026-03-16" matches one day, "2026-03" the whole month.
  // Refunds sum to a negative figure, so the minus makes it the amount used up.
  const refunded = (period: string) =>
    -takings(trades.filter((trade) => isRefund(trade) && dayOf(trade.time, cutHour).startsWith(period)))
  // A quota lowered below what has already been refunded gives 0, not a negative rest. With 500000
  // a day and 500 refunded, 499500 remain.
  return {
    day: Math.max(refundQuota(db).day - refunded(today), 0),
    month: Math.max(refundQuota(db).month - refunded(today.slice(0, 7)), 0),
    balance: balanceOf(db, custId),
  }
}

function refundable({ db, user, now }: SignedIn, orderNo: string) {
  const trade = tradesOf(db, user).find((t) => t.orderNo === orderNo)
  // An order that is not among the user's trades counts as having nothing left, so both cases get
  // the same refusal.
  const left = trade ? leftOf(db, trade) : 0
  if (!trade || left <= 0) throw refuse('150401', '该交易不可退款')
  const cutHour = Number(db.merchants.find(({ custId }) => custId === trade.custId)!.scTime)
  // Both times are turned into days with the merchant's own cut hour, so "today" need not be the
  // calendar date.
  const isOfToday = dayOf(trade.time, cutHour) === dayOf(now.valueOf(), cutHour)
  if (!isOfToday && powersOf(user).REF_POWER !== '1') throw refuse('150403', '您只能退当日的交易')
  return { trade, left }
}

api('/pay/billing/isSetPassWord', ({ user }) => ({ isSet: user.adminPassword ? '1' : '0' }))

api('/pay/billing/balanceQuery', (context) => {
  const { day, month, balance } = fundsOf(context, context.p.custId)
  return {
    remainRefundAmt: yuan(day),
    remainRefundAmtMonth: yuan(month),
    cashAmt: yuan(balance),
    refundableAmt: yuan(balance),
    refundableAmtWithSpare: yuan(balance),
    businessTimeStart: '0000',
    businessTimeEnd: '2359',
  }
})

// Only the check matters here: `void` drops the trade and the rest, so the caller learns no more
// than whether a refund is possible.
api('/pay/billing/amountEstimate', (context) => void refundable(context, context.p.orderNo))

/** The right password opens the way for one refund. */
function letRefund({ user, session, now }: SignedIn, password: string) {
  // Without the first test, an account that has no manager password could be opened by sending an
  // equally empty one.
  if (!user.adminPassword || password !== user.adminPassword) throw refuse('150402', '管理密码错误，请重新输入')
  session.managerUntil = now.add(5, 'minute').valueOf()
}
api('/pay/billing/validatePassWord', (context) => letRefund(context, des.decrypt(context.p.password)))
gm('660094', (context) => letRefund(context, context.p.MPWD))
gm('660093', ({ user }) => ({ IS_MPWD: user.adminPassword ? '1' : '0' }))

gm('600002', () => {})

gm('635001', (context) => {
  const { p, db, user, session, now } = context
  // A session with no approval counts as 0, which lies before any present time, so it is refused
  // too.
  if (now.valueOf() > (session.managerUntil ?? 0)) throw refuse('150404', '请先验证管理密码')

  const { trade, left } = refundable(context, p.ORDER_NO)
  // Up to nine digits and two decimals pass; anything else becomes 0 and is refused below.
  // Rounding is needed because 0.29 * 100 is 28.999999999999996 in floating point.
  const amount = /^\d{1,9}(\.\d{1,2})?$/.test(p.REFUND_AMT) ? Math.round(Number(p.REFUND_AMT) * 100) : 0
  if (!amount) throw refuse('150405', '请输入正确的退款金额')
  if (amount > left) throw refuse('150406', `退款金额不能超过可退金额${yuan(left)}元`)
  const { day, month, balance } = fundsOf(context, trade.custId)
  // what the reserve fund has paid comes out of it
  if (trade.orderStatus !== 'e' && amount > Math.min(day, month)) throw refuse('150407', '退款额度不足')
  if (trade.orderStatus !== 'e' && amount > balance) throw refuse('150408', '账户余额不足')

  // Cleared only after the last check, so that a mistyped amount can be corrected without the
  // password, while a refund that goes through needs a new one next time.
  session.managerUntil = undefined
  const refund = enterRefund(db.trades, trade, amount, now.valueOf(), user.userName)
  return { ORDER_FLOW_NO: refund.orderNo, ORDER_TIME: timeText(refund.time) }
})

/** The refunds of a day, today's if none is given, those that failed among them. */
api('/pay/billing/refundRecordQuery', ({ p, db, user, now }) => {
  // Stores take precedence over merchants; an empty store list counts as none.
  const scope = p.storeIdList?.length ? { searchType: '2', storeIdList: p.storeIdList } : { custIdList: p.custId }
  const { all, cutHour } = ledgerOf(db, user, scope)
  // The request writes its day without dashes, so today's day and the trades' days lose theirs
  // before they are compared.
  const day = p.orderDate || dayOf(now.valueOf(), cutHour).replaceAll('-', '')
  const refunds = all.filter((trade) => isRefund(trade) && dayOf(trade.time, cutHour).replaceAll('-', '') === day)
  return page(
    newestFirst(refunds).map(({ orderNo, tag, orderStatus, time, amount }) => {
      return { orderNo, tag, orderStatus, orderTime: timeText(time), txAmt: yuan(-amount) }
    }),
    p,
  )
})
