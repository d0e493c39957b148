import { merchantsOf, storesOf } from '../data/scope.ts'
import type { Db, User } from '../data/types.ts'
import { api, gm, page, type Fields } from '../handlers.ts'
import { oldPage, toOld } from '../oldRows.ts'

const holds = (search: unknown, ...texts: string[]) => texts.some((text) => text.includes(String(search ?? '')))

const found = (db: Db, user: User, search: unknown) =>
  merchantsOf(db, user).filter(({ refName, custId }) => holds(search, refName, custId))

api('/mhtmanger/queryAppMerchantList', ({ db, user, p }) =>
  page(
    found(db, user, p.keyword).filter(({ custPlatType }) => !p.custPlatType || p.custPlatType === custPlatType),
    p,
  ),
)

api('/business/invoice/invoiceCommodityDetail/listCusts', ({ db, user, p }) =>
  page(
    found(db, user, p.keyword).filter((merchant) => merchant.isFuelStation),
    p,
  ),
)

api('/merchantStore/queryStoreList', ({ db, user, p }) => {
  const rows = storesOf(db, user).map((store) => {
    const { refName, busName } = db.merchants.find(({ custId }) => custId === store.custId)!
    return { ...store, refName, busName }
  })
  return page(
    rows.filter((row) => holds(p.merchantStoreKeyword, row.storeName, row.storeId, row.refName)),
    p,
  )
})

const names = { CUST_ID: 'custId', REF_NAME: 'refName', BUS_NAME: 'busName', CHAIN_CUST_ID: 'chainCustId' } as const
const oldRows = (db: Db, user: User, p: Fields) =>
  found(db, user, p.QUERY_VALUE ?? p.SERCH_VALUE).map((merchant) => toOld(merchant, names))

gm('699003', ({ db, user, p }) => {
  const rows = oldRows(db, user, p)
  return { DATA: oldPage('DATA', rows, p).DATA, COUNTCUST: String(rows.length) }
})
for (const code of ['634001', '670045']) gm(code, ({ db, user, p }) => oldPage('GRP', oldRows(db, user, p), p))
for (const code of ['680005', '630237', '630028'])
  gm(code, ({ db, user, p }) => oldPage('DATA', oldRows(db, user, p), p))
