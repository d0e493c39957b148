/*
 * Turns a `Person` into form rows, the same way for legal person, settler and beneficiary. The
 * rows read through the person's common names, and the codes it carries tie each row to the right
 * to edit it. Which rows appear and which can be changed depends on the role, the merchant's type,
 * the product line, the form's mode and the kind of certificate.
 */
import { StoreUtils } from '@/core/stores'
import { StringUtils } from '@/core/texts'
import img_sfz from '@/theme/pictures/img_sfz.svg'
import img_sfzfm from '@/theme/pictures/img_sfzfm.svg'
import { dayText, identityCard } from '../draft'
import { chooseBirthDate, chooseCertType, chooseGender, chooseNationality, chooseValidity } from './choosers'
import { fieldsOf, type Form, type Problem } from './form'
import type { Person } from './person'
import { identityBack, identityFront } from './pictureKinds'

const { noChineseNameReg, noEnglishNameReg, noIdCardReg } = StringUtils.reg

/** What every person is asked, in the three runs between which a card puts rows of its own. */
export function personFields(form: Form, person: Person, problems: Partial<Record<keyof Person['codes'], Problem>>) {
  const { main, config } = form.draft
  const { codes, role } = person
  const { typed, chosen, photo } = fieldsOf<keyof typeof codes>(person, problems)
  const isBeneficiary = role === 'beneficiary'
  // A beneficiary's labels go without the number, which the card's title already carries as in
  // "受益人2".
  const who = isBeneficiary ? '受益人' : person.word
  const isSmall = main.busType === '4'
  // This also picks the filter for the number: another certificate is not held to the pattern of
  // an identity card.
  const hasIdCard = person.certType === identityCard
  // an identity card's number tells them
  const when = !hasIdCard && !isSmall
  const isRectified = isBeneficiary && form.mode === 'rectify'
  // On product line 'C' the kind of certificate is fixed, except for a beneficiary in a
  // rectification; for a small trader it is fixed on every line. So a legal person on line 'C'
  // gets no chooser even while rectifying.
  const mayChooseCert = !isSmall && (config.prodLineId !== 'C' || isRectified)

  // `validity` is a single row and the other two are arrays, so a card spreads those and places
  // this one as it is.
  return {
    papersAndName: [
      chosen('certType', '证件类型', codes.certType, mayChooseCert ? () => chooseCertType(form, person) : undefined, {
        value: StoreUtils.multiSubListsStore.getText('CERT_TYPE', person.certType),
        noArrow: config.prodLineId !== 'B',
      }),
      photo('front', `${who}证件正面`, codes.front, { picture: identityFront(form, person), placeholder: img_sfz }),
      photo('back', `${who}证件反面`, codes.back, { picture: identityBack(form, person), placeholder: img_sfzfm }),
      typed('name', `${who}姓名`, codes.name, { filter: noChineseNameReg }),
    ],
    identity: [
      typed('number', `${who}证件号`, codes.number, { filter: hasIdCard ? noIdCardReg : noEnglishNameReg }),
      chosen('nationality', '国籍', codes.nationality, () => chooseNationality(form, person), {
        when,
        value: person.nationalityName,
        hint: '请选择国籍',
      }),
      chosen('gender', '性别', codes.gender, () => chooseGender(person), {
        when,
        value: person.gender && (person.gender === '1' ? '男' : '女'),
        hint: '请选择性别',
      }),
      chosen('birthDate', '出生日期', codes.birthDate, () => chooseBirthDate(form, person), {
        when,
        value: dayText(person.birthDate),
        hint: '请选择出生日期',
      }),
    ],
    validity: chosen(
      'validity',
      isRectified ? '证书有效期' : '证件有效期',
      codes.validity,
      () => chooseValidity(form, person),
      {
        hint: isBeneficiary ? '请选择起止日期' : '请选择起止时间',
      },
    ),
  }
}
