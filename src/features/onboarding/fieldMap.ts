import { isUnit, validityText, type OnboardingDraft } from './draft'
import { accountNoCodes, branchCodes, holderCodes } from './fieldPower'

export type Texts = Partial<Record<string, string>>

/** What the backend has of a merchant. Private values come masked. */
export interface MerchantRecord {
  merCommonInfo?: Texts
  merMainInfo?: Texts
  merSettleInfo?: Texts
  merOtherInfo?: Texts & { beneficiaryExtraList?: Texts[] }
  merchantRectVo?: Texts
  merVerifyInfo?: never
}
export type Section = 'merCommonInfo' | 'merMainInfo' | 'merSettleInfo' | 'merOtherInfo' | 'merVerifyInfo'
export type Part = 'config' | 'main' | 'settlement' | 'other'

/** How a field of the draft is read from a record, and how it travels. A picture's address comes with its path. */
interface Link {
  /** its section and its name in records and payloads, where they are not the table's and its own */
  in?: Section
  as?: string
  /** where a record has it under yet another name, or in pieces */
  read?: (section: Texts, record: MerchantRecord) => string | undefined
  /** a rectification sends it when one of these field codes is editable; the first that is listed shows it */
  codes?: string[] | ((draft: OnboardingDraft) => string[])
  /**
   * A rectification begins with the stored value where its code says so. What travels or counts whether it was asked
   * for or not loads "always", or "unless editable".
   */
  loads?: 'always' | 'unless editable'
  /** it travels in no payload, or only in a rectification's; names between underscores never do */
  travels?: 'never' | 'in updates'
}
type Links<P extends Part> = { [Field in keyof OnboardingDraft[P]]?: Link }

const common: Link = {}
const verify: Link = { in: 'merVerifyInfo' }
const config: Links<'config'> = {
  ...{ custId: common, prodLineId: common, agentCode: common, manId: common, policyCode: common, equipSn: common },
  ...{ shareTempId: common, type: common, phone: { in: 'merMainInfo' } },
  ...{ incomingToken: verify, signType: verify, channel: verify, code: verify, cntNo: verify, isSignaxq: verify },
}

const by = (code: string, more?: Link): Link => ({ codes: [code], ...more })
const joined = (...parts: (string | undefined)[]) => parts.join('')
const unread: Link = { read: () => '' }

const main: Links<'main'> = {
  rectType: { read: (_, record) => record.merchantRectVo?.rectType, travels: 'never' },
  busType: { in: 'merCommonInfo' },
  cretType: by('merMainInfo.cretType'),
  busName: by('merMainInfo.busName'),
  refName: by('merMainInfo.refName'),
  busNo: by('merMainInfo.busNo', { loads: 'unless editable' }),
  busStartDate: by('merMainInfo.busValidity', { loads: 'always' }),
  busEndDate: by('merMainInfo.busValidity', { loads: 'always' }),
  _busValidity_: by('merMainInfo.busValidity', { read: (m) => validityText(m.busStartDate, m.busEndDate) }),
  busmccId2: by('merMainInfo.busmccId2'),
  _mccName_: by('merMainInfo.busmccId2', { as: 'mccDesc2' }),
  areaId: by('merMainInfo.areaId'),
  _areaName_: by('merMainInfo.areaId', { read: (m) => joined(m.provDesc, m.cityDesc, m.areaDesc) }),
  busAddr: by('merMainInfo.busAddr'),
  ...{ longitude: unread, latitude: unread, incomingLongitude: {}, incomingLatitude: {}, incomingAddress: {} },
  businessLicensePhoto: by('businessLicensePhotoFull', { as: 'busPhotoFront' }),
  // it goes with the other pictures, and comes back with the licence
  accountPermitPhoto: by('accountPermitPhotoFull', {
    in: 'merOtherInfo',
    as: 'accOpenPermitPhoto',
    read: (_, record) => record.merMainInfo?.authPic,
  }),
  accountPermitPhotoFull: by('accountPermitPhotoFull', { as: 'authPicFull', travels: 'never' }),
  // a unit has it in the fourth place of the additional pictures; only an institution is asked for it
  unitCertificationPhoto: {
    in: 'merOtherInfo',
    as: 'addPic4',
    codes: ({ main }) => (main.busType === '3' ? ['unitCertificationPhotoFull'] : []),
    loads: 'unless editable',
    travels: 'never',
  },
}

