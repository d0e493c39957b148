/*
 * Types into a real `TextField` and compares what the user sees, caret included, with what the
 * page gets. `show` mounts the field on a ref and returns helpers that write a text with its
 * caret, fire the event and read both back. The cases cover cleaning, length limits, amounts, SMS
 * codes, input methods and masked values, and then pages that format, shorten or set the text
 * themselves.
 */
import { mount, type DOMWrapper } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { nextTick, ref } from 'vue'
import { StringUtils, typedNumber } from '@/core/texts'
import type { Typing } from './field'
import TextField from './TextField.vue'
import { typedCode } from './typedCode'

const { formatterPNKeepDecimalLimit } = StringUtils.reg
const dense = (text: string) => text.replace(/\s/g, '')
const twoDecimals = (text: string) => formatterPNKeepDecimalLimit(text, 2)

/**
 * Acts like an input method: several unfinished texts between one start and one end.
 */
const compose =
  (...texts: string[]) =>
  async (field: DOMWrapper<HTMLInputElement>) => {
    await field.trigger('compositionstart')
    for (const text of texts) await field.setValue(text)
    await field.trigger('compositionend')
  }

function show(start: string, props: Typing) {
  const text = ref(start)
  // The field is attached to the document because a detached one cannot take the focus.
  const field = mount(
    {
      components: { TextField },
      setup: () => ({ text, props }),
      template: '<TextField v-model="text" v-bind="props" />',
    },
    { attachTo: document.body },
  ).find('input')
  field.element.focus()
  /** "|" marks the caret */
  async function type(typed: string, event = 'input') {
    const caret = typed.indexOf('|')
    field.element.value = typed.replace('|', '')
    // Setting the value moves the caret, so the caret is placed afterwards, and the event comes
    // last, when both are right.
    field.element.setSelectionRange(caret, caret)
    await field.trigger(event)
  }
  const seen = () => {
    const { value, selectionStart: caret } = field.element
    return `${value.slice(0, caret!)}|${value.slice(caret!)}`
  }
  return { text, field, type, seen }
}

// The caret follows the text before it: "0|12" loses its zero and ends as "|12". A text that is
// too long loses what was just added, not its end, and an emoji goes as a whole even where part of
// it would fit. A text that was already above the limit is not cut down: "19|23456" goes back to
// "123456".
test.each<[string, Typing, string, string]>([
  ['12', { formatter: dense }, '1 |2', '1|2'],
  ['1.23', { formatter: twoDecimals }, '1.2|43', '1.2|4'],
  ['1.23', { formatter: twoDecimals }, '1.234|', '1.23|'],
  ['12', { formatter: twoDecimals }, '0|12', '|12'],
  ['1234', { formatter: (now, before) => (/^\d*$/.test(now) ? now : before) }, '12a|34', '12|34'],
  ['1', { type: 'digit' }, '1,5|', '1,5|'],
  ['', { type: 'digit', formatter: (text) => typedNumber(text, 2) }, '１2。5 元|', '12.5|'],
  ['', {}, '   |', '|'],
  ['000000', { formatter: typedCode, maxlength: 6 }, '000123|000000', '000123|'],
  ['000000', { formatter: typedCode, maxlength: 6 }, '000【付】验证码332853，5分钟内有效|000', '332853|'],
  ['1234', { formatter: typedCode, maxlength: 6 }, '12934|', '12934|'],
  ['', { type: 'phone', maxlength: 11 }, '138 0013 8000|', '13800138000|'],
  ['拾光咖啡', { maxlength: 5 }, '拾光新店|咖啡', '拾光新|咖啡'],
  ['拾光咖啡', { maxlength: 7 }, '拾光店👩‍🍳|咖啡', '拾光店|咖啡'],
  ['123456', { maxlength: 4 }, '19|23456', '1|23456'],
])('%j with %o: what is typed is cleaned and limited, and the caret stays', async (start, props, typed, expected) => {
  const { text, type, seen } = show(start, props)
  await type(typed)
  expect(seen()).toBe(expected)
  expect(text.value).toBe(expected.replace('|', ''))
})

// The comma in "1,000.00" is taken out for the page, while those in "1,5" and "0,500" stay.
test.each([
  ['|00000', '0'],
  ['3|00000', '300000'],
  ['|', ''],
  ['.|', ''],
  ['.5|', '0.5'],
  ['0.50|', '0.50'],
  ['12.|', '12'],
  ['1,000.00|', '1000.00'],
  ['1,5|', '1,5'],
  ['0,500|', '0,500'],
])('an amount stays as it is typed, %s, until the field is left; the page has %j', async (typed, plain) => {
  const { text, type, seen, field } = show('200000', { type: 'digit' })
  await type(typed)
  expect([seen(), text.value]).toEqual([typed, plain])
  // another app comes to the front: the field stays the page's active one
  await field.trigger('blur')
  expect(field.element.value).toBe(typed.replace('|', ''))
  // This really takes the focus away, unlike the bare event before, and only now does the field
  // show the page's plain amount.
  field.element.blur()
  await nextTick()
  expect(field.element.value).toBe(plain)
})

