import { ref, watch } from 'vue'
import { NotSent, refusalOf, stillProcessing, type Refusal } from '@/core/refusal'
import { sessionOver } from '@/core/session'
import { ask, asked, type Question } from '@/kit/dialogs/ask'
import { showToast, toast, toastCount, whileLoading, type ToastOptions } from '@/platform/feedback'
import { isReachable } from '@/platform/links'
import { attempt, pauseTaps, usePage } from '@/platform/pages'
import { settings } from '@/settings'
import { tell, watchOver, type DoubtRules, type Note } from './watchOver'

/** "cancelled": nothing was sent. "unknown": no answer came, and the write may well have been carried out. */
export type End = 'done' | 'refused' | 'cancelled' | 'unknown'

/** In the order in which they are taken. */
export interface Steps<A extends unknown[], R, N extends Note = Note> {
  /** the first problem in words: it is shown, and nothing is sent */
  check?: (...args: A) => string | ToastOptions | false | undefined
  /** for a write that moves money or cannot be undone: after a lost answer it is not sent again unawares */
  doubt?: DoubtRules<A, R, N>
  /** what must come first and changes nothing: a password, an estimate, a scan; false or a failure: nothing is sent */
  prepare?: (...args: A) => Promise<unknown>
  /** must be confirmed before anything is sent; undefined: no need to ask */
  ask?: string | Question | ((...args: A) => string | Question | undefined)
  /** whenever something has changed or may have, so also without an answer: for events that make pages read again */
  changed?: (...args: A) => unknown
  /** after a success, also when the user has left the page meanwhile */
  done?: (result: R, ...args: A) => unknown
  /** milliseconds between `done` and `leave` */
  wait?: number
  /** takes the user off the page after a success; false: the page stays */
  leave?: (result: R, ...args: A) => unknown
  /** the backend has said no; the request has toasted why, unless it was told not to */
  refused?: (refusal: Refusal, ...args: A) => unknown
  /** no answer came: the text of a dialog, or the page's own way to say so. Never say that it has failed. */
  unknown?: string | ((...args: A) => unknown)
}

export const noResult = '未收到操作结果，请核对后再操作'

/**
 * Every write goes through this: from the tap until its answer has been handled, and until the page is gone when it is
 * left after a success, further taps do nothing. Hand what the user decides on to `submit`, as its arguments: then what
 * is sent is what was checked and asked about, whatever becomes of the form meanwhile.
 */
