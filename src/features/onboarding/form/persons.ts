/*
 * Gives the three kinds of person one shape, so that rows, choosers and picture readers need not
 * know the stored field names. Each function lays accessors over the record in the draft and then
 * adds the role, the wording and the codes. Nothing is copied: a write to `person.name` lands in
 * the draft at once, and a change made there shows in the person. The licence's days get the same
 * treatment without a person around them.
 */
import type { BeneficiaryEntry } from '../draft'
import { holderCodes } from '../fieldPower'
import { setHolder, setLegalName } from './changes'
import type { Form } from './form'
import type { Person, Validity } from './person'

// The legal person, the settler and a beneficiary are asked the same, and the draft holds it under other names.

/** The record's fields under other names, to read and to write; a function in `writes` takes over the writing. */
export function renamed<Name extends string, Field extends string>(
  record: Record<NoInfer<Field>, string>,
  names: Record<Name, Field>,
  writes: Partial<Record<NoInfer<Name>, (text: string) => void>> = {},
) {
  // The cast runs ahead of the facts: the view has its properties only after the loop.
  const view = {} as Record<Name, string>
  // Properties defined this way are not enumerable, so spreading a view or taking its
  // `Object.keys` finds none of these fields. Pass the view itself on.
  for (const [name, field] of Object.entries(names) as [Name, Field][])
    Object.defineProperty(view, name, {
      // Read anew on each access, which keeps the view right when the record is changed from
      // elsewhere.
      get: () => record[field],
      set: writes[name] ?? ((text: string) => (record[field] = text)),
    })
  return view
}

/** of a small trader: the operator */
export function legalPerson(form: Form): Person {
  const { main, settlement } = form.draft
  const word = main.busType === '4' ? '经营者' : '法人'
  // `front` and `frontFull`, like `back` and `backFull`, must stay pairs: `plain` writes a photo
  // by its name and the same name with `Full`.
  const fields = renamed(
    settlement,
    {
      certType: 'certType',
      front: 'credPhotoFront',
      frontFull: 'credPhotoFrontFull',
      back: 'credPhotoBack',
      backFull: 'credPhotoBackFull',
      name: 'custName',
      number: 'credNo',
      nationality: 'legalNationality',
      nationalityName: '_legalNationalityName_',
      gender: 'legalGender',
      birthDate: 'legalBirthDate',
      start: 'credStartDate',
      end: 'credEndDate',
      validity: '_credValidity_',
    },
    { name: (name) => setLegalName(form, name) },
  )
  // The view has to be the target here. Assigned into a fresh object instead, its accessors would
  // be left behind and writes would no longer reach the draft.
  return Object.assign(fields, {
    role: 'legal' as const,
    word,
    tooShort: `${word}证件有效期不能小于`,
    // An empty address is written too, so a second card without one clears what the first had
    // told.
    livesAt: (address: string) => form.edits('merSettleInfo.legAddr') && (settlement.legAddr = address),
    codes: {
      certType: 'settlement.certType',
      front: 'settlement.credPhotoFrontFull',
      back: 'settlement.credPhotoBackFull',
      name: 'merSettleInfo.custName',
      number: 'merSettleInfo.credNo',
      nationality: 'merSettleInfo.legalNationality',
      gender: 'merSettleInfo.legalGender',
      birthDate: 'merSettleInfo.legalBirthDate',
      validity: 'settlement._credValidity_',
    },
  })
}

/** who holds the account, when that is not the legal person */
export function settler(form: Form): Person {
  // There is no `livesAt` here, so an address read on the settler's card is dropped.
  const fields = renamed(
    form.draft.settlement,
    {
      certType: 'accCertType',
      front: 'credPicF',
      frontFull: 'credPicFFull',
      back: 'credPicB',
      backFull: 'credPicBFull',
      name: 'accountName',
      number: 'accCredNo',
      nationality: 'accNationality',
      nationalityName: '_accNationalityName_',
      gender: 'accGender',
      birthDate: 'accBirthDate',
      start: 'accCredStartDate',
      end: 'accCredEndDate',
      validity: '_accCredValidity_',
    },
    { name: (name) => setHolder(form, name) },
  )
  // The name's code is worked out from the draft when the person is made, so a person kept across
  // a change of the draft may carry an outdated one.
  return Object.assign(fields, {
    role: 'settler' as const,
    word: '结算人',
    tooShort: '结算人证件有效期不能小于',
    codes: {
      certType: 'settlement.accCertType',
      front: 'settlement.credPicFFull',
      back: 'settlement.credPicBFull',
      name: holderCodes(form.draft),
      number: 'settlement.accCredNo',
      nationality: 'merSettleInfo.accNationality',
      gender: 'merSettleInfo.accGender',
      birthDate: 'merSettleInfo.accBirthDate',
      validity: 'settlement._accCredValidity_',
    },
  })
}

/** All that belongs to the beneficiaries has this one code. */
export const beneficiaryCode = 'beneficiarType'

export function beneficiary(entry: BeneficiaryEntry, index: number): Person {
  // The index counts from 0, the word from 1: the entry at index 1 is "受益人2".
  const word = `受益人${index + 1}`
  // The literal types let `renamed` check each field against the entry, and the same keys serve
  // again for `codes`.
  const names = {
    certType: 'beneficiarCertType',
    front: 'beneficiarCredFront',
    frontFull: 'beneficiarCredFrontFull',
    back: 'beneficiarCredBack',
    backFull: 'beneficiarCredBackFull',
    name: 'beneficiary',
    number: 'beneficiarCardNo',
    nationality: 'beneficiarNationality',
    nationalityName: '_beneficiarNationalityName_',
    gender: 'beneficiarGender',
    birthDate: 'beneficiarBirthDate',
    start: 'beneficiarStartTime',
    end: 'beneficiarEndTime',
    validity: '_beneficiarCardValidity_',
  } as const
  return Object.assign(renamed(entry, names), {
    role: 'beneficiary' as const,
    word,
    tooShort: `${word}证件有效期不得小于`,
    // Unlike the legal person's, this address is written without asking `form.edits`.
    livesAt: (address: string) => (entry.beneficiarAddr = address),
    codes: Object.fromEntries(Object.keys(names).map((name) => [name, beneficiaryCode])) as Person['codes'],
  })
}

export const licenceValidity = ({ draft }: Form): Validity =>
  renamed(draft.main, { start: 'busStartDate', end: 'busEndDate', validity: '_busValidity_' })
