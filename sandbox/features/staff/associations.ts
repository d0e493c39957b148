import { isStoreLevel, merchantsOf, storesOf, within } from '../../data/scope.ts'
import { deviceKinds } from '../../data/devices.ts'
import type { Device, Place, User } from '../../data/types.ts'
import { api, page, type SignedIn } from '../../handlers.ts'
import { devicesOf, draftOf, givenIds, newPlacesWithoutDevice } from './records.ts'

const flag = (isOn: unknown) => (isOn ? '1' : '0')
const standsAt = (device: Device, { custId, storeId }: Partial<Place>) =>
  storeId ? device.storeId === storeId : device.custId === custId

/** The merchants of `holder` that the search finds, or their stores where the draft works for stores. */
function placeRows({ db, p }: SignedIn, holder: User, draft: User) {
  const stores = storesOf(db, holder)
  return merchantsOf(db, holder)
    .flatMap(({ custId, refName: busName, chainCustId }): (Place & { busName: string; storeName?: string })[] => {
      const merchant = { custId, busName, chainCustId }
      if (!isStoreLevel(draft)) return [merchant]
      return stores.filter((store) => store.custId === custId).map((store) => ({ ...merchant, ...store }))
    })
    .filter(({ custId, busName, storeId, storeName }) =>
      [busName, storeName, storeId ?? custId].some((text) => text?.includes(p.searchText ?? '')),
    )
    .map((row) => ({ ...row, selected: flag(givenIds(draft).includes(row.storeId ?? row.custId)) }))
}

/** All that the user can give. */
api('/merchantStaff/merchantPage', (context) => page(placeRows(context, context.user, draftOf(context)), context.p))

/** What the account has; with `codeFlag`, how many of the devices there too: "0" none there, "1" none, "2" some, "3" all. */
api('/merchantStaff/staffMerchantPage', (context) => {
  const draft = draftOf(context)
  function codeTypeFlag(place: Place) {
    const devices = context.db.devices.filter((device) => standsAt(device, place))
    const chosen = devices.filter(({ equipSn }) => draft.equipSns.includes(equipSn))
    if (!devices.length) return '0'
    return chosen.length === devices.length ? '3' : chosen.length ? '2' : '1'
  }
  const rows = placeRows(context, draft, draft)
  const { p } = context
  return page(p.codeFlag === '1' ? rows.map((row) => ({ ...row, codeTypeFlag: codeTypeFlag(row) })) : rows, p)
})

/** Of the user's merchants and stores, and of those of the account that he looks at. */
api('/merchantStaff/merchantCodeList', (context) => {
  const { db, user, p } = context
  const draft = draftOf(context)
  const devices = db.devices.filter((device) => standsAt(device, p))
  const seen = new Set([...within(db, user, devices), ...within(db, draft, devices)])
  const rows = [...seen].map(({ custId, storeId, equipSn, equipName, kind }) => ({
    ...{ custId, storeId, codeId: equipSn, codeName: equipName },
    snName: deviceKinds[kind].terTypeName,
    selected: flag(draft.equipSns.includes(equipSn)),
  }))
  return page(rows, p)
})

export function deviceCount({ db }: SignedIn, staff: User) {
  const devices = devicesOf(db, staff)
  return { codeNum: devices.length, codeName: devices.length === 1 ? devices[0]!.equipName : '' }
}

api('/merchantStaff/countMerchantCode', (context) => deviceCount(context, draftOf(context)))

api('/merchantStaff/checkCustCode', (context) => ({
  popup: flag(newPlacesWithoutDevice(context, draftOf(context)).length),
}))
