import { recordOf, useGMOpenShopOrderDetail, useGMOpenShopStatus } from '@/core/old-api'
import type { OrderDetail, ServiceRecord } from '@/core/stores'
import { tryLater } from '@/kit/reading'
import { toast } from '@/platform/feedback'
import { knownRenewal } from './renewalSwitches'

export const openShopHyType = '01'
/** part of the service's requests */
export const service = { HYTYPE: openShopHyType }

/** An answer without what was asked for is none. */
function refuseEmpty(): never {
  toast(tryLater)
  throw { RSPCOD: 'empty', RSPMSG: tryLater }
}

export async function readRecord(CUST_ID?: string): Promise<ServiceRecord> {
  const record = await useGMOpenShopStatus<ServiceRecord>({ manual: true }).runAsync({ CUST_ID, ...service })
  return record.MODE_STATUS ? record : refuseEmpty()
}

export async function readOrder({ CUST_ID, DETAIL_ID }: Pick<OrderDetail, 'CUST_ID' | 'DETAIL_ID'>) {
  const { runAsync } = useGMOpenShopOrderDetail<OrderDetail>({ manual: true })
  const order = recordOf(await runAsync({ CUST_ID, DETAIL_ID, ...service })) ?? refuseEmpty()
  return { ...order, AUTO_RENEWAL: knownRenewal(DETAIL_ID, order.AUTO_RENEWAL) }
}

/** For a `catch`: the request has told the user, and the page stays as it is. A fault of the code is not hidden. */
export function stay(failure: unknown): undefined {
  if (failure instanceof TypeError) reportError(failure)
}
