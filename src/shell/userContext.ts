import { watch } from 'vue'
import { Api } from '@/core/api'
import { indexMenuTree, StoreUtils, useAppMenuTree, type MenuNode, type PosParam } from '@/core/stores'
import { loadUserDetail } from '@/core/userDetail'
import { useRecord } from '@/kit/reading/useRecord'

function saveMenus(appMenuTree: MenuNode[]) {
  const appMenuTreeDic = {}
  for (const node of appMenuTree) indexMenuTree(node, appMenuTreeDic)
  useAppMenuTree().$state = { appMenuTree, appMenuTreeDic }
}

const quiet = { hideLoading: true }
const { runAsync: askMenus } = Api.request.useReqloadAppMenuTree<MenuNode[] | undefined>(quiet)
const menus = useRecord(() => askMenus().then(({ data = [] }) => data), { manual: true })
watch(
  () => menus.data,
  (tree) => tree && saveMenus(tree),
  { flush: 'sync' },
)
const posParams = Api.request.subLists<PosParam[] | undefined>({
  ...quiet,
  onSuccess: ({ data }) => data && (StoreUtils.posSublistsStore.responseData.value = data),
})

/** The user's menus, for `<LoadState>`. The last ones stay while new ones are on their way, and if none come. */
export const userMenus = {
  get data() {
    const { appMenuTree } = useAppMenuTree()
    return appMenuTree.length || !(menus.loading || menus.failed) ? appMenuTree : undefined
  },
  get failed() {
    return menus.failed
  },
  get reason() {
    return menus.reason
  },
  refresh: menus.refresh,
}

/** Asks who the user is, what he may do and which menus he has; settles once the first of these is known. */
export async function loadUserContext() {
  void menus.refresh()
  posParams.run({ posParaCode: StoreUtils.posSublistsStore.requestKeys })
  await loadUserDetail().catch(() => {})
}
