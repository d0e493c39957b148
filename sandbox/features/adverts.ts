import { api } from '../handlers.ts'

/** The home page's adverts by position, with the sandbox's address in place of "~". */
api('/appAdvertApi/homePageAdvert', ({ user, db, origin }) => {
  const seen = Object.entries(db.adverts).map(([position, adverts]) => [
    position,
    adverts.filter(({ account = user.loginName }) => account === user.loginName),
  ])
  return JSON.parse(JSON.stringify(Object.fromEntries(seen)).replaceAll('"~/', `"${origin}/sandbox/`))
})

api('/appAdvertApi/openAppAdvert', ({ db }) => db.splash)

/** What pops up on the home page of one merchant or store, and of all. */
api('/system/popover/unifyPopup', ({ db }) => db.popups)
api('/system/popover/unifyMultiPopup', ({ db }) => db.popups)

/** The partner's page for a banner; its popup shows with "0" only. */
api('/business/clueAli/promotionQuery', ({ origin }) => ({ popUrl: `${origin}/sandbox/pages/partner?from=banner` }))
api('/business/clueAli/indirectQuery', () => ({ show: '1' }))
