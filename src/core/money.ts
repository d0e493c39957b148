import Big from 'big.js'

/** An amount as it comes: most are texts, some with separators, some missing. */
export type Amount = string | number | Big | null | undefined

/** The exact decimal of an amount; none when it is empty or cannot be read. */
function read(amount: Amount): Big | undefined {
  try {
    return new Big(typeof amount === 'string' ? amount.replace(/[,\s]/g, '') : amount!)
  } catch {
    return undefined
  }
}

export const isAmount = (amount: Amount) => read(amount) !== undefined

/** To reckon and compare with; what is empty or cannot be read counts as 0. */
export const decimal = (amount: Amount): Big => read(amount) ?? new Big(0)

/** 1234567.5 reads "1,234,567.50", an empty amount "0.00"; one that cannot be read shows no figure. */
export function formatAmount(amount: Amount) {
  const value = read(amount)
  if (!value && amount != null && String(amount).trim()) return '--'
  const rounded = decimal(value).round(2)
  return rounded.eq(0) ? '0.00' : groupThousands(rounded.toFixed(2))
}

/** In units of 10,000, cut and not rounded, so that it never shows more than there is. */
export const formatTenThousand = (amount: Amount) =>
  formatAmount(isAmount(amount) ? decimal(amount).times('0.0001').round(2, Big.roundDown) : amount)

/** Separators for a plain decimal text: 1234.5 becomes "1,234.5". */
export const groupThousands = <T extends string | null | undefined>(text: T) =>
  text && text.replace(/^[^.]+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, ',')).replace(/\.$/, '')
