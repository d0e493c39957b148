import { inChina } from '@/core/clock'
import { EncryptionUtils } from '@/core/crypto'
import { formatDate } from '@/core/dates'
import { decimal, formatAmount, isAmount } from '@/core/money'
import { ask } from '@/kit/dialogs/ask'
import { quietly, takeBackToast, whileLoading } from '@/platform/feedback'
import { doubtsAbout, type Doubt } from './doubts'
import { inTime } from './inTime'

/** What is kept of a write until its end is known: plain values. The user is reminded of `amount`. */
export type Note = { amount?: string; [more: string]: unknown }

/** How to find out what has become of a write whose answer has not come. */
export interface DoubtRules<A extends unknown[], R, N extends Note> {
  /**
   * What the write is about, in the same words on every page that sends it: `refund ${orderNo}`. Whoever has the phone
   * next is told of it too; what only its user can send again names him.
   */
  subject: (...args: A) => string
  /** what the user filled in, if it can differ from one attempt to the next: the note's `amount`, or anything else */
  form?: (...args: A) => unknown
  /** taken just before the request leaves: the amount, and the state that `read` will compare */
  note: (...args: A) => N | Promise<N>
  /** asks the backend whether that write has taken effect; none where only the user can tell */
  read?: (note: N) => Promise<boolean | 'failed'>
  /**
   * What `read` finds this write by, and no other about its subject: an order's number, its sum in a ledger. None where it
   * compares a state, which others change too: once one of them has taken effect, only the user can tell.
   */
  sign?: (note: N) => string | undefined
  /** in its place where something is added: the ids of all that look like it. One that is new since is the find. */
  lookalikes?: (note: N) => Promise<(string | undefined)[]>
  /** of an answer that leaves the end open: what it adds to the note. The doubt then stands, until `endOfWrite`. */
  leavesOpen?: (result: R) => Partial<N> | undefined
  /** said before the next attempt, where `unknown` is no text */
  warning?: string
  /** while `read` fails nothing is sent; otherwise the user may decide to go on */
  mustRead?: boolean
  /** a lost answer is told at once, and `read` waits for the next attempt: for what the backend shows only later */
  readsLater?: boolean
  /**
   * said when it turns out to have taken effect; none where `found` shows it. `isJustSent`: its answer has been lost this
   * moment, and not in an earlier attempt
   */
  foundText?: string | ((note: N, isSame: boolean, isJustSent: boolean) => string)
  /** then brings the page up to date, in place of `done` and `leave`; `isSame`: the form still says what was sent */
  found?: (note: N, isSame: boolean, ...args: A) => unknown
}

const title = '温馨提示'
const hintAlign = 'center'
export const tell = (content: string, hint?: string) => ask({ title, content, hint, hintAlign, showCancel: false })

const reminder = ({ at, note: { amount } }: Doubt<Note>) =>
  `上次提交：${formatDate(inChina(at), 'MM/DD HH:mm')}${amount ? `，${formatAmount(amount)}元` : ''}`

const notSent = '本次填写的内容未提交'

/**
 * Once the user can have read what has just been put on the screen, be it a dialog that he never answers: in the
 * background, where the app may end unseen, nothing is drawn.
 */
const onceSeen = (settle: () => void) => void requestAnimationFrame(settle)

/** Of the forms that were sent, by the moment of the doubt. They are not stored, for one can tell a card's number. */
const fingerprints = new Map<number, string>()
const fingerprint = (form: unknown) => EncryptionUtils.md5.encrypt(JSON.stringify([form]))

/**
 * The doubts about the subject of one attempt. `changed` is called when a write is found to have taken effect.
 * A doubt stands until its effect is found, a later write that could be taken for it succeeds, or its day is over.
 */
