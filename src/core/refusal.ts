/** for a refusal without words */
export const noWords = '操作失败，请稍后再试'
/** for an end of the session without words: nobody is led to the log-in page in silence */
export const signInAgain = '登录已过期，请重新登录'

/** The backend has heard the request and said no. */
export interface Refusal {
  code: string
  /** in the backend's words; may be empty */
  reason: string
}

/** The older API's way to say that a write is still being processed: neither a success nor a refusal. */
export const stillProcessing = '222222'

/**
 * What a failed call of either API means. Undefined: no answer came (no connection, a time-out, an HTTP error, an
 * unreadable body), so nobody knows whether the request was carried out.
 */
export function refusalOf(failure: unknown): Refusal | undefined {
  const { loginData, resToken } = Object(failure)
  // the sign-in calls wrap what they have met
  const { code, msg, showMsg, RSPCOD, RSPMSG } = Object(loginData ?? resToken ?? failure)
  if (isCode(code)) return { code, reason: msg ? (showMsg ?? msg) : '' }
  if (isCode(RSPCOD)) return { code: RSPCOD, reason: RSPMSG ?? '' }
}

/** The browser's own errors have a `code` too: a number. */
const isCode = (code: unknown): code is string => typeof code === 'string' && !!code

/**
 * How a request fails that has not been carried out for certain: it could not leave, or came with a token that is over.
 * It has the fields of the answer that says so.
 */
export class NotSent extends Error {
  constructor(cause?: unknown) {
    super('not carried out', { cause })
    Object.assign(this, cause)
  }
}
