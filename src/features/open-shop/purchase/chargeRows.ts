import type { Info } from '@/kit/rows'

/** a sentence stands under its label, where it is read from the left */
const sentence = (label: string, note: string): Info => ({ label, note, placeholder: ' ' })

/**
 * When and how the fee is taken, in the words of the page. `wayToRetain` is for a merchant who withdraws on the same
 * day: the way to the funds that stay for the fee.
 */
export const chargeRows = (lines: Record<string, string | undefined>, wayToRetain?: string): Info[] => [
  ...Object.entries(lines).map(([label, value]) => ({ label, value })),
  sentence('扣款方式：', '在扣款日，于申请开通门店的当日结算款中一次性扣除。'),
  ...(wayToRetain ? [sentence('留存资金设置：', `为保证服务费的顺利缴纳，请在${wayToRetain}`)] : []),
]
