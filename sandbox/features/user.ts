/*
 * Gives a signed-in user their details on the current API, and the flags alone by old code.
 */
import { accountFlags, userDetail } from '../data/userDetail.ts'
import { api, gm } from '../handlers.ts'

api('/login/getUserDetail', ({ db, user }) => ({
  ...userDetail(db, user),
  oldJsonString: JSON.stringify(accountFlags(db, user)),
}))

gm('610024', ({ db, user }) => accountFlags(db, user))
