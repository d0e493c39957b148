import { Api } from '@/core/api'
import type { QuotaRecord } from '@/features/merchants/quota'
import type { CodeTable } from '@/kit/rows'
import type { app } from '@/platform/pages'

export const limitPages = 'v2/pages/mine/mineMerchant/changeLimit'

/** An application has gone out, or may have. */
export const limitsApplied = 'limitsApplied'

export const readQuota = (custId: string) =>
  Api.request
    .useReqQuotaQuery<QuotaRecord | undefined>()
    .runAsync({ custId })
    .then(({ data }) => data)

export interface LimitRecordRow {
  auditWaterId?: string
  taskType?: string
  channelName?: string
  createTime?: string
  auditStatus?: string
  /** of the C line: why it was rejected */
  auditReason?: string
}

/** The applications of either line, the newest first. */
export const recordsOf = {
  b: Api.request.useReqLimitRecord<LimitRecordRow[]>,
  c: Api.request.useReqCertificateUpRecordList<LimitRecordRow[]>,
}
/** What was decided about an earlier one stands there. */
export const showRecords = (from: typeof app, line: 'b' | 'c', CUST_ID: string) =>
  from.redirect(`${limitPages}/${line}LimitRecord`, { query: { CUST_ID } })
export const readRecordIds = async (line: 'b' | 'c', custId: string) => {
  const { data } = await recordsOf[line]().runAsync({ custId, currentPage: 1, pageSize: 20 })
  return (data ?? []).map((row) => row.auditWaterId)
}

export const auditStates: CodeTable = { 0: ['审核中', 'wait'], 1: ['审核通过', 'good'], 2: ['审核驳回', 'bad'] }

/** What the list hands to a detail. */
export interface RecordArgs {
  listItem?: LimitRecordRow
  custId?: string
  /** "1": nothing can be applied for */
  isFromStore?: string
}

export const canApplyAgain = ({ listItem, isFromStore }: RecordArgs) =>
  listItem?.auditStatus === '2' && isFromStore !== '1'
