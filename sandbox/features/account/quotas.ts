import type { Db, Merchant } from '../../data/types.ts'
import { table } from '../../tables.ts'

/** Yuan, by the field of each limit. */
export type Limits = Record<string, string>

/** Of one payment, a day and a month. */
export const threeOf = (head: string, one: number): Limits => ({
  [`${head}Limit`]: String(one),
  [`${head}DayLimit`]: String(one * 5),
  [`${head}MonthLimit`]: String(one * 50),
})

/** The three businesses, with their flags and the limits that a merchant begins with. */
export const businesses = {
  scan: {
    block: 'tranLimitParam',
    open: 'tranLimitSp',
    audit: 'posLimitAuditFlag',
    usual: {
      ...threeOf('t', 20000),
      ...threeOf('a', 20000),
      ...threeOf('u', 10000),
      qrTotalDay: '200000',
      qrTotalMonth: '2000000',
    },
  },
  card: {
    block: 'tranLimitParam',
    open: 'posLimitSp',
    audit: 'cardLimitAuditFlag',
    usual: {
      ...threeOf('inDebit', 50000),
      ...threeOf('inCredit', 30000),
      posTotalDay: '300000',
      posTotalMonth: '3000000',
    },
  },
  withdrawal: {
    block: 'withdrawLimitParam',
    open: 'withdrawLimitSp',
    audit: 'withdrawLimitAuditFlag',
    usual: { singMaxTxamt: '50000', dayMaxTxamt: '200000', monthMaxTxamt: '2000000' },
  },
} as const
export type Business = keyof typeof businesses

/** Of the merchants that differ from the others, which have all three businesses open at the usual limits. */
export const quotas = table<{ custId: string; open?: Business[]; limits?: Limits }[]>('quotas', () => [])

export interface LimitApplication {
  auditWaterId: string
  custId: string
  time: number
  /** "0" under review, "1" approved, "2" rejected */
  auditStatus: '0' | '1' | '2'
  auditReason?: string
  before: Limits
  /** what was applied for, also the limits that are to stay */
  after: Limits
  /** of the C line: the fields of its request */
  proof?: { cardAuthDto?: Limits; attachmentAuthDto?: Limits; faceAuthDto?: Limits }
}
/** The oldest first. */
export const limitApplications = table<LimitApplication[]>('limitApplications', () => [])
export const applicationsOf = (db: Db, { custId }: Merchant) =>
  limitApplications(db).filter((one) => one.custId === custId)

export const changesOf = ({ before, after }: Pick<LimitApplication, 'before' | 'after'>) =>
  Object.entries(after).filter(([field, amount]) => Number(amount) !== Number(before[field]))

/** In force: those that the merchant began with, and what was approved since. */
export function limitsOf(db: Db, merchant: Merchant): Limits {
  const own = quotas(db).find(({ custId }) => custId === merchant.custId)?.limits
  const approved = applicationsOf(db, merchant).filter(({ auditStatus }) => auditStatus === '1')
  const usual = Object.values(businesses).map((business) => business.usual)
  return Object.assign({}, ...usual, own, Object.fromEntries(approved.flatMap(changesOf)))
}

export function isOpen(db: Db, merchant: Merchant, business: Business) {
  return (
    quotas(db)
      .find(({ custId }) => custId === merchant.custId)
      ?.open?.includes(business) ?? true
  )
}

export const touches = (application: Pick<LimitApplication, 'before' | 'after'>, business: Business) =>
  changesOf(application).some(([field]) => field in businesses[business].usual)

export const isUnderReview = (db: Db, merchant: Merchant, business: Business) =>
  applicationsOf(db, merchant).some((one) => one.auditStatus === '0' && touches(one, business))

export function enterApplication(
  db: Db,
  merchant: Merchant,
  fields: Pick<LimitApplication, 'time' | 'after'> & Partial<LimitApplication>,
) {
  const auditWaterId = `ED${String(limitApplications(db).length + 1).padStart(10, '0')}`
  limitApplications(db).push({
    auditWaterId,
    custId: merchant.custId,
    auditStatus: '0',
    before: limitsOf(db, merchant),
    ...fields,
  })
}

/** What a proof of identity earns on the C line: twice as much of everything that is collected. */
export function doubled(db: Db, merchant: Merchant): Limits {
  const limits = limitsOf(db, merchant)
  const fields = Object.keys({ ...businesses.scan.usual, ...businesses.card.usual })
  return Object.fromEntries(fields.map((field) => [field, String(Number(limits[field]) * 2)]))
}
