/*
 * Plays the mall whose orders a merchant writes off by code. A code is first turned into an order
 * number, then the order's detail is read and the write-off submitted; if that stays undecided,
 * its result is asked for with the number from the answer. All of these find orders through one
 * filter on the user's merchants. The orders are changed in place, so each step sees what the one
 * before has done.
 */
import { merchantsOf } from '../../data/scope.ts'
import { idOf } from '../../data/seeds.ts'
import { gm, page, refuse, type SignedIn } from '../../handlers.ts'
import { yuan } from '../../ledger.ts'
import { table } from '../../tables.ts'
import { timeText } from '../../time.ts'

interface MallOrder {
  /** what the consumer's code says */
  code: string
  custId: string
  orderNo: string
  type: string
  /** fen for one */
  price: number
  count: number
  attr: string
  orderedAt: number
  /** what the mall does with its write-off: at once, by the time it is asked again, never, or it says no */
  course: 'at once' | 'late' | 'stuck' | 'refused'
  /** "0" awaits its write-off, "1" written off, "2" in progress */
  status: '0' | '1' | '2'
  /**
   * Set together with status "1" and absent until then; the history and the verification fields of
   * a record depend on it.
   */
  writtenOff?: { at: number; by: string }
}

const hour = 3_600_000

const orders = table<MallOrder[]>('mallOrders', (db, now) => {
  // The number decides the rest: order 1 has code 880020260001, number M20260001, a count of 2 and
  // a time one hour ago. Given fields come last and override these.
  const order = (n: number, fields?: Partial<MallOrder>): MallOrder => ({
    code: String(880020260000 + n),
    custId: idOf(db, '拾光咖啡南山店'),
    orderNo: `M${20260000 + n}`,
    type: '0',
    price: 3200,
    count: 1 + (n % 3),
    attr: JSON.stringify([{ attr_group_name: '规格', attr_name: '大杯' }]),
    orderedAt: +now - n * hour,
    course: 'at once',
    status: '0',
    ...fields,
  })
  // Written off one hour after it was ordered.
  const past = (n: number) => order(n, { status: '1', writtenOff: { at: +now - (n - 1) * hour, by: '前台' } })
  // The first four take one course each. The fifth has attributes that are not JSON and a very
  // large price, and the sixth belongs to another merchant.
  return [
    order(1),
    order(2, { course: 'late', type: '2' }),
    order(3, { course: 'stuck', type: '1' }),
    order(4, { course: 'refused', type: '7' }),
    order(5, { attr: '规格:大杯', price: 41_152_200 }),
    order(6, { custId: idOf(db, '林记肠粉') }),
    ...Array.from({ length: 14 }, (_, i) => past(11 + i)),
  ]
})

/** The merchant is credited what was paid and the subsidy, less the fee. */
function amountsOf({ price, count }: MallOrder) {
  // In fen, two at 3200 make 6400; less the coupon 5900 is paid, the fee on that is 35, and 5900 +
  // 200 - 35 = 6065 is credited.
  const [total, coupon, subsidy] = [price * count, 500, 200]
  const fee = Math.round((total - coupon) * 0.006)
  return {
    single_price: yuan(price),
    total_price: yuan(total),
    coupon_sub_price: yuan(coupon),
    pay_price: yuan(total - coupon),
    subsidy_amount: yuan(subsidy),
    sx_price: yuan(fee),
    settlement_amount: yuan(total - coupon + subsidy - fee),
  }
}

const recordOf = (order: MallOrder, origin: string) => ({
  order_no: order.orderNo,
  order_type: order.type,
  verification_status: order.status,
  verification_time: order.writtenOff && timeText(order.writtenOff.at),
  verification_number: order.writtenOff && `HX${order.code}`,
  verification_user_name: order.writtenOff?.by,
  cover_pic: `${origin}/sandbox/images/mall/coffee.svg`,
  goods_name: '招牌燕麦拿铁（到店自取，冷热任选）',
  num: String(order.count),
  attr: order.attr,
  ...amountsOf(order),
  nickname: '林女士',
  user_id: '500286',
  remark: order.count > 2 ? '少冰，分开装' : '',
  pay_type: '1',
  pay_time: timeText(order.orderedAt + 20_000),
  addtime: timeText(order.orderedAt),
})

