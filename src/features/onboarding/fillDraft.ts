import { emptyBeneficiary, emptyDraft, isUnit, validityText, type OnboardingDraft, type RectField } from './draft'
import { fieldMap, pictureSlots, textsOf, type MappedField, type MerchantRecord, type Texts } from './fieldMap'
import { getFieldPower, powerOf } from './fieldPower'

function beneficiaryOf(stored: Texts) {
  const entry = emptyBeneficiary()
  for (const field of Object.keys(entry) as (keyof typeof entry)[]) entry[field] = stored[field] || entry[field]
  entry._beneficiarNationalityName_ = stored.beneficiarNationalityName || entry._beneficiarNationalityName_
  entry._beneficiarCardValidity_ = validityText(stored.beneficiarStartTime, stored.beneficiarEndTime)
  return entry
}

/** What the record lacks keeps the draft's default. */
function fill(draft: OnboardingDraft, record: MerchantRecord, takes: (field: MappedField) => boolean) {
  for (const mapped of fieldMap) {
    const { part, field, section, name, read } = mapped
    if (!takes(mapped) || (name === 'addPic4' && !isUnit(draft.main.busType))) continue
    const [texts, stored] = [textsOf(draft, part), record[section] ?? {}]
    texts[field] = (read ? read(stored, record) : stored[name]) || texts[field]!
    if (`${field}Full` in texts) texts[`${field}Full`] = stored[`${name}Full`] ?? ''
  }
  if (draft.other.beneficiarType === '01')
    draft.other.beneficiaryExtraList = record.merOtherInfo?.beneficiaryExtraList?.map(beneficiaryOf) ?? []
}

/** Also those after a gap: all slots are sent back, so one that is not loaded would be lost. */
function fillPictures({ main, other }: OnboardingDraft, stored: Texts = {}) {
  for (const slot of pictureSlots(main.busType)) {
    if (!stored[slot]) continue
    other.addPicList.push(stored[slot])
    other.addPicListFull.push(stored[`${slot}Full`] ?? '')
  }
}

/** An application as the backend holds it. */
export function applicationDraft(record: MerchantRecord) {
  const draft = emptyDraft()
  fill(draft, record, () => true)
  fillPictures(draft, record.merOtherInfo)
  return draft
}

/** What a rectification begins with: the fields that are to be renewed are empty. */
export function rectificationDraft(record: MerchantRecord, fieldList: RectField[]) {
  const draft = emptyDraft()
  draft.merRectRectFieldList = fieldList
  draft.config.rectStatus = record.merchantRectVo?.rectStatus ?? ''

  // these travel unasked: where the user does not see them, no default may pass for what is stored
  for (const { field, codesIn } of fieldMap)
    if (/^certType$|Nationality/.test(field) && !powerOf(codesIn(draft), draft).isShow)
      textsOf(draft, 'settlement')[field] = ''

  fill(draft, record, ({ codesIn, loads }) => {
    const codes = codesIn(draft)
    if (loads === 'always' || !codes.length) return true
    const { isEdit, isDataDisplay } = powerOf(codes, draft)
    return loads ? !isEdit : isDataDisplay
  })
  if (getFieldPower('addPicListFull', draft).isDataDisplay) fillPictures(draft, record.merOtherInfo)
  return draft
}
