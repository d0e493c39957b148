/*
 * Checks the limit tabs, the rules for typed amounts, the application built from them, the rows of
 * a record and the proofs for a raise. Most cases on amounts begin with a record from `quota()`,
 * turn it into tabs with `buildLimitTabs`, and pass those tabs to the function under test, so a
 * change in the table shows up in several tests at once. The raise tests at the end need no quota
 * and work on plain card and photo data.
 */
import { expect, test } from 'vitest'
import type { QuotaRecord } from '@/features/merchants/quota'
import { applicationOf, diffLimitApplication, firstWrongAmount, itemsOf, retyped } from './application'
import { appliedTabs, buildLimitTabs, type LimitTab } from './limitTable'
import { attachmentsOf, cardProblem, documentsOf, documentsProblem } from './raise/proofs'

/**
 * The argument is spread last, so a case can override a default or add a field. The defaults
 * matter to the cases below: `tDjLimit` 200 is the floor for `tLimit`, and `aDjLimit` 0.00 is a
 * zero that is not written "0".
 */
const quota = (tranLimitParam: object = {}): QuotaRecord => ({
  tranLimitParam: {
    tranLimitSp: '0',
    posLimitSp: '0',
    tLimit: '500',
    tDjLimit: '200',
    aDjLimit: '0.00',
    ...tranLimitParam,
  },
  withdrawLimitParam: { withdrawLimitSp: '0', dayMaxTxamt: '9000' },
})
/**
 * A tab that cannot be changed stands in brackets, so one string checks presence, order and
 * `canEdit` together.
 */
const titles = (tabs: LimitTab[]) =>
  tabs.map(({ tabTitle, canEdit }) => (canEdit ? tabTitle : `(${tabTitle})`)).join(' ')

// A flag of "0" locks its tab, while "1" or a missing flag leaves it open. The empty record opens
// nothing outside the C line, yet gives two tabs on it, because that line picks its tabs by block
// and never asks the record.
test.each([
  [false, quota(), '扫码交易 刷卡交易 笔笔提现'],
  [false, quota({ tranLimitSp: '1' }), '刷卡交易 笔笔提现'],
  [false, quota({ posLimitAuditFlag: '0', cardLimitAuditFlag: '1' }), '(扫码交易) 刷卡交易 笔笔提现'],
  [false, {}, ''],
  [true, {}, '扫码交易 刷卡交易'],
])('the tabs, on the C line: %s, %#', (isCLine, record, shown) => {
  expect(titles(buildLimitTabs(isCLine, record))).toBe(shown)
})

test('a limit for credit cards shows unless it is empty or 0', () => {
  const lines = itemsOf(buildLimitTabs(false, quota())[0]!).filter((item) => item.topTopTitleName)
  // Matching against an array also fixes its length: `aLimit` with its 0.00 and `tDayLimit` with
  // no credit value must both stay out.
  expect(lines).toMatchObject([
    { uploadKeyStrAfter: 'tLimit', topTopTitleName: '单笔贷记卡最高限额', topTopLimitValue: '200' },
  ])
})

// The comparisons go by value, not by text: 500.00 counts as the 500 in force, and 199.99 is just
// below the credit card limit of 200.
test.each([
  ...['0', '0.00', '-5', 'abc', '600元', '6e2', '600.', '.5', '1.2.3', ' 600'].map((typed) => [
    typed,
    '不在额度调整范围内',
  ]),
  ['500.00', '与原始金额一致'],
  ['199.99', '微信单笔最高额度不能低于单笔贷记卡最高限额'],
])('%j is refused', (tLimit, text) => {
  // The 0 for `inDebitLimit` sits in the second tab, so expecting tab 0 also proves that the first
  // wrong amount in table order is the one reported.
  const tabs = buildLimitTabs(false, quota(), { tranLimitParam: { tLimit, inDebitLimit: '0' } })
  expect(firstWrongAmount(tabs)).toEqual({ tab: 0, field: 'tLimit', text: expect.stringContaining(text) })
})

test('an application holds every limit of the tabs that can be changed, and the photos that there are', () => {
  // 200 equals the credit card limit and is allowed. The 0 for `inDebitLimit` would be refused,
  // but its tab is locked by the flag, so `buildLimitTabs` does not fill it in.
  const earlier = { tranLimitParam: { tLimit: '200', inDebitLimit: '0' } }
  const tabs = buildLimitTabs(false, quota({ cardLimitAuditFlag: '0', aLimit: '300' }), earlier)
  expect(firstWrongAmount(tabs)).toBeUndefined()

  const { tranLimitParam, ...rest } = applicationOf('M1', tabs, '旺季', [undefined, { filePath: 'a/b', fileName: 'b' }])
  // Three fields each for the first three sections plus two totals make 11. The locked card tab
  // shares this block and must add none.
  expect(Object.keys(tranLimitParam!)).toHaveLength(11)
  expect(tranLimitParam).toMatchObject({ tLimit: '200', aLimit: '300', qrTotalMonth: '' })
  expect(rest).toEqual({
    custId: 'M1',
    submitReason: '旺季',
    withdrawLimitParam: { singMaxTxamt: '', dayMaxTxamt: '9000', monthMaxTxamt: '' },
    fileList: [{ fileCode: 'PURCHASE', filePath: 'a/b', fileName: 'b' }],
  })
  // With no photos the key itself must be missing, not merely hold an empty list.
  expect(applicationOf('M1', tabs, '旺季', [])).not.toHaveProperty('fileList')
})

