/*
 * Gives each merchant whose custId ends in 0001 the same customers under ids that run on: with
 * three lines, those of the second such merchant begin at GK1004.
 */
import type { Customer, Db } from './types.ts'

/** Regulars of the first merchant of each owner: name|phone|address|remarks */
const lines = `
林女士|13911110001|南山区科技园南区12栋|每周三取豆
陈先生|13911110002||
深圳市星河互动科技行政部|0755-26001234|南山区粤海街道科苑路15号科兴科学园A栋三单元19层|月底统一开票，下午茶提前一天预订
`
  .trim()
  .split('\n')

export const customers = ({ merchants }: Pick<Db, 'merchants'>): Customer[] =>
  merchants
    .filter(({ custId }) => custId.endsWith('0001'))
    .flatMap(({ custId }, i) =>
      lines.map((line, k) => {
        const [customerName = '', phone = '', addr = '', remarks = ''] = line.split('|')
        return { customerId: `GK${1001 + i * lines.length + k}`, custId, customerName, phone, addr, remarks }
      }),
    )
