import { Api } from '@/core/api'
import { parseRecord } from '@/core/json'
import { indexMenuTree, StoreUtils, useAppMenuTree, type MenuNode, type PosParam } from '@/core/stores'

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
const menus = Api.request.useReqloadAppMenuTree<MenuNode[] | undefined>({
  ...quiet,
  onSuccess: ({ data }) => saveMenus(data ?? []),
  onError: () => saveMenus([]),
})
const posParams = Api.request.subLists<PosParam[]>({
  ...quiet,
  onSuccess: ({ data }) => (StoreUtils.posSublistsStore.responseData.value = data),
})

/** On their way, with none of an earlier load to show meanwhile. */
export const areMenusDue = () => menus.loading.value && !useAppMenuTree().appMenuTree.length

/** Who the user is and what he may do, with his flags. Rejects when that does not come. */
export const loadUserDetail = () => user.runAsync()

/** Call it after a change of what they tell: an answer on its way is of before, so they are asked for once more. */
export const userChanged = () => user.loading.value && user.run()

/** Asks who the user is, what he may do and which menus he has; settles once the first of these is known. */
export async function loadUserContext() {
  menus.run()
  posParams.run({ posParaCode: StoreUtils.posSublistsStore.requestKeys })
  await loadUserDetail().catch(() => {})
}
