/*
 * Counts the risk records of a user's merchants, by state and in all, from a small table seeded
 * with three. The counts go out as text, and `sum` includes the closed ones, so with both seeded
 * merchants asked for it is "3" beside "1" and "1".
 */
import { custIdOf } from '../../data/merchants.ts'
import { merchantsOf } from '../../data/scope.ts'
import { api } from '../../handlers.ts'
import { table } from '../../tables.ts'

interface RiskRecord {
  custId: string
  state: 'awaitsReply' | 'rejected' | 'closed'
}

/** 新桥五金 has to answer; 拾光咖啡福田店 has done so */
const riskRecords = table<RiskRecord[]>('riskRecords', () => [
  { custId: custIdOf('U1001', 14), state: 'awaitsReply' },
  { custId: custIdOf('U1001', 14), state: 'rejected' },
  { custId: custIdOf('U1001', 2), state: 'closed' },
])

api('/risk/riskMhtLimit/count', ({ db, user, p }) => {
  // A missing or empty `custIds` asks for all merchants of the user; ids that are not theirs drop
  // out.
  const asked = merchantsOf(db, user).filter(({ custId }) => !p.custIds?.length || p.custIds.includes(custId))
  const records = riskRecords(db).filter((record) => asked.some(({ custId }) => custId === record.custId))
  const count = (state: RiskRecord['state']) => String(records.filter((record) => record.state === state).length)
  return { sum: String(records.length), replyNum: count('awaitsReply'), rejectNum: count('rejected') }
})
