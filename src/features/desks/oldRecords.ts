/*
 * Translates between the upper-case records of the older API and the types in desks. Desks are
 * only read, while devices and cashiers have a converter each way, so that a row can return to the
 * older form. What the older records do not carry, such as who can be chosen or which device
 * prints, is worked out on the way in and dropped on the way out.
 */
import { useGMCashierDeskList } from '@/core/old-api'
import { deviceKindName, type CashierDesk, type DeskCashier, type DeskDevice } from './desks'

// The older API's records, and their way into and out of those that the screens know.

type Texts<Field extends string> = Partial<Record<Field, string>>

type GmCashierDesk = { CASH_ID: string } & Texts<
  'CASH_NAME' | 'STATUS' | 'CUST_ID' | 'BUS_NAME' | 'STORE_ID' | 'STORE_NAME'
>
export type GmDeskDevice = { SP_NO: string } & Texts<
  'SP_NAME' | 'TER_NAME' | 'SP_TYPE' | 'PRINTER_STATUS' | 'CODE_NUM' | 'CASH_NAME'
>
export type GmDeskCashier = { WAITER_LOGIN: string } & Texts<'WAITER_NAME' | 'ROLE_TYPE' | 'CASH_NAME'>

/**
 * Any status but "0" counts as enabled, a missing one too: undefined becomes "1".
 */
const asDesk = (desk: GmCashierDesk): CashierDesk => ({
  cashId: desk.CASH_ID,
  cashName: desk.CASH_NAME,
  status: desk.STATUS === '0' ? '0' : '1',
  custId: desk.CUST_ID,
  merchantName: desk.BUS_NAME,
  storeId: desk.STORE_ID,
  storeName: desk.STORE_NAME,
})

/** They come all at once. */
export async function fetchOldDesks(query: object) {
  const { GRP = [] } = await useGMCashierDeskList<{ GRP?: GmCashierDesk[] }>().runAsync(query)
  return { rows: GRP.map(asDesk), last: true }
}

/**
 * The kind decides two fields: SP_TYPE "5" gives the class 云打印机 and printFun "1", while "2" gives
 * 云音箱 and "0", which isPrinter turns down whatever the printer status is.
 */
export const asDevice = (device: GmDeskDevice): DeskDevice => ({
  equipSn: device.SP_NO,
  equipName: device.TER_NAME,
  spName: device.SP_NAME,
  equipType: device.SP_TYPE,
  equipClass: deviceKindName(device.SP_TYPE),
  printFun: ['4', '5'].includes(device.SP_TYPE ?? '') ? '1' : '0',
  printerStatus: device.PRINTER_STATUS,
  codeNum: device.CODE_NUM,
  cashName: device.CASH_NAME,
})

/**
 * equipClass and printFun are left out, as asDevice derives them again from SP_TYPE.
 */
export const asGmDevice = (device: DeskDevice): GmDeskDevice => ({
  SP_NO: device.equipSn,
  TER_NAME: device.equipName,
  SP_NAME: device.spName,
  SP_TYPE: device.equipType,
  PRINTER_STATUS: device.printerStatus,
  CODE_NUM: device.codeNum,
  CASH_NAME: device.cashName,
})

/** The older API does not say who can be chosen: the role does, and whether the desk is a store's. */
export function asCashier(cashier: GmDeskCashier, storeId = ''): DeskCashier {
  // Role "02" is free only at a store's desk, "04" and "07" only at a merchant's own. An unlisted
  // or missing role is fixed, so it cannot be chosen.
  const free = storeId ? ['01', '02', '08'] : ['01', '04', '07', '08']
  return {
    loginName: cashier.WAITER_LOGIN,
    userName: cashier.WAITER_NAME,
    adminType: cashier.ROLE_TYPE,
    editFlag: free.includes(cashier.ROLE_TYPE ?? '') ? '1' : '0',
    cashName: cashier.CASH_NAME,
  }
}

export const asGmCashier = (cashier: DeskCashier): GmDeskCashier => ({
  WAITER_LOGIN: cashier.loginName,
  WAITER_NAME: cashier.userName,
  ROLE_TYPE: cashier.adminType,
  CASH_NAME: cashier.cashName,
})
