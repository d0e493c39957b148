import { computed } from 'vue'
import { splitCodes } from '@/core/texts'
import type { TradeFilter } from '@/features/transactions/tradeQuery'
import { useChipCheck } from './chipCheck'

export type CodeField = 'TXTYPES' | 'ORDER_STATUS' | 'TRAN_TYPES' | 'IS_TERM_FEE' | 'includeStore'

const yesOrNo = { 是: '1', 否: '0' }
const channels = { 微信: '2', 支付宝: '1', 云闪付: '9', 银行卡: '3', 数字人民币: '12' }
const states = { 交易成功: '1', 交易失败: '2', 交易中: '4' }
const payWays = {
  消费: '01,04,05,06,15,16',
  撤销: '03',
  退货: '02',
  预授权: '07,11',
  预授权撤销: '09,13',
  预授权完成: '08,12',
  预授权完成撤销: '10,14',
}

/** The chips that need no dictionary, over a live filter, and what a tap on the nth does. */
export function tranFilterOptions(filter: Pick<TradeFilter, CodeField>) {
  const { itemChecked, checkItem } = useChipCheck(filter)

  function group(field: CodeField, codes: Record<string, string>, { single = false } = {}) {
    const chips = computed(() =>
      Object.entries(codes).map(([content, value]) => ({
        content,
        value,
        checked: itemChecked(filter[field], splitCodes(value)),
      })),
    )
    // a single one takes the place of another, and goes at a second tap
    const tap = (index: number) => checkItem(field, chips.value, index, single && !chips.value[index]!.checked)
    return [chips, tap] as const
  }

  const [paytypeFilterArr, checkPaytype] = group('TXTYPES', channels)
  const [paystatusFilterArr, checkPaystatus] = group('ORDER_STATUS', states)
  const [paywayFilterArr, checkPayway] = group('TRAN_TYPES', payWays)
  const [termFeeArr, checkTermFee] = group('IS_TERM_FEE', yesOrNo, { single: true })
  const [includeStoreArr, checkIncludeStoreArr] = group('includeStore', yesOrNo, { single: true })
  return {
    ...{ paytypeFilterArr, paystatusFilterArr, paywayFilterArr, termFeeArr, includeStoreArr },
    ...{ checkPaytype, checkPaystatus, checkPayway, checkTermFee, checkIncludeStoreArr },
  }
}

/** A field after a tap on one of the dictionary's codes: those that are chosen then, in the dictionary's order. */
export function toggledCodes(field: string, codes: string[], tapped: string) {
  const chosen = splitCodes(field)
  return codes.filter((code) => chosen.includes(code) !== (code === tapped)).join(',')
}
