import { decimal, isAmount } from '@/core/money'

/** the most that a plate offers */
export const mostAmounts = 5

export const splitAmounts = (codeAmts = '') => (codeAmts ? codeAmts.split(';') : [])

/** What is wrong with one of them; an empty one is left out, and so is never wrong. */
export function amountProblem(amount: string, limit?: string) {
  if (!amount) return undefined
  if (!/^\d+(\.\d{1,2})?$/.test(amount)) return '请输入正确的金额'
  if (decimal(amount).lte(0)) return '金额需大于0'
  if (decimal(amount).gt(decimal(isAmount(limit) ? limit : '999999999.99'))) return '超出输入上限'
}

export function fixedAmountFields(amounts: string[]) {
  const codeAmts = amounts.filter(Boolean).join(';')
  return { codeAmts, isCodeAmts: codeAmts ? '1' : '0' }
}