const personal = (field: string, as?: string) => by(`merSettleInfo.${field}`, { loads: 'unless editable', as })

const settlement: Links<'settlement'> = {
  certType: by('settlement.certType', { loads: 'always' }),
  credPhotoFront: by('settlement.credPhotoFrontFull'),
  credPhotoBack: by('settlement.credPhotoBackFull'),
  custName: by('merSettleInfo.custName'),
  credNo: by('merSettleInfo.credNo'),
  credStartDate: by('settlement._credValidity_'),
  credEndDate: by('settlement._credValidity_'),
  _credValidity_: by('settlement._credValidity_', { read: (s) => validityText(s.credStartDate, s.credEndDate) }),
  legalNationality: personal('legalNationality'),
  _legalNationalityName_: personal('legalNationality', 'legalNationalityName'),
  legalGender: personal('legalGender'),
  legalBirthDate: personal('legalBirthDate'),
  legAddr: by('merSettleInfo.legAddr'),

  accountType: by('merSettleInfo.accountType', { loads: 'always' }),
  authPic: by('settlement.authPicFull'),
  jsrcPhoto: by('settlement.jsrcPhotoFull'),
  accountName: { codes: holderCodes, read: (s) => s.accountName || s.stlName, loads: 'always' },
  accountNo: { codes: accountNoCodes },
  bankNo: { codes: ['merSettleInfo.bankName', ...branchCodes], loads: 'always' },
  bankCode: by('merSettleInfo.bankName', { loads: 'always', travels: 'in updates' }),
  bankName: by('merSettleInfo.bankName', { travels: 'in updates' }),
  bankCityId: { travels: 'never' },
  _bankCityName_: by('merSettleInfo.bankCityName', { read: (s) => joined(s.bankProvDesc, s.bankCityDesc) }),
  bankBranchName: { codes: branchCodes, read: (s) => s.branchname, travels: 'in updates' },

  accCertType: by('settlement.accCertType', { loads: 'always' }),
  credPicF: by('settlement.credPicFFull'),
  credPicB: by('settlement.credPicBFull'),
  accCredNo: by('settlement.accCredNo'),
  accCredStartDate: by('settlement._accCredValidity_'),
  accCredEndDate: by('settlement._accCredValidity_'),
  _accCredValidity_: by('settlement._accCredValidity_', {
    read: (s) => validityText(s.accCredStartDate, s.accCredEndDate),
  }),
  accNationality: personal('accNationality'),
  _accNationalityName_: personal('accNationality', 'accNationalityName'),
  accGender: personal('accGender'),
  accBirthDate: personal('accBirthDate'),
  authCert: by('settlement.authCertFull'),
  credPicAccredit: by('settlement.credPicAccreditFull'),
}

const other: Links<'other'> = {
  beneficiarType: by('beneficiarType', { loads: 'always' }),
  doorHeaderPhoto: by('doorHeaderPhotoFull'),
  indoorScenePhoto: by('indoorScenePhotoFull'),
  cashierPhoto: by('cashierPhotoFull'),
}

const linked = (part: Part, home: Section, links: Record<string, Link>) =>
  Object.entries(links).map(([field, { in: section = home, as: name = field, codes = [], ...link }]) => ({
    ...{ part, field, section, name, ...link },
    travels: field.startsWith('_') ? 'never' : link.travels,
    codesIn: (draft: OnboardingDraft) => (typeof codes === 'function' ? codes(draft) : codes),
  }))

/** Every text of the draft that a record holds or a payload carries; what decides a layout stands before its fields. */
export const fieldMap = [
  ...linked('config', 'merCommonInfo', config),
  ...linked('main', 'merMainInfo', main),
  ...linked('settlement', 'merSettleInfo', settlement),
  ...linked('other', 'merOtherInfo', other),
]
export type MappedField = (typeof fieldMap)[number]

/** The texts of a part of the draft, for code that knows its fields from the map. */
export const textsOf = (draft: OnboardingDraft, part: Part) => draft[part] as unknown as Record<string, string>

/** Where the additional pictures stand in records and payloads. */
export const pictureSlots = (busType: string) =>
  (isUnit(busType) ? [1, 2, 3, 5, 6] : [1, 2, 3, 4, 5, 6]).map((n) => `addPic${n}`)
