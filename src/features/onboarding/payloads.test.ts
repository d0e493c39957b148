/*
 * Follows one stored merchant record into a draft and out again as a request. `applicationDraft`
 * or `rectificationDraft` fills the draft, the test may change it, and the payload builders turn
 * it into the sections that are sent. An application carries its whole content; a rectification
 * carries a few fixed fields and those that were asked for. Most expectations use `toEqual`, so a
 * field too many fails as well as one that is missing.
 */
import { describe, expect, test } from 'vitest'
import type { OnboardingDraft } from './draft'
import { textsOf, type MerchantRecord, type Texts } from './fieldMap'
import { applicationDraft, rectificationDraft } from './fillDraft'
import { buildIncomingPayload, buildStepPayload, buildUpdatePayload } from './payloads'

/** Each field holds its own name, so that a crossed pair shows. */
const named = (names: string) => Object.fromEntries(names.split(/\s+/).map((name) => [name, name]))

/**
 * The dates are real ones, because the draft joins them into a span that can be read.
 */
const main = {
  ...named('phone cretType busPhotoFront busNo busName refName busmccId2 areaId busAddr'),
  ...named('incomingLongitude incomingLatitude incomingAddress'),
  ...{ busStartDate: '20180521', busEndDate: '22000101' },
}
/**
 * These four fields of the legal person travel with a rectification even when it asks for nothing,
 * so the tests below expect them beside whatever else is sent.
 */
const passport = { certType: '1', legalNationality: 'SGP', legalGender: '0', legalBirthDate: '19800215' }
/**
 * Holds what an application sends back. The bank's name, code and city and the branch name are
 * added only in `record`, since an untouched application sends `bankNo` without them.
 */
const settle = {
  ...named('credPhotoFront credPhotoBack custName credNo legAddr authPic jsrcPhoto accountName accountNo bankNo'),
  ...named('credPicF credPicB accCredNo authCert credPicAccredit'),
  ...{ credStartDate: '20160308', credEndDate: '20360308', accCredStartDate: '20190412', accCredEndDate: '20390412' },
  ...{ ...passport, accountType: '03', accCertType: '0' },
}
const person = { id: 'B1', beneficiary: '郑海生', percent: '25%', beneficiarCardNo: '4403**********2217' }
const other = { ...named('doorHeaderPhoto indoorScenePhoto cashierPhoto addPic1 addPic2'), beneficiarType: '01' }

/**
 * `more` is laid over the standard values of its section, so a row of a table can change a single
 * field.
 */
function record(busType = '2', more: { settle?: Texts; other?: Texts; rectStatus?: string } = {}) {
  return {
    merCommonInfo: { ...named('custId prodLineId agentCode manId policyCode equipSn shareTempId type'), busType },
    merMainInfo: {
      ...main,
      ...named('authPic authPicFull busPhotoFrontFull mccDesc2'),
      provDesc: '粤',
      areaDesc: '南山',
    },
    merSettleInfo: { ...settle, ...named('bankName bankCode bankCityId branchname'), ...more.settle },
    merOtherInfo: { ...other, beneficiaryExtraList: [person], ...more.other } as object,
    merchantRectVo: { rectStatus: more.rectStatus ?? '00', rectType: '4' },
  } as MerchantRecord
}

