/*
 * Keeps the settings of each device by its serial, answers the device detail and carries out the
 * changes a user makes to a device. Handlers find the device through deviceOf, which refuses a
 * serial outside the user's own, and then read or write its row through settingsOf. Other topics
 * register a function with deviceDetail when they load, and the detail call runs the registered
 * functions on each request.
 */
import { storesOf } from '../../data/scope.ts'
import type { Db, Device } from '../../data/types.ts'
import { api, refuse, type Fields } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { deviceOf, deviceRow, speakingKind } from './records.ts'

/** as a device is delivered; "0" is on in `remarkStatus` and `isPrint` */
const delivered = {
  codeAmts: '',
  isInputAmt: '1',
  remarkStatus: '1',
  remarkInfo: '',
  posNameType: '01',
  isPrint: '0',
  printNum: '1',
}

/** the highest fixed amount */
const minLimit = '50000.00'

/** by serial */
const deviceSettings = table<Record<string, typeof delivered>>('deviceSettings', () => ({}))
/**
 * The row is made on first use, as a copy: handlers write into it with Object.assign, and a shared
 * object would carry one device's change to the rest.
 */
export const settingsOf = (db: Db, { equipSn }: Device) => (deviceSettings(db)[equipSn] ??= { ...delivered })

/**
 * A function may return false or undefined for a device that it has nothing to say about, since
 * Object.assign skips both.
 */
const moreDetails: ((db: Db, device: Device) => Fields | false | undefined)[] = []

/** What another topic tells of a device in its detail: the voice pack, the activation's policy, the network fee. */
export const deviceDetail = (fields: (typeof moreDetails)[number]) => void moreDetails.push(fields)

// Later spreads win over earlier ones, so a registered topic can replace a field of the row or the
// settings. A device without state gets no online, battery or signal field.
api('/equipMerc/getEquipDetailInfo', (context) => {
  const { db, user } = context
  const device = deviceOf(context)
  // These names are taken out of the row because the detail sends them under other keys: refName
  // as custNm, custName as busName.
  const { equipName, custName, refName, ...row } = deviceRow(db, device)
  const { state } = device
  return {
    ...row,
    ...{ equipNm: equipName, custNm: refName, busName: custName, minLimit, ...settingsOf(db, device) },
    storePower: storesOf(db, user).some((store) => store.custId === device.custId) ? '1' : '0',
    receiptPrintPerm: speakingKind(device) === 'terminal' ? '1' : '0',
    receiptPrintStorePerm: '1',
    ...(state && {
      onlineStatus: state.isOnline ? '1' : '0',
      electricity: String(state.electricity),
      signalLevel: String(state.signalLevel),
    }),
    ...Object.assign({}, ...moreDetails.map((fields) => fields(db, device))),
  }
})

api('/equipMerc/updateEquipName', (context) => {
  const name = String(context.p.equipName ?? '')
  if (name.length > 15) throw refuse('151402', '设备名称不能超过15个字')
  deviceOf(context).equipName = name
})

api('/equipMerc/updatePosName', (context) => {
  settingsOf(context.db, deviceOf(context)).posNameType = context.p.posNameType
})

api('/equipMerc/updateCodeAmts', (context) => {
  const { codeAmts = '', isInputAmt } = context.p
  // An empty text must become an empty list, since splitting it would give one empty amount, which
  // counts as 0 and is refused. "18;38.50" gives two amounts.
  const amounts: string[] = codeAmts ? codeAmts.split(';') : []
  // The test is negated so that text that is no number, which becomes NaN, is wrong too; 50000
  // itself still passes.
  const isWrong = (amount: string) => !(Number(amount) > 0 && Number(amount) <= Number(minLimit))
  if (amounts.length > 5 || amounts.some(isWrong)) throw refuse('151403', '固定金额有误')
  Object.assign(settingsOf(context.db, deviceOf(context)), { codeAmts, isInputAmt })
})

api('/equipMerc/updateRemarkInfo', (context) => {
  const { remarkStatus, remarkInfo = '' } = context.p
  Object.assign(settingsOf(context.db, deviceOf(context)), { remarkStatus, remarkInfo })
})

api('/equipMerc/doPrintConfigOper', (context) => {
  const { isPrint, printNum } = context.p
  Object.assign(settingsOf(context.db, deviceOf(context)), { isPrint, printNum: String(printNum) })
})

api('/equipMerc/queryCodeUrlInfo', (context) => {
  const { equipSn, kind } = deviceOf(context)
  return { codeUrl: kind === 'plate' ? `https://pay.example.com/code?sn=${equipSn}&from=plate` : '' }
})

/** A device has one store at most: it leaves the one that it was in, and its desk there. */
api('/equipMerc/storeLinkageOrUnLinkCode', (context) => {
  const { p, db, user } = context
  const store = storesOf(db, user).find(({ storeId }) => storeId === p.storeId)
  if (!store) throw refuse('151404', '门店不存在')
  const named = (list: Fields[] = []) => list.map(({ equipSn }) => deviceOf(context, equipSn))
  // A device already in the store is dropped here and so keeps its desk; likewise one to be
  // cancelled counts only if it is in this store. No device can be in both lists.
  const coming = named(p.updateList).filter((device) => device.storeId !== store.storeId)
  const going = named(p.cancleList).filter((device) => device.storeId === store.storeId)
  // Checked before the loop, so a refused request has moved nothing.
  if (coming.some((device) => device.custId !== store.custId)) throw refuse('151405', '设备与门店不属于同一商户')

  for (const device of [...coming, ...going]) {
    device.storeId = coming.includes(device) ? store.storeId : ''
    for (const desk of db.desks) {
      desk.equipSns = desk.equipSns.filter((serial) => serial !== device.equipSn)
      if (desk.printerId === device.equipSn) desk.printerId = ''
    }
  }
})
