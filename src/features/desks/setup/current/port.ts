/*
 * Serves the desk screens from the current API. The edit page's query gives an owner, the owner
 * three parallel reads, and their answers one draft with its offer; `save` goes the other way and
 * maps a draft onto the request's field names. No state is kept between calls.
 */
import { ownerOf } from '../../desks'
import {
  fetchCodePlates,
  fetchDesk,
  fetchDeskCashiers,
  fetchDeskDevices,
  fetchDeskPage,
  saveDesk,
} from '../../requests'
import type { DeskPort } from '../pageSet'

export const port: DeskPort = {
  // The flags ask for everything where no owner is given: kind 'store' without an owner sends
  // allStoreFlag '1', allCustFlag '' and a single empty string in both lists.
  desks: ({ kind, owner }, searchValue, currentPage, pageSize) =>
    fetchDeskPage({
      currentPage,
      pageSize,
      searchValue,
      custCodeList: [owner?.custId ?? ''],
      custStoreList: [owner?.storeId ?? ''],
      allCustFlag: !owner && kind === 'merchant' ? '1' : '',
      allStoreFlag: !owner && kind === 'store' ? '1' : '',
    }),

  async desk({ cashId = '', merchantName, ...query }) {
    const owner = ownerOf({ ...query, refName: merchantName })
    const [desk, devices, staff] = await Promise.all([
      fetchDesk(owner, cashId),
      fetchDeskDevices(owner),
      fetchDeskCashiers(owner, cashId),
    ])
    // Without a desk or a staff answer there is no draft, and the caller gets undefined.
    if (!desk || !staff) return
    const { cashiers, count } = staff
    // The desk's own rows are picked by its number, while the offer below keeps the full lists. A
    // missing terNum becomes 0, not undefined, so `deviceCount` shows 0 and does not count the
    // rows.
    const draft = {
      cashId,
      owner,
      cashName: desk.cashName ?? '',
      status: desk.status === '1' ? '1' : '0',
      devices: devices.filter((device) => device.cashId === cashId),
      printerId: desk.printerId ?? '',
      cashiers: cashiers.filter(({ cashNo }) => cashNo === cashId),
      terNum: Number(desk.terNum) || 0,
      cashierNum: count,
    }
    return {
      draft,
      offer: { devices, cashiers, fixedCount: cashiers.filter(({ editFlag }) => editFlag === '0').length },
    }
  },

  offer: {
    devices: async (owner) => ({ devices: await fetchDeskDevices(owner) }),
    async cashiers(owner) {
      const staff = await fetchDeskCashiers(owner)
      return staff ? { cashiers: staff.cashiers, fixedCount: staff.count } : {}
    },
  },

  plates: ({ equipSn, equipType }) => fetchCodePlates({ equipSn, equipType: equipType || '1' }),

  // A draft without a cashId sends neither cashNo nor status.
  save: ({ cashId, owner, cashName, status, devices, printerId, cashiers }) =>
    saveDesk({
      custId: owner.custId,
      storeId: owner.storeId,
      cashName,
      printerEquipSn: printerId,
      terIdList: devices.map((device) => device.equipSn),
      cashierUserList: cashiers.map((cashier) => cashier.loginName),
      ...(cashId && { cashNo: cashId, status }),
    }),
}
