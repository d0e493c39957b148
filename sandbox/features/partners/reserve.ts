/*
 * Shows the reserve funds that pay merchants' refunds, with a header of totals and a list of
 * moves. The funds are built from the refunds already among the trades, so both answers follow
 * from the same moves. A merchant without a fund gets zeros and an empty list, not a refusal.
 */
import { idOf } from '../../data/seeds.ts'
import { total } from '../../data/trades.ts'
import type { Db } from '../../data/types.ts'
import { gm } from '../../handlers.ts'
import { newestFirst, yuan } from '../../ledger.ts'
import { oldPage } from '../../oldRows.ts'
import { table } from '../../tables.ts'
import { spanOf, timeText } from '../../time.ts'
import { ownMerchant } from './merchants.ts'

interface Fund {
  custId: string
  /** fen, while nothing is owed */
  size: number
  /** the newest first: "3" paid the refund `orderNo`, "4" came back from the merchant's balance */
  moves: { type: '3' | '4'; amount: number; time: number; orderNo?: string }[]
}

/** Each has paid its merchant's last refunds; all but the newest `owed` of them have come back. */
const funds = table<Fund[]>('reserveFunds', (db, now) => {
  function fund(name: string, size: number, count: number, owed: number): Fund {
    const custId = idOf(db, name)
    // Refunds are the trades with a negative amount. The sign is dropped below, so moves are
    // positive and their type alone tells the direction.
    const refunds = newestFirst(db.trades.filter((trade) => trade.custId === custId && trade.amount < 0))
    const used = refunds
      .slice(0, count)
      .map(({ amount, time, orderNo }) => ({ type: '3' as const, amount: -amount, time, orderNo }))
    // The newest refunds are skipped as still owed: of 30 with 2 owed, 28 come back. Each returns
    // an hour after it was paid, but no later than now.
    const back = used
      .slice(owed)
      .map(({ amount, time }) => ({ type: '4' as const, amount, time: Math.min(time + 3_600_000, +now) }))
    return { custId, size, moves: [...back, ...used].sort((a, b) => b.time - a.time) }
  }
  return [
    fund('拾光咖啡南山店', 500_000, 30, 2),
    fund('拾光咖啡福田店', 500_000, 4, 0),
    fund('金源珠宝', 300_000_000, 2, 2),
    fund('林记肠粉', 200_000, 6, 1),
  ]
})

const fundOf = (db: Db, custId: string) => funds(db).find((fund) => fund.custId === custId)
export const hasReserve = (db: Db, custId: string) => !!fundOf(db, custId)

gm('660010', (context) => {
  // The defaults stand in for a merchant that has no fund.
  const { size = 0, moves = [] } = fundOf(context.db, ownMerchant(context, context.p.CUST_ID).custId) ?? {}
  const sum = (type: string) => total(moves.filter((move) => move.type === type).map((move) => move.amount))
  // With a size of 500000, 3000 used and 1000 back, 498000 is left and 2000 is still out. The
  // refill flag is "1" only in such a case, where something but not everything has come back.
  const [used, back] = [sum('3'), sum('4')]
  return {
    RESERVE_TXAMT: yuan(size - used + back),
    RESERVE_USED: yuan(used),
    RESERVE_BACK: back ? yuan(back) : '',
    RESERVE_UNBACK: yuan(used - back),
    IS_REFILL: back && back < used ? '1' : '0',
  }
})

gm('660011', (context) => {
  const { db, p } = context
  const { first, last } = spanOf(p.START_TIME, p.END_TIME)
  // Without a type both directions are listed.
  const rows = (fundOf(db, ownMerchant(context, p.CUST_ID).custId)?.moves ?? [])
    .filter(({ type, time }) => (!p.OPER_TYPE || type === p.OPER_TYPE) && time >= first && time <= last)
    .map(({ type, amount, time, orderNo = '' }) => {
      const [DATES, TIMES] = timeText(time).split(' ')
      return { OPER_TYPE: type, TXAMT: yuan(amount), ORDER_NO: orderNo, DATES, TIMES }
    })
  // Counts all rows that match, not just those of the page.
  return { ...oldPage('GRP', rows, p), TOTLESUM: String(rows.length) }
})
