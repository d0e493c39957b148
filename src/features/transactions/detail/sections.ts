import type { Figure, Info } from '@/kit/rows'

/** What a detail page says: cards of items, and notes between them. */
export type Section = Item[] | string
export type Item =
  | Info
  | Head
  | { heading: string }
  | { product: string; line: string; price: string }
  | { barCode: string }
  | { qrCode: string }
  | { figures: Figure[]; tap?: () => void }

/** The amount that the page is about, and one word about its state. */
export interface Head extends Pick<Info, 'value' | 'tone'> {
  amount: string
  /** paid from the reserve fund */
  isReserve?: boolean
}

/** What the rows of a trade lead to. */
export interface DetailActions {
  setCustomerInfo: () => void
  seeCustomerTran: () => void
  /** payments only */
  seeProductInfo?: () => void
}
