import { inChina } from '@/core/clock'
import { formatDate } from '@/core/dates'
import { formatAmount } from '@/core/money'
import { ask } from '@/kit/dialogs/ask'
import { takeBackToast } from '@/platform/feedback'
import { doubtAbout, type Doubt } from './doubts'

/** What is kept of a write until its end is known: plain values. The user is reminded of `amount`. */
export type Note = { amount?: string; [more: string]: unknown }

/** How to find out what has become of a write whose answer has not come. */
export interface DoubtRules<A extends unknown[], N extends Note> {
  /** what the write is about, in the same words on every page that sends it: `refund ${orderNo}` */
  subject: (...args: A) => string
  /** taken just before the request leaves: the amount, and the state that `read` will compare */
  note: (...args: A) => N
  /** asks the backend whether that write has taken effect; none where only the user can tell */
  read?: (note: N) => Promise<boolean>
  /** said before the next attempt, where `unknown` is no text */
  warning?: string
  /** while `read` fails nothing is sent; otherwise the user may decide to go on */
  mustRead?: boolean
  /** a lost answer is told at once, and `read` waits for the next attempt: for what the backend shows only later */
  readsLater?: boolean
  /** it has taken effect: brings the page up to date, in place of `done` and `leave` */
  found?: (note: N) => unknown
  /** said after `found`, in a dialog; none where `found` shows it */
  foundText?: string | ((note: N) => string)
}

const title = '温馨提示'
const hintAlign = 'center'
export const tell = (content: string, hint?: string) => ask({ title, content, hint, hintAlign, showCancel: false })

const reminder = ({ at, note: { amount } }: Doubt<Note>) =>
  `上次提交：${formatDate(inChina(at), 'MM/DD HH:mm')}${amount ? `，${formatAmount(amount)}元` : ''}`

/** The doubt about the subject of one attempt. `changed` is called when a write is found to have taken effect. */
export function watchOver<A extends unknown[], N extends Note>(rules: DoubtRules<A, N>, args: A, changed: () => void) {
  const { standing, raise, end } = doubtAbout<N>(rules.subject(...args))

  /** Whether it has taken effect, which the user is then told; undefined: the read has failed. */
  async function lookFor(doubt: Doubt<N>) {
    const isFound = await rules.read?.(doubt.note).catch((failure) => {
      if (failure instanceof TypeError) reportError(failure)
      return undefined
    })
    if (!isFound) return isFound
    end(doubt)
    // the request's complaint about the line would lie over the good news
    takeBackToast()
    changed()
    await rules.found?.(doubt.note)
    const text = typeof rules.foundText === 'function' ? rules.foundText(doubt.note) : rules.foundText
    if (text) await tell(text, reminder(doubt))
    return true
  }

  return {
    /** Whether a new write may go: no earlier one is in doubt, or the user knows of it and goes on. */
    async allows(warning: string) {
      const doubt = standing()
      if (!doubt) return true
      const isFound = await lookFor(doubt)
      if (isFound) return false
      const hint = reminder(doubt)
      if (isFound === undefined && rules.mustRead) return tell(warning, hint).then(() => false)
      if ((await ask({ title, content: warning, hint, hintAlign, confirmText: '仍要继续' })) !== 'confirm') return false
      end(doubt)
      return true
    },
    /** just before the request leaves */
    raise() {
      const doubt = raise(rules.note(...args))
      return { end: () => end(doubt), lookFor: async () => !rules.readsLater && lookFor(doubt) }
    },
  }
}
