import { formatDateText } from '@/core/dates'
import type { OrderDetail, ServiceRecord } from '@/core/stores'
import { editionOf, isTrial } from './editions'

export const ModeStatus = {
  MODE_STATUS_UNBUY: '0',
  MODE_STATUS_AUDITING: '1',
  MODE_STATUS_AUDIT_FAIL: '2',
  MODE_STATUS_AUDIT_SUCCESS: '3',
  MODE_STATUS_CHARGED: '4',
} as const
export const ServiceStatus = { valid: '1', waiting: '2', expired: '3', cancelled: '4', terminated: '5' } as const
export const AuditStatus = { auditing: '0', passed: '1', failed: '2' } as const

type Service = Pick<OrderDetail, 'SERVICE_STATUS'>

export const isValid = ({ SERVICE_STATUS }: Service) => SERVICE_STATUS === ServiceStatus.valid
export const isOver = ({ SERVICE_STATUS }: Service) =>
  SERVICE_STATUS === ServiceStatus.expired || SERVICE_STATUS === ServiceStatus.terminated
export const hasBegun = (service: Service) => isValid(service) || isOver(service)

/** Where a merchant's state leads. */
export function pageOf(record: ServiceRecord) {
  const { MODE_STATUS, SERVICE_STATUS, IS_CHK } = record
  const isCharged = MODE_STATUS === ModeStatus.MODE_STATUS_CHARGED
  if (isCharged && hasBegun(record)) return 'Opened'
  const hasNothing =
    MODE_STATUS === ModeStatus.MODE_STATUS_UNBUY ||
    (MODE_STATUS === ModeStatus.MODE_STATUS_AUDIT_FAIL && IS_CHK === '1') ||
    (isCharged && SERVICE_STATUS === ServiceStatus.cancelled)
  return hasNothing ? 'UnOpen' : 'auditResult'
}

export type AuditResultView = 'opened' | 'auditing' | 'failed' | 'passed' | 'passedD0'

/** Of the upgrade of a running `order`, or else of the record's own application. */
export function auditViewOf(record: ServiceRecord, order?: OrderDetail): AuditResultView {
  const passed = record.IS_D0 === '1' ? 'passedD0' : 'passed'
  const views: Record<string, AuditResultView> = order
    ? { [AuditStatus.auditing]: 'auditing', [AuditStatus.passed]: passed }
    : {
        [ModeStatus.MODE_STATUS_AUDITING]: 'auditing',
        // the trial costs nothing, so there is no charge to wait for
        [ModeStatus.MODE_STATUS_AUDIT_SUCCESS]: isTrial(editionOf(record.PACKAGE_VERSION)) ? 'opened' : passed,
        [ModeStatus.MODE_STATUS_CHARGED]: 'opened',
      }
  return views[(order ? order.AUDIT_STATUS_SJ : record.MODE_STATUS) ?? ''] ?? 'failed'
}

/** A state that this app does not know shows as failed too, but only a failure is acknowledged. */
export const hasFailed = (record: ServiceRecord, order?: OrderDetail) =>
  order ? order.AUDIT_STATUS_SJ === AuditStatus.failed : record.MODE_STATUS === ModeStatus.MODE_STATUS_AUDIT_FAIL

/** `unsure` is the app's own: the answer to a change was lost, and the state has not been read since. */
export const Renewal = { off: '0', unsure: '?' } as const

export const dayText = (date?: string) => formatDateText(date, 'YYYY.MM.DD')

/** When the term ends, and what happens then. */
export function timeInstruction({ SERVICE_STATUS, AUTO_RENEWAL, SERVICE_DEADLINE_TIME }: OrderDetail) {
  const day = dayText(SERVICE_DEADLINE_TIME)
  if (SERVICE_STATUS === ServiceStatus.expired) return `服务已于${day}过期`
  if (SERVICE_STATUS === ServiceStatus.terminated) return `服务已于${day}终止`
  if (SERVICE_STATUS !== ServiceStatus.valid) return ''
  if (AUTO_RENEWAL === Renewal.unsure) return '续费状态待确认'
  return AUTO_RENEWAL === Renewal.off ? `${day} 到期` : `${day}将自动续费`
}

/** How far the upgrade of a running term has come; nothing when there is none to tell of. */
export function reviewOf(order: OrderDetail): { text: string; taps: boolean; hasPassed?: boolean } | undefined {
  const { DETAIL_ID_SJ, AUDIT_STATUS_SJ, BILLING_STATUS_SJ, IS_CHK_SJ } = order
  if (!isValid(order) || !DETAIL_ID_SJ) return
  if (AUDIT_STATUS_SJ === AuditStatus.auditing) return { text: '升级审核中', taps: true }
  if (AUDIT_STATUS_SJ === AuditStatus.failed && IS_CHK_SJ === '0') return { text: '升级失败', taps: true }
  if (AUDIT_STATUS_SJ !== AuditStatus.passed) return
  return BILLING_STATUS_SJ === '1'
    ? { text: '升级成功, 次月生效', taps: false, hasPassed: true }
    : { text: '升级通过, 待扣费', taps: true, hasPassed: true }
}

export const showUpdate = (order: OrderDetail) => !isOver(order) && !reviewOf(order)?.hasPassed
