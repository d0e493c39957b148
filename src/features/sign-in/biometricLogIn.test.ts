/*
 * Pins the greeting: type 00 gets a masked phone number or nothing, type 01 the whole name.
 */
import { expect, test } from 'vitest'
import { welcomeLine } from './biometricLogIn'

test.each([
  ['00', '13800000001', '欢迎您138****0001'],
  ['00', 'laoban01', ''],
  ['01', '13800000004', '欢迎您13800000004'],
])('type %s with the name %s is greeted with "%s"', (adminType, account, line) => {
  expect(welcomeLine(adminType, account)).toBe(line)
})
