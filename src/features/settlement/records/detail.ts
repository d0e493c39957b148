/*
 * Turns one settle record into what a detail view shows: a heading with its state, rows of labels
 * and values, and the explanation of a failure or a freeze. The functions are pure and read the
 * same record. Heading and freeze rows share one test for held money, so they cannot disagree on
 * whether there is any. The backend's codes are compared as strings; a number 2 would not count as
 * failed.
 */
import { formatAmount } from '@/core/money'
import type { Info } from '@/kit/rows'
import { nameOf } from '../merchant'
import type { RecordFields } from './settleRecords'

export interface SettleDetail extends RecordFields {
  bankName?: string
  bankPayAcNo?: string
  /** what has arrived */
  netrAmt?: string
  tFee?: string
  errorCode?: string
  errorReason?: string
  errorAdvise?: string
  /** "1": some of it is frozen; with `isAllFreeze` "1", all */
  freezeState?: string
  freezeAmount?: string
  isAllFreeze?: string
  /** "1": some of it was written off */
  writeOffState?: string
  writeOffAmount?: string
  totalFzAmt?: string
  /** who shares it: "00" a merchant, else an account */
  fzDetailList?: { fCustType?: string; fzCustName?: string; fzAmt?: string }[]
}

export const isHeld = (detail: SettleDetail) => detail.freezeState === '1' || detail.writeOffState === '1'

/**
 * The order of the tests decides: held money outranks the settle status, so status "2" with
 * `freezeState` "1" is headed as frozen, not as failed. What is neither held, "2" nor "0" ends as
 * a success, a missing status too; "13" without a freeze flag therefore reads 提现成功.
 */
export function headOf(detail: SettleDetail) {
  const { settleStatus, errorCode, isAllFreeze } = detail
  if (isHeld(detail)) return { state: 'warn', title: isAllFreeze === '1' ? '全部冻结' : '部分冻结' } as const
  if (settleStatus === '2')
    return { state: 'failed', title: errorCode ? `提现失败(${errorCode})` : '提现失败' } as const
  if (settleStatus === '0') return { state: 'wait', title: '提现中' } as const
  return { state: 'done', title: '提现成功' } as const
}

/**
 * `show` is true for the split only with at least one entry in `fzDetailList`. Each entry gives
 * two parts, a name and an amount, so two sharers make four parts in a row.
 */
export const detailRows = (detail: SettleDetail): Info[] => [
  { label: '结算时间', value: detail.actDat },
  { label: '商户名称', value: nameOf(detail) },
  { label: '商户编号', value: detail.custId },
  { label: '结算类型', value: detail.settleWayDesc },
  { label: '结算银行', value: detail.bankName },
  { label: '结算账户', value: detail.bankPayAcNo },
  { label: '到账金额', value: formatAmount(detail.netrAmt) },
  { label: '结算手续费', value: formatAmount(detail.tFee) },
  {
    label: '分账详情',
    value: formatAmount(detail.totalFzAmt),
    show: !!detail.fzDetailList?.length,
    parts: detail.fzDetailList?.flatMap(({ fCustType, fzCustName, fzAmt }) => [
      { label: fCustType === '00' ? '分账商户' : '入账账号', value: fzCustName },
      { label: fCustType === '00' ? '分账金额' : '入账金额', value: formatAmount(fzAmt) },
    ]),
  },
]

/** What went wrong with a record. Of a long text one line is shown, and a tap shows all. */
export interface Trouble extends Pick<Info, 'tone'> {
  label: string
  text: string
  isLong?: boolean
}

/**
 * The backend's reason and advice count only together with an `errorCode`: 户名不符 and 请换卡 without a
 * code leave just 请联系客服人员. With a code but no advice, that same fallback stands below the reason.
 */
function failure({ settleStatus, errorCode, errorReason = '', errorAdvise }: SettleDetail): Trouble[] {
  if (settleStatus !== '2') return []
  const advice = { label: '处理建议', text: (errorCode && errorAdvise) || '请联系客服人员', isLong: true }
  return errorCode ? [{ label: '失败原因', text: errorReason, tone: 'wait', isLong: true }, advice] : [advice]
}

const whyFrozen =
  '1、一般由于风险调查或差错调查被冻结暂缓，可联系客户经理处理风险调查单或差错调查单；\n2、若当天上午12点前，没有收到风险调查或差错调查，可咨询客服了解具体冻结原因'

function freeze(detail: SettleDetail): Trouble[] {
  if (!isHeld(detail)) return []
  const frozen = `冻结金额${formatAmount(detail.freezeAmount)}元`
  const writtenOff = `核销金额${formatAmount(detail.writeOffAmount)}元`
  const said = (amounts: string, why: string): Trouble[] => [
    { label: '冻结情况', text: amounts },
    { label: '冻结说明', text: why, tone: 'wait', isLong: true },
  ]
  // Past `isHeld` at least one flag is "1", so ruling out the one leaves the other, and the last
  // return has both. There the rule on write-offs gets number 3, because `whyFrozen` already holds
  // 1 and 2.
  if (detail.writeOffState !== '1') return said(frozen, whyFrozen)
  if (detail.freezeState !== '1')
    return said(writtenOff, '1、核销金额(一般为差错调查已将这部分资金退回至消费者)，则不再放款')
  return said(`${frozen}\n${writtenOff}`, `${whyFrozen}；\n3、核销金额(一般为差错调查已将资金退回至消费者)，则不再放款`)
}

/**
 * The two are independent: a failed record that is also held lists its failure first and then the
 * freeze, although its heading names only the freeze.
 */
export const troublesOf = (detail: SettleDetail) => [...failure(detail), ...freeze(detail)]
