import { isSameIssuer, type Bank } from '@/features/account/banks'
import { china, identityCard, isMasked, validityText, type OnboardingDraft } from '../draft'
import { accountNoCodes, branchCodes, holderCodes, isCorporate } from '../fieldPower'
import type { Form } from './form'
import type { Person, Validity } from './person'

// What else changes with a field.

export function setMainType(form: Form, busType: string) {
  const { main } = form.draft
  if (busType === main.busType) return
  const wasSmall = main.busType === '4'
  main.busType = busType
  // both are offered by main type; what cannot be chosen again must stay, or the form could never pass
  if (form.edits('merMainInfo.busmccId2')) main.busmccId2 = main._mccName_ = ''
  if (form.edits('merMainInfo.cretType')) main.cretType = ''
  if (wasSmall || busType === '4') exchange(form)
}

/** The fields of `other` change places. */
function swap<Fields extends object>(one: Fields, other: Fields) {
  for (const name of Object.keys(other) as (keyof Fields)[]) [one[name], other[name]] = [other[name], one[name]]
}

/**
 * A small trader has an identity card and an account of his own, and his form can choose neither. Other papers and
 * another's account are put aside while the merchant is one, each as a whole, and come back with another main type.
 */
function exchange(form: Form) {
  const { main, settlement, aside } = form.draft
  const isSmall = main.busType === '4'
  const { certType } = isSmall ? settlement : aside.papers
  if (certType !== identityCard && form.edits('settlement.certType') && form.edits('merSettleInfo.credNo'))
    swap(settlement, aside.papers)

  const { accountType } = isSmall ? settlement : aside.account
  if (accountType === '02' || !form.edits('merSettleInfo.accountType') || !form.edits(accountNoCodes(form.draft)))
    return
  swap(settlement, aside.account)
  if (isSmall) nameHolder(form)
}

/** The account is the legal person's or the operator's own. */
const isOwnAccount = ({ main, settlement }: OnboardingDraft) => main.busType === '4' || settlement.accountType === '02'

/** The holder becomes whom the type implies. A masked or unlisted name is never copied: the holder is typed then. */
function nameHolder(form: Form) {
  const { main, settlement } = form.draft
  const { accountType } = settlement
  if (!form.edits(holderCodes(form.draft))) return
  const isOwn = accountType === '02'
  if (form.mode === 'rectify' && !isOwn && settlement._holderTyped_ && settlement.accountName) return
  const name = isOwn ? settlement.custName : accountType === '01' ? main.busName : ''
  // a name that is still to be typed will be followed
  const isUnknown = isMasked(name) || (!name && !form.edits('merSettleInfo.custName'))
  settlement.accountName = isUnknown ? '' : name
  settlement._holderTyped_ = isOwn && isUnknown ? '1' : ''
}

export function setAccountType(form: Form, accountType: string) {
  if (accountType === form.draft.settlement.accountType) return
  form.draft.settlement.accountType = accountType
  nameHolder(form)
}

/** the user's own word on whose account it is */
export function setHolder({ draft: { settlement } }: Form, name: string) {
  settlement.accountName = name
  settlement._holderTyped_ = '1'
}

export function setLegalName({ draft }: Form, name: string) {
  draft.settlement.custName = name
  if (isOwnAccount(draft) && !isMasked(name)) Object.assign(draft.settlement, { accountName: name, _holderTyped_: '' })
}

/** A rectification has name and account on one page: there a corporate holder follows the name. */
export function setBusName(form: Form, name: string) {
  const { main, settlement } = form.draft
  main.busName = name
  const follows = form.mode === 'rectify' && isCorporate(form.draft) && form.edits(holderCodes(form.draft))
  if (follows && !settlement._holderTyped_ && !isMasked(name)) settlement.accountName = name
}

/** Other papers than an identity card need a nationality: one is proposed where the user can put it right. */
export function setCertType(form: Form, person: Person, certType: string) {
  person.certType = certType
  if (certType !== identityCard && !person.nationality && form.edits(person.codes.nationality))
    Object.assign(person, { nationality: china.code, nationalityName: china.name })
}

/** A branch is chosen anew after its bank or its city. One that cannot be must stay, or the form could never pass. */
function forgetBranch(form: Form) {
  if (form.edits(branchCodes)) form.draft.settlement.bankBranchName = ''
}

const noBank: Bank = { bankName: '', bankCode: '', lineNumber: '' }

export function setBank(form: Form, { bankName, bankCode, lineNumber }: Bank) {
  const { settlement } = form.draft
  // a corporate account's clearing number is its branch's: naming the same bank once more does not give it up
  const keepsBranch = isCorporate(form.draft) && !form.edits(branchCodes) && bankCode === settlement.bankCode
  Object.assign(settlement, { bankName, bankCode, bankNo: keepsBranch ? settlement.bankNo : lineNumber })
  forgetBranch(form)
}

/** A card's number tells its bank: another one's does not stay beside it. */
export function setAccountNo(form: Form, accountNo: string) {
  const { settlement } = form.draft
  const mayKeepBank = isCorporate(form.draft) || isSameIssuer(settlement.accountNo, accountNo)
  settlement.accountNo = accountNo
  if (!mayKeepBank && form.edits('merSettleInfo.bankName')) setBank(form, noBank)
}

export function setBankCity(form: Form, bankCityId: string, _bankCityName_: string) {
  Object.assign(form.draft.settlement, { bankCityId, _bankCityName_ })
  forgetBranch(form)
}

export const setValidity = (paper: Validity, start: string, end: string) =>
  void Object.assign(paper, { start, end, validity: validityText(start, end) })
