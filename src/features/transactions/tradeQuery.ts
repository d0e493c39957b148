import { formatDateText } from '@/core/dates'
import { splitCodes } from '@/core/texts'
import type { Scope } from '@/kit/choice'

/** What a user looks for among the trades of a scope. Codes are joined by ","; an empty text restricts nothing. */
export interface TradeFilter {
  /** 0 today, 1 the last 7 days, 2 the last 30, -1 picked by hand */
  fastDate: number
  /** the hour at which the scope's business days begin */
  scTime: string
  ORDER_TIME_S: string
  ORDER_TIME_E: string
  /** pay channels */
  TXTYPES: string
  ORDER_STATUS: string
  TRAN_TYPES: string
  /** desks, the staff's login names, serial numbers of devices */
  CASH_ID: string
  WAITER_LOGIN: string
  TER_SNS: string
  /** "1" only trades that paid the network service fee, "0" only the others */
  IS_TERM_FEE: string
  CUSTOMER_NAME: string
  /** "1" with the trades of the merchants' stores, "0" without them */
  includeStore: string
}

const moment = (time?: string) => time && formatDateText(time, 'YYYY-MM-DD HH:mm:ss')

const list = (codes?: string) => (codes === undefined ? undefined : splitCodes(codes))

/** Whose trades. Stores may name their merchants too, in `custIds`. */
export type TradeScope = Pick<Scope, 'kind' | 'ids'> & { custIds?: string[] }

/** How trades, and their sums, are asked for. What the filter lacks is not sent, nor is a scope that is not given. */
export const tradeQuery = (filter: Partial<TradeFilter>, scope?: TradeScope) => ({
  ...(scope?.kind === 'store'
    ? { searchType: '2', storeIdList: scope.ids, custIdList: scope.custIds }
    : { searchType: scope && '1', custIdList: scope?.ids, includeStore: filter.includeStore }),
  orderTimeBegin: moment(filter.ORDER_TIME_S),
  orderTimeEnd: moment(filter.ORDER_TIME_E),
  cashNoList: list(filter.CASH_ID),
  payChannelList: list(filter.TXTYPES),
  orderStatusList: list(filter.ORDER_STATUS),
  tranTypeList: list(filter.TRAN_TYPES),
  waiterLoginList: list(filter.WAITER_LOGIN),
  equipmentCodeList: list(filter.TER_SNS),
  customerName: filter.CUSTOMER_NAME?.trim(),
  isTermFee: filter.IS_TERM_FEE,
})
export type TradeQuery = ReturnType<typeof tradeQuery>
