/*
 * Checks the cards, texts and refusals that merchant pages show, mostly by flattening rows into
 * one string with `read` and comparing it whole. A changed label, order, value or tap therefore
 * fails a case. `detail` writes the session's admin type and the rates switch into shared stores
 * before it builds the cards, so those cases depend on the stores as well as on their arguments.
 */
import { expect, test } from 'vitest'
import { StoreUtils } from '@/core/stores'
import type { Info } from '@/kit/rows'
import { feedback } from '@/platform/feedback'
import { baseInfoCards } from './baseInfoCards'
import { detailCards, type Standing } from './detailCards'
import { openRename } from './gates'
import { accountText, type MerchantInfo } from './merchantInfo'
import { nameProblem } from './merchantName'
import { rateCards } from './rateCards'

/** "label=value", with ">" where a tap leads on */
const read = (rows: Info[]) =>
  rows
    .filter(({ show = true }) => show)
    .map(({ label, value, tap, end }) => `${label}${value ? `=${value}` : ''}${tap && end !== 'copy' ? '>' : ''}`)
    .join(' ')

/**
 * `common` is spread last, so its `currentAdminType` replaces the one that the session has. With
 * type "00" and `{ currentAdminType: '02' }`, the user is "00" in the session but "02" to this
 * merchant.
 */
function detail(adminType: string, common: MerchantInfo['merCommonInfo'], standing: Standing = {}, showsRates = '1') {
  StoreUtils.userStore.setUserInfo({ currentAdminType: adminType })
  StoreUtils.posSublistsStore.responseData.value = [{ posParaCode: 'RATE_DETAILS_DISPLAY', posParaValue: showsRates }]
  return detailCards('', { merCommonInfo: { currentAdminType: adminType, ...common } }, standing).map(read)
}

// Rows without ">" are shown but lead nowhere. The rates switch "0" hides the rates for "00" in
// the third case, yet not in the fourth, where the user is "02" to the merchant.
test.each([
  ['00', {}, '1', '商户简称> 基本资料> 门店信息> 结算账户> 费率信息> 收款额度> 经营对账周期>'],
  ['00', { prodLineId: 'C', busType: '4' }, '1', '商户名称> 基本资料> 结算账户> 费率信息> 收款额度>'],
  ['00', { prodLineId: 'C' }, '0', '商户简称> 基本资料> 结算账户> 收款额度>'],
  ['00', { currentAdminType: '02' }, '0', '商户简称 基本资料> 门店信息> 结算账户 费率信息>'],
  ['02', {}, '1', '商户简称 基本资料> 门店信息> 结算账户 费率信息>'],
  ['01', {}, '1', '商户简称 基本资料> 结算账户 费率信息>'],
])('the first card for type %s of a merchant with %j, rates switched %s', (adminType, common, showsRates, rows) => {
  expect(detail(adminType, common, {}, showsRates)[0]).toBe(`商户编号 ${rows}`)
})

test.each<[string, Standing, string]>([
  ['02', { flags: { isCertExpireTypeList: ['00'] }, risks: { sum: '0' } }, ''],
  ['00', { flags: { isCertExpireTypeList: [] }, rectification: { rectShowFlag: '02' } }, ' 证件到期提醒>'],
  ['00', { flags: { isCertExpireTypeList: ['01'] } }, ' 证件到期提醒=存在到期证件>'],
  ['02', { risks: { sum: '3', replyNum: '0', rejectNum: '0' } }, ' 商户违规记录=已处理'],
  ['02', { risks: { sum: '3', rejectNum: '1' } }, ' 商户违规记录=待处理>'],
  ['02', { rectification: { rectSwitch: '01', rectShowFlag: '02' } }, ' | 商户资料更新=待认证>'],
])('what waits for type %s with %j', (adminType, standing, rows) => {
  // Rows of one card are joined by a space and cards by " | ", so an expected text that starts
  // with " | " stands for a card of its own. The first card is left out, as the cases above cover
  // it.
  expect(detail(adminType, {}, standing).slice(1).join(' | ')).toBe(`微信认证=待认证> 支付宝认证=待认证>${rows}`)
})

