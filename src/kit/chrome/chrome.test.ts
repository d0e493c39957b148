/*
 * Checks the search bar, the tab bar, the popup and the empty view from outside, by the events
 * they emit and the DOM they render. The search bar and the empty view are mounted alone; the
 * other two go through `showPage` and are looked up in the document under `data-top`. Handlers
 * push into a `heard` array, so the order of events is checked along with their number. Timers are
 * fake throughout, and time passes only where a test advances it.
 */
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick, ref } from 'vue'
import { StoreUtils } from '@/core/stores'
import { storage } from '@/platform/storage'
import { seen, showPage } from '../testPage'
import { QuorelEmpty, QuorelPopup, QuorelSearchExt, QuorelTabbar, type TabBarItem } from '.'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

// An empty text is either refused with `onSearchEmpty` alone or, where allowed, passes through the
// same three events as any other text.
test.each([
  [false, '', ['onSearchEmpty']],
  [true, '', ['input:', 'update:modelValue:', 'onSearch']],
  [false, '南山', ['input:南山', 'update:modelValue:南山', 'onSearch']],
])('searching, canSearchEmpty %s, for "%s"', async (canSearchEmpty, typed, expected) => {
  const heard: string[] = []
  const hear = (name: string) => (text?: string) => heard.push(text === undefined ? name : `${name}:${text}`)
  const bar = mount(QuorelSearchExt, {
    props: {
      canSearchEmpty,
      modelValue: '福田',
      onInput: hear('input'),
      'onUpdate:modelValue': hear('update:modelValue'),
      onOnSearch: hear('onSearch'),
      onOnSearchEmpty: hear('onSearchEmpty'),
    },
  })
  expect(bar.get('input').element.value).toBe('福田')
  await bar.get('input').setValue(typed)
  // Typing alone tells the parent nothing; the new text goes out with the submit.
  expect(heard).toEqual([])
  await bar.get('form').trigger('submit')
  await bar.get('form').trigger('submit')
  // Two submits in a row leave one set of events: the repeat of the same text is dropped until the
  // second below has passed.
  expect(heard).toEqual(expected)
  vi.advanceTimersByTime(1000)
  await bar.get('form').trigger('submit')
  expect(heard).toEqual([...expected, ...expected])
  // only the same text waits
  await bar.get('input').setValue('青禾')
  await bar.get('form').trigger('submit')
  // A search ends with `update:modelValue` and `onSearch`, so the last but one entry carries the
  // text. No time has passed since the previous submit.
  expect(heard.at(-2)).toBe('update:modelValue:青禾')
})

const items: TabBarItem[] = [
  { text: '首页', pagePath: 'v2/pages/home/index', badge: 8 },
  { text: '', pagePath: '', isBump: true },
  { text: '消息', pagePath: 'pages/message/index_____' },
]
async function showTabs(props: { value?: number; pagePath?: string }) {
  const heard: string[] = []
  const hear = (name: string) => (index?: number) => heard.push(`${name} ${index ?? ''}`)
  const bar = () => h(QuorelTabbar, { items, onCentClick: hear('centClick'), onChange: hear('change'), ...props })
  await showPage(defineComponent(() => bar))
  return heard
}

// An explicit `value` wins over the path, and a path that no item has falls back to the first
// item.
test.each([
  [{ pagePath: 'pages/message/index_____' }, 2],
  [{ value: 0, pagePath: 'pages/message/index_____' }, 0],
  [{ pagePath: '/nowhere' }, 0],
])('%j selects item %i', async (props, selected) => {
  await showTabs(props)
  const chosen = [...document.querySelectorAll('[data-top] nav button')].map((button) =>
    button.getAttribute('aria-current'),
  )
  // The centre item is a button too and takes up index 1, so the messages are at 2.
  expect(chosen.indexOf('page')).toBe(selected)
})

test('only the messages carry the number of unread ones; the centre item leads to no page', async () => {
  setActivePinia(createPinia())
  StoreUtils.userStore.saveBadgeNum(120)
  const heard = await showTabs({ pagePath: 'v2/pages/home/index' })
  // The `badge: 8` of the first item is not drawn; the one badge comes from the stored number,
  // with 120 cut to `99+`.
  expect([...document.querySelectorAll('[data-top] em')].map((badge) => badge.textContent)).toEqual(['99+'])
  document.querySelector<HTMLElement>('[data-top] [aria-label="智能助手"]')!.click()
  // The space at the end is from `hear`, which puts an empty string where no index was given. No
  // `change` follows.
  expect(heard).toEqual(['centClick '])
  expect(seen('首页')).toBeDefined()
})

// Cancelling only reports and leaves the popup open. Confirming also closes it, unless told not
// to, and then `close` follows `confirm`. A tap on the veil closes it without any of the three
// events.
test.each([
  ['取消', {}, ['cancel'], true],
  ['确认', {}, ['confirm', 'close'], false],
  ['确认', { closeOnClickConfirm: false }, ['confirm'], true],
  ['outside', {}, [], false],
  ['outside', { closeOnClickOverlay: false }, [], true],
])('a popup, tapped on %s, %j: %j, open: %s', async (where, props, expected, isOpen) => {
  const heard: string[] = []
  const popup = ref<InstanceType<typeof QuorelPopup>>()
  const listeners = {
    onConfirm: () => heard.push('confirm'),
    onCancel: () => heard.push('cancel'),
    onClose: () => heard.push('close'),
  }
  await showPage(defineComponent(() => () => h(QuorelPopup, { ref: popup, ...props, ...listeners })))
  popup.value!.open()
  await nextTick()
  const target = where === 'outside' ? document.querySelector<HTMLElement>('[data-top] .veil') : seen(where)
  target!.click()
  // Gives a closing popup time to leave the document; looking for the dialog at once could still
  // find it.
  await vi.advanceTimersByTimeAsync(400)
  expect(heard).toEqual(expected)
  expect(!!document.querySelector('[data-top] [role=dialog]')).toBe(isOpen)
})

// No image and `search` pick their pictures from the stored set; any other value is used as the
// address itself and brings no default text.
test.each([
  [{}, '/data.svg', '暂无数据'],
  [{ image: 'search', description: '没有找到设备' }, '/search.svg', '没有找到设备'],
  [{ image: '/own.png' }, '/own.png', ''],
])('the empty view, %j', (props, picture, text) => {
  storage.set('empty_imgs', JSON.stringify({ defImage: '/data.svg', searchImage: '/search.svg' }))
  const view = mount(QuorelEmpty, { props })
  expect([view.get('img').attributes('src'), view.text()]).toEqual([picture, text])
})
