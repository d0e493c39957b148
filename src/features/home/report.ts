/*
 * Opens the operating report from its menu, for log-in type "0" or a report power of "1".
 */
import { useUserStore } from '@/core/stores'
import { onMenuClick, operatingReportMenu } from '@/shell/menus'

export function isReportAllowed() {
  const { LOGIN_TYPE, REPORT_POWER } = useUserStore()
  return LOGIN_TYPE === '0' || REPORT_POWER === '1'
}

export const openReport = () => void (isReportAllowed() && onMenuClick(operatingReportMenu()))
