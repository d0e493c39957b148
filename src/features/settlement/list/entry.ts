import { stateProblem, type MerchantState } from '../merchant'
import type { DialogKind } from '../withdrawDialogs'

/** A merchant of the settle list. */
export interface WithdrawMerchantItem extends MerchantState {
  custId: string
  refName?: string
  busName?: string
  accountName?: string
  /** what can be withdrawn */
  cashAcBal?: string
  chainCustId?: string
  isChain?: string
  /** "01" takes part in split settlement */
  custType?: string
  /** only on "1" (T1) and "2" (D1) must withdrawal be opened; then `t0D0` "0" says that it is */
  stlType?: string
  t0D0?: string
  /** its last appeal: "0" under review, "2" failed */
  authStatus?: string
  failReason?: string
  /** "1" with a message: its location must be logged first */
  collectionSwitch?: string
  collectionMsg?: string
  /** "1" in either: its identity is known */
  isInWhite?: string
  isPolAuth?: string
}

export type Entry =
  | { step: 'tell'; kind: DialogKind; content?: string }
  | { step: 'result'; query: { status: string; backReason?: string } }
  | { step: 'withdraw' | 'locate' | 'verify' | 'open' }

/** How withdrawal is opened once nothing else stands before it. */
export const openingOf = ({ isInWhite, isPolAuth }: WithdrawMerchantItem): Entry => ({
  step: isInWhite === '1' || isPolAuth === '1' ? 'open' : 'verify',
})

/** Where "提现" leads. */
export function entryOf(item: WithdrawMerchantItem): Entry {
  const problem = stateProblem(item)
  if (problem) return { step: 'tell', kind: 'MerStatusError', content: problem }
  if (item.custType === '01') return { step: 'tell', kind: 'NotOpenWithdraw' }
  if (!['1', '2'].includes(item.stlType ?? '') || item.t0D0 === '0') return { step: 'withdraw' }
  if (item.authStatus === '0') return { step: 'result', query: { status: 'auditing' } }
  if (item.authStatus === '2') return { step: 'result', query: { status: 'appealFailed', backReason: item.failReason } }
  if (item.usrStatus !== '2') return { step: 'tell', kind: 'MerchantError' }
  if (item.collectionSwitch === '1' && item.collectionMsg) return { step: 'locate' }
  return openingOf(item)
}
