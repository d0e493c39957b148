/*
 * Creates and changes desks and sets their default printer. Calls of both APIs end in save, the
 * old ones after a change of field names. The checks come before the desk is written, so a refused
 * request leaves it as it was. Only then are its devices and clerks taken from other desks,
 * because takeFromOthers reads the lists the desk has just been given.
 */
import { listOf } from '../../answers.ts'
import { desk as newDesk } from '../../data/desks.ts'
import { isStoreLevel } from '../../data/scope.ts'
import type { Db, Desk, Place } from '../../data/types.ts'
import { api, gm, refuse, type Fields, type SignedIn } from '../../handlers.ts'
import { oldIds } from '../../oldRows.ts'
import { deviceOf, deviceRow } from '../devices/records.ts'
import { deskOf, offeredClerks, placeOf } from './records.ts'
import { beginShift } from './shifts.ts'

/** A device or a clerk is at one desk at most. */
function takeFromOthers(db: Db, desk: Desk) {
  // The desk is told apart by identity, so this also works for a new one that is not in the table
  // yet.
  for (const other of db.desks.filter((one) => one !== desk)) {
    const leaving = other.equipSns.filter((serial) => desk.equipSns.includes(serial))
    // A default printer must be one of the desk's devices, so it is cleared when it leaves.
    if (leaving.includes(other.printerId)) other.printerId = ''
    other.equipSns = other.equipSns.filter((serial) => !leaving.includes(serial))
    other.clerkIds = other.clerkIds.filter((id) => !desk.clerkIds.includes(id))
  }
}

function checkDevices(context: SignedIn, { custId }: Place, serials: string[], printerId: string) {
  // The printer goes last, so that at(-1) finds it below.
  const named = listOf([...serials, printerId]).map((serial) => deviceOf(context, serial))
  if (named.some((device) => device.custId !== custId)) throw refuse('152403', '设备与收银台不属于同一商户')
  if (printerId && deviceRow(context.db, named.at(-1)!).printFun !== '1') throw refuse('152404', '该设备不支持打印')
}

/** A new desk, or with `cashNo` a change. Fixed cashiers among those named are ignored. */
function save(context: SignedIn, p: Fields) {
  const { db, now } = context
  // An existing desk is changed in place. A new one stays out of the table until the end of this
  // function.
  const desk = p.cashNo
    ? deskOf(context, p.cashNo)
    : newDesk(placeOf(context, p as Place), 900_000 + db.desks.length, {})
  // A missing status keeps the one the desk has, but a missing printer clears the default printer.
  const { cashName, status = desk.status, printerEquipSn: printerId = '' } = p
  const equipSns = listOf(p.terIdList)
  if (isStoreLevel(context.user) && !desk.storeId) throw refuse('152409', '请选择所属门店')
  if (!cashName) throw refuse('152405', '收银台名称不能为空')
  // A desk with any other status may be saved without devices.
  if (status === '1' && !equipSns.length) throw refuse('152406', '请至少关联一台收款设备')
  checkDevices(context, desk, equipSns, printerId)

  // Picks from the clerks on offer at the desk's place, so unknown logins drop out without a
  // refusal. Requests give login names; the desk stores user ids.
  const clerks = offeredClerks(db, desk).filter(({ loginName }) => listOf(p.cashierUserList).includes(loginName))
  Object.assign(desk, { cashName, status, equipSns, printerId, clerkIds: clerks.map((clerk) => clerk.userId) })
  takeFromOthers(db, desk)
  // A change leaves the running shift alone.
  if (p.cashNo) return
  // Comes before the push: if this call is the first to build the shift table, a desk already in
  // the list would get twelve past days of shifts as well. Whole seconds are needed because shifts
  // are counted in them.
  beginShift(db, desk, now.startOf('second').valueOf())
  db.desks.push(desk)
}

api('/equip/addEquipCashier', (context) => save(context, context.p))

const ofOld = ({ CASH_NAME, PRINTER_ID, TER_IDS, CASHIERS }: Fields) => ({
  cashName: CASH_NAME,
  printerEquipSn: PRINTER_ID,
  terIdList: oldIds(TER_IDS),
  cashierUserList: oldIds(CASHIERS),
})

// Passes no cashNo, which makes save create a desk.
gm('660121', (context) =>
  save(context, { ...ofOld(context.p), custId: context.p.CUST_ID, storeId: context.p.STORE_ID }),
)
// The place is not passed on: a change leaves the desk at its merchant and store.
gm('660122', (context) =>
  save(context, { ...ofOld(context.p), cashNo: context.p.CASH_ID, status: context.p.PARAM_STATUS }),
)

/** Sets the default printer, which joins the desk. */
api('/equip/addCashierRelaDevice', (context) => {
  const desk = deskOf(context)
  const { printerEquipSn } = context.p
  if (!printerEquipSn) throw refuse('152407', '请选择打印设备')
  // No other serials are given, so the printer alone is checked.
  checkDevices(context, desk, [], printerEquipSn)
  // The set keeps a printer that is already linked from being listed twice.
  Object.assign(desk, { printerId: printerEquipSn, equipSns: [...new Set([...desk.equipSns, printerEquipSn])] })
  takeFromOthers(context.db, desk)
})
