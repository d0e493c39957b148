import { Api } from '@/core/api'
import { refreshDetail } from '@/features/merchants/events'
import { accountText, type MerchantInfo } from '@/features/merchants/merchantInfo'
import { useSubmit } from '@/kit/submitting'
import { toast } from '@/platform/feedback'
import { emit, usePage } from '@/platform/pages'
import { cardPayload, formProblem, hasChangedTo, readAccount, type CardForm } from './card'

/** Returns what sends the form in place of the account of `before`. */
export function useCardChange(before: MerchantInfo, incomingToken: string, form: CardForm) {
  const page = usePage()
  const custId = before.merCommonInfo?.custId ?? ''

  const { runAsync } = Api.request.useReqUpdateAccountNo()
  const send = (card: CardForm) => runAsync({ custId, incomingToken, ...cardPayload(card) })

  async function succeed() {
    toast('提交成功')
    await new Promise((goOn) => setTimeout(goOn, 1000))
    page.back()
  }

  const { submit } = useSubmit(send, {
    check: formProblem,
    doubt: {
      // a form that was opened over the new account has nothing to doubt
      subject: () => `card ${custId} ${accountText(before)}`,
      form: cardPayload,
      // it is stored, and keeps no more of a number than its tail
      note: ({ accountNo }) => ({ tail: accountNo.slice(-4) }),
      read: async ({ tail }) => hasChangedTo(tail, before, await readAccount(custId)),
      foundText: ({ tail }, isSame) => (isSame ? '' : `上次提交的变更（尾号${tail}）已生效`),
      found: (_, isSame) => (isSame ? succeed() : page.back()),
    },
    changed: () => emit(refreshDetail),
    leave: succeed,
  })
  return () => submit({ ...form })
}