/** Those of the merchant that is named; with "all", of every merchant of the user's. */
function ordersOf({ db, user }: SignedIn, custId = '') {
  // Starting from the user's own merchants means that a foreign ID finds nothing, as does a
  // missing one.
  const own = merchantsOf(db, user).map((merchant) => merchant.custId)
  const ids = custId.toUpperCase() === 'ALL' ? own : own.filter((id) => id === custId)
  return orders(db).filter((order) => ids.includes(order.custId))
}

/**
 * An order of someone else's merchant gets the same answer as one that does not exist.
 */
function numbered(context: SignedIn, custId: string, orderNo: string) {
  const order = ordersOf(context, custId).find((one) => one.orderNo === orderNo)
  if (!order) throw refuse('123988', '订单不存在')
  return order
}

function writeOff(order: MallOrder, { now, user }: SignedIn) {
  Object.assign(order, { status: '1', writtenOff: { at: +now, by: user.userName } })
}
const credited = (order: MallOrder) => ({ TXAMT: amountsOf(order).settlement_amount })
/**
 * The "SP" in front of the order number is cut off again when the result is asked for, so both
 * places must agree on its length.
 */
const undecided = ({ orderNo }: MallOrder) => refuse('222222', '核销处理中', { SP_ORDER_NO: `SP${orderNo}` })

gm('608006', (context) => {
  const order = ordersOf(context, context.p.CUST_ID).find(({ code }) => code === context.p.BASE_STR)
  // An order in progress still passes here; it is turned away when the write-off is submitted.
  if (!order || order.status === '1') return refuse('123987', '核销码无效或已核销', { SHOW_TYPE: '002' })
  return { SHOW_TYPE: '002', NEW_MARKET_RESULT: JSON.stringify({ order_no: order.orderNo, order_type: order.type }) }
})

gm('608092', (context) => {
  const { p, origin } = context
  return { NEW_MARKET_RESULT: JSON.stringify(recordOf(numbered(context, p.MCH_ID, p.ORDER_NUMBER), origin)) }
})

gm('608093', (context) => {
  const order = numbered(context, context.p.CUST_ID, context.p.VERIFICATION_NUMBER)
  // Lets an order be submitted once: both a finished and a pending write-off stop here.
  if (order.status !== '0') return refuse('123989', '该订单已提交核销，请勿重复操作')
  // The status stays "0", so another try gets this same answer.
  if (order.course === 'refused') return refuse('123990', '该订单已申请退款，不能核销')
  // A stuck order stays at "2", since nothing moves it on from there. A late one is written off
  // right away but still answered as undecided, so that the next query finds it done.
  if (order.course === 'stuck') order.status = '2'
  else writeOff(order, context)
  return order.course === 'at once' ? credited(order) : undecided(order)
})

gm('608094', (context) => {
  const order = numbered(context, context.p.CUST_ID, String(context.p.SP_ORDER_NO).slice(2))
  return order.status === '1' ? credited(order) : undecided(order)
})

/** Ten a page, the newest first; no answer says how many there are. */
gm('608091', (context) => {
  // Only orders with a write-off get as far as the sort, which is why it can rely on the time
  // being there. The page size is fixed, whatever the request says.
  const records = ordersOf(context, context.p.CUST_ID)
    .filter((order) => order.writtenOff)
    .sort((a, b) => b.writtenOff!.at - a.writtenOff!.at)
    .map((order) => recordOf(order, context.origin))
  return { NEW_MARKET_RESULT: JSON.stringify(page(records, { currentPage: context.p.PAGE, pageSize: 10 }).data) }
})

gm('699002', () => ({ DATA: [] }))
