import { Api } from '@/core/api'
import type { SystemCodeEntry } from '@/core/stores'
import type { Rules } from '@/kit/forms'

/** What a station's own invoices may name. */
export interface InvoiceGoods {
  id?: string
  taxCode: string
  itemName: string
  /** in percent */
  itemTaxRate: string
  /** the unit's text, not its code */
  itemUnit: string
  itemSpec: string
  favouredPolicyFlag: string
  /** the price of one unit */
  amount: string
}

export interface GoodsChoice {
  code: string
  title: string
  taxRate?: string
}

export async function goodsChoices() {
  const { runAsync } = Api.request.useReqMulSystemCode<Record<string, Record<string, SystemCodeEntry> | undefined>>()
  const { data } = await runAsync({ keys: ['LABLE_DISCOUNT_POLICY', 'TAX_CODE_REFINED_OIL_PRODUCTS', 'INVOICE_UNIT'] })
  const entries = (group: string) => Object.values(data?.[group] ?? {})
  const plain = (group: string) => entries(group).map(({ code, text }): GoodsChoice => ({ code, title: text }))
  return {
    taxRateType: entries('TAX_CODE_REFINED_OIL_PRODUCTS').map(({ code, text, valueOne }): GoodsChoice => ({
      code,
      title: `${code}-${text}`,
      taxRate: valueOne,
    })),
    unit: plain('INVOICE_UNIT'),
    policy: plain('LABLE_DISCOUNT_POLICY'),
  }
}

/** A code that the dictionary lacks shows as it is. */
export const titleOf = (code: string, choices: GoodsChoice[] = []) =>
  choices.find((choice) => choice.code === code)?.title ?? code

/** The fields of the form, each a text; empty without a good. */
export const goodsForm = (good: Partial<InvoiceGoods> = {}): InvoiceGoods => ({
  taxCode: String(good.taxCode ?? ''),
  itemName: good.itemName ?? '',
  itemTaxRate: String(good.itemTaxRate ?? ''),
  itemUnit: good.itemUnit ?? '',
  itemSpec: good.itemSpec ?? '',
  favouredPolicyFlag: String(good.favouredPolicyFlag ?? ''),
  amount: String(good.amount ?? ''),
})

export const goodsRequest = (form: InvoiceGoods) => ({
  ...form,
  invoiceScene: 'REFINED_OIL_INVOICE',
})

const required = (errorMessage: string) => [{ required: true, errorMessage }]

export const goodsFormRules: Rules = {
  taxCode: required('请选择税收分类编码'),
  itemTaxRate: required('请输入税率'),
  itemName: required('请输入商品名称'),
  itemUnit: required('请选择单位'),
  amount: required('请输入单价'),
}