// The bar marks the caret after the edit. In "12|345" the comma was deleted, so the digit before
// it goes too; the same digits with the caret at the end are only grouped again. A tenth digit is
// dropped.
test.each([
  ['500', '500.|', '500.'],
  ['123,456', '123,4567|', '1,234,567'],
  ['12,345,678', '12,345,6789|', '123,456,789'],
  ['123,456,789', '123,456,7890|', '123,456,789'],
  ['12,345', '12|345', '1,345'],
  ['12,345', '12345|', '12,345'],
  ['1,234', '1,23|', '123'],
  ['200,000', '|00,000', '00,000'],
  ['0', '0.|', '0.'],
])('in a field with %s, %s becomes %s', (before, typed, shown) => {
  // The index of the bar is also the caret's place in the text without it, since nothing before it
  // is removed.
  expect(retyped(typed.replace('|', ''), before, typed.indexOf('|'))).toBe(shown)
})

// The withdrawal block exists only afterwards and gives no row, whereas `posTotalDay` is new
// within a shared block and shows with an empty earlier value.
test('a record shows what was changed, of the blocks that both sides have', () => {
  const submitContentBefore = { tranLimitParam: { tLimit: '500', tDayLimit: '900', uMonthLimit: '', aLimit: '无' } }
  const submitContentAfter = {
    tranLimitParam: { tLimit: '500.00', tDayLimit: '1000', uMonthLimit: '70', aLimit: '无', posTotalDay: '5' },
    withdrawLimitParam: { dayMaxTxamt: '1' },
  }
  // `tLimit` drops out because 500 and 500.00 are equal as amounts. `aLimit` stays although its
  // text, which is no number, is the same on both sides.
  const changed = diffLimitApplication({ submitContentBefore, submitContentAfter })
  const rows = appliedTabs(false, submitContentBefore, changed)
    .flatMap((tab) => tab.sectionModelArr)
    .map(({ typeName, itemArr }) => [
      typeName,
      ...itemArr.flatMap((i) => [i.titleName, i.uploadKeyStrPreValue, i.changevalue]),
    ])
  expect(rows).toEqual([
    ['微信', '单日最高额度', '900', '1000'],
    ['支付宝', '单笔最高额度', '无', '无'],
    ['云闪付', '单月最高额度', '', '70'],
    ['刷卡总额', '单日最高额度', '', '5'],
  ])
})

// Lengths 12 and 20 lie just outside the accepted 13 to 19, while 13 and 19 get through to the
// phone check. Only the length is tested, so a masked number of 16 characters passes.
test.each([
  ['1'.repeat(12), '13800000001', '请填写正确的信用卡号'],
  ['1'.repeat(20), '13800000001', '请填写正确的信用卡号'],
  ['1'.repeat(13), '', '请填写银行预留手机号'],
  ['1'.repeat(19), '1380000000', '请填写正确的银行预留手机号'],
  ['6225********5678', '13800000001', undefined],
])('the credit card %s with the phone %s', (cCardNo, cBankPhone, text) => {
  expect(cardProblem({ cCardNo, cBankPhone })).toBe(text)
})

test('documents keep their places, and go out without their addresses', () => {
  const of = (attachmentAuthDto: object) => documentsOf({ attachmentAuthDto })
  const inHand = { cHandPhoto: 'h', cHandPhotoFull: 'https://h' }
  const second = { cTdPhoto2: 'b', cTdPhoto2Full: 'https://b' }
  // One paper is enough, whichever place it fills, so the complaint here is about the photo in
  // hand.
  expect(documentsProblem(of(second))).toBe('请上传手持身份证及替代材料手持照')
  // one that cannot be shown does not count
  expect(documentsProblem(of({ ...inHand, cTdPhoto2: 'b' }))).toBe('请至少上传1张替代材料图片')
  // `cTdPhoto1` has a path but no address and is left out, and `cTdPhoto2` keeps its own name
  // instead of moving up. The strict comparison would also fail on a `cTdPhoto1` key holding
  // undefined.
  expect(attachmentsOf(of({ ...inHand, ...second, cTdPhoto1: 'a' }))).toStrictEqual({ cTdPhoto2: 'b', cHandPhoto: 'h' })
})
