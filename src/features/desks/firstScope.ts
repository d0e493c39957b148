import { isAllId, type Scope } from '@/kit/choice'
import { ownerOf, type Owner } from './desks'

// Whose desks a page shows at first. Each of the two lists has a rule of its own.

export interface Working {
  /** "1": by stores */
  switchFlag: string
  currentCustId: string
  currentCustName: string
  currentStoreId: string
  currentStoreName: string
}

/** Without an owner: all merchants, or all stores. */
export interface DeskScope {
  kind: Scope['kind']
  owner?: Owner
}

const kindOf = ({ switchFlag }: Working) => (switchFlag === '1' ? 'store' : 'merchant')

const merchantOf = ({ currentCustId: custId, currentCustName: refName }: Working) =>
  isAllId(custId) ? undefined : ownerOf({ custId, refName })

const storeOf = (at: Working) =>
  isAllId(at.currentStoreId)
    ? undefined
    : ownerOf({ ...merchantOf(at), storeId: at.currentStoreId, storeName: at.currentStoreName })

export const listScope = (at: Working): DeskScope => ({
  kind: kindOf(at),
  owner: kindOf(at) === 'store' ? storeOf(at) : merchantOf(at),
})

/** the narrowest that the user works with */
export const olderListScope = (at: Working): DeskScope => ({ kind: kindOf(at), owner: storeOf(at) ?? merchantOf(at) })
