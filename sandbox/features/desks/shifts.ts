import { cashiersOf } from '../../data/desks.ts'
import { channelOf } from '../../data/tradeCodes.ts'
import { isHold } from '../../data/trades.ts'
import type { Db, Desk, Trade } from '../../data/types.ts'
import { isSuccessful, takings, yuan } from '../../ledger.ts'
import { table } from '../../tables.ts'
import { dayOf, stampOf, startOf } from '../../time.ts'

/** From its first second to its last, in milliseconds. */
export interface Shift {
  cashId: string
  batchId: string
  start: number
  /** none while it runs */
  end?: number
  /** who handed it over */
  cashierName?: string
}

const day = 24 * 3_600_000

const shift = ({ cashId }: Desk, start: number): Shift => ({
  cashId,
  start,
  batchId: stampOf(start) + cashId.slice(-4),
})

/** Every desk has been handed over at the end of each of the last twelve days. */
export const shifts = table<Shift[]>('shifts', (db, now) => {
  const today = startOf(dayOf(now.valueOf()))
  return db.desks.flatMap((desk) => {
    const { bossId } = db.merchants.find(({ custId }) => custId === desk.custId)!
    const cashierName = (cashiersOf(db, desk).at(-1) ?? db.users.find(({ userId }) => userId === bossId))?.userName
    const starts = Array.from({ length: 12 }, (_, i) => today - (12 - i) * day)
    return [
      ...starts.map((start) => ({ ...shift(desk, start), end: start + day - 1000, cashierName })),
      shift(desk, today),
    ]
  })
})

export const beginShift = (db: Db, desk: Desk, start: number) => void shifts(db).push(shift(desk, start))

export const runningShift = (db: Db, { cashId }: Desk) => shifts(db).findLast((one) => one.cashId === cashId)!

/** What the desk took in it. A hold takes nothing, and has no kind. */
export const tradesIn = (db: Db, { cashId, start, end = Infinity }: Shift) =>
  db.trades
    .filter((trade) => trade.cashId === cashId && trade.time >= start && trade.time < end + 1000)
    .filter((trade) => isSuccessful(trade) && !isHold(trade))

// The kinds of a receipt, as its fields begin.
const kinds = ['t', 'a', 'u', 'card', 'back', 'cancel', 'pre', 'preBack', 'db', 'dbBack', 'e', 'eBack']
const byChannel: Record<string, string> = { 1: 'a', 2: 't', 3: 'card', 9: 'u', 12: 'e' }
const taken: Record<string, string> = { '08': 'pre', '12': 'db' }
const returned: Record<string, string> = { '03': 'cancel', '15': 'preBack', '14': 'dbBack' }

function kindOf(trade: Trade) {
  if (trade.amount >= 0) return taken[trade.payWay] ?? byChannel[channelOf(trade)]
  return returned[trade.payWay] ?? (trade.tag === '12' ? 'eBack' : 'back')
}

export function sumsOf(trades: Trade[]) {
  const pair = (kind: string, own: Trade[]) => [
    [`${kind}Count`, String(own.length)],
    [kind.startsWith('e') ? `${kind}Sum` : `${kind}TxnSum`, yuan(takings(own))],
  ]
  const ofKind = (kind: string) => trades.filter((trade) => kindOf(trade) === kind)
  return Object.fromEntries([...pair('all', trades), ...kinds.flatMap((kind) => pair(kind, ofKind(kind)))])
}
