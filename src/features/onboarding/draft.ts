import { formatDateText } from '@/core/dates'
import { parseRecord } from '@/core/json'
import { useOnboarding } from '@/core/stores'

// Dates are YYYYMMDD. A name between underscores is a text for the eye, made of the codes beside it. A picture is two
// fields: the stored path, which the backend receives, and under the same name with "Full" the address that shows it.

const blank = <const Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, ''])) as Record<Name, string>
const pictures = <const Name extends string>(...names: Name[]) =>
  blank(...names.flatMap((name) => [name, `${name}Full` as const]))

/** the code of the mainland identity card, whose holder is not asked for nationality, gender and birth date */
export const identityCard = '0'
export const china = { code: 'CHN', name: '中国' }

export const emptyBeneficiary = () => ({
  id: '',
  beneficiarCertType: identityCard,
  ...pictures('beneficiarCredFront', 'beneficiarCredBack'),
  ...blank('beneficiary', 'staff', 'percent', 'beneficiarCardNo'),
  beneficiarNationality: china.code,
  _beneficiarNationalityName_: china.name,
  ...blank('beneficiarAddr', 'beneficiarGender', 'beneficiarBirthDate'),
  ...blank('_beneficiarCardValidity_', 'beneficiarStartTime', 'beneficiarEndTime'),
})
export type BeneficiaryEntry = ReturnType<typeof emptyBeneficiary>

const emptyPapers = () => ({
  certType: identityCard,
  ...pictures('credPhotoFront', 'credPhotoBack'),
  ...blank('credNo', 'credStartDate', 'credEndDate', '_credValidity_'),
  legalNationality: china.code,
  _legalNationalityName_: china.name,
  ...blank('legalGender', 'legalBirthDate'),
})

const emptyAccount = () => ({
  accountType: '02',
  ...pictures('authPic', 'jsrcPhoto'),
  ...blank('accountName', 'accountNo', 'bankNo', 'bankCode', 'bankName'),
  /** as a photo has told it: the next one replaces it, but no other number */
  _accountNoRead_: '',
  ...blank('bankCityId', '_bankCityName_', 'bankBranchName'),
  /** "1": the holder's name must be typed, since the name that it would follow is not known in full */
  _holderTyped_: '',
})

/** What a rectification allows for one field: "0" to change it, "1" to see it. */
export interface RectField {
  fieldCode: string
  fieldName?: string
  power?: string
}

export const emptyDraft = () => ({
  config: {
    ...blank('phone', 'prodLineId', 'custId', 'agentCode', 'manId', 'policyCode', 'equipSn', 'shareTempId', 'type'),
    ...blank('incomingToken', 'signType', 'channel', 'code', 'cntNo', 'isSignaxq', 'rectStatus'),
  },
  main: {
    ...blank('rectType', 'busType', 'cretType', 'busName', 'refName', 'busNo', 'busmccId2', '_mccName_'),
    ...blank('busStartDate', 'busEndDate', '_busValidity_'),
    ...blank('areaId', '_areaName_', 'busAddr', 'longitude', 'latitude'),
    ...blank('incomingLatitude', 'incomingLongitude', 'incomingAddress'),
    ...pictures('businessLicensePhoto', 'accountPermitPhoto', 'unitCertificationPhoto'),
  },
  settlement: {
    // the legal person, or the operator of a small trader
    ...blank('custName', 'legAddr'),
    ...emptyPapers(),
    ...emptyAccount(),
    // the settler, where the account is another person's
    accCertType: identityCard,
    ...pictures('credPicF', 'credPicB', 'authCert', 'credPicAccredit'),
    ...blank('accCredNo', 'accCredStartDate', 'accCredEndDate', '_accCredValidity_'),
    accNationality: china.code,
    _accNationalityName_: china.name,
    ...blank('accGender', 'accBirthDate'),
  },
  other: {
    beneficiarType: '00',
    beneficiaryExtraList: [] as BeneficiaryEntry[],
    ...pictures('doorHeaderPhoto', 'indoorScenePhoto', 'cashierPhoto'),
    addPicList: [] as string[],
    addPicListFull: [] as string[],
  },
  /** what a small trader cannot have, while the merchant is one, and else what he had: a change of mind brings it back */
  aside: { papers: emptyPapers(), account: emptyAccount() },
  /** empty but in a rectification */
  merRectRectFieldList: [] as RectField[],
})
export type OnboardingDraft = ReturnType<typeof emptyDraft>

/** The draft that all pages of this area work on. It is another one after `cleanCache`, which every tab calls. */
export function workingDraft() {
  const store = useOnboarding()
  store.cache ??= emptyDraft()
  return store.cache as OnboardingDraft
}

/** Keeps a copy of the working draft on the phone, in place of the one before. False: it is lost with the app. */
export function pushStorage() {
  const store = useOnboarding()
  store.storage = JSON.stringify(workingDraft())
  return store.save()
}
export const getStorage = (): Partial<OnboardingDraft> => parseRecord(useOnboarding().storage)

/** a public institution, a government body or another organisation: it has a certificate in place of a licence */
export const isUnit = (busType?: string) => busType === '3' || busType === '5'

/** The backend hides parts of what it has stored behind stars. */
export const isMasked = (text: string) => text.includes('*')

/** the end of what never ends */
export const LONG_TERM_DATE = '22000101'

export const dayText = (day: string) => formatDateText(day, 'YYYY-MM-DD')

/** "2020-01-01至长期"; empty unless both days are there */
export const validityText = (start?: string, end?: string) =>
  start && end ? `${dayText(start)}至${end === LONG_TERM_DATE ? '长期' : dayText(end)}` : ''
