/*
 * Checks which cards and fields a draft puts on screen, and which problem the user is told of.
 * `testForm` builds the form from a few given values and, for a rectification, from a table of
 * powers by field code. The cases then go through `cardsOf` or `draftProblem` and compare labels,
 * problem texts or the presence of handlers. Fields are found by their label, so a changed label
 * fails here even if its rule is the same.
 */
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import { clock } from '@/core/clock'
import { emptyBeneficiary, type BeneficiaryEntry } from '../draft'
import { cardsOf, draftProblem, type Step } from './cards'
import type { Form, Row } from './form'
import { testForm, type Given } from './testForm'

// Validity is counted from today, so today is pinned to 16 March 2026 (months count from 0). The
// certificate that ends on 20260515 is then exactly 60 days ahead, and still refused.
beforeAll(() => clock.set(new Date(2026, 2, 16, 18, 30)))
afterAll(() => clock.set())

const all: Step[] = ['main', 'settlement', 'other']
const fieldsOn = (form: Form, steps = all) => cardsOf(form, steps).flatMap(({ fields }) => fields)
/**
 * One string per card, the title and then its labels, so that a single comparison covers grouping,
 * order and anything shown by mistake.
 */
const outline = (form: Form, steps = all) =>
  cardsOf(form, steps).map(({ title = '', fields }) => `${title}:${fields.map(({ label }) => label).join(' ')}`)

describe('a rectification', () => {
  // Powers '0' and '1' both show a field, '2' hides it like one that is not listed. The name is
  // therefore gone from the first card, and cards left without fields are gone altogether.
  it('shows the listed fields, under the headers that have any', () => {
    const powers = { 'merMainInfo.busAddr': '0', 'merMainInfo.busName': '2', 'merSettleInfo.legAddr': '1' }
    expect(outline(testForm({ main: { busType: '2' } }, powers))).toEqual([
      '商户信息:详细地址',
      '法人信息:法人居住地址',
    ])
  })

  // One field may be listed under several codes, and its label depends on the account type: the
  // holder is labelled differently for '02' and '03'.
  it.each([
    ['01', 'settlement.accountNo', '结算账户'],
    ['01', 'merSettleInfo.accountNo', '结算账户'],
    ['01', 'merSettleInfo.bankBranchName', '开户支行'],
    ['02', 'merSettleInfo.accountName', '结算户名'],
    ['03', 'settlement.accountName', '结算人姓名'],
    ['03', 'settlement.accCertType', '证件类型'],
  ])('of settlement type %s shows %s', (accountType, code, label) =>
    expect(outline(testForm({ main: { busType: '1' }, settlement: { accountType } }, { [code]: '0' }))).toEqual([
      `结算信息:${label}`,
    ]),
  )

  // A function, so that no case shares its lists with another. Nothing but the types and the two
  // lists is filled in, which leaves plenty of problems to find.
  const enterprise = (): Given => ({
    main: { busType: '2' },
    other: { beneficiarType: '01', beneficiaryExtraList: [emptyBeneficiary()], addPicList: ['a'] },
  })

  // Power '0' adds an empty tile after the one stored picture, hence two labels; with '1' only the
  // stored one is left.
  it.each([
    ['0', true, ['补充材料-1', '补充材料-2']],
    ['1', false, ['补充材料-1']],
  ])('with power %s lets lists grow and shrink: %s', (power, changes, tiles) => {
    const form = testForm(enterprise(), { beneficiarType: power, addPicListFull: power })
    // Cards are taken by position: the first is skipped, then come the beneficiary and the
    // supplementary pictures.
    const [, first, more] = cardsOf(form, ['other'])
    expect([!!first!.remove, !!first!.addAnother]).toEqual([changes, changes])
    expect(more!.fields.map(({ label }) => label)).toEqual(tiles)
  })

  // The same unfilled draft throughout: a field complains only if it is listed with '0'. With '1'
  // it is shown, but the user could not mend it, so `draftProblem` passes over it.
  it.each([
    [{}, undefined],
    [{ beneficiarType: '1' }, undefined],
    [{ beneficiarType: '0' }, '请上传受益人1证件正面照'],
    [{ cashierPhotoFull: '1' }, undefined],
    [{ cashierPhotoFull: '0' }, '请上传收银台照'],
    [{ 'merMainInfo.refName': '1' }, undefined],
    [{ 'merMainInfo.refName': '0' }, '请输入商户简称'],
  ])('listing %j has the problem %s', (powers, problem) =>
    expect(draftProblem(testForm(enterprise(), powers).draft, all, 'rectify')).toBe(problem),
  )
})

