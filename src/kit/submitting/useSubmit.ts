import { ref } from 'vue'
import { ask, type Question } from '@/kit/dialogs/ask'
import { toast } from '@/platform/feedback'
import { usePage } from '@/platform/pages'

interface Steps<A extends unknown[], R> {
  /** the first problem in words: it is shown, and nothing is sent */
  check?: (...args: A) => string | false | undefined
  /** must be confirmed before anything is sent; undefined: no need to ask */
  ask?: string | Question | ((...args: A) => string | Question | undefined)
  /** after a success, also when the user has left the page meanwhile */
  done?: (result: R, ...args: A) => unknown
  /** milliseconds between `done` and `leave` */
  wait?: number
  /** takes the user off the page after a success; false: the page stays */
  leave?: (result: R, ...args: A) => unknown
}

/**
 * Every write goes through this: from the tap until its answer has been handled, and until the page is gone when it is
 * left after a success, further taps do nothing.
 */
export function useSubmit<A extends unknown[], R>(send: (...args: A) => Promise<R>, steps: Steps<A, R> = {}) {
  const page = usePage()
  const busy = ref(false)

  async function submit(...args: A): Promise<void> {
    if (busy.value) return
    busy.value = true
    let leaving = false
    try {
      leaving = await run(args)
    } finally {
      busy.value = leaving
    }
  }

  /** whether the page is being left */
  async function run(args: A): Promise<boolean> {
    const problem = steps.check?.(...args)
    if (problem) {
      toast(problem)
      return false
    }
    const question = typeof steps.ask === 'function' ? steps.ask(...args) : steps.ask
    if (question && (await ask(question)) !== 'confirm') return false
    let result: R
    try {
      result = await send(...args)
    } catch (failure) {
      // the request has told the user; a fault of the code is another matter
      if (failure instanceof TypeError) reportError(failure)
      return false
    }
    await steps.done?.(result, ...args)
    if (!steps.leave) return false
    if (steps.wait) await new Promise((goOn) => setTimeout(goOn, steps.wait))
    return !page.gone && (await steps.leave(result, ...args)) !== false
  }

  return { submit, busy }
}
