/*
 * Answers a trade filter with its totals and days, and fills the pickers from which such a filter
 * is put together: devices, kinds of device and staff. Both APIs get their devices from `takers`,
 * and the kinds are drawn from those same devices, so a picker offers no kind that the user lacks.
 * The `gm` answers carry the same data under the older field names.
 */
import { deviceKinds } from '../data/devices.ts'
import { merchantsOf } from '../data/scope.ts'
import { api, gm, page, type Fields, type SignedIn } from '../handlers.ts'
import { cutText, daySums, sumOf, tradesFor } from '../ledger.ts'
import { oldIds, oldPage, toOld } from '../oldRows.ts'
import { askedDevices, deviceRow } from './devices/records.ts'
import { merchantNames, staffOf } from './staff/records.ts'

/** What a filter finds: the totals, and all its business days at once. */
api('/core/appTrade/getDailyTradeWaterSumList', ({ db, user, p }) => {
  const { trades, cutHour } = tradesFor(db, user, p)
  // who asks without a scope reads no cut hour
  const hour = p.searchType ? cutHour : 0
  // With no trades the days are null, not an empty list, while the totals are still filled in.
  const days = trades.length ? daySums(trades, hour) : null
  // A cut hour of 0 means plain calendar days and gives "1"; a merchant cut at 5 gives "0" and the
  // text "05".
  return { ...sumOf(trades), isScSum: hour ? '0' : '1', scTime: cutText(hour), multiMrchTradeDaySumVoList: days }
})

/** The devices that take payments. */
const takers = (context: SignedIn, p: Fields) =>
  askedDevices(context, { ...p, equipType: ['2', '3'] })
    .filter(({ kind }) => !p.terTypeName || deviceKinds[kind].terTypeName === p.terTypeName)
    .map((device) => deviceRow(context.db, device))

/** The kinds of them that the user has. */
function kindsOf(context: SignedIn) {
  // The map keeps one entry per type, however many devices share it. The empty filter makes the
  // kinds independent of what the request asks for.
  const names = new Map(takers(context, {}).map(({ terType, terTypeName }) => [terType, terTypeName]))
  return [...names].map(([terType, terTypeName]) => ({ terType, terTypeName }))
}

api('/equipMerc/queryMercEquipInfoList', (context) => page(takers(context, context.p), context.p))
api('/equipMerc/queryEquipTerTypeList', (context) => page(kindsOf(context), context.p))

// The devices are those of the named merchants, but the kinds beside them cover all that the user
// has. In each `toOld` map the key is the old name and the value is the field it is read from.
gm('610033', (context) => ({
  DATA: takers(context, { custCodeList: oldIds(context.p.CUST_ID) }).map((device) =>
    toOld(device, { TER_SN: 'equipSn', TER_NAME: 'equipName', TER_CODE: 'terCode', SN_NAME: 'terTypeName' }),
  ),
  TER_DATA: kindsOf(context).map((kind) => toOld(kind, { CODE: 'terType', TEXT: 'terTypeName' })),
}))

/** The staff of the named merchants, or of all. */
gm('637002', ({ db, user, p }) => {
  const named = oldIds(p.QUERY_CUST_IDS)
  // One named merchant in common is enough to keep a person, and with none named all stay. The
  // search text may be part of either the name or the login.
  const rows = staffOf(db, user)
    .filter((staff) => !named.length || merchantsOf(db, staff).some(({ custId }) => named.includes(custId)))
    .filter(({ userName, loginName }) => [userName, loginName].some((text) => text.includes(p.QUERY_CONDITION ?? '')))
    .map((staff) => ({
      ...toOld(staff, { WAITER_LOGIN: 'loginName', WAITER_NAME: 'userName', ROLE_TYPE: 'adminType' }),
      CUST_INFO: merchantNames(db, user, staff),
    }))
  return oldPage('WAITER_GRP', rows, p)
})
