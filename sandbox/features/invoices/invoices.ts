import { merchantsOf } from '../../data/scope.ts'
import type { Db } from '../../data/types.ts'
import { refuse, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import type { Moment } from '../../time.ts'
import { chargedDays, keyOf, latestPeriod, periodsOf, type DateType } from './fees.ts'
import { pastInvoices } from './seeds.ts'
import type { Invoice } from './types.ts'

/** The oldest first. */
export const invoices = table<Invoice[]>('invoices', pastInvoices)

export const isPaper = ({ invoiceLine }: Invoice) => invoiceLine === '01'
export const statusOf = ({ status, next }: Invoice, now: Moment) => (next && +now >= next.at ? next.status : status)

/** It is in this state for a minute, and then in that. */
export const passing = (status: string, then: string, now: Moment) => ({
  status,
  next: { status: then, at: +now + 60_000 },
})

/** What has failed, was cancelled or is void has given its days back. */
const holdsDays = (invoice: Invoice, now: Moment) =>
  !(isPaper(invoice) ? ['2', '3', '5', '8'] : ['2', '4']).includes(statusOf(invoice, now))

/** The periods that these merchants can have invoiced, each with its days that no invoice holds. */
export function pendingPeriods(db: Db, custIds: string[], dateType: DateType, now: Moment) {
  const held = new Set(invoices(db).flatMap((invoice) => (holdsDays(invoice, now) ? invoice.days.map(keyOf) : [])))
  const free = chargedDays(db, custIds).filter((fees) => !held.has(keyOf(fees)))
  const latest = latestPeriod(dateType, now)
  return periodsOf(free, dateType).filter(([period]) => period <= latest)
}

/** The merchants with these numbers, all of which must be the user's. */
export function ownMerchants({ db, user }: SignedIn, custIds: string[]) {
  const merchants = merchantsOf(db, user).filter(({ custId }) => custIds.includes(custId))
  if (!merchants.length || merchants.length !== custIds.length) throw refuse('260001', '商户不存在')
  return merchants
}

/** The invoice that a request names. */
export function invoiceOf({ db, user, p }: SignedIn) {
  const invoice = invoices(db).find(({ invoiceId }) => invoiceId === p.invoiceId)
  if (!invoice || !merchantsOf(db, user).some(({ custId }) => invoice.custIds.includes(custId)))
    throw refuse('260002', '发票不存在')
  return invoice
}
