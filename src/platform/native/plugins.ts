import type { simulated } from './simulated'

/** What an asynchronous plugin method hands its callback, with the fields of its operation. */
export interface NativeCallResult {
  /** "success", or what went wrong */
  code: string
  /** for the user or the log */
  msg: string
  [field: string]: unknown
}
export type Answer = (result: NativeCallResult) => void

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

type Plugins = typeof simulated
const plugins: Partial<Plugins> = {}

export const missing = 'module is not found'
export const installPlugins = (some: Partial<Plugins>) => void Object.assign(plugins, some)

/** A browser has none of them: there they exist only in `mock`, where a simulated phone lies under the app. */
export const nativePlugin = <N extends keyof Plugins>(name: N): Partial<Plugins>[N] => plugins[name]
