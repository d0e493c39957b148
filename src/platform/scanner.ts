import { present } from './native/host'
import type { Answers } from './native/plugins'

export interface ScanOptions extends Answers<{ result: string }, { errMsg: string }> {
  /** "qrCode", "barCode" */
  scanType?: string[]
  onlyFromCamera?: boolean
}

/** The scanner of a phone without one of its own; `typed`: the text may also be typed. */
export async function scanInBrowser({ success, fail, ...o }: ScanOptions, typed = false) {
  const result = await present<string>(() => import('./native/CodeScanner.vue'), { ...o, typed }).catch(() => undefined)
  if (result) success?.({ result })
  else fail?.({ errMsg: 'scanCode:fail cancel' })
}
