import { gmApiByCode } from '@/core/old-api'
import { refuseOtherChains, type MrchRow } from './merchantLists'
import type { PickList } from './pickList'

/** A merchant as the older API writes it. */
export interface OldMrchRow {
  CUST_ID: string
  REF_NAME?: string
  CHAIN_CUST_ID?: string
}

interface Answer {
  GRP?: OldMrchRow[]
  DATA?: OldMrchRow[]
  COUNTCUST?: string
  ALLPAGENUM?: string
}

/** What the extra field of a code is called. */
const typeField: Record<string, string> = { 680005: 'TYPE', 630237: 'APP_SOURCE', 630028: 'HY_TYPE' }

/** Every code has its own names for the same things. */
export function legacyMerchantQueryParams(code: string, search: string, page: string, size: string, apiType = '') {
  if (code === '670045') return { SERCH_VALUE: search, PageNum: page, G_NumPerPag: size, CUST_TYPE: '1' }
  if (code === '634001') return { SERCH_VALUE: search, PageNum: page, G_NumPerPag: size }
  const type = typeField[code]
  if (type) return { QUERY_VALUE: search, PAGENUM: page, G_NUMPERPAG: size, [type]: apiType }
  if (code === '699003') return { QUERY_VALUE: search, PAGENUM: page, G_NUMPERPAG: size }
  return { SEARCH_VALUE: search, PAGENUM: page, G_NumPerPag: size }
}

interface Options {
  /** the transaction code of the list */
  apiMethod?: string
  apiType?: string
  /** merchants of several chains may be chosen together, unless false */
  multiGroup?: boolean
}

export function oldMerchantList({ apiMethod = '699003', apiType, multiGroup = true }: Options): PickList<OldMrchRow> {
  const { request } = gmApiByCode(apiMethod)
  const groupOf = (row: OldMrchRow) => row.CHAIN_CUST_ID
  return {
    title: '选择商户',
    hint: '请输入商户简称或商户编号',
    allRow: '全部商户',
    async load(page, size, search) {
      const params = legacyMerchantQueryParams(apiMethod, search, String(page), String(size), apiType)
      const { GRP, DATA, COUNTCUST, ALLPAGENUM } = await request<Answer>(params)
      const pages = COUNTCUST ? Number(COUNTCUST) / size : Number(ALLPAGENUM ?? 1)
      return { rows: GRP ?? DATA ?? [], last: pages <= page }
    },
    idOf: (row) => row.CUST_ID,
    nameOf: (row) => row.REF_NAME,
    groupOf,
    refuse: multiGroup ? undefined : refuseOtherChains(groupOf, { canSwitch: true }),
  }
}

/** The same list for a choice of one, with rows as the current API writes them. */
export function asMrchList({ title, hint, load }: PickList<OldMrchRow>): PickList<MrchRow> {
  return {
    title,
    hint,
    async load(page, size, search) {
      const got = await load(page, size, search)
      return { ...got, rows: got.rows.map(asMrchRow) }
    },
    idOf: (row) => row.custId,
    nameOf: (row) => row.refName,
    groupOf: (row) => row.chainCustId,
  }
}

export const asMrchRow = (row: OldMrchRow): MrchRow => ({
  custId: row.CUST_ID,
  refName: row.REF_NAME,
  chainCustId: row.CHAIN_CUST_ID,
})
