import { watch } from 'vue'
import { Api } from '@/core/api'
import { parseRecord } from '@/core/json'
import { indexMenuTree, StoreUtils, useAppMenuTree, type MenuNode, type PosParam } from '@/core/stores'
import { useRecord } from '@/kit/reading/useRecord'

interface UserDetail {
  currentCustId: string
  currentCustName: string
  currentStoreId: string
  currentAdminType: string
  /** "0" the user works with merchants, "1" with stores */
  switchFlag: string
  /** the account flags of the older API */
  oldJsonString?: string
  userPower?: object
}

function saveUser(detail: UserDetail) {
  const { userStore } = StoreUtils
  userStore.setUserInfo(detail)
  userStore.saveOldMer(detail.currentCustId, detail.currentCustName)
  if (!detail.currentCustId && detail.switchFlag === '0') {
    userStore.setCurrentCustId('all')
    userStore.saveOldMer('all', detail.currentCustName)
  }
  if (!detail.currentStoreId && detail.switchFlag === '1') userStore.setCurrentStoreId('all')

  const LOGIN_TYPE = detail.currentAdminType === '00' ? '0' : '1'
  userStore.saveOldUserParams({ LOGIN_TYPE, ROLE_TYPE: detail.currentAdminType })
  if (detail.oldJsonString) userStore.saveOldAccountParams(parseRecord(detail.oldJsonString))
  // a right that the answer no longer names is withdrawn
  if (detail.userPower) userStore.saveOldUserParams({ ...detail.userPower, ...userStore.userPower })
}

function saveMenus(appMenuTree: MenuNode[]) {
  const appMenuTreeDic = {}
  for (const node of appMenuTree) indexMenuTree(node, appMenuTreeDic)
  useAppMenuTree().$state = { appMenuTree, appMenuTreeDic }
}

const quiet = { hideLoading: true }
// made once, for of several loads only the latest counts
const user = Api.request.useReqgetUserDetail<UserDetail | undefined>({
  ...quiet,
  // without any, those of the sign-in stay
  onSuccess: ({ data }) => data && saveUser(data),
})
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

/** Who the user is and what he may do, with his flags. Rejects when that does not come. */
export const loadUserDetail = () => user.runAsync()

/** Call it after a change of what they tell: an answer on its way is of before, so they are asked for once more. */
export const userChanged = () => user.loading.value && user.run()

/** Asks who the user is, what he may do and which menus he has; settles once the first of these is known. */
export async function loadUserContext() {
  void menus.refresh()
  posParams.run({ posParaCode: StoreUtils.posSublistsStore.requestKeys })
  await loadUserDetail().catch(() => {})
}
