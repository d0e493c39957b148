import { StoreUtils } from '@/core/stores'
import { currentScope, scopeOf, type Scope } from '@/kit/choice'
import { byPages } from '@/kit/lists'
import { getDeviceListEquipType, type DeviceRow } from '../device'
import { DeviceRequest } from '../deviceRequest'

export const searchHint = '请输入设备名称、序列号或终端号'

/** What the user works with; for the staff of stores, "all" means all their stores. */
export function firstScope() {
  const scope = currentScope()
  return !scope.ids.length && StoreUtils.userStore.isStoreAccount ? scopeOf([], true, true) : scope
}

interface Asked {
  scope: Pick<Scope, 'kind' | 'ids'>
  /** "1" payment devices, "2" auxiliary ones */
  tab: string
  /** a search looks through both tabs */
  searchValue?: string
}

export async function loadDevices({ scope, tab, searchValue }: Asked, currentPage: number, pageSize: number) {
  const found = await DeviceRequest.queryMercEquipList({
    ...(scope.kind === 'store'
      ? { searchType: '2', custStoreList: scope.ids }
      : { searchType: '1', custCodeList: scope.ids }),
    equipType: getDeviceListEquipType(searchValue === undefined ? tab : 'all'),
    searchValue,
    currentPage,
    pageSize,
  }).then(byPages<DeviceRow>())
  if (tab === '2' && found.rows.length) DeviceRequest.updateEquipInfoPush(found.rows)
  return found
}
