import { attempt } from '@/platform/pages'

/** The first call runs; later ones are dropped until a second after it. */
export function throttleOneSecond<A extends unknown[]>(run: (...args: A) => unknown) {
  let busy = false
  return (...args: A): void => {
    if (busy) return
    busy = true
    attempt(run, ...args)
    setTimeout(() => (busy = false), 1000)
  }
}
