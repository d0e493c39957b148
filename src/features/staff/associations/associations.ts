import type { Changes } from '@/kit/choice'
import { usePage } from '@/platform/pages'
import { levels, type Level } from '../levels'
import type { Mode } from '../staff'

/** A merchant, or a store with its merchant. */
export interface PlaceRow {
  custId: string
  busName?: string
  chainCustId?: string
  storeId?: string
  storeName?: string
  selected?: string | number
  /** of its devices: "0" there are none, "2" some are chosen, "3" all */
  codeTypeFlag?: string
}

export interface DeviceRow {
  codeId: string
  codeName?: string
  /** its kind */
  snName?: string
  selected?: string | number
}

export const isSelected = ({ selected }: PlaceRow | DeviceRow) => String(selected) === '1'

/** A merchant, a store, or a device with the one where it stands. */
export interface Item {
  id: string
  name: string
  placeId?: string
}

export const placeItem = (level: Level, row: PlaceRow): Item => {
  const { idField, nameField } = levels[level]
  return { id: row[idField] ?? '', name: row[nameField] ?? '' }
}

/** What the choosers are opened with. They save nothing: the account's page does. */
export interface ChooserArgs {
  /** "" is a new account */
  userId: string
  roleType: string
  handleType?: Mode
  /** against what is stored */
  places: Changes
  devices: Changes
  /** the places under which devices were added */
  operateCustIds: string[]
}

/** What they hand back. */
export interface Chosen {
  changes: Changes
  /** of the rows that were loaded, and so not always all */
  currentSelectList: Item[]
}
export type ChosenDevices = Chosen & Pick<ChooserArgs, 'operateCustIds'>

export const noChanges = (): Changes => ({ added: [], removed: [] })

/** A chooser's arguments, and how its requests name the account: only those about stores with its type. */
export function useChooserArgs(level: Level) {
  const args: ChooserArgs = {
    userId: '',
    roleType: levels[level].clerkType,
    places: noChanges(),
    devices: noChanges(),
    operateCustIds: [],
    ...usePage<Partial<ChooserArgs> | undefined>().args,
  }
  const { userId, roleType } = args
  return { args, account: level === 'store' ? { userId, roleType } : { userId }, isLook: args.handleType === 'look' }
}
