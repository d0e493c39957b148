import { splitCodes } from '@/core/texts'
import { isAllId, scopeOf, type Scope } from '@/kit/choice'

/** The merchants that a page is opened with: their ids joined by ",", or any word for all. */
export function scopeFrom(ids?: string, title?: string): Scope {
  const all = scopeOf([], true, false)
  return isAllId(ids) ? all : { ...all, ids: splitCodes(ids!), title: title || ids! }
}

/** For a bar that has little room. */
export const shortTitle = ({ title }: Scope) => (title.length < 6 ? title : `${title.slice(0, 3)}...${title.slice(-3)}`)
