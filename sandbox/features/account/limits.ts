/*
 * Shows a merchant's limits and takes applications to raise them, either with amounts and a reason
 * or with a proof of identity that doubles what can be collected. Both ways end in
 * `enterApplication`; no limit is written here, as those in force are worked out from the approved
 * applications. An application locks only the businesses whose limits it changes. The lists and
 * details are read from the same applications.
 */
import { cardOfNumber } from '../../data/banks.ts'
import { dictionaryGroups } from '../../data/dictionary.ts'
import { hasFacePassed, isFaceKnown } from '../../faceChecks.ts'
import { api, masked, page, refuse, type SignedIn } from '../../handlers.ts'
import { timeText } from '../../time.ts'
import { merchantOf, mustBeOwner } from '../merchants/profiles.ts'
import { mustBeStored } from './card.ts'
import { applicationsOf, businesses, changesOf, doubled, enterApplication, isOpen, isUnderReview } from './quotas.ts'
import { limitApplications, limitsOf, touches, type Business, type LimitApplication, type Limits } from './quotas.ts'

dictionaryGroups({ TASK_TYPE: '4|认证提额' })

const allBusinesses = Object.keys(businesses) as Business[]

/** As they travel: those of withdrawal apart from the others. */
function inBlocks(limits: Limits) {
  const blocks: Record<string, Limits> = {}
  for (const [field, amount] of Object.entries(limits)) {
    // `singMaxTxamt` goes to the withdrawal block; a field that withdrawal does not know, such as
    // `tLimit`, goes to the other.
    const block = field in businesses.withdrawal.usual ? 'withdrawLimitParam' : 'tranLimitParam'
    blocks[block] = { ...blocks[block], [field]: amount }
  }
  return blocks
}

api('/merchant/quota/query', (context) => {
  const merchant = merchantOf(context)
  // `limitsOf` starts from the usual limits of all the businesses, so both blocks exist and the
  // flags below can be set on them.
  const quota = inBlocks(limitsOf(context.db, merchant))
  for (const business of allBusinesses) {
    const { block, open, audit } = businesses[business]
    // "0" sets a flag
    quota[block]![open] = isOpen(context.db, merchant, business) ? '0' : '1'
    quota[block]![audit] = isUnderReview(context.db, merchant, business) ? '0' : '1'
  }
  return quota
})

api('/merchant/quota', (context) => {
  const { db, now } = context
  // Attachments are optional: without a list the empty default passes the check for stored files.
  const { custId, tranLimitParam, withdrawLimitParam, submitReason, fileList = [] } = context.p.submitContentAfter
  mustBeOwner(context)
  // The merchant's number lies inside the submitted content here, so it is handed over explicitly.
  const merchant = merchantOf(context, custId)
  const after: Limits = { ...tranLimitParam, ...withdrawLimitParam }
  // Allows up to eight digits with one or two decimals, or an empty amount: "50000.00" passes,
  // "1." and "-5" do not.
  if (!Object.values(after).every((amount) => /^(\d{1,8}(\.\d\d?)?)?$/.test(amount)))
    throw refuse('150610', '额度格式有误')
  // Amounts are compared as numbers with those in force, so a form sent back unchanged touches no
  // business and is refused on the next line.
  const changed = allBusinesses.filter((business) => touches({ before: limitsOf(db, merchant), after }, business))
  if (!changed.length || !submitReason) throw refuse('150611', '请填写要调整的额度和原因')
  // Only the businesses that this application changes are looked at; a review of the scan limits
  // does not hold up the card limits.
  if (changed.some((business) => isUnderReview(db, merchant, business)))
    throw refuse('640001', '已有额度申请正在审核中，请等待审核完成后再提交')
  mustBeStored(
    db,
    (fileList as { filePath: string }[]).map(({ filePath }) => filePath),
  )
  enterApplication(db, merchant, { time: now.valueOf(), after })
})

function rowOf(application: LimitApplication) {
  const { auditWaterId, auditStatus, auditReason, time, proof } = application
  // The first changed field, in the order of the request, names the whole application. The
  // defaults cover one that changes nothing.
  const [field = ''] = changesOf(application)[0] ?? []
  // A proof decides before any field does. Otherwise `qrTotalMonth` gives "3", `tDayLimit` "2" and
  // `tLimit` "1"; ignoring case also catches `dayMaxTxamt`.
  const taskType = proof ? '4' : /month/i.test(field) ? '3' : /day/i.test(field) ? '2' : '1'
  return {
    auditWaterId,
    auditStatus,
    auditReason,
    taskType,
    createTime: timeText(time),
    channelName: proof ? '' : '商户APP',
  }
}
/**
 * The newest come first. Turning the list round in place is harmless, since `applicationsOf`
 * returns a fresh array and the stored order stays.
 */
