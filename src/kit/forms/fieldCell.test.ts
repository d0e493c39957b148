/*
 * Checks the rules of a form cell on two levels. Two tables feed plain cell objects to `cellState`
 * and `keepTyped` and compare the results, with nothing mounted. The last tests mount a real cell
 * on a `v-model` through `show`, which returns the text first seen and a function that types and
 * reads back what is left.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import { useSensitiveManager } from '@/core/stores'
import { cellState, FieldType, keepTyped, type FieldCell } from './fieldCell'
import QVFieldBaseCell from './QVFieldBaseCell.vue'

const { common, RequiredInput, picker } = FieldType

// Each expected string lists the typing state, `chooses`, `clears` and the icon, in that order. A
// `common` cell with `isPicker` takes no typing, yet a tap still asks for the chooser until the
// form is disabled.
test.each<[FieldCell, off: boolean, expected: string]>([
  [{ fieldType: common }, false, 'typed clears'],
  [{ fieldType: common, isPicker: true }, false, 'disabled chooses clears'],
  [{ fieldType: common, isPicker: true }, true, 'disabled'],
  [{ fieldType: common, isPicker: true, isReadOnly: true, rightIcon: 'next' }, false, 'disabled next'],
  [{ fieldType: common, rightIcon: 'next' }, true, 'disabled'],
  [{ fieldType: common, rightMainIcon: 'ask' }, true, 'disabled ask'],
  [{ fieldType: picker, isPicker: true }, false, 'typed chooses'],
  [{ fieldType: picker, isPicker: true, isNoDisable: true }, true, 'disabled chooses'],
  [{ fieldType: picker, isPicker: true, isReadOnly: true, rightIcon: 'next' }, false, 'typed'],
  [{ fieldType: RequiredInput, isPicker: true, rightIcon: 'ask' }, false, 'typed clears'],
  [{ fieldType: RequiredInput, isCanTapRightIcon: true, rightIcon: 'ask' }, false, 'typed clears ask'],
])('%j, form disabled: %s: %s', (cell, off, expected) => {
  const { disabled, chooses, clears, icon } = cellState({ isShowClearIcon: true, ...cell }, off)
  const seen = [disabled ? 'disabled' : 'typed', chooses && 'chooses', clears && 'clears', icon]
  expect(seen.filter(Boolean).join(' ')).toBe(expected)
})

const digits = /^\d{0,4}$/
// "12a" over "12" falls back to "12", but over "12b" nothing good is left, so the field empties.
// "1 2" becomes "12" because the blank is taken out before anything is put back.
test.each<[string, string, FieldCell, string]>([
  ['拾 光\n', '拾', {}, '拾光'],
  ['拾 光\n', '拾', { isNeedCheckBlank: false }, '拾 光'],
  ['拾 光\n', '拾', { isCanInputEmpty: true }, '拾 光\n'],
  ['12a', '12', { regex: digits }, '12'],
  ['12a', '12b', { regex: digits }, ''],
  ['1 2', '1', { regex: digits }, '12'],
  ['1 2', '1', { regex: /^[\d ]*$/, isCanInputEmpty: true }, '1 2'],
])('%j typed over %j with %j leaves %j', (text, before, cell, expected) => {
  expect(keepTyped(text, before, { isNeedCheckBlank: true, ...cell })).toBe(expected)
})

const show = (value: string, name?: string) => {
  const cell = mount({
    components: { QVFieldBaseCell },
    data: () => ({ text: value, name }),
    template: '<QVFieldBaseCell v-model="text" :name />',
  })
  const type = async (text: string) => {
    await cell.find('input').setValue(text)
    await nextTick()
    return cell.find('input').element.value
  }
  // `seen` is read once, before any typing; later texts come from `type`.
  return { type, seen: cell.find('input').element.value }
}

// Decoding would turn "%41" into "A" and "100%25" into "100%".
test('a text that looks percent-encoded is shown as it was given or typed', async () => {
  const { seen, type } = show('100%25果汁')
  expect(seen).toBe('100%25果汁')
  expect(await type('%41')).toBe('%41')
})

test('a masked value makes room for what is typed', async () => {
  const data = { phone: '138****6027' }
  useSensitiveManager().saveSensitiveData({
    sensitiveData: { sensitiveName: 'phone', secretValue: 'secret' },
    data,
  } as never)
  const { type, seen } = show(data.phone, 'phone')
  expect(seen).toBe('')
  expect(await type('1')).toBe('1')
})
