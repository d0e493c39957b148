import { plainMerchantList } from '@/kit/choice'

/** For a page that needs one merchant while all are current: the first bound one, of a page of this size. */
export function firstBound(size: number) {
  const bound = plainMerchantList()
  return async () => (await bound.load(1, size, '')).rows[0]
}
