import { merchantsOf } from '../data/scope.ts'
import { api, gm, refuse } from '../handlers.ts'

/** Mall orders that can be written off, by what their code says. */
const mallOrders: Record<string, object> = {
  '880020260001': { order_no: 'M20260001', order_type: '0' },
  '880020260002': { order_no: 'M20260002', order_type: '2' },
}

gm('608006', ({ p }) => {
  const order = mallOrders[p.BASE_STR]
  if (!order) return refuse('123987', '核销码无效或已核销', { SHOW_TYPE: '002' })
  return { SHOW_TYPE: '002', NEW_MARKET_RESULT: JSON.stringify(order) }
})

gm('630140', ({ origin }) => ({ H5URL: `${origin}/sandbox/pages/pictures?source=app` }))
gm('646007', ({ p, origin }) => ({ URL: `${origin}/sandbox/pages/ordering?custId=${p.CUST_ID}` }))

/** Merchants without a chain have opened the partner's app. */
api('/business/payFly/openCount', ({ p, db, user }) => {
  const isOpen = merchantsOf(db, user).some((merchant) => merchant.custId === p.custId && !merchant.chainCustId)
  return isOpen ? { count: '1', scheme: `payfly://merchant/home?custId=${p.custId}` } : { count: '0' }
})

/** Links that a message does not carry itself. */
api('/activity/pageUrl', ({ p, origin }) => ({ url: p.name ? `${origin}/sandbox/pages/${p.name}` : '' }))
