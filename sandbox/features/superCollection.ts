/*
 * Makes up transfers from card to card for a few merchants and answers their sums, list and
 * details. Everything starts from `ownOrders`, which keeps each user to the orders of his own
 * merchants. The sums and the list narrow these further through `asked`, by merchant and days,
 * while a detail is found by its number whatever the day. Amounts stay in whole fen until an
 * answer is built.
 */
import { cards } from '../data/payWays.ts'
import { merchantsOf } from '../data/scope.ts'
import { firstNameOf } from '../data/seeds.ts'
import { total } from '../data/trades.ts'
import { api, page, refuse, type SignedIn } from '../handlers.ts'
import { yuan } from '../ledger.ts'
import { table } from '../tables.ts'
import { stampOf, timeText } from '../time.ts'

/** Money that is taken from one card and paid out to another; it never touches the merchant's account. */
interface Order {
  ordno: string
  custId: string
  time: number
  /** "01" both cards have one holder, "02" they have not, "03" real estate */
  operType: string
  /** "0" paid out, "1" that has failed, "2" taken, "3" cancelled */
  orderStatus: string
  /** in fen */
  amount: number
  fee: number
}

/** a usual amount in yuan */
const users: Record<string, number> = { 拾光咖啡南山店: 3200, 林记肠粉: 860, 金源珠宝: 1_280_000 }

/** Twelve a day, every type in every state: today until now, yesterday, and on the 15th of last month. */
const orders = table<Order[]>('supPosOrders', (db, now) => {
  // Each entry is the latest moment of its day's orders. Today ends now, so no order lies in the
  // future; the other two end in the hour of 18.
  const days = [now, now.subtract(1, 'day').hour(18), now.subtract(1, 'month').date(15).hour(18)]
  // Merchants whose first name has no usual amount drop out and have no orders at all.
  return db.merchants
    .map((merchant) => ({ custId: merchant.custId, usual: users[firstNameOf(db, merchant)] }))
    .filter(({ usual }) => usual)
    .flatMap(({ custId, usual }) =>
      days.flatMap((end, d) =>
        Array.from({ length: 12 }, (_, i) => {
          // The factor 100 turns yuan into fen, each order adds 7 percent and each further day 1
          // percent, so amounts differ. For 3200 yuan, the third order (i = 2) of yesterday (d =
          // 1) is 3200 * 115 = 368000 fen, or 3680 yuan.
          const amount = usual! * (100 + 7 * i + d)
          // The number ends in 1000 + 100 * d + i, which keeps the days apart while a day has
          // fewer than 100 orders. Each order lies a 24th of the time since midnight before the
          // last one: with an end at 18:00 the twelfth is at 09:45, so none slips into the day
          // before. Types repeat after three and states after four, so twelve orders meet every
          // pair once.
          return {
            ordno: `77${custId.slice(-6)}${1000 + 100 * d + i}`,
            custId,
            time: Math.round(+end - ((+end - +end.startOf('day')) * i) / 24),
            operType: `0${(i % 3) + 1}`,
            orderStatus: '2013'[i % 4]!,
            amount,
            fee: Math.round(amount * 0.003),
          }
        }),
      ),
    )
})

/**
 * Another owner's orders are removed here, before any filter of the request is applied.
 */
function ownOrders({ db, user }: SignedIn) {
  const custIds = merchantsOf(db, user).map(({ custId }) => custId)
  return orders(db).filter(({ custId }) => custIds.includes(custId))
}

/** Those of the merchant and the days that a request names. */
const asked = (context: SignedIn) =>
  ownOrders(context).filter(({ custId, time }) => {
    // Days are compared as eight digits, such as 20260316, where the order of the text is that of
    // the dates. Both ends count.
    const day = stampOf(time).slice(0, 8)
    return custId === context.p.custId && day >= context.p.biginTime && day <= context.p.endTime
  })

/**
 * All orders share the same two cards.
 */
const [payer, receiver] = [cards[0]!, cards[1]!]

api('/core/appSupPos/getSum', (context) => {
  const inState = (state: string) => asked(context).filter(({ orderStatus }) => orderStatus === state)
  // Fen are added before the change to yuan. Without orders the answer is null rather than a zero
  // amount.
  const sum = (rows: Order[], of: 'amount' | 'fee') => (rows.length ? yuan(total(rows.map((row) => row[of]))) : null)
  // Each total has its own state: the paid out amount counts "0", while the taken amount and the
  // fee count "2". The type and state in the request are not read.
  return {
    totalNetrecamt: sum(inState('0'), 'amount'),
    totalTxamt: sum(inState('2'), 'amount'),
    totalTfee: sum(inState('2'), 'fee'),
  }
})

api('/core/appSupPos/getList', (context) => {
  const { db, p } = context
  const busName = db.merchants.find(({ custId }) => custId === p.custId)?.busName
  // "00" in the request lets every type or state pass. A field left out matches nothing, so both
  // are needed.
  const rows = asked(context)
    .filter((order) => ['00', order.operType].includes(p.operType) && ['00', order.orderStatus].includes(p.orderStatus))
    .map(({ ordno, time, operType, orderStatus, amount }) => {
      const [dayTime, hourTime] = timeText(time).split(' ')
      const payType = ['2', '3'].includes(orderStatus) ? '00' : '01'
      // The list shows the last four digits of each card; the detail gives the numbers in full.
      const both = { openId: payer.cardNo.slice(-4), bankPayAcNo: receiver.cardNo.slice(-4) }
      const when = { orderTime: stampOf(time), dayTime, hourTime }
      return { ordno, payType, operType, orderStatus, busName, txAmt: yuan(amount), ...both, ...when }
    })
  return page(rows, p)
})

api('/core/appSupPos/getDetail', (context) => {
  // An unknown number and another owner's order get the same refusal.
  const order = ownOrders(context).find(({ ordno }) => ordno === context.p.ordno)
  if (!order) throw refuse('150301', '未查询到该笔交易，请核对订单号')
  const { ordno, custId, time, operType, amount, fee } = order
  // The receiver always has this name. The payer has it too for type "01", has another for "02",
  // and gets no name for "03".
  const holder = '*建国'
  return {
    custId,
    operUser: '01',
    codeNo: context.db.devices.find((device) => device.custId === custId && device.terCode)?.equipSn,
    openId: payer.cardNo,
    cardName: { '01': holder, '02': '*晓梅' }[operType],
    issnam: payer.bankName,
    bankPayAcNo: receiver.cardNo,
    bankPayUserNm: holder,
    acIssnam: receiver.bankName,
    txAmt: yuan(amount),
    orderTime: timeText(time),
    casordno: `S${ordno}`,
    netRecAmt: yuan(amount),
    actdat: timeText(time),
    orderNo: `F${ordno}`,
    realFee: yuan(fee),
  }
})
