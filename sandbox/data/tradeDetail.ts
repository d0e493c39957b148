import { isSuccessful, leftOf, sumOf, yuan } from '../ledger.ts'
import { dayOf, spanOf, timeText, type Moment } from '../time.ts'
import { cards, isCard } from './payWays.ts'
import { channelOf } from './tradeCodes.ts'
import type { Db, Trade } from './types.ts'

/** Every picture of a payment channel has its code in the dictionary; "99" is money that went back. */
const iconOf = (trade: Trade) => (trade.amount < 0 ? '99' : channelOf(trade))

/** A trade as lists show it. What it lacks is now an empty text, now null, as with the real backend. */
export function tradeRow(db: Db, trade: Trade) {
  const { orderNo, tag, payWay, payWayName, storeId, custId, customerId, remark } = trade
  const merchant = db.merchants.find((m) => m.custId === custId)!
  const device = db.devices.find((d) => d.equipSn === trade.equipSn)
  return {
    orderNo,
    tag,
    payWay,
    payWayName,
    tradeIconType: iconOf(trade),
    orderTime: timeText(trade.time),
    txAmt: yuan(trade.amount),
    isTermFee: trade.termFee ? '1' : '0',
    custId,
    mercRefName: merchant.refName,
    storeId,
    storeName: db.stores.find((store) => store.storeId === storeId)?.storeName ?? '',
    codeNo: device?.kind === 'plate' ? device.equipSn : '',
    terNo: device?.terCode ?? '',
    terName: device?.equipName ?? null,
    customerId,
    customerName: db.customers.find((customer) => customer.customerId === customerId)?.customerName ?? null,
    customerRemark: remark,
  }
}

/** What a payer has paid at a merchant, or in one of its stores, from the first of these days to the last. */
export function purchasesOf(trades: Trade[], at: Pick<Trade, 'custId' | 'storeId' | 'payer'>, days: [string, string]) {
  const { first, last } = spanOf(...days)
  return trades
    .filter(
      ({ payer, custId, storeId }) =>
        payer === at.payer && custId === at.custId && (!at.storeId || storeId === at.storeId),
    )
    .filter((trade) => isSuccessful(trade) && trade.time >= first && trade.time <= last)
}

export const lastMonth = (now: Moment): [string, string] => [dayOf(+now.subtract(1, 'month')), dayOf(+now)]

/** What this payer has paid here in the last month. */
function consumption(db: Db, trade: Trade, now: Moment) {
  const days = lastMonth(now)
  const { totalCount, totalTxAmt } = sumOf(purchasesOf(db.trades, trade, days))
  return {
    openId: trade.payer,
    startDate: `${days[0]} 00:00:00`,
    endDate: `${days[1]} 23:59:59`,
    customerTotalCount: totalCount,
    customerTotalTxAmt: totalTxAmt,
  }
}

/** Vouchers of the wallets and coupons of the platform stand in rows of their own. */
function discounts({ amount, fee, tag, voucher }: Trade) {
  const [wallet, platform] = tag === '9' ? [0, voucher] : [voucher, 0]
  return {
    realAmt: yuan(amount - wallet),
    disTxAmt: '0.00',
    tAllAmt: yuan(wallet),
    tWxAgeAmt: yuan(wallet / 2),
    tWxCustAmt: yuan(wallet / 2),
    codeAmt: yuan(platform),
    codeAllAmt: yuan(platform),
    codeBuyAmt: '0.00',
    codeAgeAmt: yuan(platform / 2),
    codeCusAmt: yuan(platform / 2),
    netrAmt: yuan(amount - voucher / 2 - fee),
  }
}

const fees = ({ fee, termFee }: Trade) => ({
  fee: yuan(Math.abs(fee)),
  oldFee: yuan(fee - termFee),
  discountFee: '0.00',
  discountFlag: '0',
  termFee: termFee ? yuan(termFee) : null,
  splitFee: '0.00',
})

/** Everything about one trade: a payment, or the refund or cancellation of one. */
export function tradeDetail(db: Db, trade: Trade, now: Moment) {
  const { orderNo, originNo, orderStatus, tag, time, payer } = trade
  const row = tradeRow(db, trade)
  const origin = db.trades.find((t) => t.orderNo === originNo) ?? trade
  const merchant = db.merchants.find((m) => m.custId === trade.custId)!
  const card = isCard(tag) ? cards.find(({ cardNo }) => cardNo === payer) : undefined
  const isDone = !['0', '2'].includes(orderStatus)
  const left = leftOf(db, trade)
  return {
    ...row,
    orderStatus,
    refName: merchant.refName,
    busName: merchant.busName,
    orderDate: dayOf(time),
    orderSubTime: row.orderTime,
    sucOrderTime: isDone ? timeText(time + 2000) : null,
    oldOrderNo: originNo,
    oldTxAmt: yuan(origin.amount),
    lastRefund: yuan(left),
    canRefund: left > 0 ? '1' : '0',
    isPrint: row.terNo ? '0' : '1',
    mercOrderNo: row.codeNo || row.terNo ? '' : `SJ${origin.orderNo}`,
    tPayNo: isCard(tag) || !isDone ? '' : `4200${origin.orderNo.padStart(24, '0')}`,
    cashId: trade.cashId,
    cashierName: db.users.find(({ loginName }) => loginName === trade.cashier)?.userName ?? '',
    tSaleName: trade.operator,
    ...discounts(trade),
    ...fees(trade),
    intAmt: '0.00',
    custPlatType: merchant.custPlatType,
    txFee: '0.00',
    ...(card ?? (payer && consumption(db, trade, now))),
    isScanPay: isCard(tag) ? '0' : '1',
    payBank: tag === '2' ? '零钱' : null,
    cseqNo: orderNo.slice(-6),
    txnLogId: orderNo.slice(-12),
    isReserve: orderStatus === 'e' ? '1' : '0',
    remark: trade.remark || null,
    productDetails: trade.goods.map(({ title, price, count }, i) => ({
      title,
      productId: String(i + 1),
      price: yuan(price),
      productCount: count,
    })),
  }
}
