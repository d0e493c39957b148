import { ref } from 'vue'

// The merchant whose withdrawal is being opened: the pages of the opening take no arguments.
export const settleCustId = ref('')
export const settleCustName = ref('')
/** who holds the settlement account, and must show their face */
export const settleAccountName = ref('')
/** the opening began at the shift handover, and returns there */
export const settleReturnBack = ref(false)

export function setSettleRefs(merchant: { custId?: string; name?: string; accountName?: string }, returnBack = false) {
  settleCustId.value = merchant.custId ?? ''
  settleCustName.value = merchant.name ?? ''
  settleAccountName.value = merchant.accountName ?? ''
  settleReturnBack.value = returnBack
}
