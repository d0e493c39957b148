/*
 * Mounts one form and leads its shared model through a series of changes, asking `check` for the
 * first problem after each. Every case starts from what the former left, so the order of the table
 * matters and no case can run alone.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { reactive } from 'vue'
import InputRow from './InputRow.vue'
import { useForm, type Rules } from './useForm'

const model = reactive({ phone: '', code: '', email: '', again: '', hidden: false })
/**
 * `code` stands before `phone` here but below it on screen, so the expected order can only come
 * from the page. `elsewhere` has no row and is never reported.
 */
const rules: Rules = {
  code: [{ required: true, errorMessage: '请输入验证码' }],
  phone: [
    { required: true, errorMessage: '请输入手机号' },
    { pattern: /^1\d{10}$/g, errorMessage: '请输入正确的手机号' },
  ],
  email: [{ format: 'email', errorMessage: '请输入正确的电子邮箱' }],
  again: [
    { validateFunction: (_rule, text, { code }, callback) => callback(text === code ? undefined : '两次输入不一致') },
  ],
  elsewhere: [{ required: true, errorMessage: '不在页面上' }],
}
let check!: () => string | undefined
mount({
  components: { InputRow },
  setup() {
    check = useForm(model, rules).check
    return { model, own: [{ required: true, errorMessage: '必填' }] }
  },
  template: `
    <InputRow v-if="!model.hidden" name="phone" />
    <InputRow name="code" /><InputRow name="email" /><InputRow name="again" />`,
})

test.each([
  [{}, '请输入手机号'],
  [{ phone: '1380000' }, '请输入正确的手机号'],
  [{ phone: '13800000001' }, '请输入验证码'],
  [{ hidden: true }, '请输入验证码'],
  [{ hidden: false, code: '1', email: 'a@b' }, '请输入正确的电子邮箱'],
  [{ email: '' }, '两次输入不一致'],
  [{ again: '1' }, undefined],
  // the row is on screen again, and above the others as before
  [{ phone: '', code: '' }, '请输入手机号'],
])('after %j the first problem from the top is %s', async (change, expected) => {
  Object.assign(model, change)
  // Lets Vue add or remove the phone row before the check.
  await Promise.resolve()
  expect(check()).toBe(expected)
  // The phone pattern has the `g` flag; a check that kept its `lastIndex` would refuse the same
  // good number the second time.
  expect(check()).toBe(expected)
})
