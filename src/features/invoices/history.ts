/*
 * Reads the invoice history page by page, and turns a record of it into the query from which the
 * detail takes its standing.
 */
import { Api } from '@/core/api'
import { byPages } from '@/kit/lists'
import { invoiceStatusOf, type InvoiceRecord } from './invoiceCodes'

export function invoiceHistory(custId: string, currentPage: number) {
  const { runAsync } = Api.request.useInvoiceHistoryListPage<InvoiceRecord[]>()
  return runAsync({ currentPage, pageSize: 20, custIdList: custId }).then(byPages())
}

/** The detail's own answer has no state: it takes that of the record. */
export function detailQuery(custId: string, record: InvoiceRecord): Record<string, string> {
  // A state without a flag, such as p-5, adds no flag key; PPKPSTATE then has to tell it.
  const { flag } = invoiceStatusOf(record)
  return {
    CUST_ID_S: custId,
    INVOICE_ID: record.invoiceId ?? '',
    PPKPSTATE: String(record.invoiceStatus ?? ''),
    ...(flag && { [flag]: 'true' }),
  }
}
