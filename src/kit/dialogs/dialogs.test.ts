/*
 * Drives dialogs through taps and the back key, and checks what their owner or asker hears, and
 * when. One group mounts the modal directly and records its events; the other calls ask on a blank
 * page and awaits the answers. Fake timers stand in for the fading, so time has to be advanced
 * before an answer can arrive.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick, ref } from 'vue'
import QVquorelPage from '@/kit/chrome/QVquorelPage.vue'
import { seen, showPage } from '@/kit/testPage'
import { pressBack } from '@/platform/pages/back'
import { ask } from './ask'
import { marker } from './marker'
import QuorelModal from './QuorelModal.vue'

const blank = defineComponent(() => () => h(QVquorelPage))
const tap = async (text: string) => {
  seen(text)!.click()
  await nextTick()
}
const tapOutside = () => document.querySelector<HTMLElement>('[data-top] .veil')!.click()
const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * The owner's side of the model: open follows what the modal emits, and heard keeps the events in
 * order. The case's props are spread last, so they can override the defaults.
 */
async function showModal(props: object) {
  const heard: string[] = []
  const open = ref(true)
  const listeners = {
    'onUpdate:modelValue': (value: boolean) => (open.value = value),
    onClose: () => heard.push('close'),
    onCancel: () => heard.push('cancel'),
    onConfirm: () => heard.push('confirm'),
  }
  await showPage(
    defineComponent(() => () => h(QuorelModal, { content: '确定？', modelValue: open.value, ...listeners, ...props })),
  )
  return { heard, open }
}

// The close is heard at once, the confirm only when the full 200 ms are over.
test('two taps on confirm are one, heard once the dialog has faded', async () => {
  const { heard, open } = await showModal({})
  const button = seen('确认')!
  button.click()
  button.click()
  expect(open.value).toBe(false)
  await wait(199)
  expect(heard).toEqual(['close'])
  await wait(1)
  expect(heard).toEqual(['close', 'confirm'])
})

// Each answer must leave the dialog usable: a guard against double taps that never reset would
// swallow the second confirm.
test('a dialog that its owner closes stays open, and can be confirmed again', async () => {
  const { heard, open } = await showModal({ autoClose: false })
  for (const text of ['确认', '取消', '确认']) {
    await tap(text)
    await wait(200)
  }
  expect(open.value).toBe(true)
  expect(heard).toEqual(['confirm', 'cancel', 'confirm'])
})

test.each([
  ['a tap outside', {}, ['close']],
  ['a tap outside', { outsideClose: false }, []],
  ['a tap outside', { mustAnswer: true }, []],
  ['the back key', { outsideClose: false }, ['close']],
  ['the back key', { mustAnswer: true }, []],
])('%s, %j: %j', async (how, props, expected) => {
  const { heard, open } = await showModal(props)
  if (how === 'the back key') pressBack()
  else tapOutside()
  await wait(1000)
  expect(heard).toEqual(expected)
  // The model must agree with the events: closed exactly when a close was heard.
  expect(open.value).toBe(!expected.length)
})

// All three are asked before any is answered, so they queue up. The tap outside gives no answer,
// which ask turns into "closed".
test('questions come one after another, each with its answer', async () => {
  await showPage(blank)
  const answers = [ask('第一问'), ask({ title: '第二问', confirmText: '好' }), ask('第三问')]
  await nextTick()
  expect(seen('第二问')).toBeUndefined()
  await tap('取消')
  await wait(200)
  await tap('好')
  await wait(200)
  tapOutside()
  await wait(300)
  expect(await Promise.all(answers)).toEqual(['cancel', 'confirm', 'closed'])
})

// The tick counts only together with a confirm. The case's name is the marker's key, so the cases
// do not share what is stored.
test.each([
  ['ticked and confirmed', ['下次不在提示', '确认'], false],
  ['ticked and cancelled', ['下次不在提示', '取消'], true],
  ['only confirmed', ['确认'], true],
])('下次不在提示: %s', async (key, taps, again) => {
  await showPage(blank)
  const question = { content: '确认交班？', noAgain: marker(key) }
  void ask(question)
  await nextTick()
  for (const text of taps) await tap(text)
  await wait(300)
  // If the mark is set, this answers "confirm" without a dialog. Otherwise the question waits, and
  // the next page ends it with "closed", so the await below cannot hang.
  const answer = ask(question)
  await showPage(blank)
  expect(await answer).toBe(again ? 'closed' : 'confirm')
})

// The page's unload event resolves the promise; without it, the asker would wait forever.
test('a question ends with its page', async () => {
  await showPage(blank)
  const answer = ask('还在吗')
  await showPage(blank)
  expect(await answer).toBe('closed')
  expect(seen('还在吗')).toBeUndefined()
})
