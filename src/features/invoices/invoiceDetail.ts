/*
 * Turns an invoice's detail and its standing into what the page shows: a head, cards of rows, and
 * the actions on offer. The standing comes from the history's query and decides head and actions,
 * while the detail supplies the texts. Whether the line is paper or digital changes all three.
 * Nothing here sends a request; taps are passed in by the caller.
 */
import { codeText, type Info, type ResultState } from '@/kit/rows'
import type { Query } from '@/platform/pages'
import { isDigital, isPaper, lineName, stateFlags, type StateFlag } from './invoiceCodes'

type Texts<Name extends string> = Partial<Record<Name, string>>

export interface RedReason {
  refuseReasonName?: string
  refuseReasonType?: string
}

export type InvoiceDetail = Texts<'invoiceId' | 'invoiceLine' | 'invoiceAmount' | 'applyTime' | 'remark' | 'email'> &
  Texts<'buyerName' | 'buyerTaxNum' | 'buyerAddress' | 'buyerTel' | 'buyerBank' | 'buyerAccount'> &
  Texts<'invoiceDate' | 'invoiceDateType' | 'invoicePdfUrl' | 'refuseReasonText' | 'failReason' | 'refuseReason'> &
  Texts<'recipientName' | 'recipientPhone' | 'recipientAddress' | 'freightBearer' | 'expressCompany' | 'expressNo'> & {
    /** what it can be invalidated for */
    redReason?: RedReason[]
  }

/** The history's word on an invoice's state: the page's query. */
export type Standing = Partial<Query>

/** once an invalidation has been accepted */
export const beingInvalidated: Standing = { PPKPSTATE: '5' }

/**
 * Query values are texts, so a flag counts when it is the string "true", not a boolean.
 */
const is = (standing: Standing, flag: StateFlag) => standing[flag] === 'true'

interface Head {
  state: ResultState
  title: string
  text?: string
}

/** None for a state that we do not know. */
export function detailHead(standing: Standing, detail: InvoiceDetail): Head | undefined {
  // This comes before the flags because p-5 has none, and beingInvalidated consists of this number
  // alone; a search by flag would find no head for either.
  if (standing.PPKPSTATE === '5') return { state: 'wait', title: '作废中' }
  // An empty string falls through to the next reason, which ?? would not allow.
  const reason = detail.refuseReasonText || detail.failReason || detail.refuseReason
  const mailing = detail.expressNo ? '已邮寄，请注意查收' : '我们会尽快为您安排邮寄\n届时可在本页查看快递信息'
  const heads: Record<StateFlag, Head> = {
    isInvalid: { state: 'failed', title: '已作废', text: reason ? `作废原因：${reason}` : '已作废' },
    isOpened: { state: 'done', title: '已开票成功', text: isPaper(detail.invoiceLine) ? mailing : undefined },
    inAudit: { state: 'wait', title: '发票开具中' },
    isCancel: { state: 'warn', title: '已取消' },
    isRejected: { state: 'failed', title: '开票失败', text: reason ? `失败原因：${reason}` : '开票失败' },
  }
  // Without a set flag this is undefined, and so is the head.
  const flag = stateFlags.find((flag) => is(standing, flag))
  return flag && heads[flag]
}

function periodsRow({ invoiceDate = '', invoiceDateType }: InvoiceDetail, tap: () => void): Info {
  // Blank pieces are dropped before counting: "202601, 202602,, 202603" makes three periods,
  // "20260101," makes one.
  const periods = invoiceDate.split(',').flatMap((period) => period.trim() || [])
  // A single period is shown as it is and has no tap; with none the row is hidden.
  if (periods.length < 2) return { label: '所属周期', value: periods[0], show: !!periods.length }
  return { label: '所属周期', value: `总计${periods.length}${invoiceDateType === '1' ? '个月' : '日'}`, tap }
}

/**
 * Both tables are keyed by freightBearer; a code that they lack, such as 4, shows as an empty
 * text.
 */
const bearers = { 1: '商户', 2: '服务商', 3: 'Tamsor支付' }
const mailings = { 1: '已邮寄，快递到付', 2: '已邮寄', 3: '已邮寄' }

/** The invoice; for one on paper also its recipient, and its shipment once it has left. */
export function detailCards(
  standing: Standing,
  d: InvoiceDetail,
  taps: Record<'preview' | 'periods', () => void>,
): Info[][] {
  const onPaper = isPaper(d.invoiceLine)
  const hasPdf = isDigital(d.invoiceLine) && !is(standing, 'inAudit') && !is(standing, 'isRejected')
  // Rows that do not apply stay in the list with show false, rather than being taken out.
  const invoice: Info[] = [
    { label: '发票信息', value: '预览', tone: 'wait', tap: taps.preview, show: hasPdf },
    { label: '开票金额', value: d.invoiceAmount && `${d.invoiceAmount}元` },
    { label: '发票类型', value: lineName(d.invoiceLine) },
    { label: '发票抬头', value: d.buyerName },
    { label: '发票税号', value: d.buyerTaxNum },
    { label: '单位地址', value: d.buyerAddress, show: onPaper },
    { label: '单位电话', value: d.buyerTel, show: onPaper },
    { label: '开户银行', value: d.buyerBank, show: onPaper },
    { label: '银行账号', value: d.buyerAccount, show: onPaper },
    { label: '备注', value: d.remark },
    { label: '申请时间', value: d.applyTime },
    periodsRow(d, taps.periods),
    { label: '电子邮箱', value: d.email, show: !onPaper },
  ]
  const recipient: Info[] = [
    { label: '收件人', value: d.recipientName },
    { label: '手机号码', value: d.recipientPhone },
    { label: '收件地址', value: d.recipientAddress },
  ]
  const shipment: Info[] = [
    { label: '快递信息', value: codeText(mailings, d.freightBearer) },
    { label: '快递公司', value: d.expressCompany },
    { label: '快递单号', value: d.expressNo, end: 'copy' },
    { label: '快递承担方', value: codeText(bearers, d.freightBearer) },
  ]
  // The order is fixed: recipient second, shipment third. The express number alone decides whether
  // there is a shipment.
  return !onPaper ? [invoice] : d.expressNo ? [invoice, recipient, shipment] : [invoice, recipient]
}

export type Action = '重发邮箱' | '作废发票' | '取消申请'

export function detailActions(standing: Standing, { invoiceLine }: InvoiceDetail): Action[] {
  // An invoice whose invalidation failed still carries isOpened, so a digital one offers 作废发票
  // again.
  if (is(standing, 'isOpened')) return isPaper(invoiceLine) ? ['重发邮箱'] : ['重发邮箱', '作废发票']
  if (is(standing, 'isInvalid')) return ['重发邮箱']
  // Being invalidated sets no flag, so it ends here with no actions.
  return is(standing, 'inAudit') && isPaper(invoiceLine) ? ['取消申请'] : []
}

/** What is wrong with an address to send an invoice to again. */
export function resendProblem(email: string) {
  if (!email) return '请输入电子邮箱'
  return /^[\w-]+@[\w-]+(\.[\w-]+)+$/.test(email) ? undefined : '请输入正确的电子邮箱'
}
