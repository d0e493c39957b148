import { formatAmount } from '@/core/money'

/** for a figure that has not come for this merchant and these days */
export const notKnown = '-'

export const amountOrDash = (amount?: string) => (amount === undefined ? notKnown : formatAmount(amount))
