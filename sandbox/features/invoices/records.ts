/*
 * Serves a user's invoices as a paged list, by date, in detail and by mail, and exports the step
 * that voids one. Requests that name an invoice find it through invoiceOf, which refuses one
 * outside the user's merchants. The state shown is worked out by statusOf at the request's own
 * moment, so a change that is under way needs no timer. Mailing and voiding write straight to the
 * stored invoice, so later requests see it.
 */
import { api, done, page, refuse, type SignedIn } from '../../handlers.ts'
import { timeText, type Moment } from '../../time.ts'
import { periodsOf, sumsOf } from './fees.ts'
import { invoiceOf, invoices, isPaper, ownMerchants, passing, statusOf } from './invoices.ts'
import type { Invoice } from './types.ts'

const redReason = ['开票有误', '销货退回', '服务中止', '销售折让'].map((refuseReasonName, i) => ({
  refuseReasonName,
  refuseReasonType: String(i + 1),
}))

function recordOf(invoice: Invoice, now: Moment) {
  const { invoiceId, invoiceLine, custIds, days, time } = invoice
  return {
    invoiceId,
    invoiceLine,
    applyTime: timeText(time),
    invoiceAmount: sumsOf(days).invoiceAmount,
    isMergeInvoice: custIds.length > 1 ? '1' : '0',
    [isPaper(invoice) ? 'paperInvoiceStatus' : 'invoiceStatus']: statusOf(invoice, now),
  }
}

api('/report/invoice/getInvoiceHistoryListPage', (context) => {
  const { db, p, now } = context
  ownMerchants(context, [p.custIdList])
  const own = invoices(db).filter(({ custIds }) => custIds.includes(p.custIdList))
  // The filter above has made a new array, so reversing it puts the newest first without turning
  // the stored table round.
  return page(
    own.reverse().map((invoice) => recordOf(invoice, now)),
    p,
  )
})

const datesOf = ({ days, invoiceDateType }: Invoice) =>
  periodsOf(days, invoiceDateType).map(([invoiceDate, days]) => ({
    invoiceDate,
    invoiceAmount: sumsOf(days).invoiceAmount,
  }))

api('/report/invoice/getInvoiceDateRecord', (context) => datesOf(invoiceOf(context)))

api('/report/invoice/getInvoiceDetail', (context) => {
  const { now, origin } = context
  const invoice = invoiceOf(context)
  const record = recordOf(invoice, now)
  const hasPdf = !isPaper(invoice) && !['1', '2'].includes(statusOf(invoice, now))
  const printed = new URLSearchParams({
    号码: record.invoiceId,
    购方: invoice.texts.buyerName!,
    金额: record.invoiceAmount,
  })
  return {
    ...record,
    ...invoice.texts,
    invoiceDateType: invoice.invoiceDateType,
    invoiceDate: datesOf(invoice)
      .map(({ invoiceDate }) => invoiceDate)
      .join(),
    invoicePdfUrl: hasPdf ? `${origin}/sandbox/pages/invoice.pdf?${printed}` : null,
    redReason,
  }
})

api('/report/invoice/reSendInvoiceToEmail', (context) => {
  invoiceOf(context).texts.email = context.p.email
  return done('发送成功', '发票已发送至您的邮箱')
})

export function invalidate(context: SignedIn) {
  const { p, now } = context
  const invoice = invoiceOf(context)
  // A second call within the minute finds "5" here and is refused.
  if (isPaper(invoice) || !['3', '6'].includes(statusOf(invoice, now))) throw refuse('260010', '当前状态的发票不能作废')
  const reason = redReason.find(({ refuseReasonType }) => refuseReasonType === p.redReason)
  if (!reason) throw refuse('260011', '请选择作废原因')
  // Both refusals come before this write, so a refused request changes nothing. With now at
  // 1,000,000 the state is "5" until 1,060,000 and "4" from that very millisecond; only then does
  // holdsDays give the days back.
  Object.assign(invoice, passing('5', '4', now))
  invoice.texts.refuseReasonText = reason.refuseReasonName
}
