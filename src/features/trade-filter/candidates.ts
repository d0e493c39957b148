import { Api } from '@/core/api'
import type { TradeScope } from '@/features/transactions/tradeQuery'
import type { MrchRow, PickList } from '@/kit/choice'
import { byPages } from '@/kit/lists'
import type { Line } from '@/kit/rows'

/** What a filter can be narrowed to, as its blocks and pickers show it; of one that is only held, the id is known. */
export interface Candidate {
  id: string
  name?: string
  lines?: Line[]
  role?: { name: string; adminType: string }
  chain?: string
}
export type Candidates = PickList<Candidate>

/** The names of the types of devices, and the one that is looked at; empty for all. */
export interface DeviceTypes {
  names: string[]
  chosen: string
}

interface Desk {
  cashId: string
  cashName?: string
  merchantName?: string
  storeName?: string
  startTime?: string
  printerId?: string
}
/** With what a handover needs to know of it. */
export type DeskCandidate = Candidate & Pick<Desk, 'startTime' | 'printerId'>
export const asDesk = ({ cashId, cashName, merchantName = '', storeName, ...shift }: Desk): DeskCandidate => ({
  id: cashId,
  name: cashName || cashId,
  startTime: shift.startTime,
  printerId: shift.printerId,
  lines: [
    `收银台编号：${cashId}`,
    `${storeName ? '关联商户' : '所属商户'}：${merchantName}`,
    storeName && `所属门店：${storeName}`,
  ],
})

interface Device {
  equipSn: string
  equipName?: string
  terCode?: string
  storeName?: string
}
export const asDevice = ({ equipSn, equipName, terCode, storeName }: Device): Candidate => ({
  id: equipSn,
  name: equipName,
  lines: [`序列号：${equipSn}`, terCode && `终端号：${terCode}`, storeName && `所属门店：${storeName}`],
})

interface Clerk {
  loginName: string
  userName?: string
  adminType?: string
  busName?: string
}
export const asClerk = ({ loginName, userName, adminType, busName }: Clerk): Candidate => ({
  id: loginName,
  name: userName,
  role: adminType === '02' ? { name: '店长', adminType } : { name: '店员', adminType: '01' },
  lines: [`登录账号：${loginName}`, busName && `所属商户：${busName}`],
})

export const asMerchant = (row: MrchRow): Candidate => ({ id: row.custId, name: row.refName, chain: row.chainCustId })

const reading = {
  idOf: (row: Candidate) => row.id,
  nameOf: (row: Candidate) => row.name,
  linesOf: (row: Candidate) => row.lines ?? [row.id],
}

/** How each list looks, whichever backend fills it. */
export const looks = {
  // no desk is no restriction, which finds more than all desks do: the trades that none of them took
  desks: { ...reading, title: '选择收银台', hint: '请输入收银台名称或编号', allRow: '全部收银台', namesAll: true },
  devices: { ...reading, title: '选择设备', hint: '请输入设备名称或编号' },
  clerks: { ...reading, title: '选择店员', hint: '请输入员工姓名或账号' },
  merchants: {
    ...reading,
    title: '选择商户',
    hint: '请输入商户编号或商户简称搜索',
    allRow: '全部商户',
    refusal: '至少选择一个商户',
    groupOf: (row: Candidate) => row.chain,
    headOf: (row: Candidate) => ({ tag: '连锁', text: row.chain }),
  },
}

const each = <Row>(toCandidate: (row: Row) => Candidate) => byPages((rows: Row[]) => rows.map(toCandidate))
const placesOf = ({ kind, ids }: TradeScope) => (kind === 'store' ? { custStoreList: ids } : { custCodeList: ids })

/** Without a scope, all that the user may see; those are asked for in texts. */
export function deskList(scope?: () => TradeScope, moreFields?: object): PickList<DeskCandidate> {
  const { runAsync } = Api.request.getEquipCashDeviceList<Desk[]>()
  const asked = (currentPage: number, pageSize: number) =>
    scope
      ? { currentPage, pageSize, ...placesOf(scope()), ...moreFields }
      : { currentPage: String(currentPage), pageSize: String(pageSize), custCodeList: '' }
  return {
    ...looks.desks,
    load: (page, size, searchValue) => runAsync({ ...asked(page, size), searchValue }).then(each(asDesk)),
  }
}

/** Those that take payments; `type` is the name of one kind of them, or empty. */
export function deviceList(scope: () => TradeScope, type = () => ''): Candidates {
  const { runAsync } = Api.request.queryMercEquipInfoList<Device[]>()
  const asked = () => ({ terTypeName: type(), hyType: '01', opScene: '07', ...placesOf(scope()) })
  return {
    ...looks.devices,
    size: 30,
    load: (currentPage, pageSize, searchValue) =>
      runAsync({ currentPage, pageSize, searchValue, ...asked() }).then(each(asDevice)),
  }
}

export function clerkList(custIds: string[]): Candidates {
  const { runAsync } = Api.request.getStaffList<Clerk[]>()
  return {
    ...looks.clerks,
    size: 30,
    load: (currentPage, size, searchText) =>
      runAsync({ currentPage, pageSize: String(size), custIds, searchText, typeFlag: '0' }).then(each(asClerk)),
  }
}

export function merchantList(): Candidates {
  const { runAsync } = Api.request.queryAppMerchantList<MrchRow[]>()
  return {
    ...looks.merchants,
    size: 30,
    load: (currentPage, size, keyword) =>
      runAsync({ currentPage, pageSize: String(size), keyword }).then(each(asMerchant)),
  }
}
