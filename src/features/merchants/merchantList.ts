import { Api } from '@/core/api'

export interface MerchantListRow {
  custId: string
  refName: string
  /** "1" under review, "2" approved, "3" not approved */
  usrStatus?: string
  chainCustId?: string
}

/** The account's merchants; with `isBind` "0" those that it could bind. */
export const askMerchants = (currentPage: number, pageSize: number, more: object = {}) =>
  Api.request.useReqQueryAppMerchantList<MerchantListRow[]>().runAsync({ currentPage, pageSize, keyword: '', ...more })

/** The rows of a chain together, where its first one stood. */
export function groupByChain<Row extends MerchantListRow>(rows: readonly Row[]): Row[][] {
  const groups = new Map<string, Row[]>()
  for (const row of rows) {
    const chain = row.chainCustId && groups.get(row.chainCustId)
    if (chain) chain.push(row)
    else groups.set(row.chainCustId || row.custId, [row])
  }
  return [...groups.values()]
}

/** A merchant under review or not approved has a page of its own. */
export const detailRoute = ({ usrStatus }: MerchantListRow) =>
  `v2/pages/mine/mineMerchant/${usrStatus === '1' || usrStatus === '3' ? 'merDetailNoSuc' : 'merDetail'}` as const