// Whether the layout has a field at all. Five stored pictures leave room for a sixth tile with
// main type '2' but not with '5', and a beneficiary in the draft brings no card for main type '1'.
it.each<[Given, string, boolean]>([
  [{ main: { busType: '2' }, config: { prodLineId: 'C' } }, '开户许可证/印鉴卡', true],
  [{ main: { busType: '2' }, config: { prodLineId: 'B' } }, '开户许可证/印鉴卡', false],
  [{ main: { busType: '3' } }, '单位证明函', true],
  [{ main: { busType: '5' } }, '单位证明函', false],
  [{ main: { busType: '1' } }, '法人居住地址', false],
  [
    { main: { busType: '1' }, other: { beneficiarType: '01', beneficiaryExtraList: [emptyBeneficiary()] } },
    '职务',
    false,
  ],
  [{ main: { busType: '1' }, settlement: { accountType: '03', accCertType: '1' } }, '国籍', true],
  [{ main: { busType: '1' }, settlement: { accountType: '02', accCertType: '1' } }, '国籍', false],
  [{ main: { busType: '2' }, other: { addPicList: [...'abcde'] } }, '补充材料-6', true],
  [{ main: { busType: '5' }, other: { addPicList: [...'abcde'] } }, '补充材料-6', false],
])('%j asks for %s: %s', (given, label, isAsked) =>
  expect(fieldsOn(testForm(given)).some((field) => field.label === label)).toBe(isAsked),
)

/**
 * The label must be on screen: a field that is not there throws instead of counting as one without
 * a problem. `false` and an empty text also mean no problem, and become `undefined`.
 */
const problemOf = (given: Given, label: string, steps = all) =>
  fieldsOn(testForm(given), steps).find((field) => field.label === label)!.problem || undefined

// Three characters are too few for a name under main type '4', yet enough under '1', where 51 are
// one too many. A masked account number passes in spite of its asterisks, while a space is
// refused.
it.each<[Given, string, string | undefined]>([
  [{ main: { busType: '4', busName: '早餐店' } }, '商户名称', '商户名称长度限5-20个字'],
  [{ main: { busType: '1', busName: '早餐店' } }, '商户名称', undefined],
  [{ main: { busType: '1', busName: '店'.repeat(51) } }, '商户名称', '商户名称长度在1-50个字符之间'],
  [{ main: { busType: '5' } }, '登记证书', '请上传登记证书'],
  [{ main: { busType: '3', _busValidity_: '…', busEndDate: '20260515' } }, '证书有效期', '证书有效期不能小于60天'],
  [{ main: { busType: '4' }, settlement: { credNo: 'E12345678' } }, '经营者证件号', '请输入正确的经营者证件号'],
  [{ settlement: { certType: '1', credNo: 'E12345678' } }, '法人证件号', undefined],
  [{ settlement: { accountType: '03', accountName: '名'.repeat(35) } }, '结算人姓名', undefined],
  [{ settlement: { accountType: '01', accountNo: '4000 0231' } }, '结算账户', '结算银行卡只允许输入数字和字符-'],
  [{ settlement: { accountType: '01', accountNo: '4000****0231' } }, '结算账户', undefined],
])('%j, %s: %s', (given, label, problem) => expect(problemOf(given, label)).toBe(problem))

// A share may be empty, start with the point or end in a percent sign. A leading zero before
// another digit, a third decimal or anything above 100 is refused.
it.each<[Partial<BeneficiaryEntry>, string, string | undefined]>([
  ...['', '25', '25.5', '0.55', '.5', '30%', '100'].map((percent): [object, string, undefined] => [
    { percent },
    '持股比例(%)',
    undefined,
  ]),
  [{ percent: '05' }, '持股比例(%)', '受益人1持股比例只能是含两位小数的数字'],
  [{ percent: '1.234' }, '持股比例(%)', '受益人1持股比例只能是含两位小数的数字'],
  [{ percent: '100.01%' }, '持股比例(%)', '受益人1持股比例不能超过100'],
  [{ beneficiarCardNo: '4403' }, '受益人证件号', '请填写正确的受益人1证件号'],
  [{ beneficiarCertType: '1' }, '性别', '请填写受益人1性别'],
  [{ _beneficiarCardValidity_: '…', beneficiarEndTime: '20260401' }, '证件有效期', '受益人1证件有效期不得小于60天'],
])('a beneficiary with %j, %s: %s', (entry, label, problem) => {
  const other = { beneficiarType: '01', beneficiaryExtraList: [{ ...emptyBeneficiary(), ...entry }] }
  // Only the last step is searched, because `problemOf` takes the first field with the label and
  // an earlier step may use the same one.
  expect(problemOf({ main: { busType: '2' }, other }, label, ['other'])).toBe(problem)
})

it.each([
  ['B', true, false],
  ['C', false, true],
  ['D', true, true],
])('on line %s the certificate type can be chosen: %s', (prodLineId, chooses, noArrow) => {
  const row = fieldsOn(testForm({ config: { prodLineId } })).find(({ label }) => label === '证件类型') as Row
  // `noArrow` is compared as it is, so it must be a real boolean here. Line 'D' shows that a row
  // can be chosen and still have no arrow.
  expect([!!row.choose, row.noArrow]).toEqual([chooses, noArrow])
})
