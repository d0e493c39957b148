import { merchants } from '../../data/merchants.ts'
import { merchantsOf } from '../../data/scope.ts'
import type { Db } from '../../data/types.ts'
import { refuse, type SignedIn } from '../../handlers.ts'

/** The number of the merchant that began with this short name: it may have another by the time a table is seeded. */
export const idOf = (db: Db, name: string) => merchants(db.users).find(({ refName }) => refName === name)!.custId

/** The merchant that a request names, if the user works for it. */
export function ownMerchant({ db, user }: SignedIn, custId: unknown) {
  const merchant = merchantsOf(db, user).find((one) => one.custId === custId)
  if (!merchant) throw refuse('152801', '商户不存在')
  return merchant
}
