/*
 * Opens a picker, a dialog or another page for one field and writes the answer into the draft. An
 * answer that is dismissed leaves the draft as it was. Where a choice affects other fields, it
 * goes through the setters of `changes`, which keep the draft consistent; plain fields are
 * assigned here. Some choosers also store their last answer in the form's `memory`, so that the
 * next one opens where the user left off.
 */
import { Api } from '@/core/api'
import { clock } from '@/core/clock'
import { addDays, addYears, dayStart, formatDate, toValidDate } from '@/core/dates'
import { selectBank, selectBranch } from '@/features/account/banks'
import { pathText, pickArea } from '@/kit/cascader'
import { pickDate, pickRange } from '@/kit/dates'
import { askWith } from '@/kit/dialogs'
import { pickOne } from '@/kit/rows'
import { toast } from '@/platform/feedback'
import { app, pages, pauseTaps } from '@/platform/pages'
import { findBeneficiaries, prefillBeneficiaries } from '../beneficiaries'
import { certTypeOptions, orgCertOptions, settleTypeOptions, type SelectorOption } from '../codeTables'
import { emptyBeneficiary, LONG_TERM_DATE } from '../draft'
import { setAccountType, setBank, setBankCity, setCertType, setMainType, setValidity } from './changes'
import type { Form } from './form'
import type { Person, Validity } from './person'
import { proposePlace } from './place'
import PopupMerChooseMainType from './PopupMerChooseMainType.vue'
import { certExpiryDays } from './rules'

// Each asks the user, and writes his choice into the draft.

const pickCode = async (items: SelectorOption[], title?: string) =>
  (await pickOne({ title, items, text: ({ name }) => name }))?.id
/**
 * The draft holds days as eight digits, such as 20260316, without a time.
 */
const dayOf = (date: Date) => formatDate(date, 'YYYYMMDD')

export async function chooseMainType(form: Form) {
  const { config } = form.draft
  const busType = await askWith<string>(PopupMerChooseMainType, { isTypeB: config.prodLineId === 'B' })
  if (!busType) return
  setMainType(form, busType)
  // Comes after the main type is set, and only while the application has no customer id yet.
  if (!config.custId) await proposePlace(form)
}

export async function chooseOrgCert({ draft: { main } }: Form) {
  // The options depend on the main type. A dismissed picker gives `undefined`, and the old value
  // stays.
  main.cretType = (await pickCode(orgCertOptions(main.busType))) ?? main.cretType
}

export const chooseCategory = ({ draft: { main, config } }: Form) =>
  app.open('v2/pages/onboarding/mccSelector', {
    query: { busType: main.busType, prodLineId: config.prodLineId },
    // Called when the selector page hands back its result, possibly long after this function
    // returned; it writes into the same `main` object.
    onResult: ({ value, label }: { value: string; label: string }) =>
      Object.assign(main, { busmccId2: value, _mccName_: label }),
  })

/** A district or a city, as `span` says. The backend takes no other code, so a place that ends above it will not do. */
async function pickPlace(span: number, before: string[], params?: object) {
  const path = await pickArea({ title: '所在地区', span, value: before, params })
  if (!path) return undefined
  // A district needs three levels: a path of only province and city ends here. `void` makes the
  // result `undefined`, so callers treat it like a dismissed picker.
  if (path.length < span) return void toast('该地区暂不支持，请联系客户经理')
  return { code: path.at(-1)!.value, name: pathText(path), codes: path.map(({ value }) => value) }
}

export async function chooseArea({ draft: { main, config }, memory }: Form) {
  const district = await pickPlace(3, memory.area, { prodLineId: config.prodLineId, busType: main.busType })
  if (!district) return
  Object.assign(main, { areaId: district.code, _areaName_: district.name })
  // Kept as the whole path, not just the last code, because the picker needs every level to open
  // at the same place.
  memory.area = district.codes
}

/** What is offered always passes the rules: it has begun, and lasts long enough. */
export function validityWindow({ start, end }: Omit<Validity, 'validity'>, now: Date) {
  // Midnight, so that days are compared with days: with the current time, the limits would fall in
  // the middle of a day.
  const today = dayStart(now)
  const limits = { min: addYears(today, -50), max: today }
  // The day after the minimum, since exactly that many days is not enough. With a minimum of 60
  // days and today 16 March, 15 May is refused and 16 May is the first on offer.
  const endLimits = { min: addDays(today, certExpiryDays() + 1), max: addYears(today, 50) }
  const within = (day: string, { min, max }: typeof limits) => {
    const date = toValidDate(day)
    return date && date >= min && date <= max ? date : undefined
  }
  // A stored day outside its limits, or one that is no date, is replaced: the start by today, the
  // end by the earliest allowed. The long-term date is let through first, as it is a marker and
  // not bound by the limits.
  return {
    ...limits,
    endLimits,
    start: within(start, limits) ?? today,
    end: end === LONG_TERM_DATE ? end : (within(end, endLimits) ?? endLimits.min),
  }
}

