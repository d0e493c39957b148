import { useUserStore } from '@/core/stores'
import { ask, marker, notice, type Question } from '@/kit/dialogs'
import type { Owner } from '../desks'

export interface HandoverInfo {
  /** who holds the settlement account */
  accountName?: string
  /** "1": a shift is paid out when it is handed over */
  settleStatus?: string
  /** "1": the merchant may have that */
  handoverCustStatus?: string
  tmrCashTips?: string
}

export const settles = (info?: HandoverInfo) => info?.settleStatus === '1'
export const maySettle = (info?: HandoverInfo) => info?.handoverCustStatus === '1'

/**
 * Whether the shift that had begun at this time has been closed, for a later one has begun. A desk need not tell when
 * its shift began: then nobody can say.
 */
export const isClosed = (startTime?: string, later?: string) => !!startTime && !!later && later !== startTime

/** What the receipt and the search of the records are told of whose they are. */
export const scopeQuery = (owner: Owner) => ({ ...owner, currentSelectStore: owner.storeId ? '1' : '0' })

/** "下次不在提示", for whoever is signed in. */
export const noAgain = (name: string) => marker(`${useUserStore().CUST_LOGIN}_${name}`)

export const question = (content: string, more?: Question): Question => ({
  title: '温馨提示',
  content,
  outsideClose: false,
  ...more,
})

export const agreesTo = async (content: string, more?: Question) => (await ask(question(content, more))) === 'confirm'

export const say = (content: string, more?: Question) => notice(content, { outsideClose: false, ...more })
