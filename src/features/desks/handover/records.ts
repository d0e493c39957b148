import { Api } from '@/core/api'
import { formatDateText } from '@/core/dates'
import { byRows } from '@/kit/lists'
import type { Owner } from '../desks'

/** The kinds of a receipt in its order: the name, and the fields of count and amount. */
export const kinds = [
  ['微信', 'tCount', 'tTxnSum'],
  ['支付宝', 'aCount', 'aTxnSum'],
  ['银联', 'uCount', 'uTxnSum'],
  ['刷卡', 'cardCount', 'cardTxnSum'],
  ['退货', 'backCount', 'backTxnSum'],
  ['撤销', 'cancelCount', 'cancelTxnSum'],
  ['预授权完成', 'preCount', 'preTxnSum'],
  ['预授权完成撤销', 'preBackCount', 'preBackTxnSum'],
  ['担保完成', 'dbCount', 'dbTxnSum'],
  ['担保完成撤销', 'dbBackCount', 'dbBackTxnSum'],
  ['数字人民币收款', 'eCount', 'eSum'],
  ['数字人民币退款', 'eBackCount', 'eBackSum'],
] as const

/** A shift that has been handed over. Its texts are shown as they come. */
export interface HandoverRecord extends Partial<Record<(typeof kinds)[number][1 | 2], string>> {
  cashNo: string
  batchId: string
  cashName?: string
  cashierName?: string
  startTime?: string
  changeTime?: string
  storeId?: string
  storeName?: string
  printerId?: string
  allTxnSum?: string
  allCount?: string
}

export const recordKey = ({ cashNo, batchId }: HandoverRecord) => `${cashNo} ${batchId}`

export const fetchRecords = ({ custId, storeId }: Owner, page: number, size: number, asked: object) =>
  Api.request
    .getShiftRecordList<HandoverRecord[]>()
    .runAsync({ custId, storeId, cashName: '', currentPage: String(page), pageSize: String(size), ...asked })
    .then(byRows())

/** What the flow of a desk needs to show the trades of this shift. */
export const flowQuery = ({ cashNo, cashName, startTime, changeTime, storeId }: HandoverRecord) => ({
  cashId: cashNo,
  cashName,
  startTime: formatDateText(startTime, 'YYYYMMDDHHmmss'),
  endTime: formatDateText(changeTime, 'YYYYMMDDHHmmss'),
  ...(storeId && { storeId }),
})
