import { takeBackToast } from '@/platform/feedback'

const patience = 5000

/** For what only serves to find a write again, which does not wait long for it: nothing when it fails or is slow. */
export const inTime = <Result>(work: Promise<Result>) =>
  Promise.race([work, new Promise<undefined>((goOn) => setTimeout(goOn, patience))]).catch(() => void takeBackToast())
