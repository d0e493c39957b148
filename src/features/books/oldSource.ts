/*
 * Reads withdrawals from the older API in the shape that the settlement pages expect of a source.
 * A query is turned into the API's fields, the answer's rows are mapped to sums or records, and
 * the page count and totals go along with each page. The paged list calls `load` for this, with 10
 * rows to a page.
 */
import { clock } from '@/core/clock'
import { useGMWithdrawRecords, useGMWithdrawSummary } from '@/core/old-api'
import type { MerchantSums, SettleQuery, SettleRecord, Source, Sums } from '@/features/settlement/records/source'
import { asMrchList, oldMerchantList } from '@/kit/choice'
import { usePagedList } from '@/kit/lists'
import { pageOfQuery, pagesOf, toMerchantSums, toRecord, type OldRecord, type OldSums } from './oldWithdrawals'

/**
 * Both answers share this shape and differ in the names of their totals, which are optional, as
 * are the list and the page count.
 */
type Answer<Row, Total extends string> = { DATA?: Row[]; ALLPAGENUM?: string } & Partial<Record<Total, string>>

function useSums<Query extends SettleQuery>(question: () => Query) {
  const { runAsync } = useGMWithdrawSummary<Answer<OldSums, `TOTLE_${'TXAMT' | 'COUNT' | 'TFEE'}`>>({ manual: true })
  async function load(page: number, size: number, query: Query) {
    const answer = await runAsync(pageOfQuery(query, page, size))
    // nothing found is an empty list
    if (!answer.DATA) throw new TypeError('The answer has no list')
    return {
      rows: answer.DATA.map(toMerchantSums),
      pages: pagesOf(answer.ALLPAGENUM),
      totals: { amount: answer.TOTLE_TXAMT, count: answer.TOTLE_COUNT, fee: answer.TOTLE_TFEE },
    }
  }
  return usePagedList<MerchantSums, Sums, Query>(load, { question, size: 10, keyOf: (row) => row.id })
}

function useRecords(question: () => SettleQuery) {
  const { runAsync } = useGMWithdrawRecords<Answer<OldRecord, `TOTLE${'AMT' | 'SUM' | 'TFEE'}`>>({ manual: true })
  // Read once, when the list is set up, and later compared by identity. While the query still
  // holds this very array, a single merchant '7' is sent as '7'; an equal id in a new array goes
  // as '7,' like other choices. The spread must follow `pageOfQuery` to replace its `CUST_ID`.
  const handed = question().ids
  async function load(page: number, size: number, asked: SettleQuery) {
    const answer = await runAsync({
      ...pageOfQuery(asked, page, size),
      // the merchant that the page was opened for goes as it came
      ...(asked.ids === handed && handed.length === 1 && { CUST_ID: handed[0] }),
      ORDER_STATUS: asked.statuses.join(','),
      T0FLG: asked.ways.join(','),
    })
    // Unlike in `useSums`, an answer without a list is taken here as an empty page, not as a
    // failure.
    return {
      rows: (answer.DATA ?? []).map((row) => toRecord(row, asked, clock.now())),
      pages: pagesOf(answer.ALLPAGENUM),
      totals: { amount: answer.TOTLEAMT, count: answer.TOTLESUM, fee: answer.TOTLETFEE },
    }
  }
  return usePagedList<SettleRecord, Sums, SettleQuery>(load, { question, size: 10, keyOf: (record) => record.orderNo })
}

/**
 * Keyed by text because objects keep such keys in the order written; whole numbers as keys would
 * be sorted, and the chips with them.
 */
const chipsOf = (codes: Record<string, string>) => Object.entries(codes).map(([text, value]) => ({ text, value }))
const withdrawFilterOptions = {
  statuses: chipsOf({ 提现成功: '1', 提现失败: '2', 提现中: '0' }),
  ways: chipsOf({ 提现: '1', 手工提现: '0', 批次结算: '2', 分账结算: '3', 交接班并结算: '8' }),
}

export const oldSource: Source = {
  useSums,
  useRecords,
  useChips: () => () => withdrawFilterOptions,
  codeOrder: 'taps',
  span: 32,
  note: '温馨提示：当筛选时间的时间跨度大于当前三天(今天/昨天前天)筛选结果不包含今天(0~24时)的提现汇总。',
  useMerchants: () => ({ ...asMrchList(oldMerchantList({})), allRow: '全部商户' }),
}
