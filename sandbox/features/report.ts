/*
 * Answers the sales reports: sums with a split by channel, a trend with customers and a ranking,
 * and a table of periods. `reportOf` reads the request once, takes the trades in scope from the
 * ledger and cuts them into days, weeks or months that start at the cut hour. The handlers then
 * differ only in which periods they take and how they group them. Sums stay in fen until they are
 * written into an answer.
 */
import { seeds } from '../data/seeds.ts'
import { channelOf } from '../data/tradeCodes.ts'
import { takings, total } from '../data/trades.ts'
import type { Trade } from '../data/types.ts'
import { api, refuse, type SignedIn } from '../handlers.ts'
import { cutText, ledgerOf, sumOf, yuan } from '../ledger.ts'
import { china, dayOf, spanOf, timeText, type Moment } from '../time.ts'

// With this flag at '1', the user gets `isFee` '0' in the report sums, so that the sandbox has an
// account of each kind.
seeds(25, ({ db }) => {
  db.users.find(({ loginName }) => loginName === '13800000003')!.accountFlags.FEE_FLAG = '1'
})

const digits = (day: Moment) => day.format('YYYYMMDD')

/** Each kind of period: how many make a trend, and the keys that it goes by, of which the first is its name. */
const kinds = {
  D: { unit: 'day', trend: 7, keysOf: (day: Moment) => [digits(day)] },
  W: {
    unit: 'week',
    trend: 5,
    // where the first Monday is the 7th, a week has two numbers
    keysOf: (monday: Moment) =>
      [monday.date(), monday.date() - 1].map((date) => `${monday.format('YYYYMM')}${Math.floor(date / 7) + 1}`),
  },
  M: { unit: 'month', trend: 6, keysOf: (first: Moment) => [first.format('YYYYMM')] },
} as const

/** The periods that a request spans, oldest first; `reportDs` must name the last. */
function reportOf({ db, user, p }: SignedIn) {
  // An unknown or absent `reportType` is treated as a day report.
  const { unit, trend, keysOf } = kinds[p.reportType as keyof typeof kinds] ?? kinds.D
  const { trades, cutHour } = ledgerOf(db, user, p)
  const asked = spanOf(p.orderTimeBegin, p.orderTimeEnd)

  function periodAt(day: Moment) {
    // With a cut hour of 4, the day of the 16th runs from 04:00 that day until the last
    // millisecond before 04:00 on the 17th. Subtracting 1 keeps neighbouring periods from sharing
    // a trade.
    const first = day.add(cutHour, 'hour').valueOf()
    const last = day.add(1, unit).add(cutHour, 'hour').valueOf() - 1
    const within = trades.filter(({ time }) => time >= first && time <= last)
    return { day, reportTime: keysOf(day)[0], first, last, trades: within }
  }

  const days: Moment[] = []
  // 40 steps are enough for a month of days and keep a huge span from building endless periods. A
  // longer span ends at the 40th, so a `reportDs` that names a later one is refused below.
  for (let day = china(asked.first); +day <= asked.last && days.length < 40; day = day.add(1, unit)) days.push(day)
  const latest = days.at(-1)
  // A span that ends before it begins has no periods and is refused here as well, so callers may
  // rely on there being a last one.
  if (!latest || !keysOf(latest).includes(p.reportDs)) throw refuse('250001', '报表周期有误')
  return {
    trades,
    cutHour,
    periods: days.map(periodAt),
    // Counts back from the latest period, whatever the request spans: for months, i = 0 gives -5
    // and i = 5 gives 0, the latest itself. It is a function because only one handler needs it.
    trend: () => Array.from({ length: trend }, (_, i) => periodAt(latest.add(i + 1 - trend, unit))),
  }
}

/**
 * Groups keep the order in which their keys first appear, which also settles ties when they are
 * sorted by takings.
 */