const records = (context: SignedIn) =>
  page(applicationsOf(context.db, merchantOf(context)).reverse().map(rowOf), context.p)
api('/merchant/quota/application/list', records)
api('/mhtmanger/getCertificateUpRecordList', records)

function detailOf(application?: LimitApplication) {
  if (!application) throw refuse('150612', '申请记录不存在')
  return { submitContentBefore: inBlocks(application.before), submitContentAfter: inBlocks(application.after) }
}
api('/merchant/quota/application/details', (context) => {
  // The search goes over the applications of all merchants, so the one found is checked against
  // the user's merchants before its details are given.
  const application = limitApplications(context.db).find((one) => one.auditWaterId === context.p.auditWaterId)
  // only of the user's own merchants
  if (application) merchantOf(context, application.custId)
  return detailOf(application)
})
// Takes the latest application of the merchant; if there is none, `detailOf` refuses.
api('/merchant/quota/application/details/v2', (context) =>
  detailOf(applicationsOf(context.db, merchantOf(context)).at(-1)),
)

/** The owner's merchant, unless a raise is under review already. */
function raiser(context: SignedIn) {
  mustBeOwner(context)
  const merchant = merchantOf(context)
  // Asking about the scan business is enough to find a waiting raise, because doubling changes the
  // scan limits along with those of the card.
  if (isUnderReview(context.db, merchant, 'scan')) throw refuse('150613', '提额申请正在审核中，请勿重复提交')
  return merchant
}

api('/mhtmanger/certificateUpLimitCheck', (context) => {
  const merchant = raiser(context)
  // Merges the proofs from the oldest on: a later one replaces an earlier one of the same kind,
  // while a card and photos sent at different times are both kept. Applications without a proof
  // add nothing.
  const sent = Object.assign({}, ...applicationsOf(context.db, merchant).map(({ proof }) => proof))
  // Each photo yields two fields, its stored path and, under the name with `Full`, the address to
  // show it from.
  const photos = Object.entries(sent.attachmentAuthDto ?? {}).flatMap(([field, path]) => [
    [field, path],
    [`${field}Full`, `${context.origin}/sandbox/files/${path}`],
  ])
  const known = { accountName: merchant.account.accountName, custName: merchant.refName, cardAuthDto: sent.cardAuthDto }
  return masked({ ...known, attachmentAuthDto: Object.fromEntries(photos) }, ['cardAuthDto.cCardNo'])
})

api('/mhtmanger/preCheckFaceAuth', (context) => {
  const { db } = context
  const merchant = merchantOf(context)
  // An earlier application with a face proof counts whatever became of it, also when it was
  // rejected.
  return isFaceKnown(db, merchant.custId) || applicationsOf(db, merchant).some(({ proof }) => proof?.faceAuthDto)
})

function proofOf({ db, p: { authenticationTypeTd, faceAuthDto, cardAuthDto, attachmentAuthDto } }: SignedIn) {
  if (authenticationTypeTd === '0') {
    // A request without `termNo` matches no attempt and is refused like a failed one.
    if (!hasFacePassed(db, faceAuthDto?.termNo)) throw refuse('150614', '人脸识别未通过，请重试')
    return { faceAuthDto }
  }
  if (authenticationTypeTd === '1') {
    const { cCardNo, cBankPhone } = cardAuthDto
    // `isDebit` must be exactly false: a debit card gives true and an unknown number undefined,
    // and both are refused.
    if (!/^\d+$/.test(cCardNo) || cardOfNumber(cCardNo)?.isDebit !== false) throw refuse('150615', '请使用本人的信用卡')
    return { cardAuthDto: { cCardNo, cBankPhone } }
  }
  // `cHandPhoto` is named separately to make it compulsory: if it is missing, its undefined path
  // fails the check. Other photos are checked only when sent.
  mustBeStored(db, [attachmentAuthDto.cHandPhoto, ...Object.values(attachmentAuthDto)])
  return { attachmentAuthDto }
}

api('/mhtmanger/certificateUpLimit', (context) => {
  const { db, now } = context
  const merchant = raiser(context)
  // The proof is checked while the arguments are built, so a refused one throws before anything is
  // entered. A `tLimit` of 20000 is applied for as 40000; withdrawal limits are left out.
  enterApplication(db, merchant, { time: now.valueOf(), after: doubled(db, merchant), proof: proofOf(context) })
})
