/*
 * Turns answers of the older API into `Candidates`: each list spreads one of the `looks` and adds
 * a `load` that maps upper-case fields to rows through the `as…` converters. Desks and devices
 * share `once` and `isFound`, so a search after the first answer sends no request. Clerks and
 * merchants hand page, size and search on instead. The device list also writes into the `types`
 * object of its caller.
 */
import { reqGMCashierDeskPickList, reqGMClerkPickList, reqGMDevicePickList } from '@/core/old-api'
import { useUserStore } from '@/core/stores'
import { asMrchRow, oldMerchantList } from '@/kit/choice'
import { asClerk, asDesk, asDevice, asMerchant, looks, type Candidates, type DeviceTypes } from './candidates'

// The same lists from the older API. Desks and devices come all at once, and are searched here.

type Old<Field extends string> = Record<Field, string>

/** Asks until it has an answer, and then no more. */
function once<Answer>(ask: () => Promise<Answer>) {
  // Stays undefined when an ask rejects, so the next call asks again. Calls that overlap before
  // the first answer each send their own request.
  let answer: Answer | undefined
  return async () => (answer ??= await ask())
}

/**
 * A name matches by any part, a number only as a whole: "12" finds "Desk 12" but not the number
 * "123". An empty search is part of any name and so keeps all rows.
 */
const isFound = (search: string, name = '', ...numbers: string[]) => name.includes(search) || numbers.includes(search)

export function oldDeskList(merchantId: string): Candidates {
  type Answer = { GRP?: Old<'CASH_ID' | 'CASH_NAME' | 'BUS_NAME'>[] }
  const all = once(() => reqGMCashierDeskPickList.request<Answer>({ CUST_ID: merchantId, SEARCH_VALUE: '' }))
  return {
    ...looks.desks,
    async load(_page, _size, search) {
      const { GRP = [] } = await all()
      const rows = GRP.filter((desk) => isFound(search, desk.CASH_NAME, desk.CASH_ID)).map((desk) =>
        asDesk({ cashId: desk.CASH_ID, cashName: desk.CASH_NAME, merchantName: desk.BUS_NAME }),
      )
      // The rows are complete whatever page was asked for, so `last` has to be true or the same
      // rows would be offered again as a next page.
      return { rows, last: true }
    },
  }
}

/** The names of their types come with the devices. */
export function oldDeviceList(merchantId: string, types: DeviceTypes): Candidates {
  type Answer = { DATA?: Old<'TER_SN' | 'TER_NAME' | 'TER_CODE' | 'SN_NAME'>[]; TER_DATA?: Old<'TEXT'>[] }
  // Without a merchant the request carries "ALL" in place of an empty id.
  const all = once(() => reqGMDevicePickList.request<Answer>({ CUST_ID: merchantId || 'ALL' }))
  return {
    ...looks.devices,
    async load(_page, _size, search) {
      const { DATA = [], TER_DATA = [] } = await all()
      // Set before the rows are filtered, on the object shared with the caller, so the type names
      // are there even when no device matches.
      types.names = TER_DATA.map((type) => type.TEXT)
      // Types are compared by name, not by code; with none chosen, each device passes.
      const rows = DATA.filter((device) => !types.chosen || device.SN_NAME === types.chosen)
        .filter((device) => isFound(search, device.TER_NAME, device.TER_CODE, device.TER_SN))
        .map((device) => asDevice({ equipSn: device.TER_SN, equipName: device.TER_NAME, terCode: device.TER_CODE }))
      return { rows, last: true }
    },
  }
}

export function oldClerkList(merchantId: string): Candidates {
  type Answer = { WAITER_GRP?: Old<'WAITER_LOGIN' | 'WAITER_NAME' | 'ROLE_TYPE' | 'CUST_INFO'>[]; ALLPAGENUM?: string }
  const { LOGIN_TYPE, CUST_LOGIN } = useUserStore()
  // Read once when the list is made, and it decides two things in each request: the role type
  // asked for, and whether the user's own login goes along.
  const isOwner = LOGIN_TYPE === '0'
  return {
    ...looks.clerks,
    async load(page, size, search) {
      const { WAITER_GRP, ALLPAGENUM } = await reqGMClerkPickList.request<Answer>({
        PageNum: String(page),
        G_NumPerPag: String(size),
        QUERY_CUST_IDS: merchantId,
        QUERY_ROLE_TYPE: isOwner ? '00' : '03',
        QUERY_CONDITION: search,
        MANAGER_CUST_LOGIN: isOwner ? '' : CUST_LOGIN,
      })
      const rows = (Array.isArray(WAITER_GRP) ? WAITER_GRP : []).map(
        ({ WAITER_LOGIN, WAITER_NAME, ROLE_TYPE, CUST_INFO }) =>
          asClerk({ loginName: WAITER_LOGIN, userName: WAITER_NAME, adminType: ROLE_TYPE, busName: CUST_INFO }),
      )
      // A page count that is absent, "0" or not a number becomes 1, so the list ends after its
      // first page.
      return { rows, pages: Number(ALLPAGENUM) || 1 }
    },
  }
}

export function oldMerchants(): Candidates {
  const { load } = oldMerchantList({ apiMethod: '634001' })
  return {
    ...looks.merchants,
    confirmText: '确定',
    async load(page, size, search) {
      const { rows, last } = await load(page, size, search)
      return { rows: rows.map(asMrchRow).map(asMerchant), last }
    },
  }
}
