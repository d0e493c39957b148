import { dayOf, startOf } from '../time.ts'
import { cashiersOf } from './desks.ts'
import { cards, isCard, payWays, rareTrades } from './payWays.ts'
import { enterRefund, enterTrade, plain } from './trades.ts'
import type { Customer, Db, Device, Merchant, Trade } from './types.ts'

const hour = 3_600_000
const day = 24 * hour

/** How a merchant's name begins, payments a day, a usual amount in yuan: the first that fits counts. */
const habits = [
  ['拾光咖啡南山', 60, 62],
  ['拾光咖啡科技园', 15, 36],
  ['拾光咖啡', 2, 36],
  ['林记肠粉', 25, 18],
  ['金源珠宝', 2, 5200],
  ['木子家具', 2, 3600],
  ['江南丝绸', 2, 2800],
  ['星星幼教', 1, 2600],
  ['', 0.6, 180],
] as const

/** Two busy days a week, and more guests than a year ago; counted from today, so that no weekday changes the data. */
const rush = (ago: number) => ([2, 3].includes(ago % 7) ? 1.3 : 0.9) * (1 - ago / 1000)

const remarks = ['少冰少糖', '打包带走', '三月份尾款，发票抬头与上次一致，麻烦随货一起寄到前台，谢谢']
const goods = [
  { title: '会员月卡', price: 2900, count: 1 },
  { title: '满减券包', price: 990, count: 2 },
  { title: '双人套餐（周末与节假日通用，需提前一天预约）', price: 12_800, count: 1 },
]

let state = 1
/** The same sequence after each `state = 1`. */
const random = () => (state = (state * 48_271) % 2_147_483_647) / 2_147_483_647
const pick = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)]!

/** Who pays: a card, or one of the wallets that come back to this merchant, the first of them most often. */
function payerOf(tag: string, custId: string, customers: Customer[]) {
  if (isCard(tag)) return [pick(cards).cardNo]
  if (!['1', '2', '13'].includes(tag)) return []
  const drawn = random()
  const regular = Math.floor(drawn ** 2 * 60)
  // one in seven only passes by
  const who = regular < 44 ? 100 + regular : Math.floor(drawn * 1e9)
  return [`oUpF8uM${custId.slice(-6)}pxb1Q9zNjW${who}`, customers[regular]?.customerId]
}

/** A device that takes payments, with its desk and those who stand there. */
interface Counter extends Device {
  cashId: string
  cashiers: string[]
}

function countersOf(db: Db, { custId, bossId }: Merchant): Counter[] {
  const owner = db.users.filter(({ userId }) => userId === bossId)
  return db.devices
    .filter((device) => device.custId === custId && ['plate', 'terminal'].includes(device.kind))
    .map((device) => {
      const desk = db.desks.find(({ equipSns }) => equipSns.includes(device.equipSn))
      const staff = desk ? cashiersOf(db, desk) : []
      // where there is no staff, the owner stands at the desk
      const cashiers = (desk && !staff.length ? owner : staff).map((user) => user.loginName)
      return { ...device, cashId: desk?.cashId ?? '', cashiers }
    })
}

function payment(time: number, usual: number, counters: Counter[], customers: Customer[]): Trade {
  const { takenBy, tag, payWay, payWayName } = pick(payWays)
  const { custId, storeId } = pick(counters)
  const device = counters.find((d) => d.storeId === storeId && d.kind === takenBy)
  const basket = payWay === '8' ? goods.slice(0, 1 + Math.floor(random() * goods.length)) : []
  // now and then a whole office comes
  const guests = random() < 0.015 && usual < 1000 ? 20 : 1
  const amount =
    basket.reduce((sum, { price, count }) => sum + price * count, 0) ||
    Math.round(usual * guests * (0.4 + 1.4 * random() ** 2) * 2) * 50
  const termFee = device?.terCode && random() < 0.02 ? 300 : 0
  const [payer = '', customerId = ''] = payerOf(tag, custId, customers)
  // written out, not laid over `plain`: there are fifty thousand of them
  return {
    orderNo: '',
    originNo: '',
    custId,
    storeId,
    time,
    tag,
    payWay,
    payWayName,
    orderStatus: '1',
    amount,
    fee: Math.round(amount * (isCard(tag) ? 0.006 : 0.0038)) + termFee,
    termFee,
    voucher: amount > 3000 && random() < 0.08 ? 500 : 0,
    equipSn: device?.equipSn ?? '',
    cashId: device?.cashId ?? '',
    // by the amount, not by chance: who works there must not change what is dealt
    cashier: device?.cashiers[Math.floor(amount / 50) % device.cashiers.length] ?? '',
    payer,
    customerId,
    remark: random() < 0.03 ? pick(remarks) : '',
    goods: basket,
    operator: '',
  }
}

