import { onUnmounted, ref } from 'vue'
import { clock } from '@/core/clock'

/** Whole seconds down to 0, by the clock: a phone stops the timers of an app in the background. */
export function useCountdown() {
  const left = ref(0)
  let end = 0
  let timer: ReturnType<typeof setInterval> | undefined

  function count(seconds: number) {
    end = clock.stamp() + seconds * 1000
    left.value = seconds
    clearInterval(timer)
    timer = setInterval(() => {
      // a clock that is put back makes nobody wait for longer
      end = Math.min(end, clock.stamp() + left.value * 1000)
      left.value = Math.max(0, Math.round((end - clock.stamp()) / 1000))
      if (!left.value) clearInterval(timer)
    }, 1000)
  }
  onUnmounted(() => clearInterval(timer))
  return { left, count }
}
