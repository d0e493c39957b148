import { quietly } from '@/platform/feedback'

/** What the page itself changes in the answers that it has got. */
export function changes() {
  let count = 0
  return {
    note: () => void count++,
    /** An answer that was asked for before a change is out of date: the question is asked again, while `isWanted`. */
    async upToDate<Answer>(ask: () => Answer | Promise<Answer>, isWanted: () => boolean): Promise<Answer> {
      let before = count
      let answer = await ask()
      while (before !== count && isWanted()) {
        before = count
        answer = await quietly(ask)
      }
      return answer
    },
  }
}
