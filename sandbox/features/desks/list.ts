import { listOf } from '../../answers.ts'
import { within } from '../../data/scope.ts'
import { api, gm, page, type Fields, type SignedIn } from '../../handlers.ts'
import { oldIds, toOld } from '../../oldRows.ts'

/** The user's desks that a request asks for: by merchants, stores, number, state and search text. */
function askedDesks({ db, user }: SignedIn, p: Fields) {
  const fits = (asked: unknown, value: string) => !listOf(asked).length || listOf(asked).includes(value)
  return within(db, user, db.desks)
    .filter((desk) => fits(p.custCodeList, desk.custId) && fits(p.custStoreList, desk.storeId))
    .filter((desk) => fits(p.cashNo, desk.cashId) && fits(p.status, desk.status))
    .filter(({ cashName, cashId }) => [cashName, cashId].some((text) => text.includes(p.searchValue ?? '')))
    .map(({ cashId, cashName, status, custId, storeId, printerId, equipSns }) => ({
      ...{ cashId, cashName, status, custId, storeId, printerId, terNum: equipSns.length },
      merchantName: db.merchants.find((merchant) => merchant.custId === custId)?.refName,
      storeName: db.stores.find((store) => store.storeId === storeId)?.storeName ?? '',
    }))
}

api('/equipMerc/getEquipCashDeviceList', (context) => page(askedDesks(context, context.p), context.p))

gm('660120', (context) => ({
  GRP: askedDesks(context, { custCodeList: oldIds(context.p.CUST_ID), searchValue: context.p.SEARCH_VALUE }).map(
    (desk) => toOld(desk, { CASH_ID: 'cashId', CASH_NAME: 'cashName', BUS_NAME: 'merchantName' }),
  ),
}))
