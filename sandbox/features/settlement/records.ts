/*
 * Answers queries about settlements: totals, sums by merchant and by day, the list, and one record
 * in detail. Every handler starts from `asked`, so the same filter gives sums and rows over the
 * same records. `sumOf` and `rowOf` then shape the answers, turning amounts into yuan text only
 * after the adding is done. A record's status is worked out from the current time, so it can
 * change between two requests.
 */
import { dictionaryGroups } from '../../data/dictionary.ts'
import { menuLine } from '../../data/menus.ts'
import { tradersOf } from '../../data/scope.ts'
import { total } from '../../data/trades.ts'
import { api, page, refuse, type SignedIn } from '../../handlers.ts'
import { yuan } from '../../ledger.ts'
import { settlementsOf, settleWays, statusOf, type Settlement } from '../../settlements.ts'
import { dayOf, timeText } from '../../time.ts'
import { maskedAccount } from './terms.ts'

menuLine(
  'TMR_JYGJ_ZJGL',
  'TMR_JYGJ_ZJGL_TXJL|提现记录|tools/history|/v2/pages/workbenches/books/withdrawal/recordListView|m',
)

// The ways come from an array because the integer-like keys of an object are iterated in ascending
// order, which would put 0 before 1.
dictionaryGroups({
  MHT_SETTLE_WAY: ([1, 0, 2, 3, 8] as const).map((way) => `${way}|${settleWays[way]}`).join('\n'),
  MHT_SETTLE_STATUS: `
    1|提现成功
    2|提现失败
    0|提现中
    13|存在冻结`,
})

const asked = ({ db, user, now, p }: SignedIn) =>
  settlementsOf(db, user, now.valueOf(), {
    custIds: p.custIdList,
    statuses: p.settleStatusList,
    ways: p.settleWayList,
    begin: p.actDatBegin,
    end: p.actDatEnd,
  })

export const sumOf = (records: Settlement[]) => ({
  totalTxAmt: yuan(total(records.map(({ amount }) => amount))),
  totalTFee: yuan(total(records.map(({ fee }) => fee))),
  totalCount: String(records.length),
})

/**
 * The `!` relies on every settlement naming a merchant that is in the table; `rowOf` would fail on
 * destructuring otherwise.
 */
const merchantOf = ({ db }: SignedIn, { custId }: Settlement) => db.merchants.find((m) => m.custId === custId)!

export function rowOf(context: SignedIn, record: Settlement) {
  const { custId, refName, busName } = merchantOf(context, record)
  return {
    ...{ custId, refName, busName },
    casOrderNo: record.casOrderNo,
    custType: record.parts ? '02' : '00',
    settleWayDesc: settleWays[record.way],
    settleStatus: statusOf(record, context.now.valueOf()),
    txAmt: yuan(record.amount),
    actDat: timeText(record.time),
  }
}

api('/core/appSettle/settleTotal', (context) => sumOf(asked(context)))

api('/core/appSettle/getPeriodEachMrchSettleSumList', (context) => {
  const records = asked(context)
  const rows = tradersOf(context.db, context.user).flatMap(({ custId, refName, busName, chainCustId, scTime }) => {
    const own = records.filter((record) => record.custId === custId)
    const isScCust = scTime === '00' ? '1' : '0'
    // `flatMap` drops the empty array, so merchants without a matching settlement get no row.
    return own.length ? { custId, refName, busName, chainCustId, isScCust, scTime, ...sumOf(own) } : []
  })
  return page(rows, context.p)
})

api('/core/appSettle/getDailyEachMrchSettleSumList', (context) => {
  const records = asked(context)
  // A Set keeps the order of first appearance, so the days follow the order of the records, and a
  // day without records is left out.
  const days = new Set(records.map(({ time }) => dayOf(time)))
  return [...days].map((actDat) => ({ actDat, ...sumOf(records.filter(({ time }) => dayOf(time) === actDat)) }))
})

api('/core/appSettle/getSettleList', (context) =>
  page(
    asked(context).map((record) => rowOf(context, record)),
    context.p,
  ),
)

api('/core/appSettle/geSettleDetail', (context) => {
  // The search runs within the filtered records: a right number with dates that exclude it is
  // refused too.
  const record = asked(context).find(({ casOrderNo }) => casOrderNo === context.p.casOrderNo)
  if (!record) throw refuse('150540', '未查询到该笔结算记录')
  // A missing `frozen` or `writtenOff` counts as 0, so the net amount is always a number: 100000
  // fen with a fee of 100 gives 99900, shown as 999.00. A failed settlement ("2") pays out
  // nothing.
  const { amount, fee, outcome, frozen = 0, writtenOff = 0, parts } = record
  const { bankName, accountNo } = merchantOf(context, record).account
  return {
    ...rowOf(context, record),
    ...record.error,
    bankName,
    bankPayAcNo: maskedAccount(accountNo),
    netrAmt: yuan(outcome === '2' ? 0 : amount - fee - frozen - writtenOff),
    tFee: yuan(fee),
    freezeState: frozen ? '1' : '0',
    freezeAmount: yuan(frozen),
    writeOffState: writtenOff ? '1' : '0',
    writeOffAmount: yuan(writtenOff),
    isAllFreeze: frozen + writtenOff === amount ? '1' : '0',
    totalFzAmt: parts ? yuan(total(parts.map((part) => part.amount))) : null,
    fzDetailList: parts?.map(({ amount, ...part }) => ({ ...part, fzAmt: yuan(amount) })) ?? null,
  }
})
