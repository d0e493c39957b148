import { hide } from './masking.ts'

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- what arrives may be anything; its handler knows it
export type Fields = Record<string, any>

/** A parameter that is a list, one text, or missing; empty texts name nothing. */
export const listOf = (asked: unknown) => [asked].flat().filter(Boolean).map(String)

export interface Pager {
  currentPage: number
  pageSize: number
  totalPages: number
  totalSize: number
}

/** An answer that says more than its data. A handler returns it, or throws it from deep inside. */
export class Answer {
  code = '000000'
  msg = '操作成功'
  data?: unknown
  pager?: Pager
  sensitiveData?: { sensitiveName: string; secretValue: string }

  constructor(fields: Partial<Answer>) {
    Object.assign(this, fields)
  }
}

/** A success whose message the user reads. */
export const done = (msg: string, data?: unknown) => new Answer({ msg, data })

export const refuse = (code: string, msg: string, data?: unknown) => new Answer({ code, msg, data })

/** The page that `p` asks for, of all the rows there are. */
export function page(rows: unknown[], p: Fields) {
  const currentPage = Number(p.currentPage) || 1
  const pageSize = Number(p.pageSize) || 20
  const from = (currentPage - 1) * pageSize
  const totalPages = Math.ceil(rows.length / pageSize)
  return new Answer({
    data: rows.slice(from, from + pageSize),
    pager: { currentPage, pageSize, totalPages, totalSize: rows.length },
  })
}

export interface Notice {
  noticeText: string
  noticeCode?: string
  /** "1": the user can correct it on the page */
  noticeType?: string
}

/** Refused, with reasons for the page's notice list; one with `noticeCode` "10" can be dealt with at once. */
export const notices = (list: (string | Notice)[], more?: object) =>
  refuse('150102', '请按提示处理后重试', {
    ...more,
    errorList: list.map((notice) => (typeof notice === 'string' ? { noticeText: notice } : notice)),
  })

/** The data with these fields masked ("merMainInfo.phone"). A request that returns the mask brings the real value. */
export const masked = (data: object, names: string[]) => new Answer(hide(data, names))
