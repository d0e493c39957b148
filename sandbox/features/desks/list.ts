/*
 * Shows the desks a user can reach, the details of one desk and the merchants to choose from for a
 * new one. Both desk lists go through askedDesks, which filters first and then adds names, the
 * number of devices and the start of the running shift. That start is read without a check, so
 * each desk needs an entry in the shift table.
 */
import { listOf } from '../../answers.ts'
import { cashiersOf } from '../../data/desks.ts'
import { merchantsOf } from '../../data/scope.ts'
import { api, gm, page, type Fields, type SignedIn } from '../../handlers.ts'
import { oldIds, oldPage, toOld } from '../../oldRows.ts'
import { timeText } from '../../time.ts'
import { deskOf, desksOf, devicesAt, holds, storeNameOf, terNumOf } from './records.ts'
import { oldKindOf } from './links.ts'
import { runningShift } from './shifts.ts'

/** The user's desks that a request asks for: by merchants, stores, number, state and search text. */
function askedDesks(context: SignedIn, p: Fields) {
  const { db } = context
  // A criterion that names nothing lets every desk through; one that names two stores passes the
  // desks of either.
  const fits = (asked: unknown, value: string) => !listOf(asked).length || listOf(asked).includes(value)
  // The criteria all have to hold. An allStoreFlag of '1' drops desks that belong to the merchant
  // itself and to no store.
  return desksOf(context)
    .filter((desk) => fits(p.custCodeList, desk.custId) && fits(p.custStoreList, desk.storeId))
    .filter((desk) => fits(p.cashNo, desk.cashId) && fits(p.status, desk.status))
    .filter((desk) => (p.allStoreFlag !== '1' || desk.storeId) && holds(p.searchValue, desk.cashName, desk.cashId))
    .map((desk) => {
      const { cashId, cashName, status, custId, storeId, printerId } = desk
      return {
        ...{ cashId, cashName, status, custId, storeId, printerId },
        merchantName: db.merchants.find((merchant) => merchant.custId === custId)?.refName,
        storeName: storeNameOf(db, desk),
        terNum: String(terNumOf(db, desk)),
        startTime: timeText(runningShift(db, desk).start),
      }
    })
}

api('/equipMerc/getEquipCashDeviceList', (context) => page(askedDesks(context, context.p), context.p))

// 'ALL' asks for the desks of all stores and is passed on as allStoreFlag. This needs oldIds to
// yield nothing for 'ALL', as custStoreList would otherwise match no desk. The answer is not cut
// into pages.
gm('660120', (context) => {
  const { CUST_ID, STORE_ID, SEARCH_VALUE } = context.p
  const desks = askedDesks(context, {
    custCodeList: oldIds(CUST_ID),
    custStoreList: oldIds(STORE_ID),
    allStoreFlag: STORE_ID === 'ALL' ? '1' : '',
    searchValue: SEARCH_VALUE,
  })
  const GRP = desks.map((desk) => ({
    ...toOld(desk, { CASH_ID: 'cashId', CASH_NAME: 'cashName', STATUS: 'status', CUST_ID: 'custId' }),
    ...toOld(desk, { BUS_NAME: 'merchantName', STORE_ID: 'storeId', STORE_NAME: 'storeName' }),
  }))
  // Without a match the field GRP is absent, not an empty list.
  return GRP.length ? { GRP } : {}
})

gm('660123', (context) => {
  const { db, p } = context
  // The fallback matters: an undefined argument would make deskOf read cashNo from the request
  // instead.
  const desk = deskOf(context, p.CASH_ID ?? '')
  const cashiers = cashiersOf(db, desk)
  // TER_NUM can be larger than TER_LIST is long, since it also counts plates: one printer with
  // three plates gives '4' and a single entry. The cashiers are all who belong to the desk, not
  // just its chosen clerks.
  return {
    ...toOld(desk, { STATUS: 'status', PRINTER_ID: 'printerId', STORE_ID: 'storeId' }),
    STORE_NAME: storeNameOf(db, desk),
    TER_NUM: String(terNumOf(db, desk)),
    TER_LIST: devicesAt(db, desk).map((one) => ({
      ...toOld(one, { TER_NO: 'equipSn', TER_NAME: 'equipName' }),
      TER_TYPE: oldKindOf(one),
    })),
    CASHIER_NUM: String(cashiers.length),
    CASHIER_LIST: cashiers.map((one) =>
      toOld(one, { WAITER_ID: 'loginName', WAITER_NAME: 'userName', ROLE_TYPE: 'adminType' }),
    ),
  }
})

/** The merchants that a desk can belong to. */
gm('660125', ({ db, user, p }) => {
  // The text may be part of the merchant's name or of its number.
  const rows = merchantsOf(db, user)
    .filter(({ refName, custId }) => holds(p.SEARCH_VALUE, refName, custId))
    .map((one) => toOld(one, { CUST_ID: 'custId', REF_NAME: 'refName', CHAIN_CUST_ID: 'chainCustId' }))
  return oldPage('GRP', rows, p)
})
