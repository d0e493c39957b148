/*
 * Runs a bonus withdrawal from the keyed amount to its outcome. `confirm` passes the amount with
 * two decimals to the submitter, which is given a check against zero, a fee dialog to agree to,
 * and the withdrawal itself. If the outcome is in doubt, the balance is read again and compared
 * with the one noted for that attempt. The balance ref is shared by the limit check, `takeAll` and
 * both re-reads, so a new balance changes at once what may be keyed.
 */
import { computed, ref } from 'vue'
import { decimal, formatAmount } from '@/core/money'
import { useGMIncentiveWithdraw, useGMIncentiveWithdrawFee } from '@/core/old-api'
import { FeeDialog } from '@/kit/amounts'
import { askWith } from '@/kit/dialogs'
import { keyedAmount, useKeypad } from '@/kit/forms'
import { inTime, useSubmit } from '@/kit/submitting'
import { toastShort } from '@/platform/device'
import { quietly } from '@/platform/feedback'
import { emit, usePage } from '@/platform/pages'
import { bonusChanged } from './bonus'
import { useBalance } from './reads'

/** One merchant's bonus, the amount that is keyed, and the way from there to the bank. */
export function useExtract(CUST_ID: string, accBal: string) {
  const page = usePage()
  const balance = ref(accBal)
  const readBalance = useBalance()

  const amount = useKeypad(keyedAmount)
  // Strictly more than the balance, so withdrawing exactly all of it is allowed.
  const isTooMuch = computed(() => !!amount.value && decimal(amount.value).gt(decimal(balance.value)))
  /** an empty amount leaves the key on, which then says what is missing */
  const isReady = computed(() => !amount.value || (decimal(amount.value).gt(0) && !isTooMuch.value))

  const { runAsync: estimate } = useGMIncentiveWithdrawFee<{ NET_MONEY?: string; FEE?: string }>({ manual: true })
  async function agreesToFee(TXAMT: string) {
    // The field takes over the amount that is really sent: a keyed "5" becomes "5.00".
    amount.value = TXAMT
    const { NET_MONEY: netMoney, FEE } = await estimate({ CUST_ID, TXAMT })
    // Without a net amount there is nothing to agree to, so the withdrawal stops here.
    if (!netMoney) {
      toastShort('未获取到手续费，请稍后再试')
      return false
    }
    const parts = { 提现金额: TXAMT, 手续费: FEE }
    // The page may have been left while the fee was on its way; no dialog is opened then.
    return !page.gone && (await askWith(FeeDialog, { netMoney, parts })) === 'confirm'
  }

  const { runAsync: withdraw } = useGMIncentiveWithdraw()
  const { submit, busy } = useSubmit((TXAMT: string) => withdraw({ CUST_ID, TXAMT }), {
    check: (sum) => decimal(sum).eq(0) && { title: '请输入提现金额', duration: 1000 },
    doubt: {
      subject: () => `bonus ${CUST_ID}`,
      form: (sum) => sum,
      // The mark to compare with later. If no fresh balance comes in time, the one on the page
      // serves.
      note: async (sum) => ({ amount: sum, before: (await inTime(readBalance(CUST_ID))) ?? balance.value }),
      async read({ before }) {
        const left = await readBalance(CUST_ID)
        // A missing balance must not be taken for an unchanged one, so the read fails instead.
        if (left === undefined) throw new Error('The answer names no balance')
        balance.value = left
        // Only a drop counts: with 100 before, 70 left is a sign of the withdrawal, and 100 left
        // is not.
        return decimal(left).lt(decimal(before))
      },
      mustRead: true,
      found: amount.clear,
      // it may have been a colleague's
      foundText: () => `激励金余额已变为${formatAmount(balance.value)}元，请在提现记录中核对，避免重复提现`,
    },
    prepare: agreesToFee,
    changed: () => emit(bonusChanged),
    done: () => toastShort('提现成功'),
    wait: 200,
    leave: () => page.back(),
    // the balance may be what it was refused for
    async refused() {
      emit(bonusChanged)
      // If this read fails or names no balance, the old one stays.
      balance.value = (await quietly(() => readBalance(CUST_ID)).catch(() => undefined)) ?? balance.value
    },
    unknown: '未收到提现结果，请先在提现记录中核对，避免重复提现',
  })

  return {
    balance,
    amount,
    isTooMuch,
    isReady,
    busy,
    takeAll: () => (amount.value = decimal(balance.value).toFixed(2)),
    confirm: () => submit(decimal(amount.value).toFixed(2)),
  }
}
