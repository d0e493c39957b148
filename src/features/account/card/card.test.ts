/*
 * Checks the rules of `./card` as tables: which obstacle `changeProblem` reports, when
 * `hasChangedTo` takes a change as done, which gap `formProblem` names first, and what
 * `cardPayload` sends. The inputs hold just the fields that a rule needs.
 */
import { expect, test } from 'vitest'
import { cardPayload, changeProblem, emptyForm, formProblem, hasChangedTo } from './card'

test.each([
  ['0', '1', '商户未进件，请先进件'],
  ['1', '0', '商户资料审核中'],
  ['3', '1', '商户资料审核中'],
  ['2', '0', '支付渠道开通失败'],
  ['2', '3', '支付渠道开通中'],
  ['2', '1', undefined],
  ['2', undefined, undefined],
])('a merchant in state %s with channels in state %s', (usrStatus, bbStatus, text) => {
  expect(changeProblem({ merSettleInfo: {}, merCommonInfo: { usrStatus }, merchantBakInfo: { bbStatus } })).toBe(text)
})

test('without its account nothing can be changed', () => {
  expect(changeProblem({ merCommonInfo: { usrStatus: '2' } })).toBe('商户信息获取异常，请返回上一页后重试')
})

const account = (accountNo: string) => ({ merSettleInfo: { accountNo, bankName: '招商银行' } })
// A longer mask shows "678", which still ends "5678", while "9876" is a change to some other
// number. An absent account has an empty tail, which every string ends with, so only the
// comparison of the account texts can refuse it.
test.each([
  [account('6214****5678'), true],
  [account('6214*****678'), true],
  [account('6214****1001'), false],
  [account('6214****9876'), false],
  [undefined, false],
])('a change from …1001 to …5678 is seen in %j: %s', (now, isSeen) => {
  expect(hasChangedTo('5678', account('6214****1001'), now)).toBe(isSeen)
})

const photo = { filePath: 'card.jpg' }
const filled = { photo, accountNo: '6217000012349876', bankCode: '105' }
test.each([
  ['04', {}, '请上传结算卡正面照'],
  ['02', { photo }, '请输入结算卡号'],
  ['02', { ...filled, bankCode: '' }, '请选择开户银行'],
  ['02', filled, undefined],
  ['03', filled, '请上传授权书'],
  ['01', { ...filled, cityCode: '440300' }, '请选择开户支行'],
])('the form of type %s with %j', (type, fields, text) => {
  expect(formProblem({ ...emptyForm(type), ...fields })).toBe(text)
})

test('a bank without a clearing number goes out with an empty one, and only type "03" names a letter', () => {
  const sent = { accountNo: filled.accountNo, bankNo: '', authPic: 'card.jpg' }
  // `toStrictEqual` also fails on an `authCert` key that is merely undefined.
  expect(cardPayload({ ...emptyForm('02'), ...filled })).toStrictEqual(sent)
})
