import { Api } from '@/core/api'

export const dailyCutPages = 'v2/pages/mine/mineMerchant/dailyCut'

export interface DailyCutConfig {
  custId?: string
  busName?: string
  /** the hour at which the business day begins, "00" to "23" */
  scTime?: string
  /** "0": trades and reports are shown by the calendar day; "1": by the business day */
  switchFlag?: string
  /** "0" unless the owner has asked to close it */
  closeRequestFlag?: string
  /** a change that has not taken effect yet: its hour, the backend's words on it, when it was made, and its first day */
  lastModifiedScTime?: string
  tip?: string
  operTime?: string
  startDate?: string
}

/** Undefined: the merchant has none. */
export const readDailyCut = (custId: string) =>
  Api.request
    .useReqGetDayCutConfig<DailyCutConfig | undefined>()
    .runAsync({ custId })
    .then(({ data }) => (Object.keys(data ?? {}).length ? data : undefined))

export const hourText = (hour: number) => String(hour).padStart(2, '0')

export function dailyCutPeriodLabel(scTime = '00') {
  const hour = Number(scTime)
  return hour ? `${hourText(hour)}:00:00 至 次日${hourText(hour - 1)}:59:59` : '00:00:00 至 当日23:59:59'
}

export const dailyCutPeriodRows = Array.from({ length: 24 }, (_, hour) =>
  dailyCutPeriodLabel(hourText(hour)).replace('至 次日', '至次日'),
)

/** The periods by which trades can be shown, each with its `switchFlag`. */
export const viewsOf = ({ scTime }: DailyCutConfig) => [
  { switchFlag: '0', label: dailyCutPeriodLabel() },
  ...(Number(scTime) ? [{ switchFlag: '1', label: dailyCutPeriodLabel(scTime) }] : []),
]
