import { currentSource } from '../records/settleRecords'

/** The backends that the book's three pages can show. A route's preset names one. */
export const sources = { current: currentSource }
export type SourceName = keyof typeof sources
