import { deviceUtils } from '@/platform/device'
import { showToast } from '@/platform/feedback'
import { isPermitted } from './isPermitted'

interface ScanChoice {
  /** "qrCode" and "barCode" unless given */
  scanType?: string[]
  onlyFromCamera?: boolean
  /** is shown when no code was scanned: "扫码失败" */
  failed?: string
  /** blanks belong to what the code says */
  exact?: boolean
}

/** What a scanned code says, without blanks; undefined: none was scanned. */
export async function scanText({ failed, exact, ...o }: ScanChoice = {}): Promise<string | undefined> {
  if (!(await isPermitted('CAMERA'))) return undefined
  const scanned = await new Promise<string>((answer) =>
    deviceUtils.scanCode({
      scanType: ['qrCode', 'barCode'],
      ...o,
      success: ({ result }) => answer(result),
      fail: () => answer(''),
    }),
  )
  const text = exact ? scanned : scanned.replace(/\s/g, '')
  if (!text && failed) showToast({ title: failed, duration: 2000 })
  return text || undefined
}
