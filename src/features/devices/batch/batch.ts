import { formatDateOr } from '@/core/dates'

/** A batch as the backend sums it up. Nothing of it is reckoned here. */
export interface Batch {
  batchId?: string
  settleStartTime?: string
  settleEndTime?: string
  custId?: string
  refName?: string
  busName?: string
  equipSnList?: string[]
  equipCount?: string
  wxPayTotalCount?: string
  wxPayTotalAmount?: string
  aliPayTotalCount?: string
  aliPayTotalAmount?: string
  unionPayTotalCount?: string
  unionPayTotalAmount?: string
  totalCount?: string
  totalAmount?: string
}

export interface BatchDevice {
  equipSn: string
  equipType: string
}

/** What the picker of further devices is opened with, and what it hands back. */
export interface BatchDevices {
  equipList: BatchDevice[]
  custId: string
}
export interface Enlarged {
  equipList: BatchDevice[]
  data: Batch
}

/** An answer without a field is no batch. */
export const filled = (batch?: Batch) => (batch && Object.keys(batch).length ? batch : undefined)

type Period = Pick<Batch, 'settleStartTime' | 'settleEndTime'>

/** The history need not spell its times as the preview does. */
export function isSamePeriod(one: Period, other: Period) {
  const spelt = (time?: string) => formatDateOr(time, 'YYYYMMDDHHmmss')
  return (['settleStartTime', 'settleEndTime'] as const).every((end) => spelt(one[end]) === spelt(other[end]))
}

/** Sheets of other devices can have the same period, and so can one that was enlarged since. */
export const isSameBatch = (one: Batch, other: Batch = {}) =>
  isSamePeriod(one, other) && String(one.equipSnList) === String(other.equipSnList)
