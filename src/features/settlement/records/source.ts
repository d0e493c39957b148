import { clock } from '@/core/clock'
import { addDays, dayEnd, formatDate, formatDateOr, toValidDate } from '@/core/dates'
import { formatAmount } from '@/core/money'
import type { MrchRow, PickList } from '@/kit/choice'
import { currentWindow, quickOf } from '@/kit/dates'
import type { PagedList } from '@/kit/lists/usePagedList'
import { figuresOf } from '@/kit/reading'
import type { Info } from '@/kit/rows'
import { app } from '@/platform/pages'

/** From when to when, as "2026-03-01". */
export interface Days {
  begin: string
  end: string
  /** 0 today, 1 the last 7 days, 2 the last 30, -1 picked by hand */
  quick: number
}

/** Which records are asked for; an empty list restricts nothing. */
export interface SettleQuery extends Days {
  ids: string[]
  statuses: string[]
  ways: string[]
}

export interface Sums {
  amount?: string
  count?: string
  fee?: string
}

export interface MerchantSums extends Sums {
  id: string
  name: string
  chainId?: string
  /** the hour at which it reconciles, where it has one */
  cutHour?: string
  unbound?: boolean
}

/** A movement of money as a list shows it. */
export interface RecordTexts {
  title: string
  tag?: string
  amount: string
  merchantName: string
  time: string
  status?: Pick<Info, 'value' | 'tone'>
}

/** What the detail page finds a record by. */
export interface RecordKey extends Omit<Days, 'quick'> {
  merchantId?: string
  orderNo?: string
}

export type SettleRecord = RecordTexts & RecordKey

export type ChipGroups = Record<'statuses' | 'ways', { value: string; text: string }[]>

/** A backend that knows settle records: all that the book, the filter form and the result list ask of one. */
export interface Source {
  useSums: <Query extends SettleQuery>(query: () => Query) => PagedList<MerchantSums, Sums, Query>
  useRecords: (query: () => SettleQuery) => PagedList<SettleRecord, Sums, SettleQuery>
  useChips: () => () => ChipGroups | Promise<ChipGroups>
  /** chosen codes are sent in the order of their chips, or of the taps */
  codeOrder: 'chips' | 'taps'
  /** the most days of a query, and what the form says under them */
  span: number
  note?: string
  useMerchants: () => PickList<MrchRow>
}

/** The most days that the current API is asked for at once. */
export const daySpan = 31

export const dayOf = (time: unknown) => formatDateOr(time, 'YYYY-MM-DD')
export const shortDay = (time: unknown) => formatDateOr(time, 'MM/DD')
export const daysAgo = (days: number) => formatDate(addDays(clock.now(), -days), 'YYYY-MM-DD')

/** All records of these merchants, today's unless days are given. */
export function queryOf(ids: string[], begin = daysAgo(0), end = daysAgo(0)): SettleQuery {
  const [start, last] = [toValidDate(begin), toValidDate(end)]
  const quick = start && last ? quickOf({ start, end: dayEnd(last) }, {}, clock.now()) : -1
  return { ids, begin, end, quick, statuses: [], ways: [] }
}

/** What a query asks for now, if its days are a quick choice. */
export function currentQuery(query: SettleQuery): SettleQuery {
  const [start, end] = [toValidDate(query.begin), toValidDate(query.end)]
  if (!start || !end) return query
  const days = currentWindow({ start, end: dayEnd(end), quick: query.quick }, clock.now())
  return { ...query, begin: dayOf(days.start), end: dayOf(days.end) }
}

/** Sums under these labels, in their order; "--" until they are there. */
export const sumFigures = (sums: Sums | undefined, labels: Record<keyof Sums, string>) =>
  figuresOf(sums, ({ amount, count, fee }) => {
    const values = { amount: formatAmount(amount), count: count || '0', fee: formatAmount(fee) }
    return (Object.keys(labels) as (keyof Sums)[]).map((name) => ({ label: labels[name], value: values[name] }))
  })

export const totalLabels = { amount: '结算总金额(元)', count: '结算总笔数(笔)', fee: '总手续费(元)' }
export const sumLabels = { amount: '结算金额(元)', count: '结算笔数(笔)', fee: '手续费(元)' }

export const openRecord = ({ merchantId, orderNo, begin, end }: RecordKey) =>
  app.open('v2/pages/workbenches/withdrawal/withdrawalDetail', {
    query: { merchantId, orderNo, actDatBegin: begin, actDatEnd: end },
  })
