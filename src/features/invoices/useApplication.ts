/*
 * Submits an invoice application through useSubmit and remembers in showOutcome where the button
 * leads afterwards. While showOutcome is unset, the returned function submits; once an outcome is
 * known, it opens that page instead. When an answer stays in doubt, the pending periods are read
 * again to find out whether the application went through.
 */
import { Api } from '@/core/api'
import { notice } from '@/kit/dialogs'
import { useSubmit } from '@/kit/submitting'
import { usePage } from '@/platform/pages'
import { allRows } from './allRows'
import type { InvoiceIssueRequest } from './application'
import { pendingPeriods, type InvoiceApplyArgs } from './periods'
import { keepInTitleMemo } from './titleMemo'

/**
 * Three sorted periods leave the first and the last; a single one passes once, so the end date
 * falls back to the start date.
 */
const isEnd = (_: string, i: number, { length }: string[]) => i === 0 || i === length - 1

/** Applies for these periods, once: after that the button only leads to what has become of it. */
export function useApplication(args: InvoiceApplyArgs, check: () => string | undefined) {
  const page = usePage()
  const { custIds, selectedMonth, REF_NAME } = args
  const custId = custIds[0] ?? ''
  const openSuccess = () => page.open('pages/invoice/apply-success', { query: { CUST_ID: custId, REF_NAME } })
  const openHistory = () => page.open('pages/invoice/history', { query: { custId, refName: REF_NAME } })
  let showOutcome: (() => unknown) | undefined

  const { runAsync } = Api.request.useIssueInvoice()
  const { submit } = useSubmit((request: InvoiceIssueRequest) => runAsync(request), {
    check,
    doubt: {
      // The ids are sorted on a copy, so their order does not change the subject.
      subject: () => `invoice ${[...custIds].sort()} ${selectedMonth}`,
      form: (request) => request,
      note: () => ({ amount: args.totalAmount }),
      async read() {
        // the usual window moves on with the days, and leaves periods behind that are not invoiced
        const [invoiceStartDate = '', invoiceEndDate = invoiceStartDate] = [...selectedMonth].sort().filter(isEnd)
        const window = { ...args.window, invoiceStartDate, invoiceEndDate }
        const pending = await allRows((n) => pendingPeriods(custIds, window, n))
        // One selected period that is no longer pending is enough to count the application as
        // received.
        return selectedMonth.some((period) => !pending.some(({ invoiceDate }) => invoiceDate === period))
      },
      mustRead: true,
      readsLater: true,
      found: () => (showOutcome = openHistory)(),
    },
    done(_, { buyerName = '', email, buyerTaxNum = '' }) {
      showOutcome = openSuccess
      if (email) keepInTitleMemo(custId, { BUYER_NAME: buyerName, EMAIL: email, BUYER_TAXNUM: buyerTaxNum })
    },
    leave: openSuccess,
    refused: ({ reason }) => notice(reason || '开票失败'),
    unknown: '未收到开票结果，请先在开票历史中核对',
  })

  // A refusal leaves showOutcome unset, so the next tap submits again.
  return (request: InvoiceIssueRequest) => (showOutcome ? showOutcome() : submit(request))
}
