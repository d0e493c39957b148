import { levels, type Level } from '@/features/staff/levels'
import type { Scope } from '@/kit/choice'

/** Staff work for whole merchants or for stores, and a book shows one of the two sides at a time. */
export const sideName = (side: Level) => `${levels[side].word}员工`

export const allStaff = (kind: Level): Scope => ({ kind, ids: [], title: `全部${sideName(kind)}` })

/** Which sides are offered, and which is shown first, by how many work on each. */
export function sidesOf(ofMerchants: number, ofStores: number) {
  const first: Level = ofMerchants > 0 ? 'merchant' : 'store'
  return {
    first,
    hasStaff: ofMerchants > 0 || ofStores > 0,
    selectType: ofMerchants > 0 && ofStores > 0 ? 'all' : first,
  }
}

/** The backend takes nobody as an empty text, one as a text, and several as a list. */
export const staffFields = ({ kind, ids }: Scope) => ({
  waiterIdList: ids.length > 1 ? ids : (ids[0] ?? ''),
  waiterType: kind === 'store' ? '1' : '0',
  searchType: '1',
})
