/*
 * Builds the cards after the merchant's own: the beneficiaries of an enterprise, the photos of the
 * premises and the additional pictures. Each beneficiary's card works on its entry in the draft's
 * list, through a `Person` view for the common rows and directly for the rest, so edits reach the
 * draft without a copy back. Removing and adding change that same list in place, and the cards
 * have to be built again to show it.
 */
import { clock } from '@/core/clock'
import img_upload_empty from '@/theme/pictures/img_upload_empty.svg'
import imgDNZ from '@/theme/pictures/imgDNZ.svg'
import imgMDZ from '@/theme/pictures/imgMDZ.svg'
import imgSYT from '@/theme/pictures/imgSYT.svg'
import { mostBeneficiaries } from '../beneficiaries'
import { emptyBeneficiary, isUnit, type BeneficiaryEntry } from '../draft'
import { chooseBeneficiaryType } from './choosers'
import { examples } from './examples'
import { fieldsOf, type Card, type Form } from './form'
import { personFields } from './personFields'
import { beneficiary, beneficiaryCode } from './persons'
import { additional, plain } from './pictureKinds'
import { beneficiaryRules } from './rules'
import { prompt } from './tips'

/**
 * `problems` is worked out once and handed to both sources of rows, since the common rows and the
 * entry's own ones are judged by the same rules.
 */
function beneficiaryCard(form: Form, entry: BeneficiaryEntry, index: number): Card {
  const list = form.draft.other.beneficiaryExtraList
  const person = beneficiary(entry, index)
  const problems = beneficiaryRules(person, entry, clock.now())
  const { papersAndName, identity, validity } = personFields(form, person, problems)
  const { typed } = fieldsOf(entry, problems)
  // Without the right to edit, both buttons are missing. Removing the sole entry puts an empty one
  // in its place: with a list of 1, `splice(0, 1, empty)` leaves 1, so a card to fill in remains.
  // Only the last card offers another, and only below the limit.
  const edits = form.edits(beneficiaryCode)
  const isLast = index === list.length - 1
  return {
    title: person.word,
    fields: [
      ...papersAndName,
      typed('staff', '职务', beneficiaryCode),
      typed('percent', '持股比例(%)', beneficiaryCode),
      ...identity,
      typed('beneficiarAddr', '证件地址', beneficiaryCode),
      validity,
    ],
    remove: edits ? () => list.splice(index, 1, ...(list.length > 1 ? [] : [emptyBeneficiary()])) : undefined,
    addAnother: edits && isLast && list.length < mostBeneficiaries ? () => list.push(emptyBeneficiary()) : undefined,
  }
}

/**
 * The first item names the field in `other`, its `Full` twin and the example alike, so the three
 * must keep matching names. `as const` keeps them literal for that indexing.
 */
const premises = [
  ['doorHeaderPhoto', '经营场所门头照', imgMDZ],
  ['indoorScenePhoto', '经营场所店内照', imgDNZ],
  ['cashierPhoto', '收银台照', imgSYT],
] as const

/** Who owns an enterprise, and what the shop looks like. */
export function otherCards(form: Form): Card[] {
  const { main, other } = form.draft
  const isEnterprise = main.busType === '2'
  const beneficiaries = isEnterprise && other.beneficiarType === '01' ? other.beneficiaryExtraList : []
  // a unit's letter travels as one of the six
  const most = isUnit(main.busType) ? 5 : 6
  // One empty tile follows the pictures while the list may be edited, and its index equals the
  // list's length, which makes `additional` append. With 3 pictures there are 4 tiles, or 3 when
  // read-only; a unit with 5 gets min(5, 6) = 5 and no empty one.
  const tiles = Math.min(most, other.addPicList.length + (form.edits('addPicListFull') ? 1 : 0))

  return [
    {
      title: '受益人信息',
      when: isEnterprise,
      tip: prompt('SIGNING_Beneficiar', 'left'),
      fields: [
        {
          label: '受益人类别',
          code: beneficiaryCode,
          value: other.beneficiarType === '00' ? '同法人' : '非法人',
          choose: () => chooseBeneficiaryType(form),
        },
      ],
    },
    ...beneficiaries.map((entry, index) => beneficiaryCard(form, entry, index)),
    {
      title: '经营场所照片',
      fields: premises.map(([name, label, placeholder]) => ({
        label,
        code: `${name}Full`,
        picture: plain(other, name, examples[name]),
        placeholder,
        problem: !other[name] && `请上传${label}`,
      })),
    },
    {
      title: '补充材料',
      halves: true,
      note: `(最多可上传${most}张图片)`,
      fields: Array.from({ length: tiles }, (_, index) => ({
        label: `补充材料-${index + 1}`,
        code: 'addPicListFull',
        picture: additional(form, index),
        placeholder: img_upload_empty,
      })),
    },
  ]
}
