import { codeInfo, type CodeTable, type Info } from '@/kit/rows'

type Texts<Names extends string> = Partial<Record<Names, string>>

/** What list and detail both tell of a violation. */
interface Violation extends Texts<'mhtCode' | 'mhtName' | 'foreignSurveyReason' | 'surveyDate' | 'expireDate'> {
  id: string
  /** "1" a restriction, "2" a notice */
  surveyType?: string
  /** applied at once */
  measuresName?: string
  /** applied at the deadline */
  expirationMeasuresName?: string
}

export type RiskRow = Violation & Texts<'auditStatus' | 'executeStatusImm' | 'executeStatusExp' | 'remainingTime'>

/** "1": a reply must carry that photo */
export type Proof = 'needTransaction' | 'needCard' | 'needDebitCard'

export interface RiskDetail extends Violation, Texts<Proof | 'auditReason' | 'detailReason' | 'submitMaterial'> {
  appAuditStatus?: string
  /** "1": it only has to be acknowledged */
  needNoReply?: string
}

// List and detail have codes of their own: "4" is a rejection in the one, and an approval in the other.
const listStates: CodeTable = {
  1: ['待提交', 'wait'],
  7: ['待确认', 'wait'],
  2: ['待审核', 'quiet'],
  4: ['审核驳回', 'bad'],
}
const answerStates: CodeTable = {
  1: ['待回复', 'wait'],
  2: ['待审核', 'wait'],
  3: ['审核驳回', 'bad'],
  4: ['审核通过', 'good'],
}
export const executionStates: CodeTable = { '01': ['(已限制)', 'bad'], '02': ['(已恢复)', 'good'] }

export const getAuditState = (auditStatus?: string) => codeInfo(listStates, auditStatus, '未知')

/** Those that the record names, each with its execution state. */
export const measuresOf = (row: RiskRow) =>
  [
    { name: row.measuresName, state: row.executeStatusImm },
    { name: row.expirationMeasuresName, state: row.executeStatusExp },
  ].filter(({ name }) => name)

export const isRejected = ({ appAuditStatus }: RiskDetail) => appAuditStatus === '3'

export const awaitsAnswer = (record: RiskDetail) =>
  record.appAuditStatus === '1' || (isRejected(record) && !!record.needNoReply)

export const isNotice = ({ surveyType }: Violation) => surveyType === '2'

export function detailCards(record: RiskDetail, openTrades: () => void): Info[][] {
  const measures = measuresOf(record).map(({ name }) => name)
  const ofNotice = [
    { label: '通知日期', value: record.surveyDate },
    { label: '通知截止日期', value: record.expireDate },
  ]
  const ofRestriction = [
    { label: '未处理限制', value: measures.join('、') || '无' },
    { label: '处理开始日期', value: record.surveyDate },
    { label: '处理截止日期', value: record.expireDate },
    { label: '处理状态', ...codeInfo(answerStates, record.appAuditStatus, ' ') },
    { label: '驳回原因', value: record.auditReason, show: isRejected(record) },
    { label: '违规交易明细', tap: openTrades },
  ]
  return [
    [
      { label: '商户编号', value: record.mhtCode },
      { label: '商户名称', value: record.mhtName },
    ],
    [
      { label: '违规编号', value: record.id },
      { label: '违规原因', value: record.foreignSurveyReason },
      ...(isNotice(record) ? ofNotice : ofRestriction),
    ],
  ]
}
