import { formatDateOrEmpty } from '@/core/dates'
import { splitCodes } from '@/core/texts'
import { defaultFilter } from '@/features/trade-filter/tradeFilter'
import { tradeQuery, type TradeFilter, type TradeScope } from '@/features/transactions/tradeQuery'
import type { Query } from '@/platform/pages'
import type { CashierDesk } from '../desks'

/** The trades of one desk. */
export interface DeskFlowFilter extends TradeFilter {
  CUST_ID: string
  /** the desk's store */
  STORE_ID: string
  CASH_NAME: string
}

/** Today's, in whatever state. */
const unrestricted = (now: Date) => ({ ...defaultFilter(now), ORDER_STATUS: '', scTime: '' })

/** Those of the shift that a page's query names. */
export function shiftFilter(query: Query, now: Date): DeskFlowFilter {
  const { merchantId = '', storeId = '', cashId = '', cashName = '', startTime, endTime } = query
  const [from, to] = [startTime, endTime].map((time) => formatDateOrEmpty(time, 'YYYYMMDDHHmmss'))
  return {
    ...unrestricted(now),
    ...(from && to && { fastDate: -1, ORDER_TIME_S: from, ORDER_TIME_E: to }),
    CUST_ID: merchantId,
    STORE_ID: storeId,
    CASH_ID: cashId,
    CASH_NAME: cashName,
  }
}

export const afterReset = (filter: DeskFlowFilter, now: Date): DeskFlowFilter => ({
  ...filter,
  ...unrestricted(now),
  CASH_ID: filter.CASH_ID,
})

/** Another desk brings its own store, where the devices of the first have taken nothing. */
export const atDesk = (
  filter: DeskFlowFilter,
  { cashId, cashName = '', storeId = '' }: CashierDesk,
): DeskFlowFilter => ({
  ...filter,
  CASH_ID: cashId,
  CASH_NAME: cashName,
  STORE_ID: storeId,
  TER_SNS: storeId === filter.STORE_ID ? filter.TER_SNS : '',
})

export const scopeOfFlow = ({ CUST_ID, STORE_ID }: DeskFlowFilter): TradeScope =>
  STORE_ID ? { kind: 'store', ids: [STORE_ID] } : { kind: 'merchant', ids: splitCodes(CUST_ID) }

/** It names its merchant and its store, and no kind of search. */
export const deskFlowQuery = (filter: DeskFlowFilter) => ({
  ...tradeQuery(filter),
  includeStore: undefined,
  custIdList: splitCodes(filter.CUST_ID),
  ...(filter.STORE_ID && { storeIdList: [filter.STORE_ID] }),
})
