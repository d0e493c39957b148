import type { V2Answer } from '@/core/api'
import { noResult, useSubmit } from '@/kit/submitting'
import { toast } from '@/platform/feedback'
import { usePage } from '@/platform/pages'

/** Saves a form, and leaves it for its list. */
export function useFuelSave(send: () => Promise<V2Answer>, check: () => string | false | undefined) {
  const page = usePage()
  return useSubmit(send, {
    check,
    done: ({ msg }) => toast(msg),
    wait: 300,
    leave: () => page.back(),
    unknown: noResult,
  })
}
