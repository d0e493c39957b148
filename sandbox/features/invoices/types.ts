import type { DateType, DayFees } from './fees.ts'

export interface Invoice {
  invoiceId: string
  custIds: string[]
  /** what it covers */
  days: DayFees[]
  invoiceDateType: DateType
  /** "01" is paper, whose states have codes of their own */
  invoiceLine: string
  status: string
  /** the state that it is on its way to */
  next?: { status: string; at: number }
  time: number
  /** its buyer, where it goes, and why it has failed: as the detail tells them */
  texts: Record<string, string | undefined>
}
