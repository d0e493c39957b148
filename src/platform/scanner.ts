/*
 * Gets a code's text from the shell's scanner if there is one, otherwise from a view in the
 * browser. Both end in the same kind of result, which scanCode turns into the caller's success or
 * fail.
 */
import { toast } from './feedback'
import type { NativeCallResult, ScanRequest } from './native/contract'
import { present } from './native/host'
import { answerOf, failure, nativePlugin, success, type Answers } from './native/plugins'

export type ScanOptions = ScanRequest & Answers<{ result: string }, { errMsg: string }>

/** The scanner of a phone without one of its own; `typed`: the text may also be typed. */
export async function scanInBrowser(o: ScanRequest & { typed?: boolean }): Promise<NativeCallResult> {
  const result = await present<string>(() => import('./native/CodeScanner.vue'), o).catch(() =>
    toast('加载失败，请重试'),
  )
  // An empty text counts as cancelled, like no text at all.
  return result ? { ...success, result } : failure('cancel')
}

export function scanCode({ success, fail, ...request }: ScanOptions) {
  const scanner = nativePlugin('scanner')
  const scanned = scanner ? answerOf((answer) => scanner.scanCode(request, answer)) : scanInBrowser(request)
  void scanned.then(({ code, msg, result }) =>
    code === 'success' ? success?.({ result: String(result) }) : fail?.({ errMsg: `scanCode:fail ${msg}` }),
  )
}
