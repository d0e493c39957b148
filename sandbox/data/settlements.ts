import { dayOf, startOf } from '../time.ts'
import { custIdOf } from './merchants.ts'
import { firstNameOf } from './seeds.ts'
import { netOf, total } from './trades.ts'
import type { Db, Merchant, Trade } from './types.ts'

export const settleWays = { 1: '提现', 0: '手工提现', 2: '批次结算', 3: '分账结算', 8: '交接班并结算' }

/** Money on its way from a merchant's account to its bank. Amounts are in fen. */
export interface Settlement {
  casOrderNo: string
  custId: string
  time: number
  way: `${keyof typeof settleWays}`
  /** until then it is in progress */
  dueAt: number
  /** how it ends: "1" settled, "2" failed, "13" with a freeze */
  outcome: '1' | '2' | '13'
  /** what leaves the account, the fee included */
  amount: number
  fee: number
  error?: { errorCode: string; errorReason: string; errorAdvise: string }
  /** the parts of it that do not arrive */
  frozen?: number
  writtenOff?: number
  /** who shares a split settlement: "00" a merchant, else an account */
  parts?: { fCustType: string; fzCustName: string; amount: number }[]
}

type Fields = Pick<Settlement, 'custId' | 'time' | 'way' | 'amount'> & Partial<Settlement>

/** The record that follows so many others. */
export const settlement = (count: number, fields: Fields): Settlement => ({
  casOrderNo: `20850${String(count + 1).padStart(11, '0')}`,
  dueAt: fields.time + 10_000,
  outcome: '1',
  fee: 0,
  ...fields,
})

/** 金源珠宝, by its number: a new name must not change a balance */
const jeweller = custIdOf('U1001', 64)

/** What was on the account before the first trade; enough for a refund on a day without takings. */
export function openingOf(db: Db, custId: string) {
  const { usrStatus, isNew } = db.merchants.find((merchant) => merchant.custId === custId)!
  if (isNew || usrStatus === '1') return 0
  return custId === jeweller ? 128_000_000 : 500_000
}

const hour = 3_600_000
const day = 24 * hour
const never = Number.MAX_SAFE_INTEGER

const error = {
  errorCode: 'E1024',
  errorReason: '收款账户户名与账号不符，发卡行已将该笔款项退回',
  errorAdvise: '请核对结算账户的户名与账号，变更结算卡后款项将在下个工作日重新结算',
}

/** One record in every rare state, each with the number of days since. */
const rare: [ago: number, Omit<Fields, 'custId' | 'time'>][] = [
  [35, { way: '1', amount: 26_000, outcome: '2', error }],
  [1, { way: '0', amount: 30_000, fee: 30 }],
  [1, { way: '0', amount: 21_000, outcome: '2', error }],
  [1, { way: '1', amount: 12_000, outcome: '2' }],
  [1, { way: '1', amount: 18_000, outcome: '13', frozen: 18_000 }],
  [1, { way: '1', amount: 16_000, outcome: '13', frozen: 6000 }],
  [1, { way: '1', amount: 14_000, outcome: '13', writtenOff: 4000 }],
  [1, { way: '1', amount: 20_000, outcome: '13', frozen: 5000, writtenOff: 3000 }],
  [1, { way: '8', amount: 8800 }],
  [1, { way: '8', amount: 6600, dueAt: never }],
  [1, { way: '0', amount: 5000, fee: 5, dueAt: never }],
  [4, { way: '1', amount: 4200, dueAt: never }],
]

function shares(amount: number) {
  const tenth = Math.round(amount / 10)
  return [
    { fCustType: '00', fzCustName: '深圳市青禾品牌管理有限公司', amount: tenth },
    { fCustType: '01', fzCustName: '622202*********1001', amount: amount - tenth },
  ]
}

function groupBy(trades: Trade[], keyOf: (trade: Trade) => string) {
  const groups = new Map<string, Trade[]>()
  for (const trade of trades) {
    const key = keyOf(trade)
    if (!groups.get(key)?.push(trade)) groups.set(key, [trade])
  }
  return groups
}

/** Each past day's trades, paid at ten the next morning. A day of more refunds than takings lessens the next. */
function* settledDays({ custId, refName }: Merchant, trades: Trade[], now: number): Generator<Fields> {
  let owed = 0
  for (const [date, ofDay] of [...groupBy(trades, ({ time }) => dayOf(time))].sort(([a], [b]) => (a < b ? -1 : 1))) {
    if (date >= dayOf(now)) return
    owed += netOf(ofDay)
    if (refName === '拾光咖啡南山店' && date === dayOf(now - 2 * day)) {
      // on that day the first payments went out one by one
      for (const trade of ofDay.filter((one) => netOf([one]) > 0).slice(0, 24)) {
        owed -= netOf([trade])
        yield { custId, time: trade.time, way: '1', amount: netOf([trade]) }
      }
    }
    if (owed <= 0) continue
    const paid = { custId, time: Math.min(startOf(date) + 34 * hour, now), dueAt: 0, amount: owed }
    yield refName === '青禾眼镜' ? { ...paid, way: '3', parts: shares(owed) } : { ...paid, way: '2' }
    owed = 0
  }
}

export function pastSettlements(db: Db) {
  const now = db.seededAt.valueOf()
  const byMerchant = groupBy(db.trades, ({ custId }) => custId)
  const all = db.merchants.flatMap((merchant) => {
    const { custId } = merchant
    const refName = firstNameOf(db, merchant)
    const trades = byMerchant.get(custId)?.filter(({ time }) => time <= now) ?? []
    const records = [...settledDays({ ...merchant, refName }, trades, now)]
    if (refName === '新桥五金') {
      const afternoon = startOf(dayOf(now), 15)
      records.push(...rare.map(([ago, fields], i) => ({ ...fields, custId, time: afternoon - ago * day + i * 60_000 })))
    }
    if (refName === '小满书屋') {
      const amount = openingOf(db, custId) + netOf(trades) - total(records.map((record) => record.amount))
      records.push({ custId, time: now, dueAt: 0, way: '0', amount, fee: Math.round(amount / 1000) })
    }
    return records
  })
  return all.map((fields, i) => settlement(i, fields))
}
