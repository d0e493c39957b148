import type { Ref } from 'vue'
import type { Workplace } from '@/core/stores'

export interface V2Pager {
  currentPage: number
  pageSize: number
  totalPages: number
  totalSize: number
}
export interface SensitiveData {
  /** paths of the masked fields, separated by commas */
  sensitiveName: string
  /** opaque: the backend wants it back */
  secretValue: string
}

/** An answer of the current API. */
export interface V2Answer<T = unknown> {
  /** "000000" is success */
  code: string
  msg: string
  data: T
  traceId?: string
  pager?: V2Pager
  sensitiveData?: SensitiveData
  /** `msg`, with the head of the trace id behind it */
  showMsg: string
}

/** Times in milliseconds. */
export interface TokenData {
  /** the access token */
  token: string
  tokenExpireTime: number
  refreshToken: string
  refreshTokenExpireTime: number
  /** for the next sign-in by fingerprint or face */
  fingerFaceToken: string
}

/** Of a sign-in, beside the fields of the user's details. */
export interface SignInData extends TokenData, Partial<Workplace> {
  loginName?: string
  /** the user as the older API knows him, as JSON text */
  oldJsonString?: string
}

export type Params = object

export interface RequestConfig {
  /** the endpoint's path */
  url: string
  params?: Params
  hideLoading?: boolean
  /** no toast for ordinary failures; a lost connection or an ended session is always told */
  hideToast?: boolean
}

/** How a request hook behaves. The table of hooks gives some, the page gives the rest. */
export interface HookOptions<Answer, Result = Answer> {
  /** false: runs once as soon as it is made, with `defaultParams` */
  manual?: boolean
  defaultParams?: Params | [Params]
  onSuccess?: (result: Result, params: [Params?]) => void
  onError?: (failure: unknown, params: [Params?]) => void
  onFinally?: (params: [Params?], result?: Result, failure?: unknown) => void
  formatResult?: (answer: Answer) => Result
  hideLoading?: boolean
  hideToast?: boolean
  /** do not wait for a fresh access token */
  noRefreshToken?: boolean
  /** forget the stored tokens when the hook is made */
  cleanToken?: boolean
}

export interface HookResult<Result> {
  /** the outcome reaches the page through its callbacks only */
  run: (params?: Params) => void
  runAsync: (params?: Params) => Promise<Result>
  /** of the last run that succeeded */
  data: Readonly<Ref<Result | undefined>>
  loading: Readonly<Ref<boolean>>
}
