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
  /** stays for all its time: the next toast waits for it */
  firm?: boolean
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

let count = 0
/** how many toasts there have been: tells whether a call has said something */
export const toastCount = () => count

let isFirm = false
let waiting: ToastOptions | undefined

export function showToast(options: ToastOptions) {
  count++
  setLoading(false)
  if (isFirm) waiting = options
  else drawToast(options)
}

function drawToast({ title, duration, mask = false, position = 'center', firm = false }: ToastOptions) {
  isFirm = firm
  waiting = undefined
  const ms = Number.parseInt(String(duration ?? 0)) || 1500
  Object.assign(feedback, { $showToastMask: mask, $duration: ms, $toastText: title, $position: position })
  feedback.$showtoast = true
  clearTimeout(toastEnd)
  toastEnd = setTimeout(() => (waiting ? drawToast(waiting) : (feedback.$showtoast = isFirm = false)), ms)
}
export const toast = (title: string) => showToast({ title })

/** for words that are no longer true; a firm toast keeps its time */
export function takeBackToast() {
  waiting = undefined
  if (!isFirm) feedback.$showtoast = false
}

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

/** One indicator over several requests that bring none: each of its own would end with the first answer. */
export function whileLoading<Result>(work: Promise<Result>) {
  showLoading()
  return work.finally(hideLoading)
}

let quiet = false
export const isQuiet = () => quiet
/** Requests that `start` sends at once bring no indicator: the user goes on meanwhile. */
export function quietly<Result>(start: () => Result): Result {
  const before = quiet
  quiet = true
  try {
    return start()
  } finally {
    quiet = before
  }
}
