import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { marker } from '@/kit/dialogs'
import { dialogChain } from './dialogChain'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const dialogs = (keys: string) => keys.split(' ').map((key) => ({ key }))

function begin(queued: string, reminders: string) {
  const page = { gone: false }
  const chain = dialogChain(page)
  const today = marker('reminded', 'YYYYMMDD')
  today.clear()
  const refresh = (queued: string, reminders: string) => {
    chain.addDialog(...dialogs(queued))
    chain.setReminders(dialogs(reminders), today)
    void chain.start()
  }
  refresh(queued, reminders)
  /** answers the one on screen, and tells which follows */
  async function next(ms = 300) {
    chain.showNextDialog()
    await vi.advanceTimersByTimeAsync(ms)
    return chain.currentDialog.value?.key
  }
  return { page, chain, today, refresh, next }
}

test('the queue in its order, then the reminders backwards, and only then the day is noted', async () => {
  const { today, next } = begin('advert notice', 'activation plate')
  expect([await next(), await next(), await next(), await next(100)]).toEqual([
    'advert',
    'notice',
    'plate',
    'activation',
  ])
  expect(today.isSet()).toBe(false)
  expect([await next(100), today.isSet()]).toEqual([undefined, true])
})

test('a refresh leaves the dialog on screen, and brings none of this run again', async () => {
  const { chain, refresh, next } = begin('notice', 'gone activation plate')
  expect([await next(), await next()]).toEqual(['notice', 'plate'])
  refresh('notice news', 'activation plate')
  await vi.advanceTimersByTimeAsync(5000)
  expect(chain.currentDialog.value?.key).toBe('plate')
  expect([await next(), await next(), await next()]).toEqual(['news', 'activation', undefined])

  refresh('notice', 'plate')
  expect(await next(), 'a later run').toBe('notice')
})

test("another merchant's reminders go unanswered, and a notice stays", async () => {
  const { chain, today, refresh, next } = begin('notice', 'plate activation')
  await next()
  chain.dropReminders()
  expect([chain.currentDialog.value?.key, await next(), today.isSet()]).toEqual(['notice', undefined, false])

  refresh('news', 'plate activation')
  expect([await next(), await next()]).toEqual(['news', 'activation'])
  chain.dropReminders()
  expect(chain.currentDialog.value).toBeUndefined()
  refresh('news', 'activation')
  expect(await next(), 'that of the new one').toBe('activation')
})

test('it ends with its page, and notes nothing for the next user', async () => {
  const { page, today, next } = begin('notice', 'plate')
  await next()
  page.gone = true
  expect([await next(), await next(), today.isSet()]).toEqual(['notice', 'notice', false])
})
