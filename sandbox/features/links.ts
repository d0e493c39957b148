import { merchantsOf } from '../data/scope.ts'
import { api, gm } from '../handlers.ts'

gm('630140', ({ origin }) => ({ H5URL: `${origin}/sandbox/pages/pictures?source=app` }))
gm('646007', ({ p, origin }) => ({ URL: `${origin}/sandbox/pages/ordering?custId=${p.CUST_ID}` }))

/** Merchants without a chain have opened the partner's app. */
api('/business/payFly/openCount', ({ p, db, user }) => {
  const isOpen = merchantsOf(db, user).some((merchant) => merchant.custId === p.custId && !merchant.chainCustId)
  return isOpen ? { count: '1', scheme: `payfly://merchant/home?custId=${p.custId}` } : { count: '0' }
})

/** Links that a message does not carry itself. */
api('/activity/pageUrl', ({ p, origin }) => ({ url: p.name ? `${origin}/sandbox/pages/${p.name}` : '' }))