/** Yesterday's trades in rare states, and one of last night at 03:00, which belongs to the day before. */
function enterRareTrades(db: Db) {
  const { trades, merchants } = db
  const end = db.seededAt.valueOf()
  const shop = merchants.find(({ refName }) => refName === '新桥五金')!
  const { custId, cashId, cashiers } = countersOf(db, shop)[0]!
  const at = { custId, cashId, cashier: cashiers[0]! }
  const noon = startOf(dayOf(end), 12) - day
  for (const [i, line] of rareTrades.trim().split('\n').entries()) {
    const [payWay = '', tag = '', orderStatus = '', yuan, payWayName = ''] = line.split('|')
    const amount = Number(yuan) * 100
    const originNo = amount < 0 ? trades.findLast((trade) => trade.amount > 0)!.orderNo : ''
    const payer = isCard(tag) ? cards[0]!.cardNo : ''
    const way = { payWay, tag, payWayName, payer }
    enterTrade(trades, { ...plain, ...way, ...at, originNo, orderStatus, amount, time: noon + i * 60_000 })
  }
  const nightShop = merchants.find(({ scTime }) => scTime === '06')!.custId
  const night = startOf(dayOf(end, 6), 6) - 3 * hour
  const way = { tag: '2', payWay: '4', payWayName: '扫码牌微信支付' }
  enterTrade(trades, { ...plain, ...way, custId: nightShop, time: night, amount: 8800 })
}

function enterDays(db: Db, merchant: Merchant, days: number) {
  const { trades, customers } = db
  const end = db.seededAt.valueOf()
  const { custId, refName, scTime, usrStatus } = merchant
  const [, aDay, usual] = habits.find(([name]) => refName.startsWith(name))!
  const counters = countersOf(db, merchant)
  if (!counters.length) throw new Error(`${refName} has no plate or terminal to take payments`)
  const regulars = customers.filter((customer) => customer.custId === custId)
  const cut = Number(scTime)
  const today = startOf(dayOf(end, cut), cut)
  const opened = Math.max(today, end - 10 * hour)
  const timeOn = (ago: number) =>
    ago ? today - ago * day + ((32 - cut + random() * 14) % 24) * hour : opened + random() * (end - opened)

  // who was not approved takes nothing at present
  for (let ago = usrStatus === '3' ? 31 : 0; ago < days; ago++) {
    const count = Math.floor(aDay * rush(ago) * (0.85 + 0.3 * random()) + random())
    for (let i = 0; i < count; i++) {
      const trade = enterTrade(trades, payment(timeOn(ago), usual, counters, regulars))
      if (random() > 0.03) continue
      const amount = random() < 0.5 ? trade.amount : Math.ceil(trade.amount / 200) * 100
      enterRefund(trades, trade, amount, Math.min(trade.time + random() * 3 * hour, end))
    }
  }
}

function tradesOfTheYear(db: Db) {
  state = 1
  enterRareTrades(db)
  // who is under review has not begun
  for (const merchant of db.merchants) if (merchant.usrStatus !== '1') enterDays(db, merchant, 365)
  return db.trades.map((trade) => Object.freeze(trade))
}

let dealt: { until: number; trades: Trade[] } | undefined

/**
 * A year of business up to the reset, with the same orders every time: today's fill the hours until now. Journeys begin
 * at the same moment, so the next reset can have the same trades. None of them changes: see `changeTrades`.
 */
export function dealYear(db: Db) {
  const until = db.seededAt.valueOf()
  if (dealt?.until !== until) dealt = { until, trades: tradesOfTheYear(db) }
  db.trades = [...dealt.trades]
}

/** The same for a merchant that is added later; its amounts depend on its own number alone. */
export function dealTrades(db: Db, merchant: Merchant, days: number) {
  state = Number(merchant.custId.slice(-9))
  enterDays(db, merchant, days)
}
