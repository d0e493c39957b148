/*
 * Translates the codes of an invoice record into names, display states and flags. The line code
 * chooses which of the record's two status codes counts. The flag of the state found goes into the
 * detail's query, where it decides the head and the buttons.
 */
import { codeText, type Tone } from '@/kit/rows'

const invoiceTypeNames = {
  '00': '增值税电子普通发票',
  '01': '增值税纸质专用发票',
  '02': '数电专票(电子)',
  '03': '数电普票(电子)',
}
export const lineName = (line?: string) => codeText(invoiceTypeNames, line)
export const isPaper = (line?: string) => line === '01'
export const isDigital = (line?: string) => line === '02' || line === '03'

/** One row of the history. A paper invoice has states of its own. */
export interface InvoiceRecord {
  invoiceId?: string
  applyTime?: string
  invoiceAmount?: string
  /** "1": of several merchants */
  isMergeInvoice?: string
  invoiceLine?: string
  invoiceStatus?: string
  paperInvoiceStatus?: string
}

/**
 * The detail takes the first of these that its query sets, so their order is their precedence.
 */
export const stateFlags = ['isInvalid', 'isOpened', 'inAudit', 'isCancel', 'isRejected'] as const
export type StateFlag = (typeof stateFlags)[number]

interface InvoiceStatus {
  text: string
  tone?: Tone
  flag?: StateFlag
  /** the invoice stands, and this has become of its invalidation */
  tag?: string
}

const opened: InvoiceStatus = { text: '已开票', tone: 'good', flag: 'isOpened' }
const failed: InvoiceStatus = { text: '开票失败', tone: 'bad', flag: 'isRejected' }
const invalid: InvoiceStatus = { text: '已作废', tone: 'bad', flag: 'isInvalid' }

/**
 * The prefix keeps two code sets apart, since the same number differs in meaning: p-4 is invalid,
 * s-4 is opened.
 */
const invoiceStatusTable: Partial<Record<string, InvoiceStatus>> = {
  'p-1': { text: '开具中', tone: 'wait', flag: 'inAudit' },
  'p-2': failed,
  'p-3': opened,
  'p-4': invalid,
  'p-5': { text: '作废中' },
  'p-6': { ...opened, tag: '作废失败' },
  's-1': { text: '待审核', tone: 'wait', flag: 'inAudit' },
  's-2': { text: '已取消', tone: 'quiet', flag: 'isCancel' },
  's-3': { ...failed, text: '已拒绝' },
  's-4': opened,
  's-5': failed,
  's-6': { ...opened, tag: '作废中' },
  's-7': { ...opened, tag: '作废拒绝' },
  's-8': invalid,
  's-9': { text: '作废中' },
  's-10': { ...opened, tag: '作废失败' },
}

export const invoiceStatusOf = ({ invoiceLine, invoiceStatus, paperInvoiceStatus }: InvoiceRecord): InvoiceStatus =>
  invoiceStatusTable[isPaper(invoiceLine) ? `s-${paperInvoiceStatus}` : `p-${invoiceStatus}`] ?? { text: '' }
