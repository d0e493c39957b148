/*
 * Implements `Source` by building request fields from a query, running the calls and mapping the
 * answers to the shapes that the lists show. Each paged list gets its rows and its totals from
 * separate requests, but builds both from one `fieldsOf`, so that a filter added there reaches
 * both and the totals keep matching the rows. The mappers hold no state and can be used apart from
 * the hooks.
 */
import { Api } from '@/core/api'
import type { SystemCodeEntry } from '@/core/stores/dictionaries'
import { signedAmount } from '@/features/transactions/transactions'
import { plainMerchantList } from '@/kit/choice'
import { byTotal, usePagedList } from '@/kit/lists'
import { codeInfo, type CodeTable } from '@/kit/rows'
import { nameOf } from '../merchant'
import {
  dayOf,
  daySpan,
  type MerchantSums,
  type SettleQuery,
  type SettleRecord,
  type Source,
  type Sums,
} from './source'

// The settle records as the current API has them.

export interface SumFields {
  totalTxAmt?: string
  totalCount?: string
  totalTFee?: string
}

interface MerchantFields extends SumFields {
  custId: string
  refName?: string
  busName?: string
  chainCustId?: string
  /** "0": it reconciles at `scTime` */
  isScCust?: string
  scTime?: string
}

export interface RecordFields {
  casOrderNo?: string
  custId?: string
  refName?: string
  busName?: string
  /** "02": split among several accounts */
  custType?: string
  settleWayDesc?: string
  settleStatus?: string
  txAmt?: string
  actDat?: string
}

/**
 * The default covers an answer without data: the three sums are then undefined, not zero.
 */
export const toSums = (fields: SumFields = {}): Sums => ({
  amount: fields.totalTxAmt,
  count: fields.totalCount,
  fee: fields.totalTFee,
})

const toMerchantSums = (row: MerchantFields): MerchantSums => ({
  ...toSums(row),
  id: row.custId,
  name: nameOf(row),
  chainId: row.chainCustId,
  cutHour: row.isScCust === '0' ? row.scTime : undefined,
})

/**
 * The detail's heading has its own words: "0" is 结算中 here and 提现中 there. "13" reads as frozen here
 * by the code alone, while there the freeze flags decide.
 */
export const settleStates: CodeTable = { 0: ['结算中', 'wait'], 2: ['结算失败', 'bad'], 13: ['存在冻结', 'wait'] }

/**
 * A row has a single day, `actDat`, so `begin` and `end` are equal. With `merchantId` and
 * `orderNo` they make up the `RecordKey` that `openRecord` passes to the detail page; without them
 * a tapped record could not be looked up.
 */
export const toRecords = (rows: RecordFields[]) =>
  rows.map((row): SettleRecord => ({
    title: row.settleWayDesc ?? '',
    tag: row.custType === '02' ? '分账' : undefined,
    amount: signedAmount(row),
    merchantName: nameOf(row),
    time: row.actDat ?? '',
    status: codeInfo(settleStates, row.settleStatus),
    merchantId: row.custId,
    orderNo: row.casOrderNo,
    begin: dayOf(row.actDat),
    end: dayOf(row.actDat),
  }))

export const rangeFields = ({ ids, begin, end }: SettleQuery) => ({
  custIdList: ids,
  actDatBegin: begin,
  actDatEnd: end,
})

/**
 * The fields go out as they are given, so a caller must pass those of the very list that it
 * totals.
 */
export function useSettleTotal() {
  const { runAsync } = Api.request.settleTotal<SumFields | undefined>()
  return async (fields: object) => toSums((await runAsync(fields)).data)
}

/** Each merchant's sums, with the totals of all. */
export function useSettleRecords<Query extends SettleQuery>(question: () => Query) {
  const readTotals = useSettleTotal()
  const { runAsync } = Api.request.getPeriodEachMrchSettleSumList<MerchantFields[]>()
  // The totals use these fields too, with a fixed page 1 of 20, so they cover the same merchants
  // and days whichever page is being read. Page and size become strings here; the list of single
  // records sends them unconverted.
  const fieldsOf = (query: Query, page: number, size: number) => ({
    ...rangeFields(query),
    currentPage: String(page),
    pageSize: String(size),
  })
  const toPage = byTotal((rows: MerchantFields[]) => rows.map(toMerchantSums))
  return usePagedList<MerchantSums, Sums, Query>(
    (page, size, query) => runAsync(fieldsOf(query, page, size)).then(toPage),
    { question, totals: (query) => readTotals(fieldsOf(query, 1, 20)) },
  )
}

function useRecords(question: () => SettleQuery) {
  const readTotals = useSettleTotal()
  const { runAsync } = Api.request.getSettleList<RecordFields[]>()
  // Statuses and ways narrow rows and totals alike; the paging fields are added for the rows only.
  const fieldsOf = (query: SettleQuery) => ({
    ...rangeFields(query),
    settleStatusList: query.statuses,
    settleWayList: query.ways,
  })
  return usePagedList<SettleRecord, Sums, SettleQuery>(
    async (currentPage, pageSize, query) => {
      const { rows, total } = byTotal(toRecords)(await runAsync({ ...fieldsOf(query), currentPage, pageSize }))
      return { rows, total }
    },
    { question, keyOf: (record) => record.orderNo, totals: (query) => readTotals(fieldsOf(query)) },
  )
}

type CodeGroup = Record<string, SystemCodeEntry>

/**
 * An object lists integer-like keys in ascending order, whatever order they were written in, so
 * only `codeSort` can carry the backend's order. With sort keys "10", "2" and "1" for the codes 0,
 * 1 and 2, the chips come out as 2, 1, 0. `Object.values` makes a new array, so sorting in place
 * leaves the group as it was. A missing group gives no chips.
 */
export const chipsOf = (group: CodeGroup = {}) =>
  Object.values(group)
    .sort((a, b) => Number(a.codeSort) - Number(b.codeSort))
    .map(({ code, text }) => ({ value: code, text }))

/**
 * One request brings both groups. An answer without data gives two empty lists, while a rejected
 * request is passed on to whoever called the returned function.
 */
function useChips() {
  const { runAsync } = Api.request.getMultiSubLists<Record<string, CodeGroup> | undefined>({ hideLoading: true })
  return async () => {
    const { data } = await runAsync({ keys: ['MHT_SETTLE_WAY', 'MHT_SETTLE_STATUS'] })
    return { statuses: chipsOf(data?.MHT_SETTLE_STATUS), ways: chipsOf(data?.MHT_SETTLE_WAY) }
  }
}

export const currentSource: Source = {
  useSums: useSettleRecords,
  useRecords,
  useChips,
  codeOrder: 'chips',
  span: daySpan,
  useMerchants: plainMerchantList,
}
