/*
 * Tells settlement's records through two older calls, one summed up by merchant and one record by
 * record. Both read their query through `asked`, so the same filters give the same records.
 * `toOld` then renames the fields, with the old name on the left of each map.
 */
import { tradersOf } from '../../data/scope.ts'
import { gm, type SignedIn } from '../../handlers.ts'
import { oldIds, oldPage, toOld } from '../../oldRows.ts'
import { settlementsOf } from '../../settlements.ts'
import { dayOf, spanOf, stampOf } from '../../time.ts'
import { rowOf, sumOf } from '../settlement/records.ts'

// Settlement's records in the older API's words.

function asked({ db, user, now, p }: SignedIn) {
  const { first, last } = spanOf(p.ORDER_TIME_S, p.ORDER_TIME_E)
  return settlementsOf(db, user, now.valueOf(), {
    custIds: oldIds(p.CUST_ID),
    statuses: oldIds(p.ORDER_STATUS),
    ways: oldIds(p.T0FLG),
    begin: dayOf(first),
    end: dayOf(last),
  })
}

gm('632005', (context) => {
  const records = asked(context)
  // Starts from `tradersOf`, so a merchant no longer bound still has its row; one without records
  // is left out.
  const rows = tradersOf(context.db, context.user).flatMap((merchant) => {
    const own = records.filter(({ custId }) => custId === merchant.custId)
    if (!own.length) return []
    return {
      ...toOld(merchant, { CUST_ID: 'custId', MERCNAME: 'refName', CHAIN_CUST_ID: 'chainCustId' }),
      ...toOld(sumOf(own), { AMTSUM: 'totalTxAmt', TFEE: 'totalTFee', LSTSUM: 'totalCount' }),
      YL_J_COST: merchant.isBind === '1' ? '0' : '1',
    }
  })
  // The totals are summed over all the records found, not over the page that is sent.
  return {
    ...oldPage('DATA', rows, context.p),
    ...toOld(sumOf(records), { TOTLE_TXAMT: 'totalTxAmt', TOTLE_TFEE: 'totalTFee', TOTLE_COUNT: 'totalCount' }),
  }
})

const names = {
  ORDER_NO: 'casOrderNo',
  CUST_ID: 'custId',
  MERCNAME: 'refName',
  CUST_TYPE: 'custType',
  ORDER_STATUS: 'settleStatus',
  TXAMT: 'txAmt',
} as const

gm('632014', (context) => {
  const records = asked(context)
  // `way` and `time` are read from the record itself, the other fields from the row that
  // settlement makes of it.
  const rows = records.map((record) => ({
    ...toOld(rowOf(context, record), names),
    PAYTYPE: record.way,
    TRAN_TYPE: '01',
    TXNTIM: stampOf(record.time),
  }))
  return {
    ...oldPage('DATA', rows, context.p),
    ...toOld(sumOf(records), { TOTLEAMT: 'totalTxAmt', TOTLETFEE: 'totalTFee', TOTLESUM: 'totalCount' }),
  }
})
