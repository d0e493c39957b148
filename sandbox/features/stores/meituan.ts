/*
 * Lists which merchants are linked, and hands out web pages on which a link is made or released.
 * Asking for a page only stores an offer under a random id and returns an address with that id.
 * The page looks the offer up and, once its button has been pressed, writes it to the link table,
 * from which the list reads the new state.
 */
import { randomUUID } from 'node:crypto'
import { menuLine } from '../../data/menus.ts'
import { custIdOf } from '../../data/merchants.ts'
import { merchantsOf } from '../../data/scope.ts'
import type { Db } from '../../data/types.ts'
import { api, page, type SignedIn } from '../../handlers.ts'
import { escaped, livePage } from '../../pages/webPages.ts'
import { table } from '../../tables.ts'
import { merchantOf } from '../merchants/profiles.ts'

menuLine('TMR_JYGJ_YXGJ', 'TMR_JYGJ_YXGJ_MTGL|美团账号关联|link|/v2/pages/workbenches/meituan/index|m')

/**
 * One shape serves both as the state of a merchant and as an offer that would become its state, so
 * an accepted offer is stored unchanged.
 */
interface Link {
  custId: string
  /** "1" linked */
  bindStatus: '0' | '1'
  /** the pages of "1" open outside the app */
  businessType: string
}

/** The first four branches of 拾光咖啡; all other merchants have never been linked. */
const meituanLinks = table<Link[]>('meituanLinks', () => [
  { custId: custIdOf('U1001', 1), bindStatus: '1', businessType: '1' },
  { custId: custIdOf('U1001', 2), bindStatus: '1', businessType: '2' },
  { custId: custIdOf('U1001', 3), bindStatus: '0', businessType: '1' },
  { custId: custIdOf('U1001', 4), bindStatus: '0', businessType: '2' },
])

// The state is filtered after the rows are built, because merchants without a link get their "0"
// only there.
api('/business/meituan/getMhtBindList', ({ db, user, p }) => {
  const rows = merchantsOf(db, user)
    .filter(({ custId }) => !p.custId || p.custId === custId)
    .map(({ custId, busName, refName }) => {
      const link = meituanLinks(db).find((one) => one.custId === custId)
      // The store number is made from the merchant's: 826440358010001 ends in 8010001 and gives
      // 178010001. Without a link this is false, and spreading it adds nothing.
      const store = link?.bindStatus === '1' && { storeId: `17${custId.slice(-7)}`, storeName: refName }
      // The order matters: the defaults for a merchant never linked come first, and an entry in
      // the table overrides them.
      return { custId, busName, businessInfoVal: '到店餐饮', bindStatus: '0', businessType: '', ...link, ...store }
    })
    .filter(({ bindStatus }) => !p.bindStatus || p.bindStatus === bindStatus)
  return page(rows, p)
})

/** What the button of each page that was handed out will make true. */
const meituanOffers = table<Record<string, Link>>('meituanOffers', () => ({}))

/**
 * The wanted state is fixed when the routes are set up; the handler it returns runs on each
 * request. The links themselves stay as they are until the page is agreed to.
 */
const offer = (bindStatus: Link['bindStatus']) => (context: SignedIn) => {
  const id = randomUUID()
  meituanOffers(context.db)[id] = { custId: merchantOf(context).custId, bindStatus, businessType: context.p.businessId }
  return `${context.origin}/sandbox/pages/meituan?id=${id}`
}
api('/business/meituan/storeMap', offer('1'))
api('/business/meituan/releaseBinding', offer('0'))

/**
 * The merchant's old entry is dropped before the new one is added, so it has one at most, however
 * often a page is agreed to.
 */
const keep = (db: Db, link: Link) =>
  meituanLinks.set(db, [...meituanLinks(db).filter(({ custId }) => custId !== link.custId), link])

livePage('meituan', ({ db, p }) => {
  // The id comes from the address. `hasOwn` keeps names that each object inherits, such as
  // "toString", from passing as an offer.
  const link = Object.hasOwn(meituanOffers(db), p.id) && meituanOffers(db)[p.id]
  if (!link) return '门店授权\n<p>链接已失效。</p>'
  const deed = link.bindStatus === '1' ? '关联' : '解除'
  // The first visit has no `agreed` and only shows the question. The button loads the same address
  // with `agreed=1` added.
  if (p.agreed) {
    keep(db, link)
    return `门店授权\n<p>已${deed}，请返回应用。</p>`
  }
  const { refName } = db.merchants.find(({ custId }) => custId === link.custId)!
  return `门店授权\n<p>${escaped(refName)}</p><button onclick="location.replace(location.href + '&agreed=1')">确认${deed}</button>`
})
