/*
 * Walks through the registration checks in their order. Rows with several faults, such as the
 * first with no phone, no password and no consent, show that only the earliest is reported.
 */
import { expect, test } from 'vitest'
import { registrationProblem } from './registration'

const weak = '密码必须由8-12位数字、大小写字母组成，请更改后提交'

test.each([
  ['', '', false, '请输入手机号'],
  ['1391234567', '', false, '请输入正确的手机号'],
  ['23912345678', 'Abc12345', true, '请输入正确的手机号'],
  ['13912345678', '', false, '请输入登录密码'],
  ['13912345678', 'abc12345', false, weak],
  ['13912345678', 'Abc1234567890', true, weak],
  ['13912345678', 'Abc12345', false, '请先阅读并同意用户注册协议'],
  ['13912345678', 'Abc12345', true, undefined],
])('"%s" with "%s", agreed %s: %s', (phone, password, agreed, problem) => {
  expect(registrationProblem(phone, password, agreed)).toBe(problem)
})
