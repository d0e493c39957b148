import type { Answer, NativeCallResult, Plugins } from './contract'

export type { NativeCallResult }

/** A plugin of the native shell; a browser has none. */
export const nativePlugin = <N extends keyof Plugins>(name: N): Plugins[N] | undefined =>
  window.nativeShell?.plugins[name]

export const missing = 'module is not found'
export const success = { code: 'success', msg: '' }
export const failure = (msg: string) => ({ code: 'fail', msg })

/** What callers of the bridge hand over; each is called only when given. */
export interface Answers<T = NativeCallResult, F = string> {
  success?: (value: T) => void
  fail?: (why: F) => void
}
/** Turns a plugin's answer into the caller's `success`, with the whole answer or one field of it, or into `fail`. */
export const answerTo =
  <T>({ success, fail }: Answers<T>, field?: string): Answer =>
  (result) =>
    result.code === 'success' ? success?.((field ? result[field] : result) as T) : fail?.(result.msg)

/** A plugin's answer as a promise. */
export const answerOf = (call: (answer: Answer) => void) => new Promise<NativeCallResult>(call)
