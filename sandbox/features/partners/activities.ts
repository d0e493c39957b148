/*
 * Seeds reward activities from pipe-separated lines, lists them for one merchant and lets a reward
 * be received once. Both endpoints read through the same per-merchant filter, so a request for a
 * merchant that the user does not work for is refused before any activity is looked at. Receiving
 * a reward changes the row in the shared table and adds a grant to the bonus table, which is how
 * the bonus balance grows.
 */
import { idOf } from '../../data/seeds.ts'
import { api, refuse, type SignedIn } from '../../handlers.ts'
import { yuan } from '../../ledger.ts'
import { table } from '../../tables.ts'
import type { Moment } from '../../time.ts'
import { grants } from './bonus.ts'
import { ownMerchant } from './merchants.ts'

/**
 * merchant | name | yuan | state | whether its reward can be received | its months: 1 passed, 2 failed, 0 under way, . ahead
 */
const lines = `
拾光咖啡南山店|新装终端首季达标奖|200|2|1|111
拾光咖啡南山店|扫码交易连续达标奖|120|1|0|10..
拾光咖啡南山店|开业首月激励|88|2|2|1
拾光咖啡南山店|年末冲刺激励|300|3|3|122
拾光咖啡南山店|春季焕新激励（第二期，限智能终端与音箱台牌参加）|60|0|0|
林记肠粉|新装终端首季达标奖|100|2|1|111`

/** The line after a month: green once it is passed, dashed while it is undecided. */
const lineTypes: Record<string, string> = { 1: '0', 0: '1', 2: '2', '.': '3' }

/**
 * One node for each character, dated month by month from the start. A month ahead has the same
 * status as one under way, "0"; only the line type tells them apart.
 */
function nodesOf(months: string, start: Moment) {
  return [...months].map((month, i) => ({
    nodeName: `第${i + 1}个月`,
    nodeStatus: month === '.' ? '0' : month,
    assessDateS: start.add(i, 'month').format('YYYY-MM-DD'),
    lindType: lineTypes[month],
    ...(month === '2' && { assessAmt: '30000.00', txnAmt: '18650.50', stdStatusDesc: '当月交易金额未达到考核金额' }),
  }))
}

const activities = table('activities', (db, now) =>
  lines
    .trim()
    .split('\n')
    .map((line, i) => {
      const [merchant = '', activityName = '', amount, activityStatus, receiveStatus, months = ''] = line.split('|')
      const custId = idOf(db, merchant)
      // Goes back by the number of decided months, so that the one under way begins now: "111"
      // starts three months ago, "10.." one month ago. Without any months the -1 puts the start a
      // month ahead.
      const start = now.subtract(months ? months.replace(/[0.]/g, '').length : -1, 'month')
      return {
        custId,
        activityId: `HD${2601 + i}`,
        activityName,
        sn: db.devices.find((device) => device.custId === custId && device.kind === 'terminal')?.equipSn,
        activityAmount: yuan(Number(amount) * 100),
        expectFee: '0%',
        activityDesc: '考核期内每月交易满30000元即可领取',
        activityStartTime: start.format('YYYY年MM月DD日'),
        activityStatus,
        receiveStatus,
        activityNodeList: nodesOf(months, start),
      }
    }),
)

function activitiesOf(context: SignedIn) {
  const { custId } = ownMerchant(context, context.p.merId)
  return activities(context.db).filter((activity) => activity.custId === custId)
}

api('/policy/activity/list', activitiesOf)

api('/policy/activity/bonusReceive', (context) => {
  const { db, p, now } = context
  const activity = activitiesOf(context).find(({ activityId, sn }) => activityId === p.activityId && sn === p.sn)
  // An unknown activity or a wrong device number ends here too, with the same answer.
  if (activity?.receiveStatus !== '1') throw refuse('152802', '该奖励已领取或暂不可领取')
  // Must change together with the grant below: this state is what refuses a second request.
  activity.receiveStatus = '2'
  const { custId, activityName, activityAmount } = activity
  // The amount is text in yuan by now, while grants are in fen: 200 yuan goes in as 20000.
  grants(db).push({ custId, title: activityName, amount: Math.round(Number(activityAmount) * 100), time: +now })
})