describe('an application', () => {
  test('that is sent again untouched carries what is stored', () => {
    // The record has none of these three, for the settler or for the beneficiary, yet both are
    // sent with empty texts.
    const blank = { accNationality: '', accGender: '', accBirthDate: '' }
    // Names may change on the way: the permit picture stored as `authPic` leaves as
    // `accOpenPermitPhoto`, and the share of 25% leaves as 25.
    expect(buildIncomingPayload(applicationDraft(record()))).toEqual({
      merCommonInfo: { ...record().merCommonInfo, prodId: '01', hyType: '01', stlChanType: '', sourceType: '10' },
      merMainInfo: { ...main, gpsType: '1', longitude: '', latitude: '' },
      merSettleInfo: { ...settle, ...blank, txAmountSwitchD0: '0', frAuthorization: '0', settleAcctPhone: '' },
      merOtherInfo: {
        ...{ ...other, addPic3: '', addPic4: '', addPic5: '', addPic6: '' },
        ...{ accOpenPermitPhoto: 'authPic', enterWay: '1' },
        beneficiaryExtraList: [expect.objectContaining({ ...person, ...blank, percent: '25', sortOrder: '0' })],
      },
      merVerifyInfo: {
        ...{ updateFlag: '', termId: '', skipCheckList: [], updateCertTypeList: [] },
        ...{ incomingToken: '', signType: '', channel: '', code: '', cntNo: '', isSignaxq: '' },
      },
    })
  })

  // An empty `accountName` falls back to `stlName`, the area name joins the parts that are there,
  // and the stored `rectStatus` does not enter an application.
  test('shows names, spans and pictures', () => {
    expect(applicationDraft(record('2', { settle: { accountName: '', stlName: '陈' } }))).toMatchObject({
      config: { rectStatus: '' },
      main: {
        ...{ _mccName_: 'mccDesc2', _areaName_: '粤南山', _busValidity_: '2018-05-21至长期' },
        ...{ businessLicensePhotoFull: 'busPhotoFrontFull', accountPermitPhotoFull: 'authPicFull' },
      },
      settlement: { accountName: '陈', bankBranchName: 'branchname', accNationality: 'CHN' },
    })
  })

  // For types 5 and 3 the fourth picture is the unit's letter and stays out of the list; for type
  // 2 it is an ordinary one.
  test.each([
    ['5', '1 2 3 4 5', '1 2 3 5', 'addPic4'],
    ['2', '1 2 3 4 5 6', '1 2 3 4 5 6', ''],
    ['3', '1 2 4', '1 2', 'addPic4'],
  ])('of main type %s with the pictures %s lists %s, and puts each back', (busType, stored, listed, letter) => {
    // `$&` stands for the digit found, so "1 2" becomes "addPic1 addPic2".
    const pictures = named(stored.replace(/\d/g, 'addPic$&'))
    const draft = applicationDraft(record(busType, { other: pictures }))
    expect(draft.other.addPicList.join(' ')).toBe(listed.replace(/\d/g, 'addPic$&'))
    expect(draft.main.unitCertificationPhoto).toBe(letter)
    // The letter must return to the fourth place, so that in the first row the fifth picture does
    // not move up.
    expect(buildIncomingPayload(draft).merOtherInfo).toMatchObject(pictures)
  })

  test('sends no beneficiaries beside the legal person, and names its step', () => {
    const draft = applicationDraft(record())
    // The record still holds a beneficiary; the changed type alone must empty the list.
    draft.other.beneficiarType = '00'
    expect(buildStepPayload('2', draft)).toMatchObject({
      merOtherInfo: { beneficiaryExtraList: [] },
      merVerifyInfo: { stepCheckFlag: '2' },
    })
  })
})

