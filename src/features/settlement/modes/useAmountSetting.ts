import { computed } from 'vue'
import { Api } from '@/core/api'
import { decimal } from '@/core/money'
import { plainNumber } from '@/core/texts'
import { keyedAmount, useKeypad } from '@/kit/forms'

/** An amount of the settings while it is keyed. Any above 0 will do. */
export function useAmountSetting(start = '') {
  const amount = useKeypad(keyedAmount, start)
  return { amount, isValid: computed(() => decimal(amount.value).gt(0)) }
}

/** The threshold above which each trade is withdrawn, for its page and its dialog. To send it switches that mode on. */
export function useThreshold(custId: string, start?: string) {
  const { amount, isValid } = useAmountSetting(start)
  const { runAsync } = Api.request.setD0WithDrawCfg()
  return {
    amount,
    isValid,
    field: computed(() => ({ placeholder: '请输入起提金额', warning: !isValid.value && '自动起提金额最低为1元' })),
    send: (txAmountD0: string) => runAsync({ custId, txAmountD0: plainNumber(txAmountD0), txAmountSwitchD0: '0' }),
  }
}
