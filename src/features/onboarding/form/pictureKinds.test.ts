/*
 * Checks what a new photo does to the draft: which fields it fills, clears or leaves, and what the
 * merchant is told. Each case sets up a faked backend and a reading, builds a form, awaits `take`
 * on a picture and then compares the draft and the toast. The last two tests do the same for
 * requests during which the draft changes. Clock and toast are shared state, so they are set anew
 * before each test.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { fakeBackend } from '@/core/api/fakeBackend'
import { clock } from '@/core/clock'
import type { OcrFields } from '@/kit/media'
import { feedback } from '@/platform/feedback'
import { http } from '@/platform/http'
import { prefillBeneficiaries } from '../beneficiaries'
import { emptyBeneficiary } from '../draft'
import { updStoreImage } from '../pictures'
import { beneficiary, legalPerson } from './persons'
import { accountPaper, identityBack, identityFront, licence } from './pictureKinds'
import { testForm } from './testForm'

const file = { path: 'a.jpg', pathFull: 'https://files/a.jpg' }
const area = { provinceName: '广东省', cityName: '深圳市', countyName: '南山区', countyCode: '440305' }

/** `read`: what the photo shows; `answers`: by the end of their path, an error's text or the data */
function backend(read?: OcrFields, answers: Record<string, unknown> = {}) {
  // `answers` is spread last, so a test can replace the token as well.
  const known = { getNfsAccessToken: { accessToken: 't', serviceUrl: 'http://files', expireTime: '60' }, ...answers }
  const sent = fakeBackend(({ path }) => {
    // A path without an answer yields undefined data under the code of success; a string becomes a
    // refusal with that text.
    const data = Object(known)[path.split('/').at(-1)!]
    return typeof data === 'string' ? { code: '999999', msg: data } : { code: '000000', data }
  })
  // Taken before the mock is replaced below, or the new implementation would end up calling
  // itself.
  const api = vi.mocked(http.post).getMockImplementation()!
  const plainly = (body: object) => ({ status: 200, text: JSON.stringify(body) }) as never
  // Readings bypass the fake backend. With `read` undefined the body becomes `{}`, which stands
  // for a photo that could not be read.
  vi.mocked(http.post).mockImplementation(async (url, o) =>
    url.includes('/ocr/') ? plainly({ data: read }) : api(url, o),
  )
  vi.spyOn(http, 'get').mockResolvedValue(plainly({ result: { ad_info: { adcode: '440305' } } }))
  return sent
}

beforeEach(() => {
  // Months count from 0, so this is 16 March 2026. The ends of validity in the cases below are
  // chosen around it.
  clock.set(new Date(2026, 2, 16, 18, 30))
  feedback.$toastText = ''
})
afterEach(() => {
  clock.set()
  vi.restoreAllMocks()
})

describe('a licence', () => {
  // The blanks in name and number must be gone from the draft. No `operatingPeriod` means a
  // licence without an end.
  const read = {
    companyName: '春晓 公司',
    creditCode: '9144 0300',
    startTime: '2018.05.21',
    address: '广东省深圳市南山区广东省大厦',
  }

  it('fills the form, and its address is split', async () => {
    backend(read, { checkAreaIsOpen: area })
    const form = testForm({ main: { busType: '2' } })
    await licence(form).take(file)
    // `take` does not wait for the address to be split, so the test has to. Only the leading
    // province, city and district go; the second "广东省" belongs to the building's name.
    await vi.waitFor(() => expect(form.draft.main).toMatchObject({ areaId: '440305', busAddr: '广东省大厦' }), 4000)
    expect(form.draft.main).toMatchObject({ busName: '春晓公司', busNo: '91440300', _busValidity_: '2018-05-21至长期' })
  })

  it('fills only what a rectification asks for', async () => {
    backend({ ...read, operatingPeriod: '2026.04.01' })
    // '0' opens a field and '1' keeps it closed, as the outcome shows: the number is taken and the
    // name stays. The address has no entry and stays empty.
    const powers = { 'merMainInfo.busName': '1', 'merMainInfo.busNo': '0', 'merMainInfo.busValidity': '0' }
    const form = testForm({ main: { busType: '3', busName: '原名' } }, powers)
    await licence(form).take(file)
    expect(form.draft.main).toMatchObject({ busName: '原名', busNo: '91440300', busAddr: '', busEndDate: '' })
    // 1 April is 16 days after the set clock, so the days are refused and left empty while the
    // number is kept.
    expect(feedback.$toastText).toBe('证书有效期不能小于60天')
  })
})

