import { deviceKinds } from '../../data/devices.ts'
import { within } from '../../data/scope.ts'
import type { Db, Device } from '../../data/types.ts'
import { refuse, type Fields, type SignedIn } from '../../handlers.ts'

export const devicesOf = ({ db, user }: SignedIn) => within(db, user, db.devices)

/** The user's device with this serial; an all-in-one answers to that of its second part too. */
export function deviceOf(context: SignedIn, serial: string = context.p.equipSn) {
  const device = devicesOf(context).find(({ equipSn, allinone }) => equipSn === serial || allinone?.sn === serial)
  if (!serial || !device) throw refuse('151401', '设备不存在或已解绑')
  return device
}

/** The kind that prints and speaks for it: of an all-in-one, its second part. */
export const speakingKind = ({ kind, allinone }: Device) =>
  allinone ? (allinone.type === '1' ? 'soundBox' : 'terminal') : kind

/** A device as every list tells it. */
export function deviceRow(db: Db, device: Device) {
  const { equipSn, equipName, kind, terCode, custId, storeId, allinone } = device
  const { equipType, groupType, terType, terTypeName } = deviceKinds[kind]
  const { terModel, printFun, broadcastFun } = deviceKinds[speakingKind(device)]
  const merchant = db.merchants.find((m) => m.custId === custId)
  return {
    ...{ equipSn, equipName, terCode, equipType, groupType: Number(groupType), terType, terTypeName },
    ...{ equipClass: terTypeName, equipClassId: kind, brandName: '橡果', terModel, printFun, broadcastFun },
    allinoneType: allinone?.type ?? '',
    spNo: allinone?.type === '1' ? allinone.sn : '',
    termSn: allinone?.type === '2' ? allinone.sn : '',
    ...{ custId, custName: merchant?.busName, refName: merchant?.refName },
    ...{ storeId, storeName: db.stores.find((store) => store.storeId === storeId)?.storeName ?? '' },
  }
}

/** The user's devices that a request asks for: by its merchants or stores, its equip types and its search text. */
export function askedDevices(context: SignedIn, p: Fields = context.p) {
  const fits = (wanted: unknown, value: string) => {
    const values = [wanted].flat().filter(Boolean)
    return !values.length || values.includes(value)
  }
  const text = String(p.searchValue ?? '').toUpperCase()
  return devicesOf(context).filter(
    ({ equipSn, equipName, terCode, kind, custId, storeId, allinone }) =>
      fits(p.custCodeList ?? p.merchantCode ?? p.custId, custId) &&
      fits(p.custStoreList, storeId) &&
      fits(p.equipType, deviceKinds[kind].equipType) &&
      [equipSn, equipName, terCode, allinone?.sn].some((own) => own?.toUpperCase().includes(text)),
  )
}
