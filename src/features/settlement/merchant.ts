export interface MerchantState {
  /** "0" not onboarded, "1" under review, "2" approved, "3" rejected */
  usrStatus?: string
  /** once approved: "0" under review, "3" its payment channel is being opened */
  bbStatus?: string
}

/** Why the merchant can neither withdraw nor change its mode yet. */
export function stateProblem({ usrStatus, bbStatus }: MerchantState) {
  if (usrStatus === '0') return '商户未进件请先进件'
  if (usrStatus === '1' || (usrStatus === '2' && bbStatus === '0')) return '资料审核中'
  if (usrStatus === '2' && bbStatus === '3') return '支付渠道开通中'
  if (usrStatus === '3') return '进件资料审核失败，暂不支持手动提现，请重新提交。'
}

export const nameOf = ({ refName, busName }: { refName?: string; busName?: string }) => refName || busName || ''
