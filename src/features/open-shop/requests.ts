import { useGMOpenShopOrderDetail, useGMOpenShopStatus } from '@/core/old-api'
import type { OrderDetail, ServiceRecord } from '@/core/stores'

export const openShopHyType = '01'
/** part of the service's requests */
export const service = { HYTYPE: openShopHyType }

export const readRecord = (CUST_ID?: string): Promise<ServiceRecord> =>
  useGMOpenShopStatus<ServiceRecord>({ manual: true }).runAsync({ CUST_ID, ...service })

export const readOrder = ({ CUST_ID, DETAIL_ID }: Pick<OrderDetail, 'CUST_ID' | 'DETAIL_ID'>): Promise<OrderDetail> =>
  useGMOpenShopOrderDetail<OrderDetail>({ manual: true }).runAsync({ CUST_ID, DETAIL_ID, ...service })

/** For a `catch`: the request has told the user, and the page stays as it is. A fault of the code is not hidden. */
export function stay(failure: unknown): undefined {
  if (failure instanceof TypeError) reportError(failure)
}
