import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { useSensitiveManager } from '.'

const answer = (sensitiveName: string, data: object, secretValue = 'secret') =>
  ({ code: '000000', msg: '', showMsg: '', data, sensitiveData: { sensitiveName, secretValue } }) as const
const nothing = { secretValue: '', unmodifyField: '' }

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})

const form = answer('merMainInfo.busNo,#accountNo,$skip', {
  merMainInfo: { busNo: '91**********12' },
  accountNo: '6222****1234',
})

test.each([
  [
    'both as they were',
    { merMainInfo: { busNo: '91**********12' }, accountNo: '6222****1234' },
    'merMainInfo.busNo,#accountNo',
  ],
  ['one typed anew', { merMainInfo: { busNo: '91**********12' }, accountNo: '6222000' }, 'merMainInfo.busNo'],
  ['both typed anew', { merMainInfo: { busNo: '1' }, accountNo: '2' }, ''],
])('a request tells which masked fields were left alone: %s', (_, params, unmodifyField) => {
  useSensitiveManager().saveSensitiveData(form)
  expect(useSensitiveManager().findUnchangeFields(params)).toEqual({ secretValue: 'secret', unmodifyField })
})

test('a request without masked fields carries no secret', () => {
  const masks = useSensitiveManager()
  expect(masks.findUnchangeFields({ accountNo: '1' })).toEqual(nothing)
  masks.saveSensitiveData(form)
  expect(masks.findUnchangeFields({ merMainInfo: null, accountNo: '', page: 1 })).toEqual(nothing)
  masks.clearConfig()
  expect(masks.findUnchangeFields({ accountNo: '6222****1234' })).toEqual(nothing)
})

test("a picker's masked answers do not take the form's place", () => {
  const masks = useSensitiveManager()
  masks.saveSensitiveData(answer('phone', { phone: '138****0000' }, 'form'))
  masks.saveSensitiveData(answer('phone', { phone: '139****1111' }, 'picker'))
  masks.saveSensitiveData({ ...form, sensitiveData: undefined })
  expect(masks.curSensitiveData.sensitiveData.secretValue).toBe('picker')
  expect(masks.findUnchangeFields({ phone: '138****0000' })).toEqual({ secretValue: 'form', unmodifyField: 'phone' })
  expect(masks.findUnchangeFields({ phone: '13700000000' })).toEqual({ secretValue: 'picker', unmodifyField: '' })
  expect(masks.isNeedRegCheck('phone', '138****0000')).toBe(false)
  expect(masks.isNeedRegCheck('phone', '13700000000')).toBe(true)
})

test.each([
  ['accountNo', '6222****1234', true],
  ['accountNo', '62*22', false],
  ['accountNo', '张*', true],
  ['accountNo', '', false],
  ['other', '6222****1234', false],
])('%s with %j shows a mask: %s', (name, value, masked) => {
  useSensitiveManager().saveSensitiveData(form)
  expect(useSensitiveManager().isSensitiveFieldAndIncludeStar(name, value)).toBe(masked)
})
