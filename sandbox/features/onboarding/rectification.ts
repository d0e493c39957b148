import type { Db } from '../../data/types.ts'
import { api, masked, notices, page, refuse, steering, type Fields, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { spendToken } from '../merchants/changeTokens.ts'
import { merchantOf, mustBeOwner } from '../merchants/profiles.ts'
import { popup } from '../messages/popups.ts'
import { check } from './checks.ts'
import { dossierOf, fileDossier, withPayload } from './dossiers.ts'
import { privateFields, recordOf } from './records.ts'

/** The acquirer asks a merchant to renew some of its data. */
export interface RectRequest {
  id: string
  custId: string
  rectType: string
  /** "00" new, "01" told by other means, "02" answered, "03" the answer was rejected, "04" done, "05" dropped */
  rectStatus: string
  reasonTypeDesc: string
  guidanceTypeDesc?: string
  auditReason?: string
  /** what is restricted until it is done and after the deadline, and whether that is in force */
  measuresImm?: string
  executeStatusImm?: string
  measuresExp?: string
  executeStatusExp?: string
  dueDate: string
  /** by field code: "0" to change, "1" to see, "2" hidden */
  powers: Record<string, string>
  /** the payload that waits for its review */
  answer?: Fields
}

export const rectRequests = table<RectRequest[]>('rectRequests', () => [])

const requestsOf = (db: Db, custId: string) => rectRequests(db).filter((request) => request.custId === custId)
const isOpen = ({ rectStatus }: RectRequest) => ['00', '01', '03'].includes(rectStatus)

function requestOf(context: SignedIn, id: string) {
  const request = rectRequests(context.db).find((one) => one.id === id)
  if (!request) throw refuse('152210', '资料更新任务不存在')
  return { request, merchant: merchantOf(context, request.custId) }
}

/** Staff are shown no request: they could fill it in, but not hand it in. */
api('/risk/merRect/quryRectSwitch', (context) => {
  const requests = requestsOf(context.db, merchantOf(context).custId)
  return requests.length && context.user.adminType === '00'
    ? { rectSwitch: '01', rectShowFlag: requests.some(isOpen) ? '02' : '01' }
    : { rectSwitch: '00' }
})

popup(({ db, user }, merchant) => {
  if (!merchant || user.adminType !== '00') return
  const due = requestsOf(db, merchant.custId).find(({ rectStatus }) => rectStatus === '00' || rectStatus === '03')
  if (!due) return
  const { custId, id, rectType, reasonTypeDesc } = due
  return { popType: '08', data: { custId, id, rectType, reasonTypeDesc } }
})

api('/risk/merRect/queryRectManagePage', (context) => {
  const { db, now, p } = context
  const { custId, busName } = merchantOf(context)
  const rows = requestsOf(db, custId).map((request) => {
    const days = (Date.parse(request.dueDate) - Date.parse(now.format('YYYY-MM-DD'))) / 86_400_000
    const dueDateDesc = !isOpen(request) ? '' : days < 0 ? '已过期' : `${days}天`
    return { ...request, busName, dueDateDesc, powers: undefined, answer: undefined }
  })
  return page(rows, p)
})

api('/risk/merRect/getRectField', (context) =>
  Object.entries(requestOf(context, context.p.id).request.powers).map(([fieldCode, power]) => ({ fieldCode, power })),
)

/** While an answer is under review, the record shows it. */
api('/mhtmanger/queryMerchantDetailByStatusSecret', (context) => {
  const { request, merchant } = requestOf(context, context.p.rectId)
  const { rectStatus, rectType, guidanceTypeDesc, answer = {} } = request
  const record = recordOf(withPayload(dossierOf(context.db, merchant), answer), context.origin)
  const merchantRectVo = { rectStatus, rectType, guidanceTypeDesc }
  return masked({ ...record, merchantRectVo }, [...privateFields, 'merSettleInfo.custName'])
})

api('/mhtmanger/updateRectMerchantInfo', (context) => {
  const { db, p } = context
  mustBeOwner(context)
  const { request, merchant } = requestOf(context, p.merVerifyInfo.rectId)
  if (!isOpen(request)) return notices([{ noticeText: '该资料更新已提交或已结束，无需再次提交', noticeType: '2' }])
  check(withPayload(dossierOf(db, merchant), p))
  spendToken(context, { ...p.merVerifyInfo, custId: merchant.custId })
  Object.assign(request, { rectStatus: '02', auditReason: '', answer: p })
})

/** { id, refusal? }: writes an answer into the merchant's record, or rejects it with that reason. */
steering('reviewAnswer', ({ db, p }) => {
  const request = rectRequests(db).find(({ id, rectStatus }) => id === p.id && rectStatus === '02')
  if (!request) throw new Error('No such answer is under review')
  const merchant = db.merchants.find(({ custId }) => custId === request.custId)!
  if (!p.refusal) fileDossier(db, merchant, withPayload(dossierOf(db, merchant), request.answer ?? {}))
  Object.assign(request, { rectStatus: p.refusal ? '03' : '04', auditReason: p.refusal, answer: undefined })
})
