/*
 * Takes one request from reading to submission. `load` fetches the merchant's record and the
 * fields to renew, and `fill` writes them into the working draft, lays the kept answer over them
 * and starts the pre-check. `send` waits for the token of that pre-check. Keeping and submitting
 * both work on the same draft, and a submission that succeeds drops the kept answer.
 */
import { computed } from 'vue'
import { Api } from '@/core/api'
import { useOnboarding } from '@/core/stores'
import type { ChangeToken } from '@/features/merchants/gates'
import { useRecord } from '@/kit/reading'
import { useSubmit } from '@/kit/submitting'
import { toast } from '@/platform/feedback'
import { usePage } from '@/platform/pages'
import { prefillBeneficiaries } from '../beneficiaries'
import { workingDraft, type RectField } from '../draft'
import type { MerchantRecord } from '../fieldMap'
import { isRectReadOnly } from '../fieldPower'
import { rectificationDraft } from '../fillDraft'
import { draftProblem, type Step } from '../form/cards'
import { objectionOf, useDeadEnd } from '../notices'
import { buildUpdatePayload } from '../payloads'
import { updStoreImage } from '../pictures'
import { useKeeping } from '../useKeeping'
import { keptAnswer } from './keptAnswer'

export const steps: Step[] = ['main', 'settlement', 'other']

/** One request: its merchant's record in the working draft, and the ways to keep and to submit the answer. */
export function useRectification({ custId = '', rectType = '', id = '' }) {
  const page = usePage()
  const deadEnd = useDeadEnd(1000)
  const kept = keptAnswer(id)
  useOnboarding().cleanCache()
  const draft = workingDraft()

  const readRecord = () =>
    Api.request
      .useReqQueryMerchantDetailByStatusSecret<MerchantRecord | undefined>({ usrStatus: '1', custId, rectId: id })
      .then(({ data }) => data)

  async function load() {
    // Without a merchant number nothing is asked, and the load ends without data.
    const record = custId && (await readRecord())
    if (!record) return
    const { data: fields = [] } = await Api.request.useReqRectField<RectField[] | undefined>({ id })
    return { record, fields }
  }

  const preCheck = Api.request.useReqUpdatePreCheck<Partial<ChangeToken> | undefined>()
  /** the token; undefined when the pre-check has failed */
  let token: Promise<string | void> | undefined

  const request = useRecord(load, {
    fill({ record, fields }) {
      Object.assign(draft, rectificationDraft(record, fields))
      if (!isRectReadOnly(draft)) {
        // This must follow the assignment above, which would otherwise overwrite the kept changes
        // with the stored record.
        kept.restore(draft)
        // The form does not wait for this: the promise is stored and awaited on submission. A
        // reply without a token gives '', which still differs from the undefined of a failed
        // pre-check.
        token = preCheck
          .runAsync({ custId, updateFlag: '3' })
          .then(({ data }) => data?.incomingToken ?? '', deadEnd.leave)
      }
      void prefillBeneficiaries(draft, record.merMainInfo?.busNo, record.merMainInfo?.busName)
      void updStoreImage(draft)
    },
  })

  // The starting draft is built afresh from the loaded data, because `draft` itself is edited in
  // place and would show no difference. It needs a finished load.
  const keep = () => kept.keep(draft, rectificationDraft(request.data!.record, request.data!.fields))
  const keeping = useKeeping(keep, () => page.back())

  // The token is added only for sending, so the form that `doubt` compares does not change with
  // it.
  const answer = (more?: object) => buildUpdatePayload({ rectType, rectId: id, ...more }, draft)
  async function send() {
    const payload = answer({ incomingToken: await token })
    await Api.request.useReqQueryMhtmangerUpdateRectMerchantInfo(payload).catch((failure) => {
      const { isShown, isMendable } = objectionOf(failure)
      // A refusal that the user cannot mend leads off the page; every failure is still thrown on,
      // so that `useSubmit` learns of it.
      if (isShown && !isMendable) deadEnd.leave(failure)
      throw failure
    })
  }
  function done() {
    kept.drop()
    toast('提交成功')
  }
  /** A rejection counts too, unless the form already began with one. */
  async function isAnswered() {
    // A missing record or state becomes '', which counts as unanswered. A form opened at '00' that
    // now finds '03' is answered; one opened at '03' that still finds '03' is not.
    const status = (await readRecord())?.merchantRectVo?.rectStatus ?? ''
    return ['02', '03', '04'].includes(status) && status !== draft.config.rectStatus
  }
  const submitting = useSubmit(send, {
    check: () => draftProblem(draft, steps, 'rectify'),
    // An empty field list gives false without waiting for the token. A read-only request never
    // asked for one, so it gives false too.
    prepare: async () => draft.merRectRectFieldList.length > 0 && (await token) !== undefined,
    doubt: {
      // a form that was opened over the rejection has nothing to doubt
      subject: () => `rectification ${id} ${draft.config.rectStatus}`,
      form: () => answer(),
      note: () => ({}),
      read: isAnswered,
      found(_, isSame) {
        // what was corrected since is there again should the answer be rejected
        if (isSame) done()
        else keep()
        page.back()
      },
    },
    done,
    wait: 1000,
    leave: () => page.back(),
  })

  // one at a time: an answer that has gone must not be kept again
  const alone = (act: () => unknown) => () => keeping.busy.value || submitting.busy.value || act()
  const buttons = [
    { text: '暂存', tap: alone(keeping.submit) },
    { text: '提交', tap: alone(submitting.submit) },
  ]
  return { request, buttons, isEditable: computed(() => !isRectReadOnly(draft)), notices: deadEnd.notices }
}
