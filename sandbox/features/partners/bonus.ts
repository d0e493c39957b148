/*
 * Holds what merchants were granted and what they withdrew, and answers for the balance, the
 * lists, the sums and the withdrawal itself. No balance is stored: it is worked out from the two
 * tables each time, so adding a row to either one is enough to change it. Lists and sums take
 * their rows from the same date filter and therefore agree. The preview of a withdrawal and the
 * withdrawal go through the same checks.
 */
import { idOf } from '../../data/seeds.ts'
import { total } from '../../data/trades.ts'
import type { Db } from '../../data/types.ts'
import { api, gm, page, refuse, type SignedIn } from '../../handlers.ts'
import { yuan } from '../../ledger.ts'
import { table } from '../../tables.ts'
import { dayOf, spanOf, stampOf, startOf, timeText } from '../../time.ts'
import { ownMerchant } from './merchants.ts'

/** Amounts are in fen. */
interface Move {
  custId: string
  /**
   * Positive for withdrawals as well; the balance does the subtracting.
   */
  amount: number
  /**
   * Milliseconds, so that it can be compared with the bounds of a span.
   */
  time: number
}
type Grant = Move & { title: string }
type Withdrawal = Move & { status: string }

const day = 24 * 3_600_000

export const grants = table<Grant[]>('bonusGrants', (db, now) => {
  // Times are laid out from here: the first grant falls halfway between midnight and now, the
  // second a third of the way, and each further pair a day earlier. Nothing lies in the future,
  // however early in the day it is.
  const midnight = startOf(dayOf(+now))
  /** two a day, today's among them */
  const of = (name: string, count: number, amount: number) =>
    Array.from({ length: count }, (_, i) => ({
      custId: idOf(db, name),
      title: i % 2 ? '支付宝' : '微信',
      amount: amount + i * 35,
      time: midnight + (+now - midnight) / (2 + (i % 2)) - Math.floor(i / 2) * day,
    }))
  return [...of('拾光咖啡南山店', 50, 1800), ...of('林记肠粉', 6, 2000), ...of('金源珠宝', 2, 61_728_300)]
})

/** One in every state, and one in a state that the app does not know. */
const withdrawals = table<Withdrawal[]>('bonusWithdrawals', (db, now) =>
  [...'1234567'].map((status, i) => ({
    custId: idOf(db, '拾光咖啡南山店'),
    status,
    amount: 5000 + i * 1000,
    time: +now - i * day,
  })),
)

const sumOf = (moves: Move[]) => total(moves.map((move) => move.amount))
/**
 * Withdrawals count in full, fee included and whatever their status.
 */
const balanceOf = (db: Db, custId: string) => {
  const own = (moves: Move[]) => sumOf(moves.filter((move) => move.custId === custId))
  return own(grants(db)) - own(withdrawals(db))
}
/** a thousandth, and one yuan at least */
const feeOf = (amount: number) => Math.max(100, Math.round(amount / 1000))

/** The newest first. Days that reach further back than the last three are looked up in the archive, which lacks today. */
function within<Row extends Move>(context: SignedIn, rows: Row[], begin: string, end: string) {
  const { custId } = ownMerchant(context, context.p.merId)
  const { first, last } = spanOf(begin, end)
  const midnight = startOf(dayOf(+context.now))
  // With today the 16th, a span from the 14th keeps today, but one from the 13th is cut at the
  // last millisecond of the 15th. Both show three days.
  const until = first < midnight - 2 * day ? Math.min(last, midnight - 1) : last
  return rows
    .filter((row) => row.custId === custId && row.time >= first && row.time <= until)
    .sort((a, b) => b.time - a.time)
}
const grantsFor = (c: SignedIn) => within(c, grants(c.db), c.p.rechargeTimeBg, c.p.rechargeTimeEnd)
const withdrawalsFor = (c: SignedIn) => within(c, withdrawals(c.db), c.p.startTime, c.p.endTime)

api('/policy/activity/getBonusBalance', (c) => ({ balance: yuan(balanceOf(c.db, ownMerchant(c, c.p.merId).custId)) }))

api('/policy/activity/getBonusSum', (context) => ({ rechargeAmtSum: yuan(sumOf(grantsFor(context))) }))
api('/policy/activity/getBonusList', (context) => {
  const rowOf = ({ title, amount, time }: Grant) => ({
    payChannel: title,
    receiveAmount: yuan(amount),
    receiveStatus: '1',
    receiveTime: stampOf(time),
  })
  return page(grantsFor(context).map(rowOf), context.p)
})

/** What arrives at the bank. */
const netOf = (amount: number) => amount - feeOf(amount)

// The fee is taken row by row because of its minimum: two withdrawals of 50 yuan bear 1 yuan each,
// where 100 yuan at once would bear 1 yuan in all.
api('/policy/activity/bonusTxRecSum', (context) => ({
  totalTxAmount: yuan(total(withdrawalsFor(context).map(({ amount }) => netOf(amount)))),
}))
api('/policy/activity/bonusTxRec', (context) => {
  const { bankName, accountNo } = ownMerchant(context, context.p.merId).account
  const rowOf = ({ amount, status, time }: Withdrawal) => ({
    receiveAmount: yuan(netOf(amount)),
    fee: yuan(feeOf(amount)),
    txStatus: status,
    txTime: timeText(time),
    txOrderNo: `JL${stampOf(time)}`,
    bankAccount: `${bankName}(${accountNo.slice(-4)})`,
  })
  return page(withdrawalsFor(context).map(rowOf), context.p)
})

/** What a request wants withdrawn, if it can be. */
function askedFor(context: SignedIn) {
  const { db, p } = context
  const { custId } = ownMerchant(context, p.CUST_ID)
  // Exactly two decimals are required, so "5" and "5.0" are refused.
  if (!/^\d+\.\d\d$/.test(p.TXAMT)) throw refuse('760001', '提现金额格式有误')
  // Rounded because the product can fall just short of a whole fen: 1.15 * 100 gives
  // 114.99999999999999.
  const amount = Math.round(p.TXAMT * 100)
  // The fee comes out of the amount and not on top of it, so the whole balance may be asked for.
  if (amount > balanceOf(db, custId)) throw refuse('760002', '激励金余额不足')
  // With the minimum fee, 1.00 would leave nothing and is refused, while 1.01 leaves one fen.
  if (netOf(amount) <= 0) throw refuse('760003', '提现金额须大于手续费')
  return { custId, amount }
}

// Only a preview: it meets the same refusals as the withdrawal but stores nothing.
gm('760037', (context) => {
  const { amount } = askedFor(context)
  return { NET_MONEY: yuan(netOf(amount)), FEE: yuan(feeOf(amount)) }
})
// The checks run while the new row is being built, so a refusal leaves the table as it was. The
// row goes in front and lowers the balance at once.
gm(
  '760036',
  (context) => void withdrawals(context.db).unshift({ ...askedFor(context), status: '1', time: +context.now }),
)