// Columns: the reading, the backend's answer to the comparison, the stored path and the toast. The
// third row fails although the backend would agree, because name and number must both be read
// before it is asked.
it.each([
  [{ name: '李春晓', idCard: '4403' }, {}, 'a.jpg', ''],
  [{ name: '路人甲', idCard: '1101' }, '与商户登记的不一致', '', '与商户登记的不一致'],
  [{ name: '李春晓' }, {}, '', '识别失败'],
])('a rectification of type 4 reads %j', async (read, merParamEqualsCheck, path, said) => {
  backend(read, { merParamEqualsCheck })
  const form = testForm({ main: { rectType: '4' } }, { 'merSettleInfo.custName': '0' })
  await identityFront(form, legalPerson(form)).take(file)
  // `credNo` stays empty even for the accepted card, since only the name is open to edits here.
  expect(form.draft.settlement).toMatchObject({ credPhotoFront: path, custName: path && read.name, credNo: '' })
  // Matching against an empty string would accept any toast, hence the pattern for "nothing said".
  expect(feedback.$toastText).toMatch(said || /^$/)
})

// A partial reading empties the fields it does not tell. With no reading at all the photo is kept
// and the three fields stay as they were.
it.each([
  [{ name: '王芳' }, ['王芳', '', '']],
  [{ idCard: '4403', address: '深圳市' }, ['', '4403', '深圳市']],
  [undefined, ['李春晓', '1101', '北京市']],
])('a second identity card that reads %j leaves no field of the first beside its own', async (read, fields) => {
  backend(read)
  const form = testForm({ settlement: { custName: '李春晓', credNo: '1101', legAddr: '北京市' } })
  await identityFront(form, legalPerson(form)).take(file)
  const { custName, credNo, legAddr } = form.draft.settlement
  expect([custName, credNo, legAddr]).toEqual(fields)
})

// 16 May is 61 days away and passes; 15 May is 60 and is refused. A single day is no whole period,
// so the text is cleared without a word, while an unreadable card leaves the old text.
it.each([
  [{ validPeriod: '2016.03.08-2026.05.16' }, '2016-03-08至2026-05-16', ''],
  [{ validPeriod: '2016.03.08-2026.05.15' }, '', '受益人2证件有效期不得小于60天'],
  [{ validPeriod: '2016.03.08' }, '', ''],
  [undefined, '2010-01-01至长期', ''],
])("the back of a beneficiary's second card reads %j", async (read, text, said) => {
  backend(read)
  const entry = { ...emptyBeneficiary(), _beneficiarCardValidity_: '2010-01-01至长期' }
  await identityBack(testForm(), beneficiary(entry, 1)).take(file)
  expect([entry.beneficiarCredBack, entry._beneficiarCardValidity_, feedback.$toastText]).toEqual(['a.jpg', text, said])
})

