import type { V2Answer, V2Pager } from '@/core/api'
import type { PageOf } from './usePagedList'

interface Rule {
  <Row>(): (answer: V2Answer<Row[]>) => PageOf<Row, never>
  <Row, Data>(toRows: (data: Data) => Row[]): (answer: V2Answer<Data>) => PageOf<Row, never>
}
const pageBy =
  (end: (pager: V2Pager) => Omit<PageOf<never, never>, 'rows'>): Rule =>
  <Row>(toRows = (data: unknown) => data as Row[]) =>
  ({ data, pager }: V2Answer) => ({ rows: data ? toRows(data) : [], ...(pager && end(pager)) })

/** `runAsync(…).then(byPages())`, or `byPages(toRows)` where rows are made from the data: the pager counts the pages. */
export const byPages = pageBy((pager) => ({ pages: Number(pager.totalPages), total: Number(pager.totalSize) }))

/** The pager counts the rows only. */
export const byTotal = pageBy((pager) => ({ total: Number(pager.totalSize) }))

/** A page that is not full is the last. */
export const byRows = pageBy(() => ({}))
