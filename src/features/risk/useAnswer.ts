import { useSubmit } from '@/kit/submitting'
import { showToast } from '@/platform/feedback'
import { emit } from '@/platform/pages'
import { commitRiskSuccess } from './events'
import type { RiskDetail } from './records'
import type { ReplyFields } from './reply'
import { reqQueryInfo, reqRiskReply } from './requests'

interface Ending {
  check?: (record: RiskDetail, fields: ReplyFields) => string | undefined
  /** the toast after a success, for `wait` milliseconds */
  said: string
  wait: number
  /** back to the list */
  leave: () => void
}

/** An acknowledgement or a reply. Neither can be taken back; whether one has arrived, the record's state tells. */
export function useAnswer({ check, said, wait, leave }: Ending) {
  return useSubmit(reqRiskReply, {
    check,
    doubt: {
      subject: ({ id }) => `risk reply ${id}`,
      form: (_, reply) => reply,
      note: ({ id, mhtCode }) => ({ id, mhtCode }),
      read: async ({ id, mhtCode }) => ['2', '4'].includes((await reqQueryInfo(id, mhtCode))?.appAuditStatus ?? ''),
      // later it may be a colleague's, and after a restart nobody knows what one's own said
      foundText: (_, _isSame, isJustSent) => (isJustSent ? '上次提交的回复已受理' : '该记录已有回复，目前不能再次提交'),
      found: leave,
    },
    changed: () => emit(commitRiskSuccess),
    done: () => showToast({ title: said, duration: wait, mask: true }),
    wait,
    leave,
  })
}
