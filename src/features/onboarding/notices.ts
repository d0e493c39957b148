import type { V2Answer } from '@/core/api'
import { usePage } from '@/platform/pages'

interface Objection {
  /** the merchant that was made nonetheless */
  custId?: string
  /** `noticeType` "1": it can be put right on the page */
  errorList?: { noticeText?: string; noticeType?: string }[]
}

/** What a refusal with notices holds. `isShown`: the page's notice dialog is open; otherwise there was a toast. */
export function objectionOf(failure: unknown) {
  const { code, data } = Object(failure) as V2Answer<Objection | undefined>
  const { custId, errorList = [] } = (code === '150102' && data) || {}
  return {
    custId,
    isShown: errorList.some(({ noticeText }) => noticeText),
    isMendable: errorList.some(({ noticeType }) => noticeType === '1'),
  }
}

/**
 * For a page that has no use after a failure: `leave` closes it once the reason has been read, which takes `wait`
 * milliseconds, counted for notices from their closing. The page hands `notices` to its `<QVInfoListPopup v-on>`.
 */
export function useDeadEnd(wait: number) {
  const page = usePage()
  let isReading = false
  const goBack = () => void setTimeout(() => page.back(), wait)
  const closed = () => isReading && goBack()
  return {
    leave(failure: unknown) {
      isReading = objectionOf(failure).isShown
      if (!isReading) goBack()
    },
    notices: { dialogClosed: closed, dialogConfirm: closed },
  }
}
