import { analytics } from '@/core/analytics'
import { Api } from '@/core/api'
import { useAppMenuTree } from '@/core/stores'

/** Rejects when the backend refuses the user this feature; it is asked only about those that say so. */
export async function accessButtonClick(menuKey: string) {
  analytics.clickAccessView({ menukey: menuKey })
  const node = useAppMenuTree().appMenuTreeDic[menuKey]
  if (node?.clickFlag === '1') return Api.request.queryCheckClickMenu({ menuAccess: menuKey })
}
