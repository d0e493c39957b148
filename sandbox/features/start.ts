import { dictionary } from '../data/dictionary.ts'
import { menuTree } from '../data/menus.ts'
import { merchantsOf, storesOf } from '../data/scope.ts'
import { api, guestApi, refuse } from '../handlers.ts'
import { table } from '../tables.ts'

/** what the check for a newer version answers; null is the newest */
export const updateNotice = table<Record<string, string> | null>('updateNotice', () => null)

/** menus that the user may see but not open, by key, with the reason */
const refusedMenus = table<Record<string, string>>('refusedMenus', () => ({}))

guestApi('/systemCode/multiSubLists', ({ p, origin }) => dictionary(p.keys, origin))
guestApi('/login/apkVersionPopup', ({ db }) => updateNotice(db) ?? undefined)
guestApi('/login/privacyPolicy', ({ origin }) => ({ agreementUrl: `${origin}/sandbox/pages/privacy` }))

api('/auth/loadAppMenuTree', ({ user, origin }) => menuTree(user, origin))
api('/common/checkClickMenu', ({ p, db, user }) => {
  const reason = refusedMenus(db)[p.menuAccess]
  if (reason) throw refuse('150110', reason)
  return { avaCustNum: merchantsOf(db, user).length, storeNum: storesOf(db, user).length }
})
