import { decimal } from '@/core/money'
import { plainSigns } from '@/core/texts'
import type { Field, Rule } from '@/kit/forms'
import { isDigital } from './invoiceCodes'
import type { InvoiceApplyArgs } from './periods'

export interface InvoiceTaxInfo {
  isPaperSpecialInvoiceMerchant?: number | string
  /** the titles of earlier invoices, the last one first */
  buyerName?: string[]
  buyerTaxNum?: string
}

export interface Option {
  name: string
  value: string
}

/** How the tax office files a fee. */
export const feeTypes: Option[] = [
  { name: '信息系统服务*平台服务费', value: '1' },
  { name: '金融服务*手续费', value: '2' },
]

const plain = { name: '全电普票', value: '03' }
const linesByFlag: Partial<Record<string, Option[]>> = { 0: [plain], 1: [plain, { name: '全电专票', value: '02' }] }

/** The digital invoices that a merchant can have, the usual one first. With none it applies on paper. */
export const offeredLines = (tax?: InvoiceTaxInfo) => linesByFlag[tax?.isPaperSpecialInvoiceMerchant ?? ''] ?? []

export const emptyForm = () => ({
  line: undefined as Option | undefined,
  /** of the handling fee, and of the terminals' network fee */
  feeTypes: { jr: feeTypes[0]!, it: feeTypes[0]! },
  BUYER_NAME: '',
  BUYER_TAXNUM: '',
  BUYER_ADDRESS: '',
  BUYER_TEL: '',
  BUYER_BANK: '',
  SJR: '',
  SJR_PHONE: '',
  SJR_ADDRESS: '',
  EMAIL: '',
  REMARK: '',
})
export type ApplyForm = ReturnType<typeof emptyForm>
type TextName = Exclude<keyof ApplyForm, 'line' | 'feeTypes'>

/** A row with a star: it may not be empty, or blank. */
function starred(name: TextName, label: string, more: Field = {}): Field & { name: TextName } {
  const placeholder = `请输入${label}`
  const rules: Rule[] = [{ required: true, pattern: /\S/, errorMessage: placeholder }, ...(more.rules ?? [])]
  return { label, placeholder, required: true, clearable: true, ...more, name, rules }
}

export const fields = {
  title: starred('BUYER_NAME', '发票抬头', {
    placeholder: '请输入抬头',
    type: 'textarea',
    formatter: (text) => text.replace(/\n/g, ''),
  }),
  taxNumber: starred('BUYER_TAXNUM', '发票税号', { formatter: plainSigns }),
  company: [
    starred('BUYER_ADDRESS', '单位地址'),
    starred('BUYER_TEL', '单位电话', { type: 'phone' }),
    starred('BUYER_BANK', '开户银行'),
  ],
  recipient: [
    starred('SJR', '收件人'),
    starred('SJR_PHONE', '手机号码', { type: 'phone' }),
    starred('SJR_ADDRESS', '收件地址'),
  ],
  email: starred('EMAIL', '电子邮箱', {
    type: 'email',
    rules: [{ format: 'email', errorMessage: '请输入正确的电子邮箱' }],
  }),
}

/** What is empty is left out, and so is what the form no longer shows. */
export function issueRequest({ custIds, selectedMonth, totalFee, totalTermFee }: InvoiceApplyArgs, form: ApplyForm) {
  const typed = (name: TextName) => form[name].trim() || undefined
  const onPaper = (name: TextName) => (isDigital(form.line?.value) ? undefined : typed(name))
  return {
    custIdList: custIds,
    productType: '1',
    checkAmtType: '0',
    invoiceDateList: selectedMonth,
    jrServiceFee: decimal(totalFee).toFixed(2),
    itServiceFee: decimal(totalTermFee).toFixed(2),
    invoiceLine: form.line?.value,
    invoiceType: '1',
    buyerName: typed('BUYER_NAME'),
    buyerTaxNum: typed('BUYER_TAXNUM'),
    email: typed('EMAIL'),
    jrServiceFeeType: form.feeTypes.jr.value,
    itServiceFeeType: form.feeTypes.it.value,
    buyerAddress: onPaper('BUYER_ADDRESS'),
    buyerTel: onPaper('BUYER_TEL'),
    buyerBank: onPaper('BUYER_BANK'),
    remark: typed('REMARK'),
    recipientName: onPaper('SJR'),
    recipientPhone: onPaper('SJR_PHONE'),
    recipientAddress: onPaper('SJR_ADDRESS'),
  }
}
export type InvoiceIssueRequest = ReturnType<typeof issueRequest>
