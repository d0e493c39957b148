/*
 * Opens a text dialog for an email address and passes the trimmed input to useSubmit, which checks
 * it with resendProblem before sending. On success the address is remembered for the merchant, a
 * toast appears and sent is called.
 */
import { Api } from '@/core/api'
import { askWith } from '@/kit/dialogs'
import { TextDialog } from '@/kit/forms'
import { useSubmit } from '@/kit/submitting'
import { toast } from '@/platform/feedback'
import { resendProblem } from './invoiceDetail'
import { keepInTitleMemo } from './titleMemo'

/** Asks where an invoice is to go once more, and sends it there. */
export function useResend(custId: string, invoiceId: string, sent: () => unknown) {
  const { runAsync } = Api.request.useReSendInvoiceToEmail<string>()
  const { submit } = useSubmit((email: string) => runAsync({ custId, productType: '1', email, invoiceId }), {
    check: resendProblem,
    done({ data, msg }, EMAIL) {
      // Changes the email alone; the remembered buyer name and tax number stay.
      keepInTitleMemo(custId, { EMAIL })
      toast(data || msg || '发送成功')
      sent()
    },
  })
  return () =>
    askWith(TextDialog, {
      title: '重发邮箱',
      type: 'email',
      placeholder: '请输入电子邮箱',
      focus: true,
      save: (typed: string) => submit(typed.trim()),
    })
}