export async function chooseValidity({ memory }: Form, paper: Validity) {
  // The paper's own dates count only as a pair. Otherwise the picker opens at the range chosen
  // last, perhaps for another person's paper.
  const window = validityWindow(paper.start && paper.end ? paper : memory.validity, clock.now())
  const range = await pickRange({ title: '有效期', longTerm: true, pattern: 'YYYY年MM月DD日', ...window })
  if (!range) return
  memory.validity = { start: dayOf(range.start), end: dayOf(range.end) }
  setValidity(paper, memory.validity.start, memory.validity.end)
}

export async function chooseCertType(form: Form, person: Person) {
  const certType = await pickCode(certTypeOptions())
  if (certType) setCertType(form, person, certType)
}

export async function chooseNationality({ memory }: Form, person: Person) {
  // The page on top is noted before the wait. If the user has moved on by the time the countries
  // arrive, the list must not open over another page.
  const from = pages().at(-1)?.id
  pauseTaps()
  // Loaded once per form memory. A failed request leaves `undefined`, so the next tap tries again.
  memory.countries ??= (await Api.request.useReqCountryList<typeof memory.countries>().catch(() => undefined))?.data
  if (!memory.countries || pages().at(-1)?.id !== from) return
  const items = memory.countries
  const country = await pickOne({ title: '国籍选择', search: '请输入国家名称', items, text: (one) => one.countryName })
  if (country) Object.assign(person, { nationality: country.countryCode, nationalityName: country.countryName })
}

const genders = [
  { id: '1', name: '男' },
  { id: '0', name: '女' },
]
export async function chooseGender(person: Person) {
  person.gender = (await pickCode(genders, '选择性别')) ?? person.gender
}

export async function chooseBirthDate({ memory }: Form, person: Person) {
  const now = clock.now()
  // Opens at the date chosen last, or at first 1 January 2000, and not at the person's own.
  const date = await pickDate({ title: '选择出生日期', min: addYears(now, -100), max: now, value: memory.birthDate })
  if (date) person.birthDate = memory.birthDate = dayOf(date)
}

export async function chooseAccountType(form: Form) {
  const accountType = await pickCode(settleTypeOptions(form.draft.config.prodLineId))
  // Goes through the setter because the type also decides the holder's name.
  if (accountType) setAccountType(form, accountType)
}

export const chooseBank = (form: Form) => selectBank((bank) => setBank(form, bank))

export async function chooseBankCity(form: Form) {
  const city = await pickPlace(2, form.memory.bankCity)
  if (!city) return
  // The setter also forgets a branch that can be chosen anew, since it belonged to the city
  // before.
  setBankCity(form, city.code, city.name)
  form.memory.bankCity = city.codes
}

export function chooseBranch({ draft: { settlement } }: Form) {
  // The branch search needs both codes, and the user is sent to the first one that is empty.
  if (!settlement.bankCode) return toast('请先选择开户行')
  if (!settlement.bankCityId) return toast('请先选择开户省市')
  // The branch's number replaces the one that `setBank` stored for the bank, so name and number
  // have to be written together.
  return selectBranch(settlement.bankCode, settlement.bankCityId, ({ branchName, lineNumber }) =>
    Object.assign(settlement, { bankBranchName: branchName, bankNo: lineNumber }),
  )
}

const beneficiaryTypes = [
  { id: '00', name: '同法人' },
  { id: '01', name: '非法人' },
]
export async function chooseBeneficiaryType({ draft, mode }: Form) {
  const { main, other } = draft
  const type = await pickCode(beneficiaryTypes)
  other.beneficiarType = type ?? other.beneficiarType
  // Only a beneficiary other than the legal person needs entries, and a list that has some is left
  // alone. A dismissed picker ends here too, even if '01' was chosen before.
  if (type !== '01' || other.beneficiaryExtraList.length) return
  // A rectification looks entries up only if there is a licence photo or number to go by;
  // otherwise one empty entry gives the user a card to fill in.
  if (mode !== 'rectify') await findBeneficiaries(draft)
  else if (main.businessLicensePhotoFull || main.busNo) await prefillBeneficiaries(draft, main.busNo, main.busName)
  else other.beneficiaryExtraList.push(emptyBeneficiary())
}
