import { refusalOf } from '@/core/refusal'

/** for an answer that neither helps nor says why */
export const tryLater = '请稍后再试'

/** What the failed view says. The request has told the user already; a fault of the code is reported here. */
export function failedRead(failure: unknown): string {
  const refusal = refusalOf(failure)
  if (refusal) return refusal.reason || tryLater
  if (!(failure instanceof TypeError)) return '请检查网络后再试'
  reportError(failure)
  return tryLater
}
