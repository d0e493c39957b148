import { identityCard, isUnit, workingDraft, type BeneficiaryEntry, type OnboardingDraft } from './draft'
import { fieldMap, pictureSlots, textsOf, type MappedField, type Section } from './fieldMap'
import { getFieldPower } from './fieldPower'

type Payload = Record<Section, Record<string, unknown>>

/** The fixed values of each section, and the fields of the map that `takes`. */
function payloadOf(draft: OnboardingDraft, payload: Payload, takes: (field: MappedField) => boolean) {
  for (const { part, field, section, name } of fieldMap.filter((one) => one.travels !== 'never' && takes(one)))
    payload[section][name] = textsOf(draft, part)[field]
  return payload
}

/** An identity card tells nationality, gender and birth date itself: only other papers need them beside. */
const particulars = ({ settlement }: OnboardingDraft, ofCards: boolean) =>
  (
    [
      [settlement.certType, ['legalNationality', 'legalGender', 'legalBirthDate']],
      [settlement.accCertType, ['accNationality', 'accGender', 'accBirthDate']],
    ] as const
  ).flatMap(([certType, fields]): readonly string[] => ((certType === identityCard) === ofCards ? fields : []))

function beneficiaries({ other }: OnboardingDraft, percentOf = (percent: string) => percent) {
  const sent = (entry: BeneficiaryEntry, i: number) => {
    const particular = (value: string) => (entry.beneficiarCertType === identityCard ? '' : value)
    return {
      ...entry,
      percent: percentOf(entry.percent),
      accNationality: particular(entry.beneficiarNationality),
      accGender: particular(entry.beneficiarGender),
      accBirthDate: particular(entry.beneficiarBirthDate),
      sortOrder: String(i),
    }
  }
  return { beneficiaryExtraList: other.beneficiarType === '01' ? other.beneficiaryExtraList.map(sent) : [] }
}

const unitLetter = ({ main }: OnboardingDraft) => isUnit(main.busType) && { addPic4: main.unitCertificationPhoto }

const additionalPictures = (draft: OnboardingDraft) => ({
  ...Object.fromEntries(pictureSlots(draft.main.busType).map((slot, i) => [slot, draft.other.addPicList[i] ?? ''])),
  ...unitLetter(draft),
})

/** The whole application. */
export function buildIncomingPayload(draft = workingDraft()) {
  const fixed = {
    merCommonInfo: { prodId: '01', hyType: '01', stlChanType: '', sourceType: '10' },
    merMainInfo: { gpsType: '1' },
    merSettleInfo: { txAmountSwitchD0: '0', frAuthorization: '0', settleAcctPhone: '' },
    merOtherInfo: {
      ...beneficiaries(draft, (percent) => String(percent).replace('%', '')),
      ...additionalPictures(draft),
      enterWay: '1',
    },
    merVerifyInfo: { updateFlag: '', termId: '', skipCheckList: [], updateCertTypeList: [] },
  }
  const payload = payloadOf(draft, fixed, ({ travels }) => !travels)
  for (const field of particulars(draft, true)) payload.merSettleInfo[field] = ''
  return payload
}

/** The application so far, for the backend's check of one step. */
export function buildStepPayload(step: '1' | '2' | '3', draft = workingDraft()) {
  const payload = buildIncomingPayload(draft)
  payload.merVerifyInfo.stepCheckFlag = step
  return payload
}

/**
 * The answer to a rectification: what its field list makes editable. What is to be renewed begins empty, and where it
 * has stayed so, since it is optional or the layout has no row for it, it does not travel: it would wipe what is stored.
 */
export function buildUpdatePayload(extraVerifyFields: object, draft = workingDraft()) {
  const { longitude, latitude, unitCertificationPhoto } = draft.main
  const isEditable = (code: string) => getFieldPower(code, draft).isEdit
  const fixed = {
    merCommonInfo: { stlChanType: '05' },
    merMainInfo: { ...(longitude && { longitude, gpsType: '1' }), ...(latitude && { latitude, gpsType: '1' }) },
    merSettleInfo: {},
    merOtherInfo: {
      ...(isEditable('beneficiarType') && beneficiaries(draft)),
      ...(isEditable('unitCertificationPhotoFull') && unitCertificationPhoto && unitLetter(draft)),
      ...(isEditable('addPicListFull') && draft.other.addPicList.length > 0 && additionalPictures(draft)),
    },
    merVerifyInfo: { stepCheckFlag: '999', updateFlag: '3', rectSourceType: '10', ...extraVerifyFields },
  }
  const always = ['prodLineId', 'custId', 'busType', 'certType', ...particulars(draft, false)]
  const never = particulars(draft, true)
  const isRenewed = ({ part, field, codesIn }: MappedField) =>
    !never.includes(field) && codesIn(draft).some(isEditable) && !!textsOf(draft, part)[field]
  return payloadOf(draft, fixed, (mapped) => always.includes(mapped.field) || isRenewed(mapped))
}
