import { cashiersOf } from '../../data/desks.ts'
import { isStoreLevel, merchantsOf, storesOf } from '../../data/scope.ts'
import { enterRefund, enterTrade, plain } from '../../data/trades.ts'
import type { Trade } from '../../data/types.ts'
import { done, gm, refuse, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { stampOf } from '../../time.ts'

/** A payer's code that has been taken, and how often its order was asked about. */
const payments = table<{ code: string; orderNo: string; queries: number }[]>('payments', () => [])

/** By the first digits of the code; the last line takes the rest. */
const wallets = [
  { begins: /^1[0-5]/, tag: '2', payWay: '2', payWayName: '收款功能微信支付' },
  { begins: /^(2[5-9]|30)/, tag: '1', payWay: '1', payWayName: '收款功能支付宝支付' },
  { begins: /^62/, tag: '9', payWay: '0', payWayName: '收款功能银联二维码支付' },
  { begins: /^01/, tag: '12', payWay: '60', payWayName: '数字人民币支付' },
  { begins: /^/, tag: '13', payWay: '51', payWayName: '刷脸支付宝支付' },
]
/** By its last digit; with any other it pays at once. */
const ends = { withNotice: '6', refused: '7' }
const [failed, paid, paying, refunded, cancelled] = ['0', '1', '2', '4', '98']
/** Also by the last digit: who has to confirm decides at the second query. */
const slowly: Record<string, string | undefined> = { 4: refunded, 5: failed, 8: paid, 9: cancelled }
const outcomeOf = (code: string) => slowly[code.slice(-1)]
/** Only the trade's record tells money that went back from money that never came. */
const reasons: Record<string, string> = {
  [failed]: '支付失败',
  [refunded]: '订单已退款',
  [cancelled]: '顾客已取消支付',
}
const stillPaying = (order?: object) => refuse('222222', '等待用户确认支付', order)

function placeOf({ db, user, p }: SignedIn) {
  const merchant = merchantsOf(db, user).find(({ custId }) => custId === p.CUST_ID)
  if (!merchant) throw refuse('620102', '商户不存在')
  if (merchant.usrStatus !== '2') throw refuse('620103', '商户未审核通过，暂不能收款')
  if (!p.STORE_ID && !isStoreLevel(user)) return { custId: merchant.custId, storeId: '' }
  const store = storesOf(db, user).find(({ custId, storeId }) => custId === p.CUST_ID && storeId === p.STORE_ID)
  if (!store) throw refuse('620104', '门店不存在')
  return { custId: merchant.custId, storeId: store.storeId }
}

/**
 * What staff collect counts for them, and for the desk that they stand at. That is an enabled one of the merchant, in
 * no other store than the one named; a desk's trades belong to its store.
 */
function takerOf({ db, user }: SignedIn, { custId, storeId }: Pick<Trade, 'custId' | 'storeId'>) {
  const desk = db.desks
    .filter((desk) => desk.status === '1' && desk.custId === custId && cashiersOf(db, desk).includes(user))
    .find((desk) => !storeId || !desk.storeId || desk.storeId === storeId)
  const cashier = user.adminType === '00' ? '' : user.loginName
  return { cashier, cashId: desk?.cashId ?? '', storeId: desk?.storeId || storeId }
}

gm('620003', (context) => {
  const { db, now, p } = context
  const code = String(p.DATA)
  const amount = /^\d+\.\d\d$/.test(p.TXAMT) ? Number(p.TXAMT.replace('.', '')) : 0
  if (!amount || !Number.isSafeInteger(amount)) return refuse('620101', '收款金额有误')
  const place = placeOf(context)
  if (!/^\d{10,}$/.test(code)) return refuse('620105', '付款码无效，请顾客出示付款码')
  if (payments(db).some((one) => one.code === code)) return refuse('620106', '付款码已使用，请顾客刷新后重试')
  if (code.endsWith(ends.refused)) return refuse('620107', '顾客余额不足')

  const isSlow = !!outcomeOf(code)
  const { tag, payWay, payWayName } = wallets.find(({ begins }) => begins.test(code))!
  const { orderNo, time } = enterTrade(db.trades, {
    ...plain,
    ...place,
    ...takerOf(context, place),
    ...{ tag, payWay, payWayName, amount, fee: Math.round(amount * 0.0038) },
    time: now.valueOf(),
    orderStatus: isSlow ? paying : paid,
    payer: `oUpF8uM${code.slice(-10)}`,
    remark: p.REMARK ?? '',
  })
  payments(db).push({ code, orderNo, queries: 0 })
  const order = {
    ORDER_NO: orderNo,
    ORDER_TIME: stampOf(time),
    PAYMENTCHANNEL: tag,
    TXAMT: String(amount),
    TIMEPAYFLAG: code.endsWith(ends.withNotice) ? '1' : '0',
  }
  return isSlow ? stillPaying(order) : done('收款成功', order)
})

/** What was cancelled or refunded has its counterpart in the ledger. */
function decide({ db, now }: SignedIn, trade: Trade, outcome: string) {
  if (outcome === refunded || outcome === cancelled) {
    const back = enterRefund(db.trades, trade, trade.amount, now.valueOf())
    if (outcome === cancelled) Object.assign(back, { orderStatus: cancelled, payWay: '03', payWayName: '撤销' })
  }
  trade.orderStatus = outcome
}

gm('631003', (context) => {
  const { db, user, p } = context
  const payment = payments(db).find(({ orderNo }) => orderNo === p.ORDER_NO)
  const trade = db.trades.findLast(({ orderNo, custId }) => orderNo === p.ORDER_NO && custId === p.CUST_ID)
  const isOwn = merchantsOf(db, user).some(({ custId }) => custId === p.CUST_ID)
  if (!payment || !trade || !isOwn) return refuse('631101', '订单不存在')
  const outcome = outcomeOf(payment.code)
  if (outcome && trade.orderStatus === paying && ++payment.queries >= 2) decide(context, trade, outcome)
  if (trade.orderStatus === paying) return stillPaying()
  return trade.orderStatus === paid ? done('支付成功') : refuse('631102', reasons[trade.orderStatus] ?? '订单状态异常')
})

gm('620004', () => done('本笔收款已超过今日结算时间，将于下一个结算日到账'))
