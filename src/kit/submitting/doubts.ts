import { clock } from '@/core/clock'
import { parseRecord } from '@/core/json'
import { StoreUtils } from '@/core/stores'
import { localEncryptedStorage } from '@/core/stores/persist'

/** A write that has left, and whose answer has not come. */
export interface Doubt<Note> {
  /** when it left */
  at: number
  note: Note
}
type Doubts = Record<string, Doubt<unknown> | undefined>

const entry = 'doubts'
const day = 24 * 3_600_000

/** Storage is read and written at once, not through a store: the app may end in any moment. */
function stored(): Doubts {
  const all = Object.entries(parseRecord<Doubts>(localEncryptedStorage.getItem(entry)))
  return Object.fromEntries(all.filter(([, doubt]) => doubt && clock.stamp() - doubt.at < day))
}

/** The doubt about one subject of the account that is signed in. It outlives pages, restarts and log-outs, for a day. */
export function doubtAbout<Note>(subject: string) {
  const key = `${StoreUtils.userStore.account} ${subject}`
  const standing = () => stored()[key] as Doubt<Note> | undefined
  const write = (doubt?: Doubt<Note>) =>
    localEncryptedStorage.setItem(entry, JSON.stringify({ ...stored(), [key]: doubt }))
  return {
    standing,
    raise(note: Note) {
      const doubt = { at: clock.stamp(), note }
      write(doubt)
      return doubt
    },
    /** a late answer to one write says nothing about the next */
    end: ({ at }: Doubt<Note>) => void (standing()?.at === at && write()),
  }
}
