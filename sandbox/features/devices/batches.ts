/*
 * Groups a merchant's trades into settlement batches. A batch stores its devices and time bounds
 * but no sums: summaryOf works those out from the trades at each request. A preview goes through
 * the same summary without being stored, and a confirmation appends a batch with the bounds of the
 * request. The order of `batches` matters, since a trade goes to the earliest batch that covers
 * it.
 */
import { merchantsOf } from '../../data/scope.ts'
import type { Db, Trade } from '../../data/types.ts'
import { api, page, refuse, type Fields, type SignedIn } from '../../handlers.ts'
import { isSuccessful, takings, yuan } from '../../ledger.ts'
import { table } from '../../tables.ts'
import { dayOf, momentOf, timeText } from '../../time.ts'
import { deviceOf } from './records.ts'

/** The trades after `start` and up to `end` that no earlier batch holds; milliseconds. */
interface Batch {
  batchId: string
  custId: string
  equipSns: string[]
  start: number
  end: number
}

const day = 86_400_000
/**
 * Bounds go out as time text and come back in addConfirm, so they carry no milliseconds.
 */
const wholeSeconds = (moment: number) => moment - (moment % 1000)
/**
 * A start on 2026-03-13 with 22 batches stored gives 20260313000023.
 */
const idOf = (start: number, count: number) => dayOf(start).replaceAll('-', '') + String(count + 1).padStart(6, '0')

/** The oldest first. The first plate of 拾光咖啡南山店 has more than a page of weeks, up to three days ago. */
const batches = table<Batch[]>('batches', (db, now) => {
  const { custId, equipSn } = db.devices.find((device) => device.equipSn === 'MP20260417')!
  return Array.from({ length: 22 }, (_, i) => {
    // i = 0 starts 157 days ago, and i = 21 starts 10 days ago and ends 3 days ago; each batch
    // begins where the one before ended.
    const start = wholeSeconds(now.valueOf()) - (3 + 7 * (22 - i)) * day
    return { batchId: idOf(start, i), custId, equipSns: [equipSn], start, end: start + 7 * day }
  })
})

const settledUntil = (earlier: Batch[], serial: string) =>
  earlier.findLast(({ equipSns }) => equipSns.includes(serial))?.end ?? 0

/** Cards and digital currency count as UnionPay. */
const channelOf = ({ tag }: Trade) => (tag === '2' ? 'wxPay' : ['1', '13'].includes(tag) ? 'aliPay' : 'unionPay')

function summaryOf(db: Db, batch: Batch) {
  const { batchId, custId, equipSns, start, end } = batch
  const all = batches(db)
  // A stored batch looks just at those before it, or its own end would empty it; a preview is not
  // in the list and looks at all. The stored object itself must be passed, as a copy would count
  // as a preview.
  const earlier = all.includes(batch) ? all.slice(0, all.indexOf(batch)) : all
  const since = new Map(equipSns.map((serial) => [serial, Math.max(start, settledUntil(earlier, serial))]))
  // A trade at the very start belongs to the batch before. For a device outside the batch, `??
  // end` asks for a time both after and up to `end`, which no trade has.
  const trades = db.trades.filter((t) => t.time > (since.get(t.equipSn) ?? end) && t.time <= end && isSuccessful(t))
  const sums = ['wxPay', 'aliPay', 'unionPay'].flatMap((channel) => {
    const own = trades.filter((trade) => channelOf(trade) === channel)
    return [
      [`${channel}TotalCount`, String(own.length)],
      [`${channel}TotalAmount`, yuan(takings(own))],
    ]
  })
  const { refName, busName } = db.merchants.find((merchant) => merchant.custId === custId)!
  return {
    ...{ batchId, custId, refName, busName, settleStartTime: timeText(start), settleEndTime: timeText(end) },
    ...{ equipSnList: equipSns, equipCount: String(equipSns.length), ...Object.fromEntries(sums) },
    ...{ totalCount: String(trades.length), totalAmount: yuan(takings(trades)) },
  }
}

/** The devices that a request names. Without `custId` the first one names the merchant. */
function namedDevices(context: SignedIn) {
  const list: Fields[] = context.p.equipList ?? []
  const devices = list.map(({ equipSn }) => deviceOf(context, equipSn))
  const custId: string = context.p.custId || devices[0]?.custId
  if (!devices.length || devices.some((device) => device.custId !== custId)) {
    throw refuse('151406', '批结算的设备须属于同一商户')
  }
  return { custId, equipSns: devices.map((device) => device.equipSn) }
}

api('/pay/mobmtxnbatch/preAdd', (context) => {
  const all = batches(context.db)
  const named = namedDevices(context)
  const end = wholeSeconds(context.now.valueOf())
  // The least settled device sets the start, up to seven days back: one settled three days ago
  // together with one never settled gives seven days, and summaryOf then leaves out what the first
  // has settled.
  const start = Math.max(end - 7 * day, Math.min(...named.equipSns.map((serial) => settledUntil(all, serial))))
  return summaryOf(context.db, { ...named, batchId: idOf(start, all.length), start, end })
})

api('/pay/mobmtxnbatch/addConfirm', (context) => {
  const all = batches(context.db)
  const start = momentOf(context.p.settleStartTime ?? '')
  const end = momentOf(context.p.settleEndTime ?? '')
  // Negated as a whole, so that a bound that is NaN is refused too.
  if (!(start <= end && end - start <= 7 * day)) throw refuse('151407', '单次批结算统计仅限七日以内交易')
  all.push({ ...namedDevices(context), batchId: idOf(start, all.length), start, end })
})

function batchesOf({ db, user, p }: SignedIn) {
  const custIds = merchantsOf(db, user).map((merchant) => merchant.custId)
  // The filter makes a new array, so the list's `reverse` leaves the stored order alone.
  return batches(db).filter(({ custId }) => custIds.includes(custId) && (!p.custId || p.custId === custId))
}

api('/pay/mobmtxnbatch/list', (context) =>
  page(
    batchesOf(context)
      .reverse()
      .map((batch) => summaryOf(context.db, batch)),
    context.p,
  ),
)

api('/pay/mobmtxnbatch/detail', (context) => {
  const batch = batchesOf(context).find(({ batchId }) => batchId === context.p.batchId)
  return batch ? summaryOf(context.db, batch) : refuse('151408', '批次不存在')
})

api('/setting/changeBatchFlag', ({ user, p }) => void (user.accountFlags.BATCH_STATUS = p.status))
