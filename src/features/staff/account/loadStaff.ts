import { Api } from '@/core/api'
import type { AuthIds, AuthTree } from '../authorities/selection'
import type { Level } from '../levels'
import type { StaffRow } from '../staff'
import { held } from './held'
import type { StaffForm } from './staffForm'

export type StaffArgs = Pick<StaffForm, 'userId' | 'roleGroupId' | 'roleGroupName' | 'roleType'>

interface StaffDetail extends StaffRow, Partial<AuthIds> {
  userStatus?: string
  codeNum?: number
  codeName?: string
}

/** Without the account's authorities there is no form; without their tree there is only no editor. */
type Loaded = { form: Partial<StaffForm>; tree?: AuthTree } | undefined

const { request } = Api
const ifItComes = <Data>(answer: Promise<{ data?: Data }>) =>
  answer.then(
    ({ data }) => data,
    () => undefined,
  )

export async function loadStaffDetail(level: Level, { userId, roleGroupId }: Partial<StaffArgs>): Promise<Loaded> {
  const [{ data }, tree] = await Promise.all([
    request.useReqStaffDetail<StaffDetail | undefined>().runAsync({ userId }),
    ifItComes(request.useReqUserAuthTree<AuthTree>().runAsync({ userId, roleGroupId })),
  ])
  if (!data) return
  const { loginName = '', userName = '', roleGroupName = '', userStatus = '', roleIds = [], menuIds = [] } = data
  const form = {
    ...{ userId: data.userId, roleGroupId: data.roleGroupId, roleType: data.adminType },
    ...{ loginName, userName, roleGroupName, userStatus, roleIds, menuIds },
    places: level === 'store' ? held(data.storeNum, data.storeName) : held(data.custNum, data.busName),
    devices: held(data.codeNum, data.codeName),
  }
  return { form, tree }
}

export async function loadNewStaffDefaults(args: Partial<StaffArgs>): Promise<Loaded> {
  const { roleGroupId = '', roleGroupName = '', roleType = '' } = args
  const [loginName = '', { data }, tree] = await Promise.all([
    ifItComes(request.useReqGenStaffCust<string>().runAsync()),
    request.useReqRoleAuthTreeIds<Partial<AuthIds> | undefined>().runAsync({ roleGroupId }),
    ifItComes(request.useReqUserAuthTree<AuthTree>().runAsync({ roleGroupId })),
  ])
  const { roleIds = [], menuIds = [] } = data ?? {}
  return { form: { loginName, roleGroupId, roleGroupName, roleType, roleIds, menuIds, adminPwd: '' }, tree }
}
