import { Api } from '@/core/api'
import { ask } from '@/kit/dialogs/ask'
import { byPages } from '../lists'
import type { PickList } from './pickList'

/** A merchant, or one of its stores: then with a `storeId`. */
export interface MrchRow {
  custId: string
  refName?: string
  busName?: string
  /** the number of its licence: merchants that share it are one tax subject */
  busNo?: string
  chainCustId?: string
  storeId?: string
  storeName?: string
}

/**
 * Merchants can be invoiced together when one chain, or one licence, holds them all. With `canSwitch`, a refused one may
 * take the place of the others.
 */
export const refuseOtherChains =
  <Row>(chainOf: (row: Row) => string | undefined, { canSwitch = false } = {}) =>
  (row: Row, chosen: readonly Row[], instead: () => void) => {
    if (chainOf(row) && chosen.every((one) => chainOf(one) === chainOf(row))) return false
    void ask({
      title: '温馨提示',
      content: '所选商户不属于同一个纳税主体，不支持合并开票，请重新选择！',
      showCancel: canSwitch,
      confirmText: canSwitch ? '切换商户' : '知道了',
    }).then((answer) => canSwitch && answer === 'confirm' && instead())
    return true
  }

export interface ListOptions {
  /** merchants of several chains may be chosen together, unless false */
  multiGroup?: boolean
  custPlatType?: string
  /** "oilgun": the merchants that invoice fuel */
  type?: string
}

/** Every list of them takes the same fields. */
function useBoundRows({ type, custPlatType = '' }: ListOptions, isStore: boolean): PickList<MrchRow>['load'] {
  const { oilgunMrchList, useQueryStoreList, useReqCurrentMerchantList } = Api.request
  const bound = isStore ? useQueryStoreList : useReqCurrentMerchantList
  const { runAsync } = (type === 'oilgun' ? oilgunMrchList : bound)<MrchRow[]>()
  return (page, size, search) =>
    runAsync({
      currentPage: String(page),
      pageSize: String(size),
      keyword: isStore ? '' : search,
      merchantStoreKeyword: isStore ? search : '',
      isBind: '1',
      storeStatus: '0',
      custIdSortDirect: isStore ? '0' : '',
      custPlatType,
    }).then(byPages())
}

/** What all lists of merchants have in common. */
function merchants(multiGroup = true) {
  const groupOf = (row: MrchRow) => row.chainCustId
  return {
    title: '选择商户',
    hint: '请输入商户简称或商户编号',
    idOf: (row: MrchRow) => row.custId,
    nameOf: (row: MrchRow) => row.refName,
    groupOf,
    refuse: multiGroup ? undefined : refuseOtherChains(groupOf),
  }
}

export const merchantList = (o: ListOptions): PickList<MrchRow> => ({
  ...merchants(o.multiGroup),
  kind: 'merchant',
  tab: '选商户',
  noun: '商户',
  load: useBoundRows(o, false),
  headOf: (row) => ({ tag: '连锁', text: row.chainCustId }),
  loneTag: '单店',
})

export const storeList = (o: ListOptions = {}): PickList<MrchRow> => ({
  kind: 'store',
  title: '选择门店',
  tab: '选门店',
  noun: '门店',
  hint: '请输入门店名称、门店编号、商户简称',
  load: useBoundRows(o, true),
  idOf: (row) => row.storeId ?? '',
  nameOf: (row) => row.storeName,
  groupOf: (row) => row.custId,
  headOf: (row) => ({ tag: '商户', text: row.refName }),
  headAlways: true,
})

/** Merchants only, in one long card. */
export function plainMerchantList(apiType = '', multiGroup?: boolean): PickList<MrchRow> {
  const { runAsync } = Api.request.useReqCurrentMerchantList<MrchRow[]>()
  return {
    ...merchants(multiGroup),
    allRow: '全部商户',
    load: (page, size, keyword) =>
      runAsync({ currentPage: String(page), pageSize: String(size), keyword, isBind: '1', type: apiType }).then(
        byPages(),
      ),
  }
}
