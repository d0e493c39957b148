import { Api } from '@/core/api'
import { StoreUtils } from '@/core/stores'
import type { MessageExtras } from '@/shell/links/messageLinks'

export interface Message {
  flowId?: string
  categoriesCode?: string
  title?: string
  guidePrompt?: string
  /** 1: `guidePrompt` is HTML */
  guidePromptType?: number | string
  sendTime?: string
  /** "0" unread, "1" read */
  readedStatus?: string
  url?: string
  extras?: MessageExtras
}

// made once, for of several counts only the latest holds
const unread = Api.request.useReqAllUnreadNum<number | string | undefined>({
  hideLoading: true,
  onSuccess: ({ data }) => StoreUtils.userStore.saveBadgeNum(Number(data) || 0),
})

/** Brings the badge of the tab bar up to date. */
export const countUnread = () => unread.run()

/** Whether the backend has noted it. Nobody needs to wait for that, and twice does no harm. */
export async function markRead({ flowId, categoriesCode }: Message) {
  if (!flowId || !categoriesCode) return false
  const answer = await Api.request
    .useReqReaded()
    .runAsync({ flowId, categoriesCode })
    .catch(() => undefined)
  if (answer) countUnread()
  return !!answer
}