// Columns: account type, number present, reading, kind of card, then the expected photo, number
// and bank. A credit card, '02' in the fourth column, loses all three on a personal account. On
// type '01' the bank is not looked up, so the flag changes nothing there.
it.each([
  ['02', '62170000', { cardNumber: '6222 0202' }, '01', ['a.jpg', '62220202', '工商银行']],
  ['02', '62170000', { cardNumber: '6222 0202' }, undefined, ['a.jpg', '62220202', '']],
  ['02', '62170000', { cardNumber: '6225 7500' }, '02', ['', '', '']],
  ['02', '62170000', { name: '李春晓' }, '01', ['a.jpg', '', '']],
  ['02', '62170000', undefined, '01', ['a.jpg', '62170000', '原银行']],
  ['02', '62170000', undefined, '01', ['a.jpg', '62170000', '原银行'], 'photo'],
  ['01', '', { cardNumber: '6225 7500' }, '02', ['a.jpg', '62257500', '原银行']],
  ['01', '75591234', { cardNumber: '6225 7500' }, '02', ['a.jpg', '75591234', '原银行']],
  ['01', '75591234', { cardNumber: '6225 7500' }, '02', ['a.jpg', '62257500', '原银行'], 'photo'],
  ['01', '75591234', undefined, '02', ['a.jpg', '75591234', '原银行'], 'photo'],
])(
  'the paper of an account of type %s, with %j there, reads %j',
  async (accountType, accountNo, read, dcFlag, expected, from = 'elsewhere') => {
    backend(read, { getBankBinInfo: dcFlag ? { dcFlag, bankName: '工商银行' } : '未查询到该卡号的发卡行' })
    // Equal values in `accountNo` and `_accountNoRead_` mark a number as read from a photo. That
    // is why 75591234 gives way to 62257500 with 'photo' and stays when it came from elsewhere.
    const form = testForm({
      settlement: { accountType, accountNo, _accountNoRead_: from === 'photo' ? accountNo : '', bankName: '原银行' },
    })
    await accountPaper(form).take(file)
    const { settlement } = form.draft
    expect([settlement.authPic, settlement.accountNo, settlement.bankName]).toEqual(expected)
  },
)

// A number that a photo had told, or a masked one, calls for a check by the merchant; a typed one
// does not. The third row says nothing although both values are equal, because there is no number
// to check.
it.each([
  ['62170000', '62170000', undefined, '识别失败，请核对账号'],
  ['62170000', '', undefined, ''],
  ['', '', undefined, ''],
  ['4000***0001', '', undefined, '识别失败，请核对账号'],
  ['4000***0001', '', { cardNumber: '6225 7500' }, '请核对账号'],
])("a company's paper beside %j, where a photo had told %j, reads %j and says %j", async (...row) => {
  const [accountNo, _accountNoRead_, read, said] = row
  backend(read)
  await accountPaper(testForm({ settlement: { accountType: '01', accountNo, _accountNoRead_ } })).take(file)
  expect(feedback.$toastText).toBe(said)
})

it('new addresses go to the pictures that are still there', async () => {
  const sent = backend(undefined, { getDownloadUrls: ['A', 'B', 'C', 'D'] })
  await updStoreImage(testForm().draft)
  // A draft without pictures must not cause a request.
  expect(sent).toEqual([])

  const other = { addPicList: ['c', 'd'], addPicListFull: ['old', 'old'] }
  const { draft } = testForm({ main: { businessLicensePhoto: 'a' }, settlement: { authPic: 'b' }, other })
  // Not awaited yet: the lines up to `await renewed` change the draft while the request is under
  // way.
  const renewed = updStoreImage(draft)
  draft.settlement.authPic = ''
  // Both lists lose 'c', so 'd' moves to index 0. It must still get D, the address asked for it,
  // and not C, which was meant for that place; the emptied paper gets none.
  for (const list of Object.values(other)) list.shift()
  await renewed
  expect([draft.main.businessLicensePhotoFull, draft.settlement.authPicFull, other.addPicListFull]).toEqual([
    'A',
    '',
    ['D'],
  ])
})

// Of five names four are kept, a failed query leaves one blank entry, and what was typed while
// waiting wins over the answer.
it.each([
  [{ detail: [...'甲乙丙丁戊'].map((beneficiary) => ({ beneficiary })) }, [], [...'甲乙丙丁']],
  ['查询失败', [], ['']],
  [{ detail: [{ beneficiary: '甲' }] }, ['王芳'], ['王芳']],
])('the prefill %j, with %j typed meanwhile', async (secretInfo, typed, names) => {
  backend(undefined, { secretInfo })
  const { draft } = testForm()
  const filled = prefillBeneficiaries(draft)
  draft.other.beneficiaryExtraList = typed.map((name) => ({ ...emptyBeneficiary(), beneficiary: name }))
  await filled
  expect(draft.other.beneficiaryExtraList.map((one) => one.beneficiary)).toEqual(names)
})
