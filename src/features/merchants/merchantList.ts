import { Api, type V2Answer } from '@/core/api'
import { byRows, gathered, usePagedList } from '@/kit/lists'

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

export const chainOf = (row: MerchantListRow) => row.chainCustId

/** Page by page, the rows of a chain together. */
export const useChainedList = (load: (page: number, size: number) => Promise<V2Answer<MerchantListRow[]>>) =>
  gathered(
    usePagedList((page, size) => load(page, size).then(byRows<MerchantListRow>()), { keyOf: (row) => row.custId }),
    chainOf,
  )

/** A merchant under review or not approved has a page of its own. */
export const detailRoute = ({ usrStatus }: MerchantListRow) =>
  `v2/pages/mine/mineMerchant/${usrStatus === '1' || usrStatus === '3' ? 'merDetailNoSuc' : 'merDetail'}` as const
