/*
 * Turns a packed device into one of a merchant's devices. A scanned code is first resolved to a
 * serial and a kind; binding then checks the merchant, the store and the box's own obstacles, adds
 * the device to `db.devices` and, for some terminals, demands an activation. A box is never taken
 * out of `packedDevices`: the bound device found in the database is what stops a second binding.
 * Where a signature is missing, the signing page clears `unsigned`, and binding can be tried
 * again.
 */
import { device as newDevice, deviceKinds } from '../../data/devices.ts'
import { isStoreLevel, merchantsOf, storesOf } from '../../data/scope.ts'
import type { Db, DeviceKind } from '../../data/types.ts'
import { api, refuse } from '../../handlers.ts'
import { escaped, livePage } from '../../pages/webPages.ts'
import { table } from '../../tables.ts'
import { activationOf, demandActivation, type Demand } from './activation.ts'

interface Packed {
  equipSn: string
  kind: DeviceKind
  demand?: Demand
  /** the code that its binding is refused with, until the merchant has signed */
  unsigned?: '950001' | '950002'
  hasNoLink?: true
  /**
   * Makes scanned withhold the box, as if a device were bound.
   */
  isBoundElsewhere?: true
}

/** Devices that are still in their boxes. */
const packedDevices = table<Packed[]>('packedDevices', () => [
  { equipSn: 'MP88000001', kind: 'plate' },
  { equipSn: 'K2088000002', kind: 'counterPos' },
  { equipSn: 'YX88000003', kind: 'soundBox' },
  { equipSn: 'YP88000004', kind: 'printer' },
  { equipSn: 'N91088000005', kind: 'terminal', demand: 'single' },
  { equipSn: 'N91088000006', kind: 'terminal', demand: 'double' },
  { equipSn: 'N91088000007', kind: 'terminal', demand: 'spent' },
  { equipSn: 'M6088000008', kind: 'mobilePos', unsigned: '950001' },
  { equipSn: 'M6088000009', kind: 'mobilePos', unsigned: '950002' },
  { equipSn: 'M6088000010', kind: 'mobilePos', unsigned: '950002', hasNoLink: true },
  { equipSn: 'MP88000011', kind: 'plate', isBoundElsewhere: true },
])

/** A code says the serial, or is the address that a plate shows to payers. */
function scanned(db: Db, text = '') {
  // A text with "?sn=MP88000001" yields MP88000001; one without `sn` is taken whole as the serial.
  const serial = /[?&]sn=(\w+)/.exec(text)?.[1] ?? text
  const bound = db.devices.find(({ equipSn, allinone }) => equipSn === serial || allinone?.sn === serial)
  const packed = packedDevices(db).find(({ equipSn }) => equipSn === serial)
  const kind = (bound ?? packed)?.kind
  if (!kind) throw refuse('151410', '未查询到该设备，请核对后重试')
  // `packed` is left undefined for a known device that is not free to bind, and callers read it as
  // that.
  return { serial, kind, packed: bound || packed?.isBoundElsewhere ? undefined : packed }
}

api('/equip/judgeDeviceType', ({ db, p }) => {
  const { serial, kind, packed } = scanned(db, p.equipSn)
  const { equipType, terTypeName } = deviceKinds[kind]
  const terName = kind === 'soundBox' ? '3' : '1'
  return { equipSn: serial, type: equipType, bindStatus: packed ? '0' : '1', terTypeName, terName }
})

api('/equipBind/bindMht', ({ db, user, p, now }) => {
  // The first entry alone is bound; the rest of the list is ignored.
  const [{ equipSn, custId, storeId }] = p.bindList
  const { packed } = scanned(db, equipSn)
  const stores = storesOf(db, user).filter((store) => store.custId === custId)
  if (!merchantsOf(db, user).some((merchant) => merchant.custId === custId)) throw refuse('151411', '商户不存在')
  if (storeId && !stores.some((store) => store.storeId === storeId)) throw refuse('151404', '门店不存在')
  if (!packed) throw refuse('151412', '该设备已被绑定')
  if (packed.unsigned) throw refuse(packed.unsigned, '该设备待商户签约')

  // staff of a store would not see a device that stands in none
  const at = { custId, storeId: storeId || (isStoreLevel(user) ? stores[0]?.storeId : '') }
  const state = deviceKinds[packed.kind].equipType === '1' && { isOnline: true, electricity: 100, signalLevel: 4 }
  // The serial's last eight characters must be digits: K2088000002 gives 88000002.
  const device = newDevice(at, packed.kind, Number(equipSn.slice(-8)), state ? { state } : {})
  // Must come before activationOf below, so that the reply already says the terminal waits.
  if (packed.demand) demandActivation(db, equipSn, packed.demand)
  // the newest leads the lists
  db.devices.unshift(device)
  return { SUCCESS_LIST: [{ equipSn, bindVo: activationOf(db, device, now) }] }
})

api('/equipMerc/queryAuthH5Url', ({ db, p, origin }) =>
  scanned(db, p.equipSn).packed?.hasNoLink ? {} : { linkUrl: `${origin}/sandbox/pages/signDevice?urlType=1` },
)

livePage('signDevice', ({ db, p }) => {
  const packed = packedDevices(db).find(({ equipSn }) => equipSn === p.DEVICE_NO)
  // Deleting it from the stored box is what lets the next bindMht through.
  if (packed && p.signed) delete packed.unsigned
  // Adds to the page's own query, so DEVICE_NO is still there when it reloads.
  const sign = `<button onclick="location.search += '&signed=1'">同意并签约</button>`
  return `设备签约
<p>设备 ${escaped(p.DEVICE_NO ?? '')}，商户 ${escaped(p.CUST_ID ?? '')}</p>
<p>${packed?.unsigned ? sign : '已签约，请返回后重新扫码绑定。'}</p>`
})