// An empty bank name leaves the number alone, while a missing one gives no text at all.
test.each([
  [{ bankName: '工行', accountNo: '62**01' }, '工行(62**01)'],
  [{ bankName: '', accountNo: '62**01' }, '62**01'],
  [{ accountNo: '62**01' }, ''],
  [{ bankName: '工行' }, ''],
])('the account %j reads "%s"', (merSettleInfo, text) => expect(accountText({ merSettleInfo })).toBe(text))

test.each([
  ['00', '1', false, '商户基础信息 法人信息 客户经理信息', '商户名称 商户简称> 商户状态>'],
  ['00', '0', true, '商户基础信息 法人信息', '商户名称 商户简称 商户状态=审核未通过>'],
  ['02', '1', false, '商户基础信息', '商户名称 商户简称'],
])('base information for type %s, manager shown %s, of a store %s', (type, isManagerShow, ofStore, titles, names) => {
  const cards = baseInfoCards({ merCommonInfo: { currentAdminType: type, usrStatus: '3' } }, { isManagerShow }, ofStore)
  expect(cards.map(({ title }) => title).join(' ')).toBe(titles)
  expect(read(cards[0]!.rows)).toBe(`商户编号 ${names} 经营地址 商户类型=普通商户`)
})

// The report itself is the same in all cases but for its status, so the differences come from the
// status and `ofStore`. State "04" shows "-" although a number is there, and "02" warns with the
// report's own `result`.
test.each([
  ['01', false, ' 银行商户编号=102', undefined],
  ['04', false, ' 银行商户编号=-', '审核中'],
  ['02', false, '', '户名不符'],
  ['04', true, '', undefined],
])("the bank's report in state %s, of a store %s", (status, ofStore, row, warning) => {
  const bankSelfReportInfo = { status, thirdMercid: '102', result: '户名不符' }
  const [card] = baseInfoCards(
    { merCommonInfo: { busType: '4' }, merchantBakInfo: { bankSelfReportInfo } },
    {},
    ofStore,
  )
  expect([read(card!.rows), card!.warning]).toEqual([`商户编号 商户名称 经营地址 商户类型=小微商户${row}`, warning])
})

// An empty rate shows no value, but "0" is a real rate and reads "0%". A `wxCreditRate` of "0.38"
// splits WeChat into a heading and two rates.
test.each([
  [{ wxRate: '0.30', wxCreditRate: '', aliRate: '' }, false, '微信=0.30% 支付宝 云闪付'],
  [
    { wxRate: '0', wxCreditRate: '0.38', dyRate: '1' },
    true,
    '微信 微信借记卡费率=0% 微信贷记卡费率=0.38% 支付宝 抖音=1% 云闪付',
  ],
])('the rates %j', (rates, hasDouyin, rows) => {
  // Cuts the text before the first row that starts with 银联, so the rates from there on are not
  // compared.
  expect(read(rateCards(rates, hasDouyin).flat()).split(' 银联')[0]).toBe(rows)
})

// The space in the third name counts as its seventh character: nothing is trimmed. Thirteen
// characters are too many for type "4", whose limit is 12, while type "1" takes up to 15.
test.each([
  ['', '1', '请输入商户简称'],
  ['一二三四五六', '1', '商户简称字符长度7-15字'],
  ['一二三四五六 ', '1', undefined],
  ['一'.repeat(13), '4', '商户名称字符长度7-12字'],
  ['一'.repeat(15), '1', undefined],
  ['一'.repeat(16), '1', '商户简称字符长度7-15字'],
  ['1234567', '4', '商户名称不可为纯数字字母'],
  ['abcDEFg', '1', '商户简称不可为纯数字字母'],
  ['abc1234', '1', undefined],
])('the name "%s" of business type %s', (name, busType, problem) => expect(nameProblem(name, busType)).toBe(problem))

// These states are refused before any request, so no answer has to be mocked.
test.each([
  ['1', '1', '商户信息审核中，不可修改'],
  ['3', '1', '商户未审核通过无法修改商户简称'],
  ['0', '4', '商户未审核通过无法修改商户名称'],
])('a merchant in state %s is not renamed', (usrStatus, busType, said) => {
  void openRename({ merCommonInfo: { usrStatus, busType } })
  // Nothing is awaited, so the toast has to be in `feedback` by the time `openRename` returns.
  expect(JSON.stringify(feedback)).toContain(said)
})
