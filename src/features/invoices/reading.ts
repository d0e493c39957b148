import type { PageOf } from '@/kit/lists'
import { quietly } from '@/platform/feedback'
import { onShow } from '@/platform/pages'

/** Reads again whenever the page is shown again: invoices change their state by themselves. */
export function useRenewOnReturn(list: { renew: () => unknown }) {
  let wasShown = false
  onShow(() => {
    if (wasShown) void quietly(list.renew)
    wasShown = true
  })
}

/** The rows of all pages. */
export async function allRows<Row>(load: (page: number) => Promise<PageOf<Row>>, page = 1): Promise<Row[]> {
  const { rows, pages = 1 } = await load(page)
  return page < pages ? [...rows, ...(await allRows(load, page + 1))] : rows
}
