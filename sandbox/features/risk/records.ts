/*
 * Defines a risk record and seeds the sandbox with examples in each state. The templates hold what
 * records of one kind share; `seed` combines them with a state and, where there is one, a reply,
 * then gives each a merchant, an id and a time. The order of the seeds matters, because ids and
 * ages follow from it.
 */
import type { Fields } from '../../answers.ts'
import { custIdOf } from '../../data/merchants.ts'
import { table } from '../../tables.ts'
import type { Moment } from '../../time.ts'

/**
 * These names are also field names: the detail returns them as flags, and a reply carries its
 * photos under the same names with "FileUrl" added.
 */
export const proofs = ['needTransaction', 'needCard', 'needDebitCard'] as const

/** What risk control holds against a merchant. The list's state, the detail's and the counts all follow from `state`. */
export interface RiskRecord {
  id: string
  custId: string
  /**
   * A reply leads from `awaitsReply` or `rejected` to `underReview`, or straight to `approved` if
   * it is a mere acknowledgement.
   */
  state: 'awaitsReply' | 'underReview' | 'rejected' | 'approved'
  /** when it was opened; the merchant has 30 days */
  time: number
  /** "1" a restriction, "2" a notice */
  surveyType: '1' | '2'
  /** "1": it is only acknowledged */
  needNoReply: '0' | '1'
  foreignSurveyReason: string
  detailReason: string
  submitMaterial?: string
  measuresName?: string
  expirationMeasuresName?: string
  /** the photos that a reply must carry */
  needs: (typeof proofs)[number][]
  /** how many of the merchant's trades it is about */
  trades: number
  /**
   * Why a reply was turned down, as the detail shows it.
   */
  auditReason?: string
  /** the last one, as it was sent */
  reply?: Fields
}

const restriction = { surveyType: '1', needNoReply: '0' } as const

const largeTrades = {
  ...restriction,
  foreignSurveyReason: '短时间内多笔大额交易',
  detailReason: '监测到商户在非营业时段连续发生多笔大额信用卡交易，与经营规模不符，请说明交易背景并提供凭证。',
  submitMaterial: '【交易凭证】签购单、发票或送货单</br>请保证照片清晰、四角完整</br>【消费者资料】身份证及银行卡正面',
  measuresName: '暂停信用卡交易',
  expirationMeasuresName: '暂停结算',
  needs: [...proofs],
  trades: 6,
}
const complaint = {
  ...restriction,
  foreignSurveyReason: '消费者投诉：付款后未收到商品，且多次联系商户未获回应',
  detailReason: '支付渠道转来消费者投诉，请核实订单并说明处理结果。',
  submitMaterial: '请提供发货记录，或与消费者协商一致的记录。',
  expirationMeasuresName: '关闭微信支付',
  needs: [proofs[0]],
  trades: 1,
}
/**
 * It asks for no photos, so a text alone is a complete reply.
 */
const elsewhere = {
  ...restriction,
  foreignSurveyReason: '收款码疑似异地使用',
  detailReason: '收款位置与登记的经营地址不符，请说明原因。',
  needs: [],
  trades: 0,
}
const notice = {
  surveyType: '2' as const,
  needNoReply: '1' as const,
  foreignSurveyReason: '收款码使用规范提醒',
  detailReason: '收款码仅限本店经营收款，不得出租、出借或用于网络收款。请知悉并遵守。',
  needs: [],
  trades: 0,
}

/**
 * One stored file stands in for every attachment of the seeded replies.
 */
const paper = 'merchant/seeds/paper1.svg'
/**
 * The seeded records share this one reply object. Answering again replaces a record's `reply` as a
 * whole, so the others keep theirs; changing a field in place would alter them all.
 */
const replied = {
  reply: {
    replyDesc: '该笔订单已于次日补发，消费者已签收。',
    needTransactionFileUrl: paper,
    ...{ imageUrl1: paper, imageUrl2: paper, imageUrl3: paper },
    ...{ fileUrl: paper, fileName: '发货单.pdf', fileUrl1: paper, fileName1: '与消费者的沟通记录.docx' },
  },
}

function seed(now: Moment): RiskRecord[] {
  const awaits = { state: 'awaitsReply' } as const
  const approved = { ...elsewhere, state: 'approved', measuresName: '暂停结算' } as const
  // 23 records for one merchant, enough to fill a long list. The 18 under review alternate, with
  // complaints at even indexes and large trades at odd ones.
  const hardware = [
    { ...largeTrades, ...awaits },
    { ...notice, ...awaits },
    { ...complaint, ...replied, state: 'rejected', auditReason: '交易凭证模糊，无法辨认金额，请重新拍摄' } as const,
    { ...elsewhere, ...awaits },
    ...Array.from({ length: 18 }, (_, i) => ({
      ...(i % 2 ? largeTrades : complaint),
      ...replied,
      state: 'underReview' as const,
    })),
    approved,
  ]
  // Ids count up from 20001 while times go back a day each, so 20001 is one day old and 20004
  // four. The last of the 25 is 25 days old, still within its 30 days.
  return [
    ...hardware.map((record) => ({ ...record, custId: custIdOf('U1001', 14) })),
    { ...approved, custId: custIdOf('U1001', 2) },
    { ...notice, ...awaits, custId: custIdOf('U1001', 27) },
  ].map((record, i) => ({ ...record, id: String(20001 + i), time: now.subtract(i + 1, 'day').valueOf() }))
}

export const riskRecords = table<RiskRecord[]>('riskRecords', (_, now) => seed(now))
