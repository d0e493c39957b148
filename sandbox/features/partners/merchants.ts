import { merchantsOf } from '../../data/scope.ts'
import { refuse, type SignedIn } from '../../handlers.ts'

/** The merchant that a request names, if the user works for it. */
export function ownMerchant({ db, user }: SignedIn, custId: unknown) {
  const merchant = merchantsOf(db, user).find((one) => one.custId === custId)
  if (!merchant) throw refuse('152801', '商户不存在')
  return merchant
}