export function useSubmit<A extends unknown[], R, N extends Note = Note>(
  send: (...args: A) => Promise<R>,
  steps: Steps<A, R, N> = {},
) {
  const page = usePage()
  const busy = ref(false)
  let isLeaving = false
  const warning = typeof steps.unknown === 'string' ? steps.unknown : (steps.doubt?.warning ?? noResult)

  async function submit(...args: A): Promise<End> {
    if (busy.value) return 'cancelled'
    const problem = steps.check?.(...args)
    if (problem) {
      showToast(typeof problem === 'string' ? { title: problem } : problem)
      return 'cancelled'
    }
    if (!closeKeyboard()) return 'cancelled'
    busy.value = true
    // on a fast line the answer is there before the second of two taps
    pauseTaps()
    try {
      return await run(args)
    } finally {
      busy.value = isLeaving
    }
  }

  async function run(args: A): Promise<End> {
    const changed = () => void attempt(steps.changed, ...args)
    const watch = steps.doubt && watchOver(steps.doubt, args, changed)
    const isHeldBack = async () => !(await watch?.allows(warning)) || page.gone
    if (watch && (await isHeldBack())) return 'cancelled'
    if (steps.prepare) {
      const prepared = await outcomeOf(() => steps.prepare!(...args))
      prepared.mention?.()
      if (prepared.end !== 'done' || prepared.result === false || page.gone) return 'cancelled'
    }
    const question = typeof steps.ask === 'function' ? steps.ask(...args) : steps.ask
    if (question && (await ask(question)) !== 'confirm') return 'cancelled'
    // Better not sent than in doubt. The phone's word is not enough: some are wrong about their connection.
    const mayBeInDoubt = !!watch || !!steps.unknown
    if (mayBeInDoubt && !navigator.onLine && !(await whileLoading(isReachable(settings.api)))) {
      toast('您尚未连接网络哦')
      return 'cancelled'
    }
    const raise = watch && (await watch.prepare())
    // Once more: meanwhile an earlier one may have arrived, or another window of the app sent the same. Nothing that
    // takes time comes between this look and the request.
    if (watch && (await isHeldBack())) return 'cancelled'

    const doubt = raise?.()
    const toasts = toastCount()
    const outcome = await outcomeOf(() => send(...args))
    // the log-in page is on screen; the doubt waits for the user's return
    if (outcome.end === 'signed out') return 'unknown'
    if (outcome.end === 'refused' || outcome.end === 'cancelled') doubt?.refused()
    else changed()

    /** what the steps show on their own page, nobody sees once that is gone; toasts and dialogs stay */
    const { gone } = page
    const isUnsaid = () => gone && toastCount() === toasts
    if (outcome.end === 'done') {
      const dialog = nextDialog()
      const telling = Promise.resolve(steps.done?.(outcome.result, ...args)).finally(dialog.stop)
      // a dialog has told it as soon as it stands there, whether it is answered or not
      await (gone ? telling : Promise.race([telling, dialog.opens]))
      if (!isUnsaid() || (await doubt?.tellLate())) doubt?.succeeded(outcome.result)
      await telling
      await leave(outcome.result, args)
    } else if (outcome.end === 'refused') {
      await steps.refused?.(outcome.refusal, ...args)
      if (isUnsaid()) toast(outcome.refusal.reason || '操作失败')
    } else if (outcome.end === 'cancelled') outcome.mention()
    else if (await doubt?.lookFor()) return 'done'
    else if (typeof steps.unknown === 'function' && !gone) await steps.unknown(...args)
    else if (steps.unknown || doubt) await tell(warning)
    else outcome.mention()
    return outcome.end
  }

  async function leave(result: R, args: A) {
    if (!steps.leave) return
    if (steps.wait) {
      // the page is on its way out
      pauseTaps(steps.wait)
      await new Promise((goOn) => setTimeout(goOn, steps.wait))
    }
    isLeaving = !page.gone && (await steps.leave(result, ...args)) !== false
  }

  return { submit, busy }
}

/**
 * On some phones a tap on a button leaves the field its focus, and what is sent could still be changed unchecked. False:
 * the field has a question when it is left, which the user answers first, as on any other phone.
 */
function closeKeyboard() {
  const field = document.activeElement
  const questions = asked.size
  if (field instanceof HTMLElement && field.matches('input, textarea')) field.blur()
  return asked.size === questions
}

function nextDialog() {
  let stop = () => {}
  const opens = new Promise<void>((goOn) => {
    stop = watch(
      () => asked.size,
      (now, before) => now > before && goOn(),
    )
  })
  return { opens, stop }
}

async function outcomeOf<R>(call: () => Promise<R>) {
  const toasts = toastCount()
  try {
    return { end: 'done', result: await call() } as const
  } catch (failure) {
    const isSent = !(failure instanceof NotSent)
    const refusal = refusalOf(failure)
    if (isSent && refusal && refusal.code !== stillProcessing) return { end: 'refused', refusal } as const
    if (failure === sessionOver) return { end: 'signed out' } as const
    // a fault of the code
    if (failure instanceof TypeError) reportError(failure)
    /** for what the request has kept to itself, such as an unreadable answer: no tap is dead */
    const mention = () => toastCount() === toasts && toast(refusal?.reason || '网络连接异常，请检查网络')
    return { end: isSent ? 'unknown' : 'cancelled', mention } as const
  }
}
