import { formatDateText } from '@/core/dates'
import { useAccountConfigStore } from '@/core/stores'
import type { DateFilter, DateTypes } from '@/kit/dates'

/** Whose sums: everyone's, of those who reconcile from hour to hour, or of those who go by the calendar. */
const reconciliationTypes = (isStore: boolean): DateTypes => ({
  title: isStore ? '门店类型' : '商户类型',
  items: [
    { text: '全部', value: '1' },
    { text: '周期性对账', value: '2', precision: 'hour' },
    { text: '自然日对账', value: '3' },
  ],
})

/** They are offered once some of the user's merchants reconcile from hour to hour. */
export const offeredTypes = (isStore = false) =>
  Number(useAccountConfigStore().SC_OPEN_NUM) > 0 ? reconciliationTypes(isStore) : undefined

export const periodHint = '当筛选的时间跨度大于当天/今天，交易汇总结果不含当天/今日'

export function periodQuery({ ORDER_TIME_S, ORDER_TIME_E, SC_TYPE }: DateFilter) {
  const pattern = ORDER_TIME_S.length === 8 ? 'YYYY-MM-DD' : 'YYYY-MM-DD HH'
  return {
    orderTimeBegin: formatDateText(ORDER_TIME_S, pattern),
    orderTimeEnd: formatDateText(ORDER_TIME_E, pattern),
    scType: SC_TYPE || '1',
  }
}

/** "03/15", or "03/15-03/16" */
export const periodTitle = ({ ORDER_TIME_S, ORDER_TIME_E }: DateFilter) =>
  [...new Set([ORDER_TIME_S, ORDER_TIME_E].map((time) => formatDateText(time, 'MM/DD')))].join('-')
