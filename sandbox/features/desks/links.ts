/*
 * Lists the devices, the plates under a device and the staff that can be chosen for a desk. Three
 * helpers, devices, plates and cashiers, build the rows; the calls by path return these nearly as
 * they are, the numbered ones rename them. Everything here only reads: saving.ts does the linking.
 */
import { cashiersOf } from '../../data/desks.ts'
import type { Device, DeviceKind, Place } from '../../data/types.ts'
import { api, gm, type Fields, type SignedIn } from '../../handlers.ts'
import { toOld } from '../../oldRows.ts'
import { deviceOf, deviceRow, speakingKind } from '../devices/records.ts'
import { deskOf, deskWith, fixedCashiers, holds, offeredClerks, offeredDevices, placeOf } from './records.ts'

// What can be linked to a desk, each with the desk that it is at now.

const oldKinds: Partial<Record<DeviceKind, string>> = {
  plate: '1',
  phonePos: '1',
  soundBox: '2',
  scanBox: '3',
  printer: '5',
  facePad: '6',
}
/**
 * Kinds that the table does not name are '4'. The details of a desk use this too, so both show a
 * device alike.
 */
export const oldKindOf = (device: Device) => oldKinds[speakingKind(device)] ?? '4'

/**
 * Brings the old field names into the shape placeOf expects. If STORE_ID is missing, the place is
 * the whole merchant.
 */
const oldPlace = (context: SignedIn) => placeOf(context, { custId: context.p.CUST_ID, storeId: context.p.STORE_ID })

/**
 * The search looks at the serial number and the name. The current desk is looked up for each
 * device, so a move shows at the next request.
 */
const devices = (context: SignedIn, place: Place, search: unknown) =>
  offeredDevices(context, place)
    .filter(({ equipSn, equipName }) => holds(search, equipSn, equipName))
    .map((device) => {
      const { equipSn, equipName, equipClass, equipType, printFun } = deviceRow(context.db, device)
      // A device at no desk gets empty texts instead of missing fields.
      const { cashId = '', cashName = '' } = deskWith(context.db, device) ?? {}
      return {
        ...{ equipSn, equipName, equipClass, equipType, printFun, cashId, cashName },
        printerStatus: printFun,
        codeNum: String(device.plateSns.length),
        spType: oldKindOf(device),
      }
    })

api('/equip/getEquipCashRelaDeviceList', (context) =>
  devices(context, placeOf(context), context.p.searchValue).filter(
    ({ printFun }) => context.p.printerFlag !== '1' || printFun === '1',
  ),
)

// A device without a name is shown by its class in SP_NAME, while TER_NAME keeps the name as it
// is.
gm('660126', (context) => ({
  GRP: devices(context, oldPlace(context), context.p.SEARCH_VALUE).map((row) => ({
    ...toOld(row, { SP_NO: 'equipSn', TER_NAME: 'equipName', SP_TYPE: 'spType', CASH_NAME: 'cashName' }),
    ...toOld(row, { PRINTER_STATUS: 'printerStatus', CODE_NUM: 'codeNum' }),
    SP_NAME: row.equipName || row.equipClass,
  })),
}))

function plates(context: SignedIn, { equipSn, SP_NO }: Fields) {
  // The two APIs name the serial differently, and either field will do.
  const { plateSns } = deviceOf(context, equipSn ?? SP_NO ?? '')
  // The plates come in the order of the device table, not in that of plateSns.
  return context.db.devices.filter((one) => plateSns.includes(one.equipSn)).map((one) => deviceRow(context.db, one))
}

api('/equip/getEquipQcodeInfo', (context) => plates(context, context.p))

// '1' is also what oldKinds gives for a plate.
gm('640006', (context) => ({
  GRP: plates(context, context.p).map((row) => ({ CODE_NO: row.equipSn, CODE_NAME: row.equipName, SP_TYPE: '1' })),
}))

/**
 * The fixed cashiers come first, then the clerks who can be chosen. The search narrows both by
 * name.
 */
function cashiers({ db }: SignedIn, place: Required<Place>, search: unknown) {
  const fixed = fixedCashiers(db, place)
  return [...fixed, ...offeredClerks(db, place)]
    .filter(({ userName }) => holds(search, userName))
    .map((user) => {
      const { loginName, userName, adminType, userId } = user
      // The desk is found through clerkIds. Whoever is in no desk's clerkIds gets empty texts,
      // which includes people who belong to a desk by its place alone.
      const { cashId = '', cashName = '' } = db.desks.find(({ clerkIds }) => clerkIds.includes(userId)) ?? {}
      // '0' marks those who cannot be taken off a desk. The check compares the user objects
      // themselves, so copies would all come out as '1'.
      return { loginName, userName, adminType, editFlag: fixed.includes(user) ? '0' : '1', cashNo: cashId, cashName }
    })
}

/** With a desk's number, its own place counts: a merchant's pages show its stores' desks too. */
api('/equip/getEquipCashRelaUserList', (context) => {
  // Without a number there are no chosen clerks yet, so cashNum counts the fixed cashiers alone.
  // With one, it counts the desk's own clerks too.
  const desk = context.p.cashNo ? deskOf(context) : { ...placeOf(context), clerkIds: [] }
  return {
    userList: cashiers(context, desk, context.p.searchValue),
    cashNum: String(cashiersOf(context.db, desk).length),
  }
})

// CASHIER_NUM leaves out the clerks on offer and is not affected by the search, so it can differ
// from the length of GRP.
gm('660127', (context) => ({
  CASHIER_NUM: String(fixedCashiers(context.db, oldPlace(context)).length),
  GRP: cashiers(context, oldPlace(context), context.p.SEARCH_VALUE).map((row) =>
    toOld(row, { WAITER_LOGIN: 'loginName', WAITER_NAME: 'userName', ROLE_TYPE: 'adminType', CASH_NAME: 'cashName' }),
  ),
}))
