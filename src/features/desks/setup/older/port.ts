/*
 * Serves the same port as the current API from the older one's numbered requests, translating
 * upper-case records into drafts on the way in and drafts into flat fields on the way out. The
 * edit page's query supplies what the detail lacks, such as the desk's name. The two fetch
 * functions are shared with the pickers, which ask for their rows themselves.
 */
import {
  recordOf,
  useGMR640006,
  useGMR660121,
  useGMR660122,
  useGMR660123,
  useGMR660126,
  useGMR660127,
} from '@/core/old-api'
import { deviceKindName, ownerOf } from '../../desks'
import { asCashier, asDevice, fetchOldDesks, type GmDeskCashier, type GmDeskDevice } from '../../oldRecords'
import type { DeskPort } from '../pageSet'

interface Detail {
  STATUS?: string
  PRINTER_ID?: string
  STORE_ID?: string
  STORE_NAME?: string
  TER_LIST?: { TER_NO: string; TER_NAME?: string; TER_TYPE?: string }[]
  TER_NUM?: string
  CASHIER_LIST?: { WAITER_ID: string; WAITER_NAME?: string; ROLE_TYPE?: string }[]
  CASHIER_NUM?: string
}

/**
 * The defaults stand before the spread, so a SEARCH_VALUE that the caller names wins. An answer
 * without GRP gives an empty list.
 */
export async function fetchOldDevices(query: object) {
  const { runAsync } = useGMR660126<{ GRP?: GmDeskDevice[] }>()
  const { GRP = [] } = await runAsync({ SEARCH_VALUE: '', SP_SOURCE: '', ...query })
  return GRP.map(asDevice)
}

/**
 * Gives back the whole answer, because the picker needs GRP and the offer below CASHIER_NUM.
 */
export const fetchOldPeople = (query: object) =>
  useGMR660127<{ GRP?: GmDeskCashier[]; CASHIER_NUM?: string }>().runAsync({ SEARCH_VALUE: '', ...query })

export const port: DeskPort = {
  // Page and size are not passed on. 'ALL' goes out where no owner is given: kind 'merchant' sends
  // CUST_ID 'ALL' and STORE_ID ''.
  desks: ({ kind, owner }, SEARCH_VALUE) =>
    fetchOldDesks({
      CUST_ID: owner?.custId ?? (kind === 'merchant' ? 'ALL' : ''),
      STORE_ID: owner?.storeId ?? (kind === 'store' ? 'ALL' : ''),
      SEARCH_VALUE,
    }),

  async desk({ CASH_ID = '', CASH_NAME = '', CUST_ID, BUS_NAME, REF_NAME, STORE_ID = '' }) {
    const detail = recordOf(await useGMR660123<Detail>().runAsync({ CASH_ID, STORE_ID }))
    if (!detail) return
    const { TER_LIST = [], CASHIER_LIST = [], TER_NUM, CASHIER_NUM } = detail
    // `||` and not `??`, so that an empty STORE_ID in the detail also falls back to the query's.
    const storeId = detail.STORE_ID || STORE_ID
    // The rows are renamed to the fields that the converters take. A missing or empty count
    // becomes undefined, which makes the form count rows, while '0' stays a real zero.
    const draft = {
      cashId: CASH_ID,
      owner: ownerOf({ custId: CUST_ID, refName: BUS_NAME || REF_NAME, storeId, storeName: detail.STORE_NAME }),
      cashName: CASH_NAME,
      status: detail.STATUS === '1' ? '1' : '0',
      devices: TER_LIST.map((row) => asDevice({ SP_NO: row.TER_NO, SP_NAME: row.TER_NAME, SP_TYPE: row.TER_TYPE })),
      printerId: detail.PRINTER_ID ?? '',
      cashiers: CASHIER_LIST.map((row) => asCashier({ ...row, WAITER_LOGIN: row.WAITER_ID }, storeId)),
      terNum: TER_NUM ? Number(TER_NUM) : undefined,
      cashierNum: CASHIER_NUM ? Number(CASHIER_NUM) : undefined,
    }
    // its list holds the fixed cashiers too
    return { draft, offer: { fixedCount: 0 } }
  },

  // the pickers ask for their rows themselves, so a missing count stops neither
  offer: {
    devices: async () => ({}),
    // A failed request gives an empty offer, so the count is shown as not known; an answer without
    // a number counts as 0.
    cashiers: ({ custId, storeId }) =>
      fetchOldPeople({ CUST_ID: custId, STORE_ID: storeId, USR_STATUS: '00' }).then(
        ({ CASHIER_NUM }) => ({ fixedCount: Number(CASHIER_NUM) || 0 }),
        () => ({}),
      ),
  },

  async plates({ equipSn }) {
    type Plate = { CODE_NO: string; CODE_NAME?: string; SP_TYPE?: string }
    const { GRP = [] } = await useGMR640006<{ GRP?: Plate[] }>().runAsync({ SP_NO: equipSn })
    return GRP.map((row) => ({
      equipSn: row.CODE_NO,
      equipName: row.CODE_NAME,
      equipClass: deviceKindName(row.SP_TYPE),
    }))
  },

  save({ cashId, owner, cashName, status, devices, printerId, cashiers }) {
    // Lists travel as one string: devices A and B become 'A,B', and none becomes ''.
    const fields = {
      CASH_NAME: cashName,
      CASHIERS: cashiers.map((cashier) => cashier.loginName).join(','),
      TER_IDS: devices.map((device) => device.equipSn).join(','),
      PRINTER_ID: printerId,
    }
    // A change names the desk by its number and carries the status; a new desk names its owner and
    // sends no status.
    return cashId
      ? useGMR660122().runAsync({ ...fields, CASH_ID: cashId, PARAM_STATUS: status })
      : useGMR660121().runAsync({ ...fields, CUST_ID: owner.custId, STORE_ID: owner.storeId })
  },
}
