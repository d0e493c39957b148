import { merchantsOf } from '../../data/scope.ts'
import type { Merchant } from '../../data/types.ts'
import { api, type SignedIn } from '../../handlers.ts'
import { table } from '../../tables.ts'
import { updateNotice } from '../start.ts'

export interface Popup {
  popType: string
  data?: unknown
  textContent?: string
}

/** `merchant` is the one whose home page asks; the page of all merchants has none. */
type Reminder = (context: SignedIn, merchant?: Merchant) => Popup | false | undefined

const reminders: Reminder[] = []

/** An area's own popup on the home page, worked out from its state at every call; nothing when none is due. */
export const popup = (reminder: Reminder) => void reminders.push(reminder)

/** those that a test has set by hand */
const popups = table<Popup[]>('popups', () => [])

const told = table<string[]>('told', () => [])

/** True the first time that it is asked for this user: for what the app would otherwise show at every refresh. */
export function isNews({ db, user }: SignedIn, subject: string) {
  const key = `${user.loginName} ${subject}`
  return !told(db).includes(key) && told(db).push(key) > 0
}

function due(context: SignedIn) {
  const { db, user, p } = context
  const merchant = merchantsOf(db, user).find(({ custId }) => custId === p.custId)
  const computed = reminders.flatMap((reminder) => reminder(context, merchant) || [])
  // by their types, not by the order in which the areas have loaded
  const entries = [...popups(db), ...computed.sort((a, b) => a.popType.localeCompare(b.popType))]
  // the entry about the app's version comes last, and with it the app begins to show them
  const version = entries.find(({ popType }) => popType === '09')
  return [...entries.filter((entry) => entry !== version), version ?? { popType: '09', data: updateNotice(db) }]
}

/** What pops up on the home page of one merchant or store, and of all. */
api('/system/popover/unifyPopup', due)
api('/system/popover/unifyMultiPopup', due)
