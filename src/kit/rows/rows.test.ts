/*
 * Checks what rows, chips and select fields show for a value and what a tap on them does. Pure
 * functions are called directly, components are mounted and read through their text, their events
 * or the copy function, which is replaced by a spy.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { copyText } from '@/kit/controls/copyText'
import Chips from './Chips.vue'
import { codeInfo, codeText, type CodeTable } from './codes'
import DetailInfoCell from './DetailInfoCell.vue'
import type { Info } from './info'
import InfoRow from './InfoRow.vue'
import { selectText, type SelectMode } from './selectText'

// Vitest lifts this above the imports, so the components get the spy and no clipboard is needed.
vi.mock('@/kit/controls/copyText', () => ({ copyText: vi.fn() }))

const states: CodeTable = { 0: ['审核中', 'wait'], 1: '已撤销' }
// Object keys are texts, so the code 1 finds the entry "1". "constructor" is inherited by every
// plain object and must not pass for an entry of the table.
test.each([
  ['0', { value: '审核中', tone: 'wait' }],
  [1, { value: '已撤销' }],
  ['9', { value: '未知' }],
  [undefined, { value: '未知' }],
  ['constructor', { value: '未知' }],
])('code %s says %j', (code, expected) => {
  expect(codeInfo(states, code, '未知')).toEqual(expected)
  expect(codeText(states, code, '未知')).toBe(expected.value)
})

const tap = () => {}
// Zero is a value and must not turn into "-". The dash is for rows that only tell something: a
// placeholder, a tap or a switch takes its place.
test.each<[string, Info, string]>([
  ['a value', { value: '88.00' }, '88.00'],
  ['the number 0', { value: 0 }, '0'],
  ['nothing to tell', { value: '' }, '-'],
  ['null from the backend', { value: null as never }, '-'],
  ['nothing yet', { value: '', placeholder: '请选择', tap }, '请选择'],
  ['a way to somewhere', { tap }, ''],
  ['a switch', { on: false }, ''],
])('a row with %s shows it', (_, row, expected) => {
  expect(mount(InfoRow, { props: row }).get('.value').text()).toBe(expected)
})

test('what can be copied is so by a tap anywhere on its row', async () => {
  vi.mocked(copyText).mockClear()
  await mount(InfoRow, { props: { label: '快递单号', value: 'SF1', end: 'copy' } })
    .get('.row')
    .trigger('click')
  expect(copyText).toHaveBeenCalledExactlyOnceWith('SF1')
  // The next test counts calls of the same spy without clearing it first.
  vi.mocked(copyText).mockClear()
})

test('the copy button of a row that leads on copies, and stays', async () => {
  const onClick = vi.fn()
  const row = mount(DetailInfoCell, { props: { desc: 'MP1', isArrow: false, isCopy: true }, attrs: { onClick } })
  // The button's click must not reach the row's own handler, or copying would also lead away; a
  // click on the row itself does reach it.
  await row.get('[aria-label="复制"]').trigger('click')
  expect(copyText).toHaveBeenCalledExactlyOnceWith('MP1')
  expect(onClick).not.toHaveBeenCalled()
  await row.get('.row').trigger('click')
  expect(onClick).toHaveBeenCalledOnce()
})

// A single text means one choice, and tapping the chosen chip emits it again. A list means
// several: a tap adds or removes a value, and chip 0, "全部", empties the list.
test.each<[chosen: string | string[], tapped: number, next: string | string[]]>([
  ['a', 2, 'b'],
  ['a', 1, 'a'],
  [['a'], 2, ['a', 'b']],
  [['a', 'b'], 1, ['b']],
  [['a', 'b'], 0, []],
  [[], 1, ['a']],
])('chips: %j, a tap on chip %i, %j', async (chosen, tapped, next) => {
  const items = ['', 'a', 'b'].map((value) => ({ value, text: value || '全部' }))
  const chips = mount(Chips, { props: { items, modelValue: chosen } })
  await chips.findAll('button')[tapped]!.trigger('click')
  expect(chips.emitted('update:modelValue')).toEqual([[next]])
})

const options = [
  { label: '日结', value: '0' },
  { label: '周结', value: '1' },
]
// A value that is no longer among the options shows itself, so "7" stays between the two labels.
// In mode "none" the options play no part: a record shows its label, or nothing if it has none.
test.each<[SelectMode, unknown, string]>([
  ['single', '1', '周结'],
  ['single', '7', '7'],
  ['multiple', ['0', '7', '1'], '日结、7、周结'],
  ['multiple', [], ''],
  ['none', { label: '前台', id: 3 }, '前台'],
  ['none', {}, ''],
  ['none', '前台', '前台'],
  ['none', undefined, ''],
])('a select row (%s) of %j shows "%s"', (mode, value, expected) => {
  expect(selectText(mode, value, options)).toBe(expected)
})
