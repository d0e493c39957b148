import { reactive } from 'vue'
import { emit } from './pages/appEvents'

export type ToastPosition = 'top' | 'center' | 'bottom'
export interface ToastOptions {
  title: string
  /** milliseconds */
  duration?: number | string
  /** swallow taps while the toast is there */
  mask?: boolean
  position?: ToastPosition
  /** accepted, never drawn */
  icon?: string
}

/** What the one toast and the one loading indicator above all pages show. */
export const feedback = reactive({
  $showtoast: false,
  $toastText: '',
  $showToastMask: false,
  $duration: 0,
  $position: '' as ToastPosition | '',
  $showLoadingIcon: false,
  $showLoadingMask: false,
  $loadingText: '',
})

let toastEnd: ReturnType<typeof setTimeout> | undefined
let loadingEnd: ReturnType<typeof setTimeout> | undefined

function setLoading(on: boolean) {
  clearTimeout(loadingEnd)
  feedback.$showLoadingIcon = on
  emit('kNotiShowLoading', { isLoading: on ? '1' : '0' })
}

export function showToast({ title, duration, mask = false, position = 'center' }: ToastOptions) {
  setLoading(false)
  const ms = Number.parseInt(String(duration ?? 0)) || 1500
  Object.assign(feedback, { $showToastMask: mask, $duration: ms, $toastText: title, $position: position })
  feedback.$showtoast = true
  clearTimeout(toastEnd)
  toastEnd = setTimeout(() => (feedback.$showtoast = false), ms)
}
export const toast = (title: string) => showToast({ title })

/** always swallows taps */
export function showLoading({ title = '' }: { title?: string; mask?: boolean } = {}) {
  Object.assign(feedback, { $showLoadingMask: true, $loadingText: title })
  setLoading(true)
}

/** a little later, so that requests one after another keep one indicator on screen */
export function hideLoading() {
  clearTimeout(loadingEnd)
  loadingEnd = setTimeout(() => setLoading(false), 200)
}

let quiet = false
export const isQuiet = () => quiet
/** Requests that `start` sends at once bring no indicator: the user goes on meanwhile. */
export function quietly<Result>(start: () => Result): Result {
  quiet = true
  try {
    return start()
  } finally {
    quiet = false
  }
}
