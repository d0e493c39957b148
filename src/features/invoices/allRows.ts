/*
 * Fetches pages one after another and joins their rows; an answer without a page count ends it.
 */
import type { PageOf } from '@/kit/lists'

/** The rows of all pages. */
export async function allRows<Row>(load: (page: number) => Promise<PageOf<Row>>, page = 1): Promise<Row[]> {
  const { rows, pages = 1 } = await load(page)
  return page < pages ? [...rows, ...(await allRows(load, page + 1))] : rows
}
