/*
 * Shows merchants the records that risk control holds against them and takes their replies. Every
 * handler reaches records through `recordsOf`, which starts from the merchants the user may see,
 * so someone else's record looks as if it did not exist. The screens' status codes are worked out
 * from `state` on each request, and only a reply changes a record. Replies carry paths of files
 * uploaded beforehand.
 */
import { listOf } from '../../answers.ts'
import { merchantsOf } from '../../data/scope.ts'
import { api, page, refuse, type SignedIn } from '../../handlers.ts'
import { isSuccessful, newestFirst, yuan } from '../../ledger.ts'
import { china, timeText } from '../../time.ts'
import { address } from '../files.ts'
import { merchantOf } from '../merchants/profiles.ts'
import { proofs, riskRecords, type RiskRecord } from './records.ts'

function recordsOf({ db, user }: SignedIn, custIds: string[] = []) {
  // No ids means all of the user's merchants. Ids outside that scope simply match nothing.
  const asked = merchantsOf(db, user).filter(({ custId }) => !custIds.length || custIds.includes(custId))
  return riskRecords(db).filter((record) => asked.some(({ custId }) => custId === record.custId))
}

/**
 * Most requests name the record in `surveyId`; the detail passes its `id` instead.
 */
function recordOf(context: SignedIn, id: string = context.p.surveyId) {
  const record = recordsOf(context).find((one) => one.id === id)
  if (!record) throw refuse('150801', '违规记录不存在')
  return record
}

const deadlineOf = ({ time }: RiskRecord) => china(time).add(30, 'day')

/** What list and detail both tell. */
function told(context: SignedIn, record: RiskRecord) {
  const { id, custId, surveyType, foreignSurveyReason, measuresName, expirationMeasuresName } = record
  return {
    ...{ id, surveyType, foreignSurveyReason, measuresName, expirationMeasuresName },
    mhtCode: custId,
    mhtName: merchantOf(context, custId).refName,
    surveyDate: china(record.time).format('YYYY-MM-DD'),
    expireDate: deadlineOf(record).format('YYYY-MM-DD'),
  }
}

api('/risk/riskMhtLimit/count', (context) => {
  const records = recordsOf(context, listOf(context.p.custIds))
  const count = (state: RiskRecord['state']) => String(records.filter((record) => record.state === state).length)
  return { sum: String(records.length), replyNum: count('awaitsReply'), rejectNum: count('rejected') }
})

/** An approved record has left the list. A measure is lifted while the reply is under review. */
api('/risk/riskMhtLimit/list', (context) => {
  const rows = recordsOf(context, listOf(context.p.custIds)).flatMap((record) => {
    if (record.state === 'approved') return []
    // A record opened two days ago has 672 hours left, shown below as 28 days and 0 hours. Past
    // the deadline it stays at 0, and only then is `executeStatusExp` filled in.
    const hours = Math.max(deadlineOf(record).diff(context.now, 'hour'), 0)
    const execution = record.state === 'underReview' ? '02' : '01'
    // The list and the detail number the states differently: a rejected record is '4' here and '3'
    // in the detail. A record that needs only an acknowledgement has a code of its own here.
    const states = { awaitsReply: record.needNoReply === '1' ? '7' : '1', underReview: '2', rejected: '4' }
    return {
      ...told(context, record),
      auditStatus: states[record.state],
      executeStatusImm: execution,
      executeStatusExp: hours ? '' : execution,
      remainingTime: `${Math.floor(hours / 24)}天${hours % 24}小时`,
    }
  })
  return page(rows, context.p)
})

api('/risk/riskMhtLimit/detail', (context) => {
  const record = recordOf(context, context.p.id)
  const { state, auditReason, needNoReply, detailReason, submitMaterial, needs } = record
  return {
    ...{ ...told(context, record), auditReason, needNoReply, detailReason, submitMaterial },
    ...Object.fromEntries(proofs.map((proof) => [proof, needs.includes(proof) ? '1' : '0'])),
    appAuditStatus: { awaitsReply: '1', underReview: '2', rejected: '3', approved: '4' }[state],
  }
})

/** An acknowledgement needs no review. */
api('/risk/riskMhtLimit/reply', (context) => {
  const { db, p } = context
  const record = recordOf(context)
  // A rejected record may be answered again, and the new reply takes the place of the old. One
  // under review or approved may not.
  if (!['awaitsReply', 'rejected'].includes(record.state)) throw refuse('150802', '该记录已回复，请勿重复提交')
  if (!p.replyDesc || p.replyDesc.length > 200) throw refuse('150803', '回复说明须为1至200字')
  // A need's name leads to its field: `needCard` requires `needCardFileUrl`.
  if (record.needs.some((proof) => !p[`${proof}FileUrl`])) throw refuse('150804', '请补全所需材料')
  // Picks up every field whose name ends in "Url" or "Url" and one digit, such as `fileUrl1`, so
  // optional attachments are checked too. `flatMap` also lets a field hold a list of paths.
  const paths = Object.keys(p).flatMap((name) => (/Url\d?$/.test(name) ? p[name] : []))
  if (!paths.every((path) => db.files.some((file) => file.path === path)))
    throw refuse('150805', '材料不存在，请重新上传')
  // Nothing is written before all the checks have passed, so a refused reply leaves the record as
  // it was.
  record.reply = p
  record.state = record.needNoReply === '1' ? 'approved' : 'underReview'
})

api('/risk/riskMhtLimit/reply/detail', (context) => {
  const { reply } = recordOf(context)
  // A record that has not been answered yet gives an empty answer, not a refusal.
  if (!reply) return
  // Replies store bare paths; the full address is built from the origin of the current request. A
  // missing path stays missing.
  const shown = (name: string) => reply[name] && address(context.origin, reply[name])
  return {
    ...reply,
    ...Object.fromEntries(proofs.map((proof) => [`${proof}FileFullUrl`, shown(`${proof}FileUrl`)])),
    ...Object.fromEntries([1, 2, 3, 4].map((n) => [`imageFileUrl${n}`, shown(`imageUrl${n}`)])),
  }
})

/** The merchant's last payments before the record was opened; the payer of the first one has complained. */
api('/risk/riskMhtLimit/abnormal/transactions', (context) => {
  const { custId, time, trades } = recordOf(context)
  // Only successful payments with a payer count, which leaves out refunds, as their amounts are
  // negative.
  const before = context.db.trades.filter(
    (t) => t.custId === custId && t.time < time && t.amount > 0 && t.payer && isSuccessful(t),
  )
  const complaint = {
    tradeIpLocation: '福建省厦门市',
    tousuNick: '晴天',
    tousuPhone: '139****2046',
    tousuContent: '付款三天了还没有发货，电话也一直没人接，要求退款。',
  }
  // The record's own number sets the length, so one that is about 0 trades gives an empty list.
  // The complaint's fields go to the newest payment alone.
  return newestFirst(before)
    .slice(0, trades)
    .map((trade, i) => ({
      orderNo: trade.orderNo,
      dealAccount: trade.payer,
      dealTime: timeText(trade.time),
      orderType: trade.payWayName,
      dealMoney: yuan(trade.amount),
      discountsMoney: yuan(trade.voucher),
      dealStatus: '1',
      ...(i === 0 && complaint),
    }))
})
