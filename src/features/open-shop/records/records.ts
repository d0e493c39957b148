/*
 * Turns the codes and dates of a term into the words shown for it in the records. Each function
 * takes an order's fields and returns its result without touching the store, so a record can be
 * worked out again at any time.
 */
import type { OrderDetail } from '@/core/stores'
import type { CodeTable } from '@/kit/rows'
import { openShopEditions, periodOf } from '../editions'
import { dayText, ServiceStatus } from '../states'

/**
 * Keyed by the status as the backend sends it, a digit in text; the second entry of each pair is
 * the tone.
 */
export const stamps: CodeTable = {
  [ServiceStatus.valid]: ['生效中', 'good'],
  [ServiceStatus.waiting]: ['待生效', 'wait'],
  [ServiceStatus.expired]: ['已完成', 'quiet'],
  [ServiceStatus.cancelled]: ['已撤销', 'quiet'],
  [ServiceStatus.terminated]: ['已终止', 'bad'],
}

const editionRecordTitles = openShopEditions.map(({ type, type_name }) => ({ type, name: `Solvenna${type_name}` }))

/** "Solvenna标准版-月卡" */
export function termTitle({ PACKAGE_VERSION, BILLING_MODEL }: OrderDetail) {
  // PACKAGE_VERSION is text while an edition's type is compared as a number. A missing version
  // becomes NaN, which equals nothing, so the title falls back to the bare name.
  const name = editionRecordTitles.find(({ type }) => type === Number(PACKAGE_VERSION))?.name ?? 'Solvenna'
  return `${name}-${periodOf(BILLING_MODEL)}卡`
}

/**
 * A term that has yet to begin counts too, so two records of one merchant can both pass.
 */
export const isCurrent = ({ SERVICE_STATUS }: OrderDetail) =>
  SERVICE_STATUS === ServiceStatus.valid || SERVICE_STATUS === ServiceStatus.waiting

/** A cancelled record has the days of its application and of its withdrawal in the same fields. */
export function recordLines({ SERVICE_STATUS, OPEN_TIME, SERVICE_DEADLINE_TIME, CHARGE_TIME }: OrderDetail) {
  const [from, to, paid] = [OPEN_TIME, SERVICE_DEADLINE_TIME, CHARGE_TIME].map(dayText)
  return SERVICE_STATUS === ServiceStatus.cancelled
    ? { validity: `申请日期: ${from}`, payment: `${paid} 撤销` }
    : { validity: `有效期: ${from}-${to}`, payment: `${paid} 支付成功` }
}
