/*
 * Pins the messages of the length and expiry rules, the accepted shapes of an identity number, and
 * that the expiry rule agrees with the limits of the date chooser. The expiry tests put their
 * setting into a shared store, which is reset after each of them.
 */
import { afterEach, describe, expect, it } from 'vitest'
import { formatDate } from '@/core/dates'
import { StoreUtils } from '@/core/stores'
import { validityWindow } from './choosers'
import { checkChineseLength, checkIdCardNo, endsTooSoon } from './rules'

const now = new Date(2026, 2, 16, 18, 30)

// A masked name escapes the demand for Chinese. The tab makes the third name fail although its six
// characters fit.
it.each([
  ['巷口', '长度限5-20个字'],
  ['abcde', '需包含中文'],
  ['巷口\t早餐店', '不支持换行符'],
  ['ab****cde', undefined],
  ['巷口早餐店', undefined],
])('the name %j', (text, problem) => expect(checkChineseLength(text, 5, 20)).toBe(problem))

// 000229 is read as 29 February 2000, which exists, and 010229 as the same day of 2001, which does
// not.
it.each([
  ['44030420000229123x', true],
  ['440304190002291234', false],
  ['440304198804311234', false],
  ['440304189912311234', false],
  ['440304000229123', true],
  ['440304010229123', false],
  ['44030419880312x234', false],
  ['4403041988031212', false],
  ['4403**********1234', true],
])('the identity number %s: %s', (text, passes) => expect(checkIdCardNo(text)).toBe(passes))

describe('how long a certificate must last', () => {
  const store = StoreUtils.multiSubListsStore
  const demand = (valueOne?: string) => {
    const CERT_EXPIRY_CONFIG = { code: 'CERT_EXPIRY_CONFIG', text: '', valueOne }
    store.responseData = { value: { MERCHANT_GLOBAL_CONFIG: { CERT_EXPIRY_CONFIG } } }
  }
  afterEach(() => store.$reset())

  it.each([
    [undefined, '20260515', '20260516', '60天'],
    ['很多', '20260515', '20260516', '60天'],
    ['30', '20260415', '20260416', '30天'],
  ])('with the setting %s, %s fails and %s is the first day offered', (setting, last, first, days) => {
    demand(setting)
    // Sixty days from 16 March 2026 lead to 15 May, which still fails; an empty end fails with the
    // same words.
    expect([last, '', first, '22000101'].map((end) => endsTooSoon(end, '', now))).toEqual([days, days, false, false])
    expect(formatDate(validityWindow({ start: '', end: '' }, now).endLimits.min, 'YYYYMMDD')).toBe(first)
  })

  // A start in 1966 or 2027 is expected to open at today, and an end in 2020 at the first day
  // offered.
  it.each([
    ['19660101', '20200101', new Date(2026, 2, 16), new Date(2026, 4, 16)],
    ['20160308', '20360308', new Date(2016, 2, 8), new Date(2036, 2, 8)],
    ['20270101', '22000101', new Date(2026, 2, 16), '22000101'],
  ])('the chooser for %s to %s opens within its limits', (from, to, start, end) =>
    expect(validityWindow({ start: from, end: to }, now)).toMatchObject({ start, end }),
  )
})
