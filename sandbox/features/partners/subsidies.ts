/*
 * Seeds subsidy activities and serves a list and a detail of them. Each line becomes one activity
 * whose dates and used amounts follow from its state, so that they fit the day on which the
 * sandbox runs. The list covers all of the user's merchants or those asked for; the detail needs
 * the merchant and the activity to match.
 */
import { listOf } from '../../answers.ts'
import { merchantsOf } from '../../data/scope.ts'
import { idOf } from '../../data/seeds.ts'
import { api, page, refuse } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { ownMerchant } from './merchants.ts'

/** merchant | state | 1: a bank's | the quotas of subsidy and of trade, in all, then for a month */
const lines = [
  '拾光咖啡南山店|0||5000|1200000|500|100000',
  '拾光咖啡南山店|0|1|8000|2000000|1000|200000',
  '拾光咖啡南山店|2||3000|||',
  '拾光咖啡南山店|1||2000|500000||',
  '拾光咖啡福田店|0||99999999|99999999|5000|',
  '拾光咖啡科技园店|0|1||||',
  '金源珠宝|0||1234567.5|99999999||',
  '林记肠粉|0||1000|300000|200|60000',
  '林记肠粉|1|1|600||600|',
  ...[...'一二三四五六七八'].map((n) => `好邻居便利${n}店|0||1000|||`),
]

/** By state: the months from now to its beginning, and how much of its quotas is used. */
const stages: Record<string, [months: number, share: number]> = { 0: [-2, 0.36], 2: [1, 0], 1: [-9, 1] }

const subsidies = table('subsidies', (db, now) =>
  lines.map((line, i) => {
    // A quota that is left out is an empty text and stays one in the answer, which keeps it apart
    // from a quota of zero.
    const [refName = '', btStatus = '', bank, total = '', totalTrade = '', month = '', monthTrade = ''] =
      line.split('|')
    // Every line needs a state that has a stage, or this fails.
    const [months, share] = stages[btStatus]!
    // A running activity has used 36%: 1800.00 of 5000, which leaves 3200.00 usable. Quotas count
    // up to two million only, so 99999999 gives 720000.00.
    const used = (quota: string) => quota && (Math.min(Number(quota), 2_000_000) * share).toFixed(2)
    // An activity lasts six calendar months. One in state "0" began two months ago, one in state
    // "2" begins next month, and one in state "1" began nine months ago and ended four months ago.
    const begin = now.add(months, 'month').startOf('month')
    // The monthly figures belong to the current month while the activity runs, otherwise to its
    // first month.
    const counted = btStatus === '0' ? now : begin
    const time = 'YYYY-MM-DD HH:mm:ss'
    return {
      custId: idOf(db, refName),
      refName,
      btId: `BT${260001 + i}`,
      period: '1',
      isBankSubsidy: bank || '0',
      btStatus,
      discountFlag: ['1', '2', '11'][i % 3],
      beginDate: begin.format(time),
      endDate: begin.add(5, 'month').endOf('month').format(time),
      totalSubsidy: total,
      subTotalSubsidy: used(total),
      txamtTotalSubsidy: totalTrade,
      subTotalTxamt: used(totalTrade),
      monthTotalSubsidy: month,
      subMonthTotalSubsidy: used(month),
      txamtMonthSubsidy: monthTrade,
      subMonthTxamt: used(monthTrade),
      usableQuota: total && (Number(total) - Number(used(total))).toFixed(2),
      monthStatTime: counted.startOf('month').format(time),
      monthEndTime: counted.endOf('month').format(time),
    }
  }),
)

/** Those that run on any of the days asked for. */
api('/policy/appSubsidy/getSubsidyList', ({ db, user, p }) => {
  // An empty list asks for all of the user's merchants. Naming a foreign one gains nothing, as the
  // user's own are checked as well.
  const asked = listOf(p.custIdList)
  const ids = merchantsOf(db, user).map(({ custId }) => custId)
  // Dates are compared as text, which works because they run from year to second. The beginning is
  // cut to its day, or an activity that begins on the last day asked for would be left out. The
  // state must match exactly, so a request without one finds nothing.
  const rows = subsidies(db)
    .filter(
      ({ custId, btStatus }) =>
        ids.includes(custId) && (!asked.length || asked.includes(custId)) && btStatus === p.btStatus,
    )
    .filter(
      ({ beginDate, endDate }) => endDate >= (p.beginDate ?? '') && (!p.endDate || beginDate.slice(0, 10) <= p.endDate),
    )
  return page(rows, p)
})

/** Every activity has the same terms; the channels that are not named have none. */
const terms = {
  ...{ qcodeMin: '1', qcodeMax: '1000', subsidyRateQrcode: '0' },
  ...{ wxStatus: '0', openIdQcodeMax: '3', wxMaxCustNum: '2000', wxActIdMax: '100000' },
  ...{ zfbMin: '1', zfbMax: '1000', subsidyRateZfb: '50' },
  ...{ zfbStatus: '0', openIdZfbMax: '0', zfbMaxCustNum: '2000', zfbActIdMax: '100000' },
  ...{ un2Mind: '10', un2Maxd: '1000', subsidyRateUn2d: '60' },
  ...{ un2Statusd: '0', openIdUn2Maxd: '5', un2MaxCustNumd: '500', un2ActIdMaxd: '20000' },
  ...{ posMin: '100', posMax: '1000000', posSubsidyRate: '80' },
  ...{ posStatus: '1', posOpenIdMax: '2', posMaxCustNum: '300', posActIdMax: '9000' },
}

api('/policy/appSubsidy/getSubsidyDetail', (context) => {
  const { custId } = ownMerchant(context, context.p.custId)
  // Both must match: the activity of another merchant is answered like one that does not exist.
  const isThere = subsidies(context.db).some((one) => one.custId === custId && one.btId === context.p.btId)
  return isThere ? terms : refuse('152803', '补贴活动不存在')
})
