import { dictionary } from '../data/dictionary.ts'
import { menuTree } from '../data/menus.ts'
import { merchantsOf, storesOf } from '../data/scope.ts'
import { api, guestApi, refuse } from '../handlers.ts'

guestApi('/systemCode/multiSubLists', ({ p, origin }) => dictionary(p.keys, origin))
guestApi('/login/apkVersionPopup', ({ db }) => db.updateNotice ?? undefined)
guestApi('/login/privacyPolicy', ({ origin }) => ({ agreementUrl: `${origin}/sandbox/pages/privacy` }))

const posParams: Record<string, string> = { TMRAPP_APPLY_GUDINGRUKOU: '1', RATE_DETAILS_DISPLAY: '1' }
api('/system/hyQuorxParainf/subLists', ({ p }) =>
  (p.posParaCode as string[]).map((posParaCode) => ({ posParaCode, posParaValue: posParams[posParaCode] ?? '' })),
)

api('/auth/loadAppMenuTree', ({ user, origin }) => menuTree(user, origin))
api('/common/checkClickMenu', ({ p, db, user }) => {
  const reason = db.refusedMenus[p.menuAccess]
  if (reason) throw refuse('150110', reason)
  return { avaCustNum: merchantsOf(db, user).length, storeNum: storesOf(db, user).length }
})
