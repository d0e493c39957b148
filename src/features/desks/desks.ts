import type { MrchRow } from '@/kit/choice'

export interface CashierDesk {
  cashId: string
  cashName?: string
  /** "1" enabled */
  status?: string
  custId?: string
  merchantName?: string
  /** empty for a desk of the merchant itself */
  storeId?: string
  storeName?: string
  /** the serial number of its default printer */
  printerId?: string
  terNum?: string
  /** of its running shift */
  startTime?: string
}

export interface DeskCodePlate {
  equipSn: string
  equipName?: string
  /** the name of its kind */
  equipClass?: string
}

export interface DeskDevice extends DeskCodePlate {
  equipType?: string
  /** the older API has a second name for it, which its questions use */
  spName?: string
  printFun?: string
  printerStatus?: string
  /** how many code plates come with it */
  codeNum?: string
  /** the desk that it is at now */
  cashId?: string
  cashName?: string
}

export interface DeskCashier {
  loginName: string
  userName?: string
  adminType?: string
  /** "0" belongs to every desk there, "1" can be chosen */
  editFlag?: string
  /** the desk that they are at now */
  cashNo?: string
  cashName?: string
}

/** The merchant, or the store of it, that a desk belongs to; empty texts for what it lacks. */
export type Owner = Required<Pick<MrchRow, 'custId' | 'refName' | 'storeId' | 'storeName'>>

/** Of a picker's row, or of a page's query. */
export const ownerOf = (row?: Partial<MrchRow> | null): Owner => ({
  custId: row?.custId ?? '',
  refName: row?.refName ?? '',
  storeId: row?.storeId ?? '',
  storeName: row?.storeName ?? '',
})

/** The app event after a write that has changed desks, or may have. */
export const desksChanged = 'desksChanged'

const kindNames: Record<string, string> = {
  1: '码牌',
  2: '云音箱',
  3: '扫码盒子',
  4: '收银终端',
  5: '云打印机',
  6: '刷脸设备',
}
export const deviceKindName = (code = '') => kindNames[code] ?? ''

/** In a sentence: "二楼" reads "二楼收银台", and so does a desk that is called that already. */
export const deskTitle = (cashName = '') => (cashName.endsWith('收银台') ? cashName : `${cashName}收银台`)

export const deviceName = ({ equipName, equipClass }: DeskCodePlate) => equipName || equipClass || ''
export const isPrinter = ({ printFun, printerStatus }: DeskDevice) => printFun === '1' && printerStatus === '1'
export const plateCount = ({ codeNum }: DeskDevice) => Math.max(0, parseInt(codeNum ?? '') || 0)

export const deviceHint = '请输入设备名称或序列号'
export const devicesWith = (text: string, devices: DeskDevice[]) =>
  devices.filter(({ equipSn, equipName }) => equipSn.includes(text) || equipName?.includes(text))

export const cashierHint = '请输入收银员名称'
export const cashiersWith = (text: string, cashiers: DeskCashier[]) =>
  cashiers.filter(({ userName = '' }) => userName.includes(text))
