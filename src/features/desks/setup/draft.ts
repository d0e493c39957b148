import { firstProblem } from '@/kit/forms'
import { plateCount, type DeskCashier, type DeskDevice, type Owner } from '../desks'

/** A desk as its form holds it. */
export interface DeskDraft {
  /** none: a new desk */
  cashId?: string
  owner: Owner
  cashName: string
  status: string
  devices: DeskDevice[]
  /** the serial number of the default printer, which need not be among the devices */
  printerId: string
  cashiers: DeskCashier[]
  /** the backend's counts; each holds until its rows are chosen anew */
  terNum?: number
  cashierNum?: number
}

/** What a desk of an owner can be given. The older pickers ask for their rows themselves. */
export interface Offer {
  devices?: DeskDevice[]
  cashiers?: DeskCashier[]
  /** how many cashiers it has beside the chosen ones; undefined: not known */
  fixedCount?: number
}

const unlinked = () => ({ devices: [], printerId: '', cashiers: [] })

export const newDraft = (owner: Owner): DeskDraft => ({ owner, cashName: '', status: '1', ...unlinked() })

/** What was chosen stays for the same owner, and on the way from a store up to its merchant. */
export function withOwner(draft: DeskDraft, owner: Owner): DeskDraft {
  const isOther = owner.custId !== draft.owner.custId || (!!owner.storeId && owner.storeId !== draft.owner.storeId)
  return { ...draft, owner, ...(isOther && unlinked()) }
}

/** A device brings its code plates. */
export const deviceCount = ({ terNum, devices }: DeskDraft) =>
  terNum ?? devices.reduce((count, device) => count + 1 + plateCount(device), 0)

/** undefined: not known */
export const cashierCount = ({ cashierNum, cashiers }: DeskDraft, { fixedCount }: Offer) =>
  cashierNum ?? (fixedCount === undefined ? undefined : fixedCount + cashiers.length)

export interface Checks {
  /** what the owner is called: 商户 or 门店 */
  ownerNoun: (owner: Owner) => string
  needsDevice: (draft: DeskDraft) => boolean
}

export const draftProblem = (draft: DeskDraft, { ownerNoun, needsDevice }: Checks) =>
  firstProblem([
    [!draft.cashName, '请输入收银台名称'],
    [!draft.cashId && !draft.owner.custId, `请选择${ownerNoun(draft.owner)}`],
    [needsDevice(draft) && !draft.devices.length, '请选择收款设备'],
  ])
