import { onMounted } from 'vue'
import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import { usePage } from '@/platform/pages'
import type { AuthIds } from '../authorities/selection'

export interface RoleRow {
  roleGroupId: string
  roleGroupName: string
  roleType: string
  remark?: string
  /** the accounts that have it */
  userNum?: number
  /** "1": it may be edited and deleted */
  editFlag?: string
  /** "0" is a default role */
  defaultFlag?: string
}

/** An account type that a role may have, and the role whose authorities it then starts with. */
export interface RoleTypeChoice {
  code: string
  text: string
  roleGroupId: string
}

export interface RoleForm extends AuthIds {
  roleGroupName: string
  remark: string
  roleType: string
}

export const roleTypeName = (roleType: string) => StoreUtils.multiSubListsStore.getText('MERCHANT_ROLE_TYPE', roleType)

/** After a lost answer, they say what has become of one. */
export async function allRoles(PageNum = 1): Promise<RoleRow[]> {
  const G_NumPerPag = 100
  const { data = [] } = await Api.request.useReqRoleList<RoleRow[] | undefined>().runAsync({ PageNum, G_NumPerPag })
  return data.length < G_NumPerPag ? data : [...data, ...(await allRoles(PageNum + 1))]
}

/** Roles are the owner's: anyone else is sent back, and his page should ask for nothing. */
export function useOwnerOnly() {
  const page = usePage()
  const isOwner = StoreUtils.userStore.adminType === '00'
  if (!isOwner) onMounted(() => page.back())
  return isOwner
}
