/*
 * Fetches what the staff form starts from, for a stored account or a new one, and fills the gaps
 * in the answers with defaults. A stored account's detail answer serves twice: whole when the form
 * opens, and for places and devices alone when these are read again. Some requests may fail
 * without harm to the form, and `ifItComes` marks those; the failure of any other reaches the
 * caller.
 */
import { Api } from '@/core/api'
import type { AuthIds, AuthTree } from '../authorities/selection'
import type { Level } from '../levels'
import type { StaffRow } from '../staff'
import { held } from './held'
import { unchanged, type StaffForm } from './staffForm'

export type StaffArgs = Pick<StaffForm, 'userId' | 'roleGroupId' | 'roleGroupName' | 'roleType'>

interface StaffDetail extends StaffRow, Partial<AuthIds> {
  userStatus?: string
  codeNum?: number
  codeName?: string
}

/** Without the account's authorities there is no form. */
type Loaded = Partial<StaffForm> | undefined

const { request } = Api
/**
 * Turns a rejected request into undefined, so one optional answer cannot fail a `Promise.all` or a
 * reload.
 */
const ifItComes = <Data>(answer: Promise<{ data?: Data }>) =>
  answer.then(
    ({ data }) => data,
    () => undefined,
  )

/** As the list has it: after a lost answer, this says what has become of the account. */
export async function findStaff(searchText: string) {
  const question = { currentPage: 1, pageSize: 100, custIds: '', searchText, typeFlag: '0' }
  const { data } = await request.useReqStaffList<StaffRow[] | undefined>().runAsync(question)
  // Rows that merely resemble the name do not count. Only the first 100 are looked at, and
  // undefined means that the account was not among them.
  return data?.find(({ loginName }) => loginName === searchText)
}

const askDetail = (userId?: string) => request.useReqStaffDetail<StaffDetail | undefined>().runAsync({ userId })

function associationsOf(level: Level, detail: StaffDetail) {
  // The level picks the pair to read: stores for "store", merchants otherwise. With a count of 1
  // `held` keeps the name; with 3 it drops it and the cell shows the number.
  const places = level === 'store' ? held(detail.storeNum, detail.storeName) : held(detail.custNum, detail.busName)
  return unchanged(places, held(detail.codeNum, detail.codeName))
}

export async function loadStaffDetail(level: Level, args: Partial<StaffArgs>): Promise<Loaded> {
  const { data } = await askDetail(args.userId)
  if (!data) return
  const { userId, loginName = '', userName = '', userStatus = '' } = data
  const { adminType: roleType, roleGroupId, roleGroupName = '', roleIds = [], menuIds = [] } = data
  // `adminPwd` is left out on purpose of a stored account: undefined means untouched and passes
  // the form's check, whereas an empty string would be judged as typed.
  const account = { userId, loginName, userName, userStatus, roleType, roleGroupId, roleGroupName, roleIds, menuIds }
  return { ...account, ...associationsOf(level, data) }
}

/** Only the places and devices; undefined where they do not come. */
export async function loadAssociations({ level, userId }: StaffForm) {
  const detail = await ifItComes(askDetail(userId))
  return detail && associationsOf(level, detail)
}

export async function loadNewStaffDefaults(args: Partial<StaffArgs>): Promise<Loaded> {
  const { roleGroupId = '', roleGroupName = '', roleType = '' } = args
  // The two requests run side by side. Without a generated login name the field starts empty, but
  // a failed request for the authorities rejects the whole load.
  const [loginName = '', { data }] = await Promise.all([
    ifItComes(request.useReqGenStaffCust<string>().runAsync()),
    request.useReqRoleAuthTreeIds<Partial<AuthIds> | undefined>().runAsync({ roleGroupId }),
  ])
  const { roleIds = [], menuIds = [] } = data ?? {}
  return { loginName, roleGroupId, roleGroupName, roleType, roleIds, menuIds, adminPwd: '' }
}

/** What the account's authorities are chosen from; without a `userId`, those of a new one. */
export const loadAuthTree = ({ userId, roleGroupId }: Partial<StaffArgs>) =>
  request
    .useReqUserAuthTree<AuthTree | undefined>()
    .runAsync({ userId, roleGroupId })
    .then(({ data }) => data)
