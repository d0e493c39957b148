import { useGMOpenShopOrderDetail, useGMOpenShopStatus } from '@/core/old-api'
import type { OrderDetail, ServiceRecord } from '@/core/stores'
import { tryLater } from '@/kit/reading'
import { toast } from '@/platform/feedback'

export const openShopHyType = '01'
/** part of the service's requests */
export const service = { HYTYPE: openShopHyType }

/** An answer that names no state is none. */
export async function readRecord(CUST_ID?: string): Promise<ServiceRecord> {
  const record = await useGMOpenShopStatus<ServiceRecord>({ manual: true }).runAsync({ CUST_ID, ...service })
  if (record.MODE_STATUS) return record
  toast(tryLater)
  throw { RSPCOD: 'no state', RSPMSG: tryLater }
}

export const readOrder = ({ CUST_ID, DETAIL_ID }: Pick<OrderDetail, 'CUST_ID' | 'DETAIL_ID'>): Promise<OrderDetail> =>
  useGMOpenShopOrderDetail<OrderDetail>({ manual: true }).runAsync({ CUST_ID, DETAIL_ID, ...service })

/** For a `catch`: the request has told the user, and the page stays as it is. A fault of the code is not hidden. */
export function stay(failure: unknown): undefined {
  if (failure instanceof TypeError) reportError(failure)
}
