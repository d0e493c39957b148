import { randomUUID } from 'node:crypto'
import type { Db, User } from '../../data/types.ts'
import { api, refuse, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { merchantOf, mustBeOwner } from './profiles.ts'

const changeTokens = table<{ token: string; custId: string; userId: string; isSpent: boolean }[]>(
  'changeTokens',
  () => [],
)

api('/mhtmanger/updatePreCheck', (context) => {
  mustBeOwner(context)
  const { custId, usrStatus } = merchantOf(context)
  if (usrStatus === '1') throw refuse('150004', '商户信息审核中，不可修改')
  const token = randomUUID()
  changeTokens(context.db).push({ token, custId, userId: context.user.userId, isSpent: false })
  return { incomingToken: token }
})

/** A token serves one change of its merchant: spend it once nothing else stands in the way. */
export function spendToken({ db, p }: SignedIn) {
  const given = changeTokens(db).find(({ token, custId }) => token === p.incomingToken && custId === p.custId)
  if (!given || given.isSpent) throw refuse('150005', '页面已失效，请返回后重新进入')
  given.isSpent = true
}

/** The number of the merchant that the user was last about to change. */
export const lastChecked = (db: Db, user: User) =>
  changeTokens(db).findLast(({ userId }) => userId === user.userId)?.custId
