import { Api } from '@/core/api'
import { byPages } from '@/kit/lists'
import type { CashierDesk, DeskCashier, DeskCodePlate, DeskDevice, Owner } from './desks'

type Place = Pick<Owner, 'custId' | 'storeId'>

const quiet = { hideLoading: true }

export const fetchDeskPage = (query: object, options?: typeof quiet) =>
  Api.request
    .getEquipCashDeviceList<CashierDesk[]>(options)
    .runAsync({ hyType: '01', ...query })
    .then(byPages())

/** Undefined: there is no such desk. */
export async function fetchDesk({ custId, storeId }: Place, cashNo: string): Promise<CashierDesk | undefined> {
  const query = { currentPage: 1, pageSize: 1, custCodeList: [custId], custStoreList: [storeId], cashNo }
  const { rows } = await fetchDeskPage(query, quiet)
  return rows.find(({ cashId }) => cashId === cashNo)
}

const devices = (query: object, options?: typeof quiet) =>
  Api.request
    .getEquipCashRelaDeviceList<DeskDevice[] | undefined>(options)
    .runAsync({ searchValue: '', ...query })
    .then(({ data }) => data ?? [])

/** All of a merchant or store, each with the desk that it is at. */
export const fetchDeskDevices = ({ custId, storeId }: Place) => devices({ custId, storeId }, quiet)

export const fetchPrinters = (query: Partial<Place> & { searchValue?: string }) =>
  devices({ ...query, printerFlag: '1' })

/** Who can work at a desk there, and how many do at this one; at a new one, the fixed ones. Undefined: nobody says. */
export async function fetchDeskCashiers({ custId, storeId }: Place, cashNo = '') {
  type Staff = { userList?: DeskCashier[]; cashNum?: string }
  const { runAsync } = Api.request.getEquipCashRelaUserList<Staff | undefined>(quiet)
  const { data } = await runAsync({ custId, storeId, cashNo, searchValue: '', hyType: '01' })
  return data && { cashiers: data.userList ?? [], count: Number(data.cashNum) || 0 }
}

export const fetchCodePlates = (query: object) =>
  Api.request
    .getEquipQcodeInfo<DeskCodePlate[] | undefined>()
    .runAsync(query)
    .then(({ data }) => data ?? [])

export const saveDesk = (request: object) =>
  Api.request.addEquipCashier().runAsync({ ...request, hyType: '01', source: '1' })
