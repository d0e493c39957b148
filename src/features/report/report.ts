import { decimal } from '@/core/money'
import { axisLabel, type ReportPeriodType } from './periods'

export interface Sum {
  reportTime?: string
  totalTxAmt?: string
  totalFee?: string
  totalCount?: string
}

export interface ChannelSum extends Sum {
  channelCode: string
  /** its share, as it is shown */
  rate?: string
}

export interface SumsAnswer extends Sum {
  /** "0": the fees are shown */
  isFee?: string
  /** the hour at which the business day begins */
  scTime?: string
  /** the time that was counted */
  orderTimeBegin?: string
  orderTimeEnd?: string
  totalNetrAmt?: string
  payTypeReportVoList?: ChannelSum[]
}

export interface TrendsAnswer {
  revenueReportVoList?: Sum[]
  customerReportVoList?: { reportTime?: string; totalCustomerCount?: string; newCustomerCount?: string }[]
  rankReportVoList?: { refName?: string; storeName?: string; totalTxAmt?: string }[]
}

/** The first bar is 90 long; none is longer than its track, and one that has lost money has no length. */
function barLength(amount?: string, top?: string) {
  if (!decimal(top).gt(0)) return 0
  return Math.min(Math.max(decimal(amount).times(90).div(decimal(top)).toNumber(), 0), 100)
}

export function trendsOf(answer: TrendsAnswer, type: ReportPeriodType, isStore: boolean) {
  const { revenueReportVoList = [], customerReportVoList = [], rankReportVoList = [] } = answer
  return {
    revenue: revenueReportVoList.map(({ reportTime, totalTxAmt, totalCount }) => ({
      date: axisLabel(type, reportTime),
      transactionAmount: decimal(totalTxAmt).toFixed(2),
      transactionCount: totalCount ?? '0',
    })),
    customers: customerReportVoList.map(({ reportTime, totalCustomerCount, newCustomerCount }) => ({
      date: axisLabel(type, reportTime),
      total: totalCustomerCount ?? '0',
      new: newCustomerCount ?? '0',
    })),
    ranking: rankReportVoList.map(({ refName, storeName, totalTxAmt }) => ({
      merchantName: isStore ? storeName : refName,
      transactionAmount: totalTxAmt,
      percent: barLength(totalTxAmt, rankReportVoList[0]!.totalTxAmt),
    })),
  }
}
export type Trends = ReturnType<typeof trendsOf>

/** One of the two answers behind the report: what has come shows, whatever becomes of the other. */
export interface Part<Data> {
  /** none while another day's is on its way */
  readonly data?: Data
  readonly loading: boolean
  readonly failed: boolean
  /** both anew, so that their figures are of one moment */
  retry: () => Promise<unknown>
}
