import { customRef, onScopeDispose } from 'vue'
import { clock } from '@/core/clock'

/** Always the present moment. What shows it, or what counts from it, is drawn again as time passes. */
export const useNow = (everySeconds = 60) =>
  customRef((track, trigger) => {
    const ticking = setInterval(trigger, everySeconds * 1000)
    onScopeDispose(() => clearInterval(ticking), true)
    return {
      get() {
        track()
        return clock.now()
      },
      set: () => undefined,
    }
  })
