/*
 * Lists the periods that can still be invoiced, suggests the buyer's details and issues an invoice
 * or makes one void. Pending periods are worked out from the charged days on each call, and
 * issuing works them out again rather than relying on what the client saw. A new invoice stores
 * its days, and the details given with it become the suggestion for the next.
 */
import { listOf } from '../../answers.ts'
import { dictionary } from '../../data/dictionary.ts'
import type { Merchant } from '../../data/types.ts'
import { api, page, refuse, type SignedIn } from '../../handlers.ts'
import { sumsOf } from './fees.ts'
import { invoices, ownMerchants, passing, pendingPeriods } from './invoices.ts'
import { invalidate } from './records.ts'
import { idAfter } from './seeds.ts'

/** Without a window: the last twelve months, or the days of the last three. */
api('/report/invoice/getPendingInvoicesList', (context) => {
  const { db, p, now } = context
  const custIds = ownMerchants(context, listOf(p.custIdList)).map(({ custId }) => custId)
  const usual =
    p.invoiceDateType === '1' ? now.subtract(12, 'month').format('YYYYMM') : now.subtract(3, 'month').format('YYYYMMDD')
  // Periods are digits of equal length, so comparing them as text compares them by date. In March
  // 2026 the usual start by months is "202503"; without an end, each period is compared with
  // itself and passes.
  const rows = pendingPeriods(db, custIds, p.invoiceDateType, now)
    .filter(([period]) => period >= (p.invoiceStartDate || usual) && period <= (p.invoiceEndDate || period))
    .map(([invoiceDate, days]) => ({ invoiceDate, ...sumsOf(days) }))
  return page(rows, p)
})

api('/report/invoice/getInvoiceEffectiveTime', () => ({ timeType: '3', startTime: '00:00', endTime: '23:59' }))

/** Chains may have special invoices. */
const linesOf = ([first]: Merchant[]) => (first!.chainCustId ? ['03', '02'] : ['03'])

api('/report/invoice/getInvoiceTaxInfo', (context) => {
  const custIds = listOf(context.p.custIdList)
  const merchants = ownMerchants(context, custIds)
  // Issued invoices are added at the end, so reversing puts the latest first and its tax number is
  // the one suggested. filter has made a new array, so the stored order stays.
  const earlier = invoices(context.db)
    .filter((invoice) => invoice.custIds.some((id) => custIds.includes(id)))
    .reverse()
  // The count of lines less one gives 1 for a chain and 0 for others; a merchant without a licence
  // gets null.
  return {
    isPaperSpecialInvoiceMerchant: merchants[0]!.busNo ? linesOf(merchants).length - 1 : null,
    buyerName: [...new Set(earlier.map(({ texts }) => texts.buyerName))],
    buyerTaxNum: earlier[0]?.texts.buyerTaxNum ?? null,
  }
})

/**
 * Nothing is stored until every check has passed, so a refused request leaves the periods free.
 */
function issue(context: SignedIn) {
  const { db, p, now, origin } = context
  const custIds = listOf(p.custIdList)
  const merchants = ownMerchants(context, custIds)
  const most = Number(dictionary(['MER_INVOICE_LIMIT'], origin).MER_INVOICE_LIMIT![0].valueOne)
  if (merchants.length > most) throw refuse('260003', `合并开票商户不能超过${most}家`)
  if (merchants.some(({ busNo }) => busNo !== merchants[0]!.busNo))
    throw refuse('260004', '所选商户不属于同一个纳税主体，不支持合并开票')
  // Looking at the first is enough, since the check above has made sure that all share the same
  // value.
  if (!merchants[0]!.busNo) throw refuse('260005', '小微商户暂不支持开具发票')
  if (!linesOf(merchants).includes(p.invoiceLine)) throw refuse('260006', '不支持该发票类型')
  const { buyerName, buyerTaxNum, email, remark } = p
  if (!buyerName || !buyerTaxNum || !email) throw refuse('260007', '发票抬头、税号和电子邮箱不能为空')

  const asked = listOf(p.invoiceDateList)
  // The request does not say which kind of period it means, so the length tells: "20260301" is a
  // day, "202603" a month.
  const invoiceDateType = asked[0]?.length === 8 ? '0' : '1'
  const periods = pendingPeriods(db, custIds, invoiceDateType, now).filter(([period]) => asked.includes(period))
  // Periods that are not pending drop out of the filter, so a shorter list means that at least one
  // asked for cannot be invoiced.
  if (!asked.length || periods.length !== asked.length) throw refuse('260008', '所选周期已开票或暂不可开票')
  const days = periods.flatMap(([, days]) => days)
  const sums = sumsOf(days)
  // The fees are compared as text, so they must be sent just as sumsOf writes them.
  if (p.jrServiceFee !== sums.totalFee || p.itServiceFee !== sums.terminalNetworkServiceFee)
    throw refuse('260009', '开票金额与所选周期的费用不一致，请重新选择')

  invoices(db).push({
    invoiceId: idAfter(invoices(db).length),
    custIds,
    days,
    invoiceDateType,
    invoiceLine: p.invoiceLine,
    ...passing('1', '3', now),
    time: +now,
    texts: { buyerName, buyerTaxNum, email, remark },
  })
}

api('/report/invoice/issueInvoice', (context) => (context.p.invoiceType === '2' ? invalidate : issue)(context))
