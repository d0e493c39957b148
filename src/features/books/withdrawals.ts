/*
 * Builds the withdrawal book for either API from one description. `backends` pairs each source
 * with its pages and the way its result page takes dates, and `recordListHelper` picks an entry by
 * name. The chosen scope and days become a settlement query, which the source answers with sums
 * per merchant.
 */
import { formatDateText } from '@/core/dates'
import { currentSource } from '@/features/settlement/records/settleRecords'
import { dayOf, queryOf, sumFigures } from '@/features/settlement/records/source'
import type { MerchantSums, Source, Sums } from '@/features/settlement/records/source'
import { scopeFrom } from '@/features/settlement/scope'
import { periodHint } from '@/features/statistics/period'
import { MerchantPopup } from '@/kit/choice'
import type { RoutePath } from '@/platform/pages'
import type { Book, Head, Question } from './book'
import { oldSource } from './oldSource'

interface Backend {
  source: Source
  results: RoutePath
  form: RoutePath
  /** the result page takes its days under these names, written so */
  days: { begin: string; end: string; pattern: string }
  /** in the date dialog */
  hint?: string
}

/** The withdrawal book exists once for each API. A route's preset names one. */
export const backends: Record<'current' | 'old', Backend> = {
  current: {
    source: currentSource,
    results: 'v2/pages/workbenches/books/withdrawal/withdrawalFilterResult',
    form: 'v2/pages/workbenches/books/withdrawal/withdrawalFilter',
    days: { begin: 'actDatBegin', end: 'actDatEnd', pattern: 'YYYY-MM-DD' },
  },
  old: {
    source: oldSource,
    results: 'pages/home/books/withdrawal/withdrawalFilterResult',
    form: 'pages/home/books/withdrawal/withdrawalFilter',
    days: { begin: 'ORDER_TIME_S', end: 'ORDER_TIME_E', pattern: 'YYYYMMDD' },
    hint: periodHint,
  },
}
/**
 * Taken from the keys of `backends`, whose type lists them, so a new backend has to be added to
 * that type as well.
 */
export type BackendName = keyof typeof backends

/**
 * `useMerchants` is called whenever a head is built, so the popup lists the merchants of the same
 * source as the book.
 */
export const withdrawalHead = ({ useMerchants }: Source): Head => ({
  title: '提现记录',
  Popup: MerchantPopup,
  kinds: ['merchant'],
  options: { list: useMerchants() },
})

const settleQuery = ({ scope, days }: Question) =>
  queryOf(scope.ids, dayOf(days.ORDER_TIME_S), dayOf(days.ORDER_TIME_E))

export function recordListHelper(name: BackendName): Book<MerchantSums, Sums> {
  const { source, results, hint, days: names } = backends[name]
  return {
    head: withdrawalHead(source),
    start: scopeFrom(),
    dialog: { hint },
    // The list gets a function, so that a later choice is read anew. The settlement fields are
    // spread last and win over fields of the same name in the question.
    useList: (question) => source.useSums(() => ({ ...question(), ...settleQuery(question()) })),
    totalsOf: (totals) => sumFigures(totals, { amount: '金额：', count: '笔数：', fee: '手续费：' }),
    cardOf: (row) => ({
      id: row.id,
      name: row.name,
      line: row.id,
      figures: sumFigures(row, { amount: '提现金额(元)', fee: '提现手续费(元)', count: '提现笔数(笔)' }),
      unbound: row.unbound,
    }),
    chainOf: (row) => row.chainId,
    results,
    // The row is not used: only the days are handed over here. For 10 March 2026 the current page
    // gets `actDatBegin` '2026-03-10', the old one `ORDER_TIME_S` '20260310'.
    argumentsOf: (_, { days }) => ({
      [names.begin]: formatDateText(days.ORDER_TIME_S, names.pattern),
      [names.end]: formatDateText(days.ORDER_TIME_E, names.pattern),
    }),
  }
}
