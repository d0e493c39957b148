/*
 * Carries choices between the desk form, its two pickers and their search pages, each of which
 * holds its own copy. The form opens a picker with the chosen rows as page args; the picker starts
 * `held` from them and emits the result, which the form's listener turns into a change of the
 * draft. A search does the same one level down under an event of its own, so the draft's rows stay
 * as they are until the picker itself hands back.
 */
import { shallowReactive } from 'vue'
import { toast } from '@/platform/feedback'
import { emit, useAppEvent, usePage } from '@/platform/pages'
import type { DeskCashier, DeskDevice } from '../../desks'
import { asCashier, asDevice, asGmCashier, asGmDevice, type GmDeskCashier, type GmDeskDevice } from '../../oldRecords'
import type { FormRules, Picking } from '../pageSet'
import { fetchOldDevices, fetchOldPeople } from './port'

// A picker is told what is chosen and asks for its rows itself. Its choice goes back as an app event, in the older
// API's records; so does that of its search, which covers the whole merchant.

const deviceEvent = 'cashierBindCollectionDeviceChoose'
const deviceSearchEvent = 'cashierBindCollectionDeviceChooseSearch'
const cashierEvent = 'cashierBindCollectionPersonChoose'
const cashierSearchEvent = 'cashierBindCollectionPersonChooseSearch'
const allCashiersEvent = 'cashierBindCollectionPersonChooseAll'
export const merchantEvent = 'cashierBindCollectionMerchanChoose'

interface DeviceChoice {
  devices: GmDeskDevice[]
  defaultDeviceId: string
}

/**
 * The arrow is needed: `asCashier` takes a store id as its second argument, and a bare
 * `map(asCashier)` would give it the index.
 */
const cashiersOf = (rows: GmDeskCashier[]) => rows.map((row) => asCashier(row))

export const usePickers: FormRules['usePickers'] = (change) => {
  const page = usePage()
  /** of a desk that exists: as its rows name it, whatever has been typed since */
  const savedName = page.query.CASH_NAME
  // Kept in the form because each opened picker starts anew; the next cashier picker gets it
  // through its args.
  let isAllSelect = false

  // terNum must be named here as undefined: left out, the backend's old count would stay in the
  // draft and hide the new rows from `deviceCount`.
  useAppEvent(deviceEvent, ({ devices, defaultDeviceId }: DeviceChoice) =>
    change({ devices: devices.map(asDevice), printerId: defaultDeviceId, terNum: undefined }),
  )
  useAppEvent(cashierEvent, (rows: GmDeskCashier[]) => change({ cashiers: cashiersOf(rows), cashierNum: undefined }))
  useAppEvent(allCashiersEvent, (isAll: boolean) => (isAllSelect = isAll))

  return {
    devices: ({ owner, cashName, devices, printerId }) =>
      page.open('pages/workbenches/cashier/cashierBindCollectionDevicePage', {
        query: { CUST_ID: owner.custId, STORE_ID: owner.storeId, CASH_NAME: savedName ?? cashName },
        args: { currentDevicesArray: devices, defaultDeviceId: printerId },
      }),
    // This query spells its keys storeId and currentCashName, unlike that of the devices, and
    // `useCashierPicking` reads them so.
    cashiers: ({ owner, cashName, cashiers }) =>
      page.open('pages/workbenches/cashier/cashierBindCollectionPersonPage', {
        query: { CUST_ID: owner.custId, storeId: owner.storeId, currentCashName: savedName ?? cashName },
        args: { currentClerksArray: cashiers, isAllSelect },
      }),
  }
}

export function useDevicePicking(searching: boolean): Picking<DeskDevice> {
  const page = usePage<{ currentDevicesArray?: DeskDevice[]; defaultDeviceId?: string } | undefined>()
  const { CUST_ID, CASH_NAME, STORE_ID = '' } = page.query
  const { currentDevicesArray = [], defaultDeviceId = '' } = page.args ?? {}
  // Shallow: assigning a new `rows` array is noticed, changing the array in place is not.
  const held = shallowReactive({ rows: currentDevicesArray, printerId: defaultDeviceId, isAll: false })

  // The search was opened with all the held rows, so its answer is the whole choice and replaces
  // them.
  useAppEvent(deviceSearchEvent, ({ devices, defaultDeviceId }: DeviceChoice) =>
    Object.assign(held, { rows: devices.map(asDevice), printerId: defaultDeviceId }),
  )

  return {
    held,
    ownName: CASH_NAME,
    async find(SEARCH_VALUE) {
      const rows = await fetchOldDevices(searching ? { SEARCH_VALUE, CUST_ID, CASH_ID: '' } : { CUST_ID, STORE_ID })
      // With 3 rows found and 3 held, the list counts as all chosen; a later find does not turn
      // this off again.
      held.isAll ||= rows.length === held.rows.length
      return rows
    },
    handBack(listed) {
      const isHeld = ({ equipSn }: DeskDevice) => held.rows.some((row) => row.equipSn === equipSn)
      // A search lists mere matches, so it hands back everything held. The picker sends the listed
      // rows that are held, in the order of the list: with A and B held and B and C listed, B goes
      // back.
      const devices = (searching ? held.rows : listed.filter(isHeld)).map(asGmDevice)
      if (devices.length)
        emit(searching ? deviceSearchEvent : deviceEvent, { devices, defaultDeviceId: held.printerId })
      else toast('请选择收款设备')
      return devices.length > 0
    },
    searchPage: {
      event: deviceSearchEvent,
      open: () =>
        page.open('pages/workbenches/cashier/search', {
          query: { CUST_ID, CASH_NAME },
          args: { currentDevicesArray: held.rows, defaultDeviceId: held.printerId },
        }),
    },
  }
}

export function useCashierPicking(searching: boolean): Picking<DeskCashier> {
  const page = usePage<{ currentClerksArray?: DeskCashier[]; isAllSelect?: boolean } | undefined>()
  const { CUST_ID, currentCashName, storeId = '' } = page.query
  const { currentClerksArray = [], isAllSelect = false } = page.args ?? {}
  // Cashiers have no printer; the empty printerId just completes the shape of `Held`.
  const held = shallowReactive({ rows: currentClerksArray, printerId: '', isAll: isAllSelect })

  useAppEvent(cashierSearchEvent, (rows: GmDeskCashier[]) => (held.rows = cashiersOf(rows)))

  return {
    held,
    ownName: currentCashName,
    async find(SEARCH_VALUE) {
      // a new desk may have no owner yet
      if (!CUST_ID) return []
      const asked = { SEARCH_VALUE, SP_SOURCE: '', CASH_ID: '', CUST_ID, ...(!searching && { STORE_ID: storeId }) }
      const { GRP = [] } = await fetchOldPeople(asked)
      return GRP.map((row) => asCashier(row, storeId))
    },
    // An empty choice goes back too, which lets the last cashier be taken off. `void` keeps the
    // result undefined, as false would mean that something is missing.
    handBack: () => void emit(searching ? cashierSearchEvent : cashierEvent, held.rows.map(asGmCashier)),
    // Sent at the tap and straight to the form, so the form learns of it even if the picker is
    // left without handing back.
    toggledAll: () => emit(allCashiersEvent, held.isAll),
    searchPage: {
      event: cashierSearchEvent,
      open: () =>
        page.open('pages/workbenches/cashier/personSearch', {
          query: { CUST_ID, currentCashName },
          args: { currentClerksArray: held.rows },
        }),
    },
  }
}
