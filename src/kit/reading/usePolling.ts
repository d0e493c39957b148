import { computed, onScopeDispose, shallowRef } from 'vue'

interface Rules<Answer> {
  /** milliseconds from an answer to the next question */
  every: number
  until: (answer: Answer) => unknown
  /** how many questions at most */
  times?: number
}

/** Asks at once, and again and again until an answer is the awaited one. It ends with its page. */
export function usePolling<Args extends unknown[], Answer>(
  ask: (...args: Args) => Promise<Answer>,
  { every, until, times = Infinity }: Rules<Answer>,
) {
  const running = shallowRef<symbol>()
  const stop = () => void (running.value = undefined)
  let isGone = false
  onScopeDispose(() => (isGone = true))

  /**
   * Brings the awaited answer, or the last one that `times` allows, and fails with a question that fails.
   * Undefined: it was stopped or started anew, or the page is gone.
   */
  async function start(...args: Args): Promise<Answer | undefined> {
    const run = (running.value = Symbol())
    const goesOn = () => running.value === run && !isGone
    try {
      for (let asked = 1; goesOn(); asked++) {
        const answer = await ask(...args)
        if (!goesOn()) return
        if (until(answer) || asked >= times) return answer
        await new Promise((wake) => setTimeout(wake, every))
      }
    } catch (failure) {
      if (goesOn()) throw failure
    } finally {
      if (running.value === run) stop()
    }
  }

  return { start, stop, polling: computed(() => !!running.value) }
}
