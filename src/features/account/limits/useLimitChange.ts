/*
 * Sends a merchant's application for changed limits and decides where the user lands afterwards.
 * `send` makes the request, and `useSubmit` receives it with the check before it and the steps for
 * success, refusal and doubt. Success and a matching earlier application both end on the result
 * page.
 */
import { Api } from '@/core/api'
import { noWords } from '@/core/refusal'
import { notice } from '@/kit/dialogs'
import { useSubmit } from '@/kit/submitting'
import { showToast, toast } from '@/platform/feedback'
import { emit, usePage } from '@/platform/pages'
import type { LimitApplicationContent } from './application'
import { limitPages, limitsApplied, readRecordIds, showRecords } from './records'

/** Returns what sends an application. */
export function useLimitChange(custId: string) {
  const page = usePage()
  const { runAsync } = Api.request.useReqApplyQuota({ hideToast: true })
  const send = (submitContentAfter: LimitApplicationContent) =>
    runAsync({ submitContentAfter }).catch((failure) => {
      // an error status, which the request has kept to itself along with the refusals
      if (failure?.status && failure.message) toast(failure.message)
      // Thrown again, or the promise would resolve and the failed request would pass for a
      // success.
      throw failure
    })
  const showResult = () => page.redirect(`${limitPages}/bChangeLimitResult`)

  return useSubmit(send, {
    // Gives false once the reason holds more than spaces, otherwise the text to show.
    check: ({ submitReason }) => !submitReason.trim() && '请输入申请原因',
    doubt: {
      subject: () => `limits ${custId}`,
      form: (content) => content,
      note: () => ({}),
      lookalikes: () => readRecordIds('b', custId),
      // An application that is not the same leads to the record list instead of the result page.
      found: (_, isSame) => (isSame ? showResult() : showRecords(page, 'b', custId)),
      foundText: '上次提交的申请已受理，可在申请记录中查看',
    },
    changed: () => emit(limitsApplied),
    leave: showResult,
    refused({ code, reason }) {
      if (code === '640001') return notice(reason || noWords)
      // the request itself tells notices
      if (code !== '150102') showToast({ title: reason || noWords, duration: 1000 })
    },
  }).submit
}
