import { tradersOf } from './data/scope.ts'
import { pastSettlements, settlement, type Settlement } from './data/settlements.ts'
import { total } from './data/trades.ts'
import type { Db, User } from './data/types.ts'
import { table } from './tables.ts'
import { dayOf } from './time.ts'

export { openingOf, settleWays, type Settlement } from './data/settlements.ts'

/** All money that has left the merchants' accounts for their banks, or was meant to. */
export const settlements = table('settlements', pastSettlements)

/** The one way out for money: in progress from its `time`, and at the bank ten seconds later. */
export function enterSettlement(db: Db, fields: Parameters<typeof settlement>[1]) {
  const record = settlement(settlements(db).length, fields)
  settlements(db).push(record)
  return record
}

/** "0" in progress, "1" settled, "2" failed, "13" with a freeze */
export const statusOf = ({ dueAt, outcome }: Settlement, now: number) => (now < dueAt ? '0' : outcome)

/** What has failed is still on the account. */
export const paidOut = (records: Settlement[]) => total(records.map((r) => (r.outcome === '2' ? 0 : r.amount)))

/** An empty list restricts nothing, and neither does one of empty texts. Days are "2026-03-01". */
export interface SettleFilter {
  custIds?: string[]
  statuses?: string[]
  ways?: string[]
  begin: string
  end: string
}

const allows = (codes: string[] | undefined, code: string) => !codes?.some(Boolean) || codes.includes(code)

/** The records of the user's merchants that fit, the newest first. Every list and sum of them begins here. */
export function settlementsOf(db: Db, user: User, now: number, filter: SettleFilter) {
  const custIds = new Set(tradersOf(db, user).flatMap(({ custId }) => (allows(filter.custIds, custId) ? custId : [])))
  return settlements(db)
    .filter(({ custId, time }) => custIds.has(custId) && dayOf(time) >= filter.begin && dayOf(time) <= filter.end)
    .filter((record) => allows(filter.ways, record.way) && allows(filter.statuses, statusOf(record, now)))
    .reverse()
    .sort((a, b) => b.time - a.time)
}
