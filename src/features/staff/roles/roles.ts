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

/** After a lost answer, the list says what has become of a role. */
export async function isRoleListed(fits: (role: RoleRow) => boolean) {
  const { runAsync: list } = Api.request.useReqRoleList<RoleRow[] | undefined>()
  const G_NumPerPag = 100
  for (let PageNum = 1; ; PageNum++) {
    const roles = (await list({ PageNum, G_NumPerPag })).data ?? []
    if (roles.some(fits)) return true
    if (roles.length < G_NumPerPag) return false
  }
}

/** Roles are the owner's: anyone else is sent back, and his page should ask for nothing. */
export function useOwnerOnly() {
  const page = usePage()
  const isOwner = StoreUtils.userStore.adminType === '00'
  if (!isOwner) onMounted(() => page.back())
  return isOwner
}
