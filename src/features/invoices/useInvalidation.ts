/*
 * Sends the request that cancels an issued invoice, using the same backend call as an application
 * but with invoiceType "2". A confirmed answer and a later finding in the history both end in
 * accepted. If the result stays unknown, the user is told so and taken back a page.
 */
import { Api } from '@/core/api'
import { useSubmit } from '@/kit/submitting'
import { toast } from '@/platform/feedback'
import { usePage } from '@/platform/pages'
import { allRows } from './allRows'
import { invoiceHistory } from './history'
import { invoiceStatusOf, isDigital } from './invoiceCodes'
import type { InvoiceDetail } from './invoiceDetail'

const question = { title: '温馨提示', content: '是否确定作废此发票？作废发票后，旧发票对应的月份可重新选择开票' }

/** Invalidates an invoice of this merchant. For a fully digital one the user has chosen a reason, and is not asked again. */
export function useInvalidation(custId: string, accepted: () => unknown) {
  const page = usePage()
  const { runAsync } = Api.request.useIssueInvoice()
  const send = ({ invoiceLine = '', invoiceId = '' }: InvoiceDetail, reason?: string) =>
    runAsync({ CUST_ID_S: custId, productType: '1', invoiceLine, invoiceId, invoiceType: '2', redReason: reason ?? '' })

  return useSubmit<Parameters<typeof send>, unknown, { invoiceId?: string; amount?: string }>(send, {
    doubt: {
      subject: ({ invoiceId }) => `invalidation ${invoiceId}`,
      // The invoice itself identifies the subject, so the reason is all that counts as the form.
      form: (_, reason) => [reason],
      note: ({ invoiceId, invoiceAmount }) => ({ invoiceId, amount: invoiceAmount }),
      async read({ invoiceId }) {
        const records = await allRows((n) => invoiceHistory(custId, n))
        // The invoice must be listed and no longer be in the state isOpened; one that is absent
        // from the history proves nothing.
        return records.some((record) => record.invoiceId === invoiceId && invoiceStatusOf(record).flag !== 'isOpened')
      },
      readsLater: true,
      found: accepted,
    },
    ask: ({ invoiceLine }) => (isDigital(invoiceLine) ? undefined : question),
    done: accepted,
    refused: ({ reason }) => toast(reason || '作废失败'),
    unknown() {
      toast('未收到作废结果，请核对发票状态')
      page.back()
    },
  }).submit
}
