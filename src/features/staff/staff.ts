/** An account of a list. */
export interface StaffRow {
  userId: string
  userName: string
  loginName: string
  adminType: string
  roleGroupId: string
  roleGroupName?: string
  /** how many merchants and stores it works for, and the name where there is just one */
  custNum?: number
  busName?: string
  storeNum?: number
  storeName?: string
  /** "1": the user may reset and edit it */
  editFlag?: string
  /** the clerks attached to it */
  staffNum?: number
}

/** A role that a new account may get. */
export interface RoleChoice {
  code: string
  text: string
  roleType: string
}

/** "look" changes nothing. */
export type Mode = 'edit' | 'look'

/** An account or a role has changed, or may have: the lists below read again. */
export const staffChanged = 'staffChanged'

export const passwordNote = '注：员工登录后可自行在我的-设置页修改相关密码'

export interface NewPassword {
  loginName?: string
  userPassword: string
}
/** What a write must tell: without the password nobody can sign in, and the write counts as one without an answer. */
export function newPassword({ data }: { data?: NewPassword }) {
  if (data?.userPassword) return data
  throw new Error('The answer names no password')
}
