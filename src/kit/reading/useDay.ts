import { clock } from '@/core/clock'
import { addDays, dayStart } from '@/core/dates'
import { onHide, onShow, onUnload } from '@/platform/pages'

/**
 * For figures of "today". Once they are there, tell the function that comes back: their day is today, unless it began
 * at `begin`. `renew` is called when that day is over, on a page that stands open or as soon as its user returns.
 */
export function useDay(renew: () => unknown) {
  let end = Infinity
  let isLate = false
  let watching: ReturnType<typeof setInterval>
  function check() {
    if (+clock.now() < end) return
    end = Infinity
    renew()
  }
  const stop = () => clearInterval(watching)
  onShow(() => {
    watching = setInterval(check, 60_000)
    check()
  })
  onHide(stop)
  onUnload(stop)
  return (begin = dayStart(clock.now())) => {
    const wasLate = isLate
    end = +addDays(begin, 1)
    isLate = +clock.now() >= end
    // over as soon as they come, and again: the phone's clock is wrong, and tells nothing of their day
    if (isLate && wasLate) end = Infinity
    check()
  }
}