describe('a rectification', () => {
  const begin = (powers: Texts, of = record()) =>
    rectificationDraft(
      of,
      Object.entries(powers).map(([fieldCode, power]) => ({ fieldCode, power })),
    )
  // Lays the three sections into one object, so a table can name a field without its section. A
  // name found in two sections would show the later value only.
  const sent = (draft: OnboardingDraft) => {
    const { merMainInfo, merSettleInfo, merOtherInfo } = buildUpdatePayload({}, draft)
    return { ...merMainInfo, ...merSettleInfo, ...merOtherInfo }
  }

  test('that asks for nothing sends what always travels, as it is stored', () => {
    expect(buildUpdatePayload({ rectId: '7', updateFlag: '4' }, begin({}))).toEqual({
      merCommonInfo: { prodLineId: 'prodLineId', custId: 'custId', stlChanType: '05', busType: '2' },
      merMainInfo: {},
      merSettleInfo: passport,
      merOtherInfo: {},
      merVerifyInfo: { stepCheckFlag: '999', updateFlag: '4', rectSourceType: '10', rectId: '7' },
    })
    // A nationality stored as empty must go out empty, without a default in its place.
    expect(sent(begin({}, record('2', { settle: { legalNationality: '' } })))).toMatchObject({ legalNationality: '' })
  })

  // In the state 00 the power 0 starts a field blank, while 1 and 2 show what is stored. A field
  // without a power stays blank too, except `busNo`, which is loaded even then. In the state 02
  // the power 0 also shows the stored value. `busEndDate` is loaded in every row, so a blank span
  // does not mean that the date is gone.
  test.each([
    ['0', '00', ['', '', '']],
    ['1', '00', ['busName', 'busNo', '2018-05-21至长期']],
    ['2', '00', ['busName', 'busNo', '2018-05-21至长期']],
    [undefined, '00', ['', 'busNo', '']],
    ['0', '02', ['busName', 'busNo', '2018-05-21至长期']],
  ])('with the power %s in the state %s begins with %j', (power, rectStatus, values) => {
    const codes = power ? ['busName', 'busNo', 'busValidity'] : []
    const powers = Object.fromEntries(codes.map((code) => [`merMainInfo.${code}`, power]))
    const { busName, busNo, _busValidity_, busEndDate } = begin(powers, record('2', { rectStatus })).main
    expect([busName, busNo, _busValidity_, busEndDate]).toEqual([...values, '22000101'])
  })

  // A new branch name takes `bankNo` along, and two codes lead to this same result.
  const branch = { bankBranchName: 'new', bankNo: 'bankNo' }
  // One new picture fills the first place and the other places are sent empty, but the letter in
  // the fourth must stay.
  const gaps = { addPic2: '', addPic3: '', addPic5: '', addPic6: '' }
  // One code can bring several fields, as the validity does with both dates. `accGender` brings
  // none for this record, whose `accCertType` is '0'. For the letter, type 3 sends the new picture
  // and type 5 the stored one.
  test.each([
    ['merMainInfo.busValidity', '2', { busStartDate: '20180521', busEndDate: '22000101' }],
    ['businessLicensePhotoFull', '2', { busPhotoFront: 'new' }],
    ['accountPermitPhotoFull', '2', { accOpenPermitPhoto: 'new' }],
    ['settlement.accountName', '2', { accountName: 'accountName' }],
    ['merSettleInfo.bankName', '2', { bankName: 'new', bankNo: 'bankNo', bankCode: 'bankCode' }],
    ['merSettleInfo.branchName', '2', branch],
    ['merSettleInfo.bankBranchName', '2', branch],
    ['merSettleInfo.legalGender', '2', { legalGender: 'new' }],
    ['merSettleInfo.accGender', '2', {}],
    ['unitCertificationPhotoFull', '3', { addPic4: 'new' }],
    ['unitCertificationPhotoFull', '5', { addPic4: 'letter' }],
    ['addPicListFull', '3', { addPic1: 'new', ...gaps, addPic4: 'letter' }],
    ['beneficiarType', '2', { beneficiarType: '01', beneficiaryExtraList: [expect.objectContaining(person)] }],
  ])('that asks for %s of main type %s sends %j besides', (code, busType, fields) => {
    const draft = begin({ [code]: '0' }, record(busType, { other: { addPic4: 'letter' } }))
    // Only empty fields become 'new', so an expected 'new' shows a field that began blank and a
    // stored text one that was loaded. Fields ending in "itude" are left as they are.
    for (const texts of [textsOf(draft, 'main'), textsOf(draft, 'settlement')])
      for (const field in texts) if (!/itude$/.test(field)) texts[field] ||= 'new'
    draft.other.addPicList.push('new')
    // Nearly everything is filled by now, so this also proves that a field nobody asked for is not
    // sent.
    expect(sent(draft)).toEqual({ ...passport, ...fields })
  })

  // The field is open to change but left alone. An empty text in the request would overwrite the
  // stored value, so the field must be absent.
  test.each([
    ['addPicListFull', '2'],
    ['merSettleInfo.legAddr', '1'],
    ['accountPermitPhotoFull', '2'],
    ['merMainInfo.refName', '4'],
    ['unitCertificationPhotoFull', '3'],
  ])('that offers %s to main type %s and gets nothing wipes nothing', (code, busType) => {
    expect(sent(begin({ [code]: '0' }, record(busType)))).toEqual(passport)
  })

  // The two codes carry different powers, which tells them apart: type 01 follows
  // `settlement.accountNo` with 1 and shows the number, type 02 follows `merSettleInfo.accountNo`
  // with 0 and starts blank.
  test.each([
    ['01', 'accountNo'],
    ['02', ''],
  ])('loads the number of an account of type %s under the code of its row', (accountType, accountNo) => {
    const powers = { 'settlement.accountNo': '1', 'merSettleInfo.accountNo': '0' }
    expect(begin(powers, record('2', { settle: { accountType } })).settlement.accountNo).toBe(accountNo)
  })
})

test('a picture after a gap in the record is sent again', () => {
  // The record has pictures 1, 2 and 5. The list closes the gap, so the last goes out as the
  // third, and the fifth place is emptied or the picture would be there twice.
  const { merOtherInfo } = buildIncomingPayload(applicationDraft(record('2', { other: { addPic5: 'late' } })))
  expect(merOtherInfo).toMatchObject({ addPic2: 'addPic2', addPic3: 'late', addPic5: '' })
})
