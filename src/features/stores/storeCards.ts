/*
 * Builds the rows of a store's detail page from the store's list row and its merchant's info. Rows
 * that lead somewhere carry a `tap`, which opens the next page with the ids and names it needs in
 * the query. The user's login type and powers decide whether renaming and device binding are
 * offered.
 */
import { isOwnerLogin } from '@/core/stores'
import { mayAddDevices } from '@/features/devices/device'
import { openLimitPages } from '@/features/merchants/gates'
import { accountText, authState, type MerchantInfo } from '@/features/merchants/merchantInfo'
import type { Info } from '@/kit/rows'
import { app } from '@/platform/pages'
import type { StoreRow } from './storeList'

const here = 'v2/pages/mine/mineMerchant'

/** The cards of a store's detail: its own, and two of what it has from its merchant. */
export function storeCards({ custId, storeId, storeName }: StoreRow, info: MerchantInfo): Info[][] {
  // `merCommonInfo` may be missing: the names then become empty texts, while `prodLineId` stays
  // undefined.
  const { refName = '', busName = '', prodLineId } = info.merCommonInfo ?? {}
  const rename = () => app.open(`${here}/merStoreInfos/modifyStoreName`, { query: { storeId, storeName } })
  const openDevices = () =>
    app.open('v2/pages/workbenches/deviceManagement/associateStore/AssociateDevice', {
      query: { storeId, storeName, custId, refName, busName },
    })
  const query = { custId }
  // Without owner login the name row stays but has no `tap`; the device row is instead switched by
  // `show`.
  return [
    [
      { label: '门店名称', value: storeName, tap: isOwnerLogin() ? rename : undefined },
      { label: '门店编号', value: storeId, end: 'copy' },
      { label: '绑定设备', show: mayAddDevices(), tap: openDevices },
    ],
    [
      { label: '所属商户', value: refName, tap: () => app.open(`${here}/merStoreInfos/belongMerBaseInfo`, { query }) },
      { label: '结算账户', value: accountText(info) },
      { label: '费率信息', tap: () => app.open(`${here}/merRate`, { query }) },
      { label: '收款额度', tap: () => openLimitPages(custId, { prodLineId, isFromStore: '1' }) },
    ],
    [
      { label: '微信认证', ...authState(info.merchantBakInfo?.wxAuthStatus) },
      { label: '支付宝认证', ...authState(info.merchantBakInfo?.zfbAuthStatus) },
    ],
  ]
}
