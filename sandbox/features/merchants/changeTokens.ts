import { randomUUID } from 'node:crypto'
import type { Db, User } from '../../data/types.ts'
import { api, refuse, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { merchantOf, mustBeOwner } from './profiles.ts'

const changeTokens = table<{ token: string; custId: string; userId: string; isSpent: boolean }[]>(
  'changeTokens',
  () => [],
)

/** With an empty `custId`: for a merchant that is yet to be made. */
export function issueToken({ db, user }: SignedIn, custId: string) {
  const token = randomUUID()
  changeTokens(db).push({ token, custId, userId: user.userId, isSpent: false })
  return { incomingToken: token }
}

api('/mhtmanger/updatePreCheck', (context) => {
  mustBeOwner(context)
  const { custId, usrStatus } = merchantOf(context)
  if (usrStatus === '1') throw refuse('150004', '商户信息审核中，不可修改')
  return issueToken(context, custId)
})

const outdated = () => refuse('150005', '页面已失效，请返回后重新进入')

/** One of the user's own, spent or not. */
export function tokenOf({ db, user }: SignedIn, text: string) {
  const given = changeTokens(db).find(({ token, userId }) => token === text && userId === user.userId)
  if (!given) throw outdated()
  return given
}

/** A token serves one change of its merchant: spend it once nothing else stands in the way. */
export function spendToken(context: SignedIn, { incomingToken, custId } = context.p) {
  const given = tokenOf(context, incomingToken)
  if (given.custId !== custId || given.isSpent) throw outdated()
  given.isSpent = true
}

/** The number of the merchant that the user was last about to change; "" while he applies for a new one. */
export const lastChecked = (db: Db, user: User) =>
  changeTokens(db).findLast(({ userId }) => userId === user.userId)?.custId
