import type { OnboardingDraft } from './draft'

export interface FieldPower {
  isShow: boolean
  /** it can be changed, and is submitted */
  isEdit: boolean
  /** it begins with the merchant's stored value; what is to be renewed begins empty */
  isDataDisplay: boolean
}
type Rectification = Pick<OnboardingDraft, 'merRectRectFieldList'> & { config: { rectStatus: string } }

/** A request can be answered while it waits for its answer, and again after that was rejected. */
export const isRectReadOnly = ({ config }: Pick<Rectification, 'config'>) =>
  !['00', '01', '03'].includes(config.rectStatus)

/** What the draft's rectification allows for a field. Of several entries for one code the last holds. */
export function getFieldPower(fieldCode: string, draft: Rectification): FieldPower {
  const field = draft.merRectRectFieldList.filter((one) => one.fieldCode === fieldCode).at(-1)
  if (!field) return { isShow: false, isEdit: false, isDataDisplay: false }
  const power = isRectReadOnly(draft) ? '1' : field.power
  return { isShow: power === '0' || power === '1', isEdit: power === '0', isDataDisplay: power !== '0' }
}

/** Of a field that the backend knows under several codes, the first that it lists decides. */
export function powerOf(codes: string | string[], draft: Rectification) {
  const listed = [codes].flat().find((code) => draft.merRectRectFieldList.some((one) => one.fieldCode === code))
  return getFieldPower(listed ?? '', draft)
}

type Layout = { main: { busType: string }; settlement: { accountType: string } }

export const isCorporate = ({ main, settlement }: Layout) =>
  main.busType !== '4' && !['02', '03'].includes(settlement.accountType)

const inOrder = (isOwnFirst: boolean, name: string) =>
  isOwnFirst ? [`settlement.${name}`, `merSettleInfo.${name}`] : [`merSettleInfo.${name}`, `settlement.${name}`]

/** Holder and number of the account have two codes each, and the layout says which goes first. */
export const holderCodes = ({ main, settlement }: Layout) =>
  inOrder(main.busType === '4' || settlement.accountType === '03', 'accountName')
export const accountNoCodes = (draft: Layout) => inOrder(isCorporate(draft), 'accountNo')
export const branchCodes = ['merSettleInfo.branchName', 'merSettleInfo.bankBranchName']