function groupsOf(trades: Trade[], keyOf: (trade: Trade) => string) {
  const groups = new Map<string, Trade[]>()
  for (const trade of trades) {
    const key = keyOf(trade)
    if (!groups.has(key)) groups.set(key, [])
    groups.get(key)!.push(trade)
  }
  return groups
}
const largestFirst = (groups: Map<string, Trade[]>) => [...groups].sort(([, a], [, b]) => takings(b) - takings(a))

api('/core/appReport/mrch/checkScCus', ({ db, user, p, now }) => {
  // This request may come without a `searchType`, so the presence of a store list decides it.
  const { cutHour } = ledgerOf(db, user, { ...p, searchType: 'storeIdList' in p ? '2' : '1' })
  return { currentDate: dayOf(now.valueOf(), cutHour).replaceAll('-', '') }
})

api('/core/appReport/getMercReportSum', (context) => {
  const { periods, cutHour } = reportOf(context)
  // Only the last period is summed, even if the request spans several.
  const { trades, first, last } = periods.at(-1)!
  // The base of each channel's rate: 2500 of 10000 fen gives "25.00%". When takings are zero or
  // negative, the rate is left empty instead of dividing by them.
  const taken = takings(trades)
  return {
    ...sumOf(trades),
    totalNetrAmt: yuan(taken - total(trades.map(({ fee }) => fee))),
    isFee: context.user.accountFlags.FEE_FLAG === '1' ? '0' : '1',
    scTime: cutText(cutHour),
    orderTimeBegin: timeText(first),
    orderTimeEnd: timeText(last),
    payTypeReportVoList: largestFirst(groupsOf(trades, channelOf)).map(([channelCode, ofChannel]) => ({
      channelCode,
      ...sumOf(ofChannel),
      rate: taken > 0 ? `${((takings(ofChannel) * 100) / taken).toFixed(2)}%` : '',
    })),
  }
})

const ninetyDays = 90 * 86_400_000
/**
 * Refunds and trades without a known payer would distort the customer counts.
 */
const isPayment = ({ amount, payer }: Trade) => amount > 0 && !!payer

api('/core/appReport/getMercTradeReport', (context) => {
  const { db, p } = context
  const report = reportOf(context)
  const trend = report.trend()
  // Taken from all trades in scope, not just the trend's, because whether a customer is new
  // depends on the 90 days before a period ends.
  const payments = groupsOf(report.trades.filter(isPayment), ({ payer }) => payer)
  const byStore = p.searchType === '2'
  // The ranking covers the latest period only. Its key is a store or a merchant, depending on how
  // the request searches.
  const places = groupsOf(trend.at(-1)!.trades, (trade) => (byStore ? trade.storeId : trade.custId))
  return {
    revenueReportVoList: trend.map(({ reportTime, trades }) => ({ reportTime, ...sumOf(trades) })),
    customerReportVoList: trend.map(({ reportTime, trades, last }) => {
      // A payer counts once per period, and as new if the 90 days up to its end hold exactly one
      // payment of theirs. Two payments on the same day already make a customer a returning one.
      // Each payer here comes from the same trades as `payments`, so the lookup cannot miss.
      const payers = [...new Set(trades.filter(isPayment).map(({ payer }) => payer))]
      const isNew = (payer: string) =>
        payments.get(payer)!.filter(({ time }) => time <= last && time > last - ninetyDays).length === 1
      return { reportTime, totalCustomerCount: payers.length, newCustomerCount: payers.filter(isNew).length }
    }),
    rankReportVoList: largestFirst(places)
      .slice(0, 20)
      .map(([id, trades]) => ({
        refName: db.merchants.find(({ custId }) => custId === trades[0]!.custId)?.refName,
        storeName: db.stores.find(({ storeId }) => storeId === id)?.storeName,
        totalTxAmt: sumOf(trades).totalTxAmt,
      })),
  }
})

// `reportOf` gives the oldest first, and the table wants the latest on top.
api('/core/appReport/getMercTradeSumRecod', (context) =>
  reportOf(context)
    .periods.map(({ reportTime, trades }) => ({ reportTime, ...sumOf(trades) }))
    .reverse(),
)
