/*
 * Hands over the shifts of desks, lists and prints the closed ones, and switches a merchant's
 * settling at hand-over on or off. A hand-over closes the running shift, starts the next and, if
 * asked, pays out what the closed one earned; the batch id it returns is the key for listing and
 * printing. The shifts are shared with shifts.ts, while the switch and the print jobs have tables
 * here.
 */
import { missingRight } from '../../data/rights.ts'
import { idOf } from '../../data/seeds.ts'
import { netOf } from '../../data/trades.ts'
import type { Db, Desk, Merchant } from '../../data/types.ts'
import { api, done, page, refuse } from '../../handlers.ts'
import { balanceOf } from '../../ledger.ts'
import { enterSettlement } from '../../settlements.ts'
import { table } from '../../tables.ts'
import { timeText } from '../../time.ts'
import { merchantOf } from '../merchants/profiles.ts'
import { accountOf, canWithdraw } from '../settlement/terms.ts'
import { deskOf, desksOf, holds, isAt, placeOf, storeNameOf } from './records.ts'
import { beginShift, runningShift, shifts, sumsOf, tradesIn, type Shift } from './shifts.ts'

/** The merchants whose shifts are paid out when they are handed over. */
const settling = table<string[]>('handoverSettling', (db) =>
  ['林记肠粉', '深夜食堂 · 烤串'].map((name) => idOf(db, name)),
)
/**
 * With any other scTime the info call answers '0' and switching on is refused.
 */
const maySettle = ({ scTime }: Merchant) => scTime === '00'

/** What the default printers were sent. */
const prints = table<{ printerId: string; batchId: string }[]>('shiftPrints', () => [])
/**
 * Records the job only. Callers check first that the desk has a default printer.
 */
const print = (db: Db, { printerId }: Desk, { batchId }: Shift) => prints(db).push({ printerId, batchId })

api('/mhtmanger/getHandoverInfo', (context) => {
  const merchant = merchantOf(context)
  return {
    accountName: merchant.account.accountName,
    settleStatus: settling(context.db).includes(merchant.custId) ? '1' : '0',
    handoverCustStatus: maySettle(merchant) ? '1' : '0',
    tmrCashTips: '2、开通交接班并结算后，交班时将结算该班次的交易款项。\n3、日切商户暂不支持交接班并结算。',
  }
})

api('/merchant/handover/handoverAndSettle', (context) => {
  const { db, p } = context
  const { merchant, terms } = accountOf(context)
  // The refusals below concern switching on; switching off goes through without them.
  const isOn = p.settleStatus === '1'
  if (isOn && (!maySettle(merchant) || terms.custType === '01')) throw refuse('001001', '该商户不支持交接班结算')
  if (isOn && !canWithdraw(terms)) {
    // the app leads on to the face check that opens it
    if (missingRight(context.user, '/risk/mhtD0Manage/faceOpenD0')) throw refuse('152408', '请联系老板开通提现功能')
    // Reached by users who hold the right themselves; those without it were sent to the owner just
    // above.
    throw refuse('001003', '请先完成提现认证')
  }
  // The merchant is taken out first in either case, so switching on twice does not list it twice.
  const others = settling(db).filter((custId) => custId !== merchant.custId)
  settling.set(db, isOn ? [...others, merchant.custId] : others)
  return done(isOn ? '开通成功' : '关闭成功')
})

api('/pay/cashChange/save', (context) => {
  const { db, p, user, now } = context
  const desk = deskOf(context)
  if (desk.status !== '1') throw refuse('152410', '该收银台已禁用，无法交班')
  const shift = runningShift(db, desk)
  // A desk can be handed over twice within a second. If the last shift ended at 18:30:00, this one
  // starts at 18:30:01; ended again at 18:30:00 it gets 18:30:01 as its end, never a time before
  // its start.
  shift.end = Math.max(shift.start, now.startOf('second').valueOf())
  shift.cashierName = user.userName
  // The end is the shift's last full second, which tradesIn includes. Starting 1000 milliseconds
  // later leaves neither a gap nor an overlap.
  beginShift(db, desk, shift.end + 1000)

  const { custId } = desk
  // No more than the balance is paid: a net of 500 with a balance of 300 gives 300. If refunds
  // outweigh the takings the amount is negative, and no settlement is entered.
  const amount = p.isCheck === '1' ? Math.min(netOf(tradesIn(db, shift)), balanceOf(db, custId)) : 0
  if (amount > 0) enterSettlement(db, { custId, time: now.valueOf(), way: '8', amount })
  if (p.isPrint === '1' && desk.printerId) print(db, desk, shift)
  return { batchId: shift.batchId }
})

api('/pay/cashChange/print', (context) => {
  const { db, p } = context
  const desk = deskOf(context)
  // A running shift has no end and so is not found: only closed ones can be printed.
  const shift = shifts(db).find(({ cashId, batchId, end }) => cashId === desk.cashId && batchId === p.batchId && end)
  if (!shift) throw refuse('152411', '交接班记录不存在')
  if (!desk.printerId) throw refuse('152412', '该收银台未配置默认打印设备')
  print(db, desk, shift)
  return done('已发送至打印设备')
})

/** The newest first. */
api('/core/app/cash/change/record', (context) => {
  const { db, p } = context
  const asked = desksOf(context)
    .filter(isAt(placeOf(context)))
    .filter(({ cashId, cashName }) => holds(p.cashName, cashName) && (!p.cashNo || cashId === p.cashNo))
  // Serves twice: it tells which shifts belong to the desks asked for, and later gives each shift
  // its desk.
  const desks = new Map(asked.map((desk) => [desk.cashId, desk]))
  // The filter makes a new array, so the sort below leaves the table in its order. runningShift
  // needs that order, as it takes a desk's last entry.
  const closed = shifts(db).filter(
    (one) => one.end && desks.has(one.cashId) && (!p.batchId || one.batchId === p.batchId),
  )
  const answer = page(
    closed.sort((a, b) => b.end! - a.end!),
    p,
  )
  // only now: a sum goes through all trades
  answer.data = (answer.data as Required<Shift>[]).map((shift) => {
    const desk = desks.get(shift.cashId)!
    const { cashId: cashNo, cashName, storeId, printerId } = desk
    return {
      ...{ cashNo, cashName, storeId, printerId, storeName: storeNameOf(db, desk) },
      ...{ batchId: shift.batchId, cashierName: shift.cashierName },
      ...{ startTime: timeText(shift.start), changeTime: timeText(shift.end) },
      ...sumsOf(tradesIn(db, shift)),
    }
  })
  return answer
})
