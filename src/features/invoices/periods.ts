import { Api } from '@/core/api'
import { formatDateText } from '@/core/dates'
import { decimal, formatAmount } from '@/core/money'
import { StoreUtils } from '@/core/stores'
import { byPages } from '@/kit/lists'

/** A month, "202603", or a day, "20260301", whose fees are not invoiced yet. */
export interface PendingInvoicePeriod {
  invoiceDate: string
  invoiceAmount?: string
  /** of transactions and withdrawals */
  totalFee?: string
  transactionFee?: string
  withdrawalFee?: string
  terminalNetworkServiceFee?: string
}

/** Which periods are listed. Without its bounds the backend takes its usual ones. */
export interface PeriodWindow {
  /** "1" months, "0" days */
  invoiceDateType: '0' | '1'
  invoiceStartDate: string
  invoiceEndDate: string
}

export const usualWindow: PeriodWindow = { invoiceDateType: '1', invoiceStartDate: '', invoiceEndDate: '' }

export function windowText({ invoiceDateType, invoiceStartDate, invoiceEndDate }: PeriodWindow) {
  const [usual, pattern] = invoiceDateType === '1' ? ['按月开票', 'YYYY-MM'] : ['按日开票', 'YYYY-MM-DD']
  return invoiceStartDate
    ? [invoiceStartDate, invoiceEndDate].map((end) => formatDateText(end, pattern)).join('至')
    : usual
}

/** Says how far the usual window reaches; a chosen one says so itself. */
export function windowHint({ invoiceDateType, invoiceStartDate }: PeriodWindow) {
  if (invoiceStartDate) return ''
  const [code, otherwise] =
    invoiceDateType === '1'
      ? ['TMR_INVOICE_DEFAULT_TIP_MONTH', '默认展示近一年未开票数据']
      : ['TMR_INVOICE_DEFAULT_TIP_DAY', '默认展示近三个月未开票数据']
  return StoreUtils.multiSubListsStore.getModel('TMR_APP_PROMPT', code).valueOne || otherwise
}

export const periodText = (period: string, dateType?: string) =>
  formatDateText(period, dateType === '1' ? 'YYYY年MM月' : 'YYYY年MM月DD日')

const limitCodes = { merchants: '0', months: '1', days: '2' }

/** The most of one invoice, or of one window; undefined: any number. */
export const limitOf = (what: keyof typeof limitCodes) =>
  Number(StoreUtils.multiSubListsStore.getModel('MER_INVOICE_LIMIT', limitCodes[what]).valueOne) || undefined

export function pendingPeriods(custIdList: string[], window: PeriodWindow, currentPage: number) {
  const { runAsync } = Api.request.useGetPendingInvoicesList<PendingInvoicePeriod[]>()
  return runAsync({ currentPage, pageSize: 100, productType: '1', custIdList, ...window }).then(byPages())
}

/** The sums as they are shown, and the periods that they cover: always of the same rows. */
export function totalsOf(periods: PendingInvoicePeriod[]) {
  const sum = (fee: keyof PendingInvoicePeriod) =>
    formatAmount(periods.reduce((sum, period) => sum.plus(decimal(period[fee])), decimal(0)))
  return {
    totalAmount: sum('invoiceAmount'),
    totalFee: sum('totalFee'),
    totalJYFee: sum('transactionFee'),
    totalTXFee: sum('withdrawalFee'),
    totalTermFee: sum('terminalNetworkServiceFee'),
    selectedMonth: periods.map(({ invoiceDate }) => invoiceDate),
  }
}
export type InvoiceTotals = ReturnType<typeof totalsOf>

/** What the form is opened with. */
export interface InvoiceApplyArgs extends InvoiceTotals {
  custIds: string[]
  /** the merchant's name, or "合并商户" */
  REF_NAME: string
  /** where the periods were listed */
  window: PeriodWindow
}
