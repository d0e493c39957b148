import type { HookOptions } from '@/core/api'
import type { ToastOptions } from '@/platform/feedback'

export type GmParams = Record<string, unknown>

/** An answer of the older API; what else it holds depends on the code: `useGMHomeTradeList<{ DATA: Trade[] }>()`. */
export type GmAnswer<Fields = object> = Fields & {
  /** "000000" is success */
  RSPCOD: string
  RSPMSG: string
}

export interface GmCallOptions {
  method?: 'POST' | 'GET'
  /** true: the usual indicator */
  loading?: boolean | { title?: string; mask?: boolean }
  /** only a record brings a toast; its title gives way to the failure's message */
  errToast?: boolean | ToastOptions
  /** sent in place of what the call passes */
  data?: object
}

export type GmHookOptions<Answer, Result = Answer> = GmCallOptions & HookOptions<Answer, Result>
