import { clock } from '@/core/clock'
import { parseRecord } from '@/core/json'
import { localEncryptedStorage } from '@/core/stores/persist'

/** A write that has left, and whose answer has not come, or not been shown. */
export interface Doubt<Note> {
  /** when it left */
  at: number
  note: Note
  /** the ids of what looked like it just before */
  before?: string[]
  /** what its effect shows, and that of others does not; without one, theirs can be taken for it */
  sign?: string
  /** another has taken effect that can be taken for it */
  isUnclear?: true
  /** the user has gone on with something else: it only holds back its own repetition */
  isPassed?: boolean
}
type Doubts = Record<string, Doubt<unknown>[]>

const entry = 'doubts'
const day = 24 * 3_600_000

/** Those of this run by the running time: when the connection returns, the phone may set its clock, by days. */
const raisedHere = new Map<number, number>()
const ageOf = ({ at }: Doubt<unknown>) =>
  raisedHere.has(at) ? performance.now() - raisedHere.get(at)! : Math.abs(clock.stamp() - at)

/** Storage is read and written at once, not through a store: the app may end in any moment. */
function stored(): Doubts {
  const recent = Object.entries(parseRecord<Doubts>(localEncryptedStorage.getItem(entry))).map(
    ([subject, doubts = []]) => [subject, doubts.filter((one) => ageOf(one) < day)] as const,
  )
  return Object.fromEntries(recent.filter(([, doubts]) => doubts.length))
}

/**
 * The doubts about one subject. They outlive pages, restarts and log-outs, for a day: whoever takes over the phone is
 * told of them, too.
 */
export function doubtsAbout<Note>(subject: string) {
  /** the oldest first */
  const standing = () => (stored()[subject] ?? []) as Doubt<Note>[]
  const write = (doubts: Doubt<Note>[]) =>
    localEncryptedStorage.setItem(entry, JSON.stringify({ ...stored(), [subject]: doubts }))
  /**
   * This one has taken effect. The user knew of those before it: by their order, for the phone's clock may have been put
   * back. `next` is for those whose own effect cannot be told from this.
   */
  function pass(
    { at, sign }: Doubt<Note>,
    next: (doubt: Doubt<Note>, isEarlier: boolean) => Doubt<Note> | Doubt<Note>[],
  ) {
    const own = standing().findIndex((one) => one.at === at)
    write(
      standing().flatMap((one, i) => {
        if (i === own) return []
        const left = i < own ? { ...one, isPassed: true } : one
        return one.sign && one.sign !== sign ? left : next(left, i < own)
      }),
    )
  }
  return {
    standing,
    raise(about: Omit<Doubt<Note>, 'at'>) {
      const doubt = { at: clock.stamp(), ...about }
      raisedHere.set(doubt.at, performance.now())
      write([...standing(), doubt])
      return doubt
    },
    /** it was refused, which says nothing about the others */
    end: ({ at }: Doubt<Note>) => write(standing().filter((one) => one.at !== at)),
    /**
     * It has succeeded, which ends those before it, too: the user knew of them. One about another sum stands, for that may
     * still go.
     */
    settle: (doubt: Doubt<Note>, isOtherSum: (doubt: Doubt<Note>) => boolean = () => false) =>
      pass(doubt, (one, isEarlier) => (!isEarlier ? one : isOtherSum(one) ? { ...one, isUnclear: true } : [])),
    tellMore: ({ at }: Doubt<Note>, more: Partial<Doubt<Note>>) =>
      write(standing().map((one) => (one.at === at ? { ...one, ...more } : one))),
    /** its effect, or that of another, has been seen; an id tells the effects of the others from it */
    find: (doubt: Doubt<Note>, effect: string | true) =>
      pass(doubt, ({ before, ...one }) =>
        effect === true ? { ...one, isUnclear: true } : { ...one, before: before && [...before, effect] },
      ),
  }
}

/** The note of a doubt, for who does not know its subject. */
export function noteInDoubt<Note>(isIt: (note: Note) => boolean) {
  const notes = Object.values(stored()).flatMap((doubts) => doubts.map(({ note }) => note as Note))
  return notes.find(isIt)
}

/** What an answer has left open has ended: told by the page that has seen it. */
export function endOfWrite(subject: string, isIt: (note: Record<string, unknown>) => boolean, hasSucceeded: boolean) {
  const doubts = doubtsAbout<Record<string, unknown>>(subject)
  const doubt = doubts.standing().find(({ note }) => isIt(note))
  if (doubt) doubts[hasSucceeded ? 'settle' : 'end'](doubt)
}
