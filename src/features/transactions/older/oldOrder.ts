import { parseRecord } from '@/core/json'
import type { OrderCodes } from '../orderTexts'

/** A payment or a refund as the older API tells it; amounts and codes are texts. */
export interface OldOrder extends OrderCodes {
  ORDER_NO?: string
  /** the merchant's own number, and the channel's */
  T_PAY_NO?: string
  T_ORDER_NO?: string
  /** "01": paid in instalments */
  ORD_SOURCE?: string
  /** voucher and reference number on the terminal's receipt */
  CSEQNO?: string
  TXNLOGID?: string

  CUST_ID?: string
  MERCNAME?: string
  CODE_NO?: string
  CASH_ID?: string
  CASHIER_NAME?: string
  /** who has refunded */
  T_SALE_NAME?: string
  BANK_NAME?: string
  CARD_NO?: string
  PAY_BANK?: string

  TXAMT?: string
  OLD_TXAMT?: string
  LAST_REFUND?: string
  REALAMT?: string
  CODE_AMT?: string
  GFSHCZ_MONEY?: string
  T_ALL_AMT?: string
  T_AGE_AMT?: string
  T_CUST_AMT?: string
  CODE_ALL_AMT?: string
  CODE_BUY_AMT?: string
  CODE_AGE_AMT?: string
  CODE_CUST_AMT?: string
  DIS_TXAMT?: string
  FEE?: string
  OLD_FEE?: string
  DISCOUNT_FEE?: string
  TERM_FEE?: string
  SPLIT_FEE?: string
  TX_FEE?: string
  CUST_PLAT_TYPE?: string
  NETR_AMT?: string
  INTAMT?: string

  /** the goods: a list in JSON */
  ORDER_DETIAL?: string
  REMARK?: string
  CUSTOMER_ID?: string
  CUSTOMER_NAME?: string
  /** the payer, and what they have paid here between two stamps */
  OPEN_ID?: string
  STARTDATEM?: string
  ENDDATE?: string
  CUSTOMER_SUM?: string
  CUSTOMER_AMT?: string
}

/** A number too long to be exact would name another order. */
const asText = (value: unknown) =>
  typeof value === 'number' && Math.abs(value) > Number.MAX_SAFE_INTEGER ? '' : JSON.stringify(value)

/** The order that a link carries. Its writer may have left the quotes off a number or a list. */
export const linkedOrder = (data?: string): OldOrder =>
  Object.fromEntries(
    Object.entries(parseRecord(data)).map(([name, value]) => [name, typeof value === 'string' ? value : asText(value)]),
  )
