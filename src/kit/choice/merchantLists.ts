import { Api } from '@/core/api'
import { ask } from '../ask'
import { byPages } from '../lists'
import type { PickList } from './pickList'

/** A merchant, or one of its stores: then with a `storeId`. */
export interface MrchRow {
  custId: string
  refName?: string
  busName?: string
  chainCustId?: string
  storeId?: string
  storeName?: string
}

/**
 * Merchants can be invoiced together when one chain holds them all. With `canSwitch`, a refused one may take the place
 * of the others.
 */
export const refuseOtherChains =
  <Row>(chainOf: (row: Row) => string | undefined, { canSwitch = false } = {}) =>
  (row: Row, chosen: readonly Row[], instead: () => void) => {
    if (chainOf(row) && chainOf(row) === chainOf(chosen[0]!)) return false
    void ask({
      title: '温馨提示',
      content: '所选商户不属于同一个纳税主体，不支持合并开票，请重新选择！',
      showCancel: canSwitch,
      confirmText: canSwitch ? '切换商户' : '知道了',
    }).then((answer) => canSwitch && answer === 'confirm' && instead())
    return true
  }

export interface ListOptions {
  /** merchants of several chains may be chosen together */
  multiGroup?: boolean
  custPlatType?: string
  /** "oilgun": the merchants that invoice fuel */
  type?: string
}

/** The request of a list, whichever it is. */
function useBoundRows({ type, custPlatType = '' }: ListOptions, request = Api.request.useReqCurrentMerchantList) {
  const { runAsync } = (type === 'oilgun' ? Api.request.oilgunMrchList : request)<MrchRow[]>()
  return (page: number, size: number, search: { keyword?: string; merchantStoreKeyword?: string }) =>
    runAsync({
      currentPage: String(page),
      pageSize: String(size),
      keyword: '',
      merchantStoreKeyword: '',
      isBind: '1',
      storeStatus: '0',
      custIdSortDirect: 'merchantStoreKeyword' in search ? '0' : '',
      custPlatType,
      ...search,
    }).then(byPages<MrchRow>())
}

export function merchantList(o: ListOptions): PickList<MrchRow> {
  const load = useBoundRows(o)
  const groupOf = (row: MrchRow) => row.chainCustId
  return {
    kind: 'merchant',
    title: '选择商户',
    tab: '选商户',
    noun: '商户',
    hint: '请输入商户简称或商户编号',
    load: (page, size, keyword) => load(page, size, { keyword }),
    idOf: (row) => row.custId,
    nameOf: (row) => row.refName,
    groupOf,
    refuse: o.multiGroup === false ? refuseOtherChains(groupOf) : undefined,
    headOf: (row) => ({ tag: '连锁', text: row.chainCustId }),
    loneTag: '单店',
  }
}

export function storeList(o: ListOptions = {}): PickList<MrchRow> {
  const load = useBoundRows(o, Api.request.useQueryStoreList)
  return {
    kind: 'store',
    title: '选择门店',
    tab: '选门店',
    noun: '门店',
    hint: '请输入门店名称、门店编号、商户简称',
    load: (page, size, merchantStoreKeyword) => load(page, size, { merchantStoreKeyword }),
    idOf: (row) => row.storeId ?? '',
    nameOf: (row) => row.storeName,
    groupOf: (row) => row.custId,
    headOf: (row) => ({ tag: '商户', text: row.refName }),
    headAlways: true,
  }
}

/** Merchants only, in one long card. */
export function plainMerchantList({ apiType = '', ...o }: ListOptions & { apiType?: string }): PickList<MrchRow> {
  const { runAsync } = Api.request.useReqCurrentMerchantList<MrchRow[]>()
  const { title, hint, idOf, nameOf, groupOf, refuse } = merchantList(o)
  return {
    title,
    hint,
    idOf,
    nameOf,
    groupOf,
    refuse,
    allRow: '全部商户',
    load: (page, size, keyword) =>
      runAsync({ currentPage: String(page), pageSize: String(size), keyword, isBind: '1', type: apiType }).then(
        byPages(),
      ),
  }
}
