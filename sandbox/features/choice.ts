/*
 * Answers the lists from which a user picks a merchant or a store, for the newer API and for the
 * older codes. Each starts from what the user may see, narrows it by a search and cuts out a page
 * at the end. Merchants pass through `found`, which also removes their settlement account, so new
 * lists should take them from there. The older codes share `oldRows` and differ mainly in the name
 * under which the list is sent.
 */
import { merchantsOf, storesOf, unboundMerchantsOf } from '../data/scope.ts'
import type { Db, Merchant, User } from '../data/types.ts'
import { api, gm, page, type Fields } from '../handlers.ts'
import { oldPage, toOld } from '../oldRows.ts'
import { hasReserve } from './partners/reserve.ts'

/**
 * A missing search becomes empty text, which every text contains, so it finds everything. One
 * matching text is enough, and case counts.
 */
const holds = (search: unknown, ...texts: string[]) => texts.some((text) => text.includes(String(search ?? '')))

/** The merchants that a search finds, as lists tell them: without their settlement account. */
const found = (merchants: Merchant[], search: unknown) =>
  merchants.filter(({ refName, custId }) => holds(search, refName, custId)).map(({ account: _, ...row }) => row)

/** Licence by licence, those without one last; the search looks at the licence too. */
const foundByLicence = (merchants: Merchant[], search: unknown) =>
  found(merchants, '')
    .filter(({ refName, custId, busName, busNo }) => holds(search, refName, custId, busName, busNo))
    .sort((a, b) => Number(!a.busNo) - Number(!b.busNo) || a.busNo.localeCompare(b.busNo))

api('/mhtmanger/queryAppMerchantList', ({ db, user, p }) => {
  // Only "0" asks for the unbound merchants; anything else, or nothing, gives the bound ones.
  const merchants = p.isBind === '0' ? unboundMerchantsOf(db, user) : merchantsOf(db, user)
  return page(
    (p.sortType === '1' ? foundByLicence : found)(merchants, p.keyword).filter(
      ({ custPlatType }) => !p.custPlatType || p.custPlatType === custPlatType,
    ),
    p,
  )
})

api('/business/invoice/invoiceCommodityDetail/listCusts', ({ db, user, p }) =>
  page(
    found(merchantsOf(db, user), p.keyword).filter((merchant) => merchant.isFuelStation),
    p,
  ),
)

/** Merchant by merchant. `keyword` looks at the store alone, `merchantStoreKeyword` at its merchant's name too. */
api('/merchantStore/queryStoreList', ({ db, user, p }) => {
  // Takes one id, a list or both, and drops what is empty: `custId` "A" with `custIds` ["B", ""]
  // gives ["A", "B"]. With none left, no merchant is filtered out.
  const named: string[] = [p.custId, p.custIds].flat().filter(Boolean)
  const stores = storesOf(db, user, p.storeStatus || '0')
  // Going through the merchants first sets the order of the rows and lends each store its
  // merchant's names.
  const rows = merchantsOf(db, user)
    .filter(({ custId }) => !named.length || named.includes(custId))
    .flatMap(({ custId, refName, busName, chainCustId }) =>
      stores.filter((store) => store.custId === custId).map((store) => ({ ...store, refName, busName, chainCustId })),
    )
    .filter(({ storeName, storeId }) => holds(p.keyword, storeName, storeId))
    .filter(({ storeName, storeId, refName }) => holds(p.merchantStoreKeyword, storeName, storeId, refName))
  return page(rows, p)
})

const names = { CUST_ID: 'custId', REF_NAME: 'refName', BUS_NAME: 'busName', CHAIN_CUST_ID: 'chainCustId' } as const
/**
 * `??` passes over a missing `QUERY_VALUE` only; an empty one still counts and finds all.
 */
const oldRows = (db: Db, user: User, p: Fields) =>
  found(merchantsOf(db, user), p.QUERY_VALUE ?? p.SERCH_VALUE).map((merchant) => toOld(merchant, names))

gm('699003', ({ db, user, p }) => {
  const rows = oldRows(db, user, p)
  // The count is of all rows found, while `DATA` holds one page of them.
  return { DATA: oldPage('DATA', rows, p).DATA, COUNTCUST: String(rows.length) }
})
for (const code of ['634001', '670045']) gm(code, ({ db, user, p }) => oldPage('GRP', oldRows(db, user, p), p))
for (const code of ['630237', '630028']) gm(code, ({ db, user, p }) => oldPage('DATA', oldRows(db, user, p), p))

/** Type "6": those with a reserve fund. */
gm('680005', ({ db, user, p }) => {
  // Any other type leaves the list whole.
  const rows = oldRows(db, user, p).filter(({ CUST_ID }) => p.TYPE !== '6' || hasReserve(db, String(CUST_ID)))
  return oldPage('DATA', rows, p)
})
