import { takeBackToast } from '@/platform/feedback'

const patience = 5000

/** For a read that only helps what comes after it, and is not waited for long: nothing when it fails or is slow. */
export const inTime = <Result>(work: Promise<Result>) =>
  Promise.race([work, new Promise<undefined>((goOn) => setTimeout(goOn, patience))]).catch(() => void takeBackToast())

/** Another tap waits for the answer on its way: asked anew each time, a slow line would never tell. */
export function oneAtATime<Result>(ask: () => Promise<Result>) {
  let asking: Promise<Result> | undefined
  return () => (asking ??= ask().finally(() => (asking = undefined)))
}
