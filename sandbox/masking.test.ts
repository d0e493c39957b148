// @vitest-environment node
import { expect, test } from 'vitest'
import { hide, reveal } from './masking.ts'

test('masked fields come back as they were, changed ones as they were typed', () => {
  const real = { main: { phone: '13800000001', name: '周明远' }, accountNo: '6222021234567890123', note: '' }
  // `note` is empty and `not.there` has no record to hold it, so both are passed over without an
  // error.
  const { data, sensitiveData } = hide(real, ['main.phone', 'main.name', '#accountNo', 'note', 'not.there'])
  expect(data).toEqual({ main: { phone: '138****0001', name: '周**' }, accountNo: '6222***********0123', note: '' })

  const { secretValue } = sensitiveData
  const typed = { main: { phone: '138****0001', name: '周明' }, accountNo: '6222***********0123' }
  // The name was typed anew and is not listed here, so 周明 stays although `secretValue` still holds
  // the old one.
  const params = reveal({ ...typed, secretValue, unmodifyField: 'main.phone,#accountNo' })
  expect(params).toEqual({ main: { phone: '13800000001', name: '周明' }, accountNo: '6222021234567890123' })
  // With nothing sealed the parameters return unchanged, less the two helper fields.
  expect(reveal({ phone: '1', secretValue: '', unmodifyField: '' })).toEqual({ phone: '1' })
})