// With a whole code left before, "1234567" is the old code plus "7", so "7" starts a new one.
// "1239456" has its 9 in the middle: it counts as a correction, and the limit of 6 takes the 9 out
// again.
test.each([
  ['a digit too many', '123456', false, '1234567|', '123456|'],
  ['the next code', '123456', true, '1234567|', '7|'],
  ['the next code', '123456', true, '7|123456', '7|'],
  ['the next one, three digits in one word', '123456', true, '123456789|', '789|'],
  ['the next one filled in', '123456', true, '123 789|', '123789|'],
  ['the same one filled in', '123456', true, '123456|', '123456|'],
  ['a sign that is no digit', '123456', true, '123456x|', '123456|'],
  ['a digit in its middle', '123456', true, '1239|456', '123|456'],
  ['a correction', '123456', true, '12345|', '12345|'],
  ['the rest of a code', '123', true, '1234|', '1234|'],
])('a code by SMS, and then %s: from %s, left before: %s', async (_, start, isBack, typed, expected) => {
  const { type, seen, field } = show(start, { formatter: typedCode, maxlength: 6 })
  // The event alone marks the field as left; the focus stays, so typing can go on.
  if (isBack) await field.trigger('blur')
  await type(typed)
  expect(seen()).toBe(expected)
})

// The formatter removes Latin letters, which an input method needs on the way to its word: "ka"
// must survive until "咖" is there.
test('an input method is left alone until it has composed its word', async () => {
  const { text, type, seen, field } = show('拾光', { formatter: (now) => now.replace(/\w/g, '') })
  await field.trigger('compositionstart')
  await type('拾光ka|')
  expect(seen()).toBe('拾光ka|')
  await type('拾光咖|')
  await field.trigger('compositionend')
  expect(text.value).toBe('拾光咖')
  await type('拾光咖x|')
  expect(seen()).toBe('拾光咖|')
})

// The field starts empty with the mask as its placeholder. An empty text or one with stars
// therefore leaves the value alone, and erasing is heard from the key itself, since an empty field
// has nothing to delete and fires no input.
test.each<[string, (field: DOMWrapper<HTMLInputElement>) => unknown, string]>([
  ['a number', (field) => field.setValue('4000 1234'), '40001234'],
  ['the copied mask', (field) => field.setValue('4000***0001'), '4000***0001'],
  ['a line break', (field) => field.setValue('\n'), '4000***0001'],
  ['composed digits', compose('7', '75'), '75'],
  ['a star alone', compose('*'), '4000***0001'],
  ['the erasing key', (field) => field.trigger('keydown', { key: 'Backspace' }), ''],
])('a masked value is replaced as a whole, by no stars: after %s', async (_, enter, expected) => {
  const { text, field } = show('4000***0001', { masked: true, formatter: dense })
  expect([field.element.value, field.element.placeholder]).toEqual(['', '4000***0001'])
  await enter(field)
  await nextTick()
  expect(text.value).toBe(expected)
  expect(field.element.value).toBe(expected.includes('*') ? '' : expected)
})

test('a page that groups the digits does so once they are composed', async () => {
  // Puts a blank before each group of three digits counted from the end: "25000" becomes "25 000".
  // `trim` removes the one that lands in front of "250000".
  const group = (text: string) => text.replace(/(?=(\d{3})+$)/g, ' ').trim()
  const field = mount({
    components: { TextField },
    data: () => ({ text: '' }),
    methods: { group },
    template: `<TextField :model-value="group(text)" @update:model-value="text = $event.replace(/ /g, '')" />`,
  }).find('input')
  await field.trigger('compositionstart')
  for (const text of ['2500', '25000']) {
    await field.setValue(text)
    // Grouping now would put "2 500" into an unfinished word.
    expect(field.element.value).toBe(text)
  }
  await field.trigger('compositionend')
  await field.trigger('blur')
  expect(field.element.value).toBe('25 000')
})

test('what the page sets is formatted only when asked for, and never the first text', async () => {
  const always = show('1.239', { formatter: twoDecimals, formatAlways: true })
  expect(always.text.value).toBe('1.239')
  always.text.value = '4.567'
  await nextTick()
  expect(always.text.value).toBe('4.56')

  // The formatter makes "0" of an empty text, so a page that empties the field would get a zero
  // back.
  const typedOnly = show('1', { formatter: twoDecimals })
  typedOnly.text.value = ''
  await nextTick()
  expect(typedOnly.text.value).toBe('')
})

test('a page that makes something else of the text sees its own text in the field', async () => {
  const field = mount({
    components: { TextField },
    data: () => ({ text: '88' }),
    template: `<TextField :model-value="text" @update:model-value="text = $event.slice(0, 2)" />`,
  }).find('input')
  // The page cuts "888" to the "88" it already had. Its value does not change, so no update comes
  // down by itself, and the field still has to drop the third digit.
  await field.setValue('888')
  await nextTick()
  expect(field.element.value).toBe('88')
})

// Records may hold numbers or null in spite of the types. 0 counts as a text, so the next key
// gives "01", while null counts as empty.
test.each([
  [25, '251'],
  [0, '01'],
  [null, '1'],
])('a field that was given %s takes the next key', async (given, expected) => {
  const { text, field, type } = show(given as never, { maxlength: 5 })
  await type(`${field.element.value}1|`)
  expect(text.value).toBe(expected)
})
