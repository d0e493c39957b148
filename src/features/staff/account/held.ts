import type { Changes } from '@/kit/choice'
import { noChanges, type Chosen, type Item } from '../associations/associations'

/** An account's merchants, stores or devices, of which the form knows only how many there are and what has changed. */
export interface Held {
  stored: number
  changes: Changes
  /** every one that a chooser has handed back as chosen, by its id */
  known: Record<string, Item | undefined>
  /** of the only one; empty where there are more, or its name is not known */
  name: string
}

export const held = (stored: number | string = 0, name = ''): Held => ({
  stored: Number(stored),
  changes: noChanges(),
  known: {},
  name: Number(stored) === 1 ? name : '',
})

export const countOf = ({ stored, changes }: Held) => stored + changes.added.length - changes.removed.length

export function cellText(of: Held, unit: string) {
  const count = countOf(of)
  return count > 0 ? of.name || `已选择 ${count} ${unit}` : ''
}

const isSame = (a: string[], b: string[]) => a.length === b.length && a.every((id) => b.includes(id))

export function afterChoice(before: Held, { changes, currentSelectList }: Chosen): Held {
  const known = { ...before.known, ...Object.fromEntries(currentSelectList.map((item) => [item.id, item])) }
  const after = { ...before, changes, known }
  const isUnchanged = isSame(changes.added, before.changes.added) && isSame(changes.removed, before.changes.removed)
  const one = currentSelectList[0] ?? known[changes.added[0] ?? '']
  return { ...after, name: countOf(after) === 1 ? (one?.name ?? (isUnchanged ? before.name : '')) : '' }
}

/** The places that the account had before a choice, and has no more. */
export const takenAway = (before: Changes, after: Changes) => [
  ...before.added.filter((id) => !after.added.includes(id)),
  ...after.removed,
]

/** Devices that were added go with their place. What becomes of the stored ones only the backend can count. */
export function withoutPlaces(devices: Held, placeIds: string[]): Held {
  const added = devices.changes.added.filter((id) => !placeIds.includes(devices.known[id]?.placeId ?? ''))
  return afterChoice(devices, { changes: { ...devices.changes, added }, currentSelectList: [] })
}

/** The backend has counted the devices with all changes: later ones count from there. */
export function recounted(devices: Held, codeNum?: number | string, codeName?: string): Held {
  const { stored: count, name } = held(codeNum, codeName)
  return { ...devices, name, stored: devices.stored + count - countOf(devices) }
}
