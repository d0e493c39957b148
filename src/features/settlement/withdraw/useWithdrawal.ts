import { computed } from 'vue'
import { Api } from '@/core/api'
import { decimal } from '@/core/money'
import { plainNumber } from '@/core/texts'
import { FeeDialog } from '@/kit/amounts'
import { askWith } from '@/kit/dialogs'
import { keyedAmount, useKeypad } from '@/kit/forms'
import { useRecord } from '@/kit/reading'
import { useSubmit } from '@/kit/submitting'
import { quietly, toast } from '@/platform/feedback'
import { usePage } from '@/platform/pages'
import { refreshList } from '../events'
import { tellResult } from '../withdrawDialogs'
import { useLedgerSearch } from './useLedgerSearch'

interface Account {
  bankPayAcNo?: string
  /** what can be withdrawn */
  cashAcBal?: string
  /** "1": WeChat and Alipay are settled apart, and `waitSettAmount` waits for that */
  isLzbkCust?: string
  waitSettAmount?: string
  /** the retained amount */
  remainMoney?: string
}

/** One merchant's balance, the amount that is keyed, and the way from there to the bank. */
export function useWithdrawal(custId: string) {
  const page = usePage()
  const { runAsync: readAccount } = Api.request.getWithdrawDetail<Account | undefined>()
  const account = useRecord(async () => (await readAccount({ custId })).data)
  const balance = () => decimal(account.data?.cashAcBal)

  const amount = useKeypad(keyedAmount)
  const isTooMuch = computed(() => !!amount.value && decimal(amount.value).gt(balance()))
  const isReady = computed(() => decimal(amount.value).gt(0) && !isTooMuch.value)

  const ledger = useLedgerSearch(custId)
  const { runAsync: estimate } = Api.request.expectWithDrawFee<{ netMoney?: string; fee?: string } | undefined>()
  let netMoney = ''
  async function agreesToFee(txAmt: string) {
    // the read after a lost answer may have brought a lower balance
    if (balance().lt(txAmt)) return false
    const { data } = await estimate({ custId, txAmt })
    if (!data?.netMoney) {
      toast('未获取到手续费，请稍后再试')
      return false
    }
    netMoney = data.netMoney
    ledger.markEnd()
    return !page.gone && (await askWith(FeeDialog, { netMoney, parts: { 提现手续费: data.fee } })) === 'confirm'
  }

  const { runAsync: withdraw } = Api.request.getWithdraw<{ rspCod?: string; rspMsg?: string } | undefined>()
  /** The verdict stands inside the answer; one without it tells nothing. */
  async function send(txAmt: string) {
    const { rspCod, rspMsg } = (await withdraw({ custId, txAmt, netMoney })).data ?? {}
    if (rspCod === '000000') return rspMsg
    if (rspCod) toast(rspMsg || '提现失败')
    throw { code: rspCod, msg: rspMsg }
  }

  const { submit, busy } = useSubmit(send, {
    doubt: {
      subject: () => `withdraw ${custId}`,
      form: (sum) => sum,
      note: async (sum) => ({ amount: sum, since: await ledger.end() }),
      sign: ({ amount }) => decimal(amount).toString(),
      async read({ amount: sum, since }) {
        await account.reload()
        if (!account.data) throw new Error(account.reason)
        return ledger.finds(sum, since)
      },
      mustRead: true,
      foundText: '提现已提交，请在到账查询中确认，避免重复提现',
    },
    prepare: agreesToFee,
    changed() {
      amount.clear()
      refreshList()
    },
    done: (message) => tellResult(message || '提现成功'),
    leave: () => page.back(),
    // the balance may be what it was refused for
    refused() {
      refreshList()
      return quietly(account.refresh)
    },
    unknown: '未收到提现结果，请先在到账查询中确认，避免重复提现',
  })

  return { account, amount, isTooMuch, isReady, busy, confirm: () => submit(plainNumber(amount.value)) }
}
