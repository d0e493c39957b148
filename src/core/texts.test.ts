/*
 * Pins down how texts are masked, shortened and cleaned, which names codes get, and what typed
 * input turns into. Nearly all of it is tables of input and expected output, and the calls in the
 * first table run while the table is built, so a throw there stops the whole file from loading
 * rather than failing one case.
 */
import { describe, expect, test } from 'vitest'
import {
  cardTypeNames,
  channelName,
  ellipsisEnd,
  ellipsisMiddle,
  insertAt,
  maskKeepEnds,
  maskMiddle,
  maskPhone,
  maskRange,
  payTypeText,
  soughtText,
  StringUtils,
} from './texts'

const { reg, hidePhone } = StringUtils

// With 18 characters, a head of 6 and a tail of 4, positions 6 to 13 become stars. For eight
// digits `maskPhone` stars positions 3 to 6, while `hidePhone` keeps 3 and 4 at the ends and so
// stars one. The rare character 𠮷 takes two code units, so slicing the raw string would split it.
test.each([
  [maskKeepEnds(6, 4, '110101199003077715'), '110101********7715'],
  [maskKeepEnds(1, 1, '王芳'), '王芳'],
  [maskKeepEnds(0, 1, '王芳'), '*芳'],
  [maskKeepEnds(1, 1, '𠮷田茂'), '𠮷*茂'],
  [maskRange('6222021234567890', undefined, 4, 8), '6222****34567890'],
  [maskRange('123456', '*', 3, 7), '123456'],
  [maskPhone('13812345678'), '138****5678'],
  [maskPhone('12345678'), '123****8'],
  [maskPhone(undefined), ''],
  [hidePhone('13812345678'), '138****5678'],
  [hidePhone('12345678'), '123*5678'],
  [maskMiddle('123456', 3, 4), '123456'],
  [maskMiddle(undefined, 3, 4), undefined],
  [ellipsisMiddle('一二三四五六七八九十百', 6, 5), '一二三四五六七八九十百'],
  [ellipsisMiddle('一二三四五六七八九十百千', 6, 5), '一二三四五六...八九十百千'],
  [ellipsisEnd('一二𠮷', 3), '一二𠮷'],
  [ellipsisEnd('一二𠮷四', 3), '一二𠮷...'],
  [insertAt('2024', 2, '-'), '20-24'],
  [soughtText('\u202d138 0000 0003\u202c '), '13800000003'],
  [soughtText(' 7 Eleven'), '7 Eleven'],
  [soughtText('8 1'), '8 1'],
  [soughtText('８２６４４０３５'), '82644035'],
])('masks, cuts and cleans: %s', (shown, expected) => expect(shown).toBe(expected))

// An unknown code gives 其他 for a channel but an empty text for a pay type. Numbers and strings
// find the same entry, as object keys are strings.
test('names of codes', () => {
  expect(['1', 12, '99'].map(channelName)).toEqual(['支付宝', '数字人民币', '其他'])
  expect([13, '30', '99'].map(payTypeText)).toEqual(['支付宝', '抖音', ''])
  expect(cardTypeNames['02']).toBe('贷记卡')
})

describe('while typing', () => {
  // Later points are dropped but their digits stay: "00012.3.4" splits into "00012", "3" and "4",
  // which gives "12.34".
  test.each([
    ['00012.3.4', '12.34'],
    ['.5', '0.5'],
    ['7.', '7.'],
    ['¥1,000', '1000'],
    ['', '0'],
  ])('the amount %s becomes %s', (typed, text) => expect(reg.formatterPositiveNumber(typed)).toBe(text))

  // A limit below 1 drops the point as well; without that check, -1 would reach `slice` and count
  // from the end. 1.9 is truncated to 1.
  test.each([
    ['3.14159', 2, '3.14'],
    ['3.1', 2, '3.1'],
    ['5', 2, '5'],
    ['5.', 2, '5.'],
    ['5.9', 0, '5'],
    ['5.9', -1, '5'],
    ['5.99', 1.9, '5.9'],
  ])('%s with %d decimals becomes %s', (typed, n, text) => expect(reg.formatterPNKeepDecimalLimit(typed, n)).toBe(text))

  // Decimals are cut, not rounded, so 99.999 stays below 100.
  test.each([
    ['120', '100'],
    ['100.5', '100'],
    ['99.999', '99.99'],
  ])('%s per cent becomes %s', (typed, text) => expect(reg.formatterPercent(typed)).toBe(text))

  test.each([
    ['noChineseNameReg', '王 芳_A·1！', '王芳_A·1'],
    ['noEnglishNameReg', 'Li-Na 王_1', 'LiNa1'],
    ['noIdCardReg', '11010x-X王', '11010xX'],
  ] as const)('%s strips %s', (name, typed, text) => expect(typed.replace(reg[name], '')).toBe(text))
})

// `$` without the `m` flag matches at the very end alone, hence the refused line break.
test.each([
  ['Abc12345', true, true],
  ['Abc1234567890', false, true],
  ['Abc1234', false, false],
  ['abc12345', false, false],
  ['ABC12345', false, false],
  ['Abcdefgh', false, false],
  ['Abc12345!', false, false],
  ['Abc12345\n', false, false],
])('the password %j', (password, upTo12, upTo20) => {
  expect([reg.strongPwdV812.test(password), reg.strongPwdV820.test(password)]).toEqual([upTo12, upTo20])
})

test('a mobile number', () => {
  expect(['13812345678', '23812345678', '1381234567', '138123456789'].map(reg.isPhone)).toEqual([
    true,
    false,
    false,
    false,
  ])
})