export function watchOver<A extends unknown[], R, N extends Note>(
  rules: DoubtRules<A, R, N>,
  args: A,
  changed: () => void,
) {
  const doubts = doubtsAbout<N>(rules.subject(...args))
  /** Whether the form still says what was sent. After a restart only a sum can tell; undefined: nobody knows. */
  function isSame({ at, note: { amount } }: Doubt<N>) {
    const form = rules.form?.(...args)
    if (form === undefined) return true
    if (amount && typeof form === 'string' && isAmount(form)) return decimal(form).eq(decimal(amount))
    return fingerprints.has(at) ? fingerprints.get(at) === fingerprint(form) : undefined
  }
  const standing = () => doubts.standing().filter((doubt) => !doubt.isPassed || isSame(doubt) !== false)
  /** The user knows of these and goes on: for this attempt, and no other. */
  const accepted = new Set<number>()

  const textOf = ({ note }: Doubt<N>, isSame = true, isJustSent = true) =>
    typeof rules.foundText === 'function' ? rules.foundText(note, isSame, isJustSent) : rules.foundText

  /** where something was added, its id */
  async function effectOf({ note, before }: Doubt<N>) {
    if (!rules.lookalikes) return rules.read?.(note)
    const now = await rules.lookalikes(note)
    return before && (now.find((id) => id && !before.includes(id)) ?? false)
  }

  const readEffect = (doubt: Doubt<N>) =>
    effectOf(doubt).catch((failure) => {
      if (failure instanceof TypeError) reportError(failure)
      return undefined
    })
  /** Those that have failed in this attempt, or hang: their answer may still come, but is not waited for again. */
  const unread = new Map<number, ReturnType<typeof readEffect>>()
  /** Not for long where the user may go on without it: a payer's code expires. */
  async function readInTime(doubt: Doubt<N>) {
    if (unread.has(doubt.at)) return Promise.race([unread.get(doubt.at), undefined])
    const reading = quietly(() => readEffect(doubt))
    const effect = await whileLoading(inTime(reading))
    if (effect === undefined) unread.set(doubt.at, reading)
    return effect
  }

  /** Whether it has taken effect, which the user is then told; undefined: the read has failed. */
  async function lookFor(doubt: Doubt<N>, isJustSent = false) {
    const effect = await (rules.mustRead ? readEffect(doubt) : readInTime(doubt))
    if (effect === 'failed') doubts.end(doubt)
    if (!effect || effect === 'failed') return effect && false
    if (doubt.isUnclear) return false
    // the request's complaint about the line would lie over the good news
    takeBackToast()
    changed()
    const same = isSame(doubt)
    const text = textOf(doubt, !!same, isJustSent) || (same ? '' : '上次提交的内容已受理')
    const telling = text && tell(same === false ? `${text}\n${notSent}` : text, reminder(doubt))
    onceSeen(() => doubts.find(doubt, effect))
    await telling
    await rules.found?.(doubt.note, !!same, ...args)
    return true
  }

  return {
    /** Whether a new write may go: no earlier one is in doubt, or the user knows of it and goes on. */
    async allows(warning: string) {
      let isUnread = false
      // what the user is submitting anew comes first
      const isOther = (doubt: Doubt<N>) => Number(!isSame(doubt))
      for (const doubt of standing().sort((a, b) => isOther(a) - isOther(b))) {
        const isFound = await lookFor(doubt)
        if (isFound) return false
        isUnread ||= isFound === undefined
        // a payer is still to decide it: others have had their turn since, and his order is asked for at each
        if (isFound === false && doubt.isPassed && doubt.sign && rules.leavesOpen) accepted.add(doubt.at)
      }
      const left = standing()
      const hint = left.map(reminder).join('\n')
      if (isUnread && rules.mustRead) return tell(warning, hint).then(() => false)
      if (left.every(({ at }) => accepted.has(at))) return true
      if ((await ask({ title, content: warning, hint, hintAlign, confirmText: '仍要继续' })) !== 'confirm') return false
      for (const { at } of left) accepted.add(at)
      return true
    },
    /**
     * Reads what will find the write again, under the indicator: the user has decided, and does not leave meanwhile.
     * Returns what raises the doubt, as the request leaves.
     */
    async prepare() {
      const trace = await whileLoading(readTrace())
      return () => {
        const doubt = doubts.raise(trace)
        // only now: what came before may have completed the form
        fingerprints.set(doubt.at, fingerprint(rules.form?.(...args)))
        return lifeOf(doubt)
      }
    },
  }

  async function readTrace() {
    const note = await rules.note(...args)
    const ids = rules.lookalikes && (await inTime(rules.lookalikes(note)))
    return { note, before: ids?.filter((id) => id !== undefined), sign: rules.sign?.(note) }
  }

  /** what its answer does with it */
  function lifeOf(doubt: Doubt<N>) {
    return {
      refused: () => doubts.end(doubt),
      succeeded(result: R) {
        const more = rules.leavesOpen?.(result)
        const note = { ...doubt.note, ...more }
        if (more) doubts.tellMore(doubt, { note, sign: rules.sign?.(note) })
        else onceSeen(() => doubts.settle(doubt, (earlier) => !!earlier.note.amount && isSame(earlier) === false))
      },
      lookFor: async () => !rules.readsLater && lookFor(doubt, true),
      /** of a success whose page has gone; whether the user has read it */
      tellLate: async () => (await tell(textOf(doubt) || '您刚才提交的操作已成功', reminder(doubt))) === 'confirm',
    }
  }
}
