export const blocks = ['tranLimitParam', 'withdrawLimitParam'] as const
export type Block = (typeof blocks)[number]

/** Amounts in yuan, and flags which only "0" sets. An application has the same blocks. */
export type QuotaRecord = Partial<Record<Block, Record<string, string | undefined>>>

/** A kind of business that has limits, and where the record says that the merchant does it. */
export interface Business {
  block: Block
  openFlag: string
}
export const businesses = {
  scan: { block: 'tranLimitParam', openFlag: 'tranLimitSp' },
  card: { block: 'tranLimitParam', openFlag: 'posLimitSp' },
  withdrawal: { block: 'withdrawLimitParam', openFlag: 'withdrawLimitSp' },
} satisfies Record<string, Business>

export const isOpenIn =
  (quota: QuotaRecord) =>
  ({ block, openFlag }: Business) =>
    quota[block]?.[openFlag] === '0'
