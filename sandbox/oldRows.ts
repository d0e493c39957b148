import { page, type Fields } from './answers.ts'

/** A row in the older API's words: `toOld(merchant, { CUST_ID: 'custId', REF_NAME: 'refName' })`. */
export const toOld = <Row extends object>(row: Row, names: Record<string, keyof Row>) =>
  Object.fromEntries(Object.entries(names).map(([old, name]) => [old, row[name]]))

/** The page that an older call asks for; each code has its own name for the list. */
export function oldPage(list: string, rows: unknown[], p: Fields) {
  const { data, pager } = page(rows, {
    currentPage: p.PAGENUM ?? p.PageNum,
    pageSize: p.G_NumPerPag ?? p.G_NUMPERPAG ?? p.NUMPERPAGE,
  })
  return { [list]: data, ALLPAGENUM: String(pager?.totalPages) }
}

/** Ids joined by ",", as a list; "ALL" names none, as an empty text does. */
export const oldIds = (text = '') => text.split(',').filter((id) => id && id !== 'ALL')
