/*
 * Checks the shared certificate helpers and how the two renewal backends read dates, compare
 * owners and report problems. Sample blocks are made from the real certificates list, and given
 * puts a user's entry into one of them. The tables then run one function over many inputs, with
 * the current backend's dates as 20180521 and the older one's taken as they were read.
 */
import { expect, test } from 'vitest'
import { certificates, duesOf, formProblem, recordRows, type Due, type Entry, type Side } from './certificates'
import * as current from './currentRenewal'
import * as older from './olderRenewal'

const photo = { path: 'url', address: 'url' }
/**
 * Relies on the order of certificates: licence, legal person, settlement person. All three share
 * one name, number and end date on record.
 */
const [licence, legal, settler] = certificates.map((one): Due => ({
  ...one,
  name: '周明远',
  number: '4403X',
  ends: '20260301',
  entry: {},
})) as [Due, Due, Due]
const given = (due: Due, entry: Entry) => ({ ...due, entry })

test('the blocks keep their order, and mask what is private', () => {
  // The codes arrive as 02, 00, 07, yet the licence comes first because duesOf filters its own
  // fixed list; 07 matches no certificate.
  const dues = duesOf((code) => ['02', '00', '07'].includes(code), {
    '00': { name: '小满书屋', number: '91440300MA58010015' },
    '01': {},
    '02': { name: '吴桐', number: '44030119880923552X' },
  })
  // A name of two characters keeps just its last one, while the numbers keep eight or six
  // characters in front and four at the end.
  const values = dues.flatMap(recordRows).map(({ value }) => value)
  expect(values).toEqual(['小满书屋', '91440300******0015', '*桐', '440301********552X'])
})

test.each([
  [
    { startTime: '2018.05.21', operatingPeriod: '长期' },
    { start: '20180521', end: '22000101' },
  ],
  [
    { startTime: '2018/05/21', operatingPeriod: '不详' },
    { start: '20180521', end: '' },
  ],
  [{ operatingPeriod: '2038-05-20' }, undefined],
  [{ validPeriod: '2016.03.08-2036.03.08' }, { start: '20160308', end: '20360308' }],
])('the validity in %j', (found, validity) => expect(current.validityOf(found)).toEqual(validity))

const both = { front: photo, back: photo }
// Photos are checked before dates, and the first block with a problem wins. Equal start and end
// dates are wrong; the long-term end 22000101 is accepted.
test.each([
  [[licence, legal], '营业执照照片为空，请重新上传'],
  [[given(licence, { front: photo, start: '20180521' }), legal], '营业执照有效期不能为空'],
  [[given(legal, { front: photo })], '法人身份证反面照片为空，请重新上传'],
  [[given(settler, { ...both, start: '20260301', end: '20260301' })], '结算人身份证有效期有误，请重新输入'],
  [[given(legal, { ...both, start: '20160308', end: '22000101' })], undefined],
])('the first problem of form %#', (dues, problem) => expect(formProblem(dues, current.dateProblem)).toBe(problem))

// The end must be later than the one on record: the same day fails and the next day passes. Texts
// that are no date pass as well.
test.each([
  [undefined, true],
  ['2026-03-01', true],
  ['2026年03月02日', false],
  ['长期', false],
  ['不详', false],
])('on the older page, an end %s after 20260301 is wrong: %s', (end, isWrong) => {
  expect(older.dateProblem(given(legal, { end }))).toBe(isWrong ? '法人身份证证件到期日有误，请重新输入' : undefined)
})

const noDates = { start: '', end: '' }
// Case does not matter in the number. A period without 至 leaves the dates alone, a missing one
// clears them, and a mismatch returns no photo.
test.each([
  ['周明远', '4403x', '2018-05-21 至 长期', { change: { front: photo, start: '2018-05-21', end: '长期' } }],
  ['周明远', '4403X', '长期', { change: { front: photo } }],
  ['周明远', '4403X', undefined, { change: { front: photo, ...noDates } }],
  ['周明远', '1', '', { change: noDates, mismatch: '证书编号与变更前不一致' }],
  ['别家', '1', '', { change: noDates, mismatch: '商户注册名称/证书编号与变更前不一致' }],
])('the older page reads a licence of %s, %s, %s', (COMPANYNAME, CREDITCODE, OPERATINGPERIOD, reading) => {
  const found = { IMG_URL: 'url', COMPANYNAME, CREDITCODE, OPERATINGPERIOD }
  expect(older.readingOf(licence, 'front', found, [])).toEqual(reading)
})

const toast = '识别失败，请重新上传'
// The commas fix the places: name at 1, number at 6, start at 9, end at 10. A front needs nine
// items and a back eleven, so one comma fewer makes the card unreadable.
test.each<[Due, Side, string, object]>([
  [legal, 'front', ',周明远,,,,,4403X,,', { change: { front: photo } }],
  [settler, 'front', ',路人,,,,,4403X,,', { change: noDates, mismatch: '结算人姓名与变更前不一致' }],
  [legal, 'front', ',周明远,,,,,4403X,', { change: { front: undefined }, toast }],
  [settler, 'front', '', { change: { front: photo }, toast }],
  [legal, 'back', ',,,,,,,,至长期,20160308,', { change: { back: photo, start: '20160308', end: '长期' } }],
  [legal, 'back', ',,,,,,,,,20160308,20360308', { change: { back: photo, start: '20160308', end: '20360308' } }],
  [legal, 'back', ',,,,,,,,,20160308', { change: { back: photo }, toast }],
  [given(legal, { back: photo, start: '20160308' }), 'back', '', { change: { back: photo, ...noDates }, toast }],
])('the older page reads identity card %#', (due, side, items, reading) => {
  // The strict comparison tells a front set to undefined from one that is absent.
  expect(older.readingOf(due, side, { IMG_URL: 'url' }, items.split(','))).toStrictEqual(reading)
})
